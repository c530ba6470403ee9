#include "game/home/story/DialogueModel.h"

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
  HotelConfigManager& hotel = HotelConfigManager::Instance();
  const auto chapters = hotel.DialogueChapterMap();
  Each(RavadIvodConfigManager::Instance().DialogueList, [&](const DialogueConfig& line) {
    Text(line.ModleName);
    Text(line.DialogueText);
    if (!line.ModleLeft.empty()) Figure(line.ModleLeft, line.LeftAnima);
    if (!line.ModleRight.empty()) Figure(line.ModleRight, line.RightAnima);
    for (const std::string& sound : {line.Audio, line.Bgm}) {
      if (!sound.empty()) Sound(sound);
    }
    for (const std::string& background : line.Background) Picture(background);
    if (&line != chapters.at(line.ChapterId).front()) return;

    // A scene whose moment never comes is never told.
    Need(line.DialogueId == 1, "a chapter begins with the DialogueId 1");
    const std::string& about = line.TriggerTypeNum;
    const int id = CommonUtils::Parse(about);
    const auto only = [&](const std::string& value) {
      Need(about == value, "its TriggerTypeNum must be '" + value + "'");
    };
    switch (DialogueTriggerType(line.TriggerType)) {
      using enum DialogueTriggerType;
      case OnEnterLevel:
      case OnFinishLevel:
        return Need(hotel.GetHotelLevelConfigById(id), "there is no level '" + about + "'");
      case OnRoomComplete:
      case OnRoomUnlockEnter:
      case OnCleanOver:
        return Id(HomeTable<TableRoom>(), id);
      case OnRoomNodeUnlock:
        return Id(HomeTable<TableRoom_Node>(), id);
      case OnFirstEnterMap:
      case OnJourneyOver:
        return Id(hotel.HotelWorldMapConfigs, id);
      case OnReputationLvUp:
        return Need(std::ranges::any_of(RavadIvodConfigManager::Instance().HotelReputationList,
                                        [&](auto& row) { return about == Format("{0}_{1}", row.MapId, row.Level); }),
                    "there is no reputation '" + about + "'");
      case OnFinishFavorTask:
        return Id(TaskConfigManager::Instance().FavorList, id);
      case OnIntroCgOver:
      case OnFirstLevelRush:
        return only("");
      case OnUnlockDailyTask:
      case OnUnlockEpicTask:
        return only("101");
      case OnUnlockEaster:
        return only("9999");
      case None:
        break;
    }
    Need(false, "its TriggerType is no moment of the game");
  });
}

}  // namespace larkmoor
