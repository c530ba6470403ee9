#include "game/home/story/DialogueModel.h"

#include <set>

#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/RoomTables.h"
#include "game/config/TableCheck.h"
#include "game/config/TaskConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/UIEvents.h"
#include "game/home/story/DialogueController.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

Ref<DialogueController> Window() {
  return UIManager::Instance().GetUIWindow<DialogueController>(UINameConst::DialogueUI);
}

}  // namespace

bool DialogueModel::TryShowDialogue(DialogueTriggerType type, const std::string& triggerValue, Callback<> onEnd,
                                    const How& how) {
  if (!hasAudience) return false;
  for (const DialogueConfig& line : RavadIvodConfigManager::Instance().DialogueList) {
    if (line.DialogueId != 1 || line.TriggerType != int(type) || line.TriggerTypeNum != triggerValue) continue;
    if (how.force || !IsChapterTriggered(line.ChapterId)) return ShowChapter(line.ChapterId, std::move(onEnd), how);
  }
  return false;
}

bool DialogueModel::ShowChapter(int chapterId, Callback<> onEnd, const How& how, int roomId) {
  if (!Open(chapterId, std::move(onEnd), how, roomId)) return false;
  RecordTriggerdChapter(chapterId);
  return true;
}

bool DialogueModel::Open(int chapterId, Callback<> onEnd, const How& how, int roomId) {
  auto lines = GetChapterDialogueList(chapterId);
  if (lines.empty()) return false;
  if (const auto before = Window()) before->CloseWindowWithinUIMgr();
  if (how.isResetUI) EventDispatcher::Instance().DispatchEventImmediately(Events::OnResetUI);
  const auto window = UIManager::Instance().OpenWindow<DialogueController>(UINameConst::DialogueUI);
  if (!window) return false;
  EventDispatcher::DispatchEvent(Events::OnDialogueEnter);
  if (roomId) window->StandIn(roomId);
  window->Tell(std::move(lines), std::move(onEnd), how);
  return true;
}

void DialogueModel::ExitDialogue() {
  if (const auto window = Window()) window->CloseDialogue();
}

bool DialogueModel::isShowingDialog() const { return bool(Window()); }

bool DialogueModel::IsChapterTriggered(int chapterId) const { return HotelSave().triggeredDialogue.Has(chapterId); }
void DialogueModel::RecordTriggerdChapter(int chapterId) { HotelSave().triggeredDialogue.Set(chapterId, true); }

std::vector<const DialogueConfig*> DialogueModel::GetChapterDialogueList(int chapterId) const {
  return HotelConfigManager::Instance().DialogueChapterMap()[chapterId];
}

bool DialogueModel::DebugShowDialogue(int chapterId) { return Open(chapterId, {}, {}, 0); }
void DialogueModel::DEBUG_Clear(int chapterId) { HotelSave().triggeredDialogue.Remove(chapterId); }

CHECK_TABLES(Scenes) {
  using enum DialogueTriggerType;
  HotelConfigManager& hotel = HotelConfigManager::Instance();
  const auto& game = RavadIvodConfigManager::Instance();
  // All that ever come, but for those of levels, which never end.
  std::set<std::pair<DialogueTriggerType, std::string>> moments = {{OnIntroCgOver, ""},
                                                                   {OnFirstLevelRush, ""},
                                                                   {OnUnlockDailyTask, "101"},
                                                                   {OnUnlockEpicTask, "101"},
                                                                   {OnUnlockEaster, "9999"}};
  const auto add = [&](int id, auto... types) { (moments.emplace(types, std::to_string(id)), ...); };
  for (const auto& room : HomeTable<TableRoom>()) add(room.id, OnRoomComplete, OnRoomUnlockEnter, OnCleanOver);
  for (const auto& place : HomeTable<TableRoom_Node>()) add(place.id, OnRoomNodeUnlock);
  for (const auto& map : hotel.HotelWorldMapConfigs) add(map.MapId, OnFirstEnterMap, OnJourneyOver);
  for (const auto& favor : TaskConfigManager::Instance().FavorList) add(favor.Task_id, OnFinishFavorTask);
  for (const auto& star : game.HotelReputationList)
    moments.emplace(OnReputationLvUp, Format("{0}_{1}", star.MapId, star.Level));

  const auto chapters = hotel.DialogueChapterMap();
  Each(game.DialogueList, [&](const DialogueConfig& line) {
    Text(line.ModleName);
    Text(line.DialogueText);
    if (!line.ModleLeft.empty()) Figure(line.ModleLeft, line.LeftAnima);
    if (!line.ModleRight.empty()) Figure(line.ModleRight, line.RightAnima);
    for (const std::string& sound : {line.Audio, line.Bgm}) {
      if (!sound.empty()) Sound(sound);
    }
    for (const std::string& background : line.Background) Picture(background);
    if (&line != chapters.at(line.ChapterId).front()) return;
    Need(line.DialogueId == 1, "a chapter begins with the DialogueId 1");
    const auto type = DialogueTriggerType(line.TriggerType);
    const std::string& about = line.TriggerTypeNum;
    Need(type == OnEnterLevel || type == OnFinishLevel
             ? hotel.GetHotelLevelConfigById(CommonUtils::Parse(about)) != nullptr
             : moments.contains({type, about}),
         Format("it is never told: no moment has the TriggerType {0} and the TriggerTypeNum '{1}'", line.TriggerType,
                about));
  });
}

}  // namespace larkmoor
