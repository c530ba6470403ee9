#pragma once
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

enum class DialogueTriggerType {
  None = -1,
  OnEnterLevel,
  OnFinishLevel,
  OnRoomComplete,
  OnRoomUnlockEnter,
  OnRoomNodeUnlock = 5,
  OnCleanOver,
  OnIntroCgOver,
  OnFirstEnterMap,
  OnUnlockDailyTask = 201,
  OnFinishFavorTask = 202,
  OnUnlockEpicTask = 203
};

// Not open yet: the story. Nobody has anything to say.
class DialogueModel : public Manager<DialogueModel> {
 public:
  struct How {
    bool autoClose = true, force = false, hasMask = false, isShowMainUi = true, hideSkip = false, isResetUI = true;
  };
  // False, and no call, if there is nothing to show.
  bool TryShowDialogue(DialogueTriggerType, const std::string& /*value*/, Callback<> /*onEnd*/, const How&) {
    return false;
  }
  void ExitDialogue() {}
  bool isShowingDialog = false;
  bool iscontinuousEnterGame = false;  // the opening story has led straight to the board
  bool IsChapterTriggered(int /*chapterId*/) const { return false; }
};

}  // namespace larkmoor
