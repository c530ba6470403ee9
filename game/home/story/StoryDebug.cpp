// The story in the debug menu.
#include "game/config/RavadIvodConfigManager.h"
#include "game/home/story/CGVideoManager.h"
#include "game/home/story/DialogueModel.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {

REGISTER(DebugCfg, DebugTab::Hotel, "触发对话chapterId", "show chapter", "chapter", [](DebugCall& call) {
  if (!DialogueModel::Instance().DebugShowDialogue(call.Int(1))) call.Refuse("there is no such chapter");
  call.CloseMenu();
});

REGISTER(DebugCfg, DebugTab::Hotel, "忘记对话", "forget chapter", "chapter",
         [](DebugCall& call) { DialogueModel::Instance().DEBUG_Clear(call.Int(1)); });

// All of it counts as seen, and what is being told ends.
REGISTER(DebugCfg, DebugTab::Hotel, "跳过剧情", "skip story", "", [](DebugCall& call) {
  DialogueModel& story = DialogueModel::Instance();
  for (const DialogueConfig& line : RavadIvodConfigManager::Instance().DialogueList)
    story.RecordTriggerdChapter(line.ChapterId);
  HotelSave().playCG = true;
  CGVideoManager::Instance().StopVideo();
  story.ExitDialogue();
  call.CloseMenu();
});

}  // namespace larkmoor
