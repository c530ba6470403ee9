#include "game/home/story/DialogueModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/EventDispatcher.h"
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

}  // namespace larkmoor
