#pragma once
#include <string>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct DialogueConfig;

// The moments at which somebody may have something to say, and what tells one of them from the next.
enum class DialogueTriggerType {
  None = -1,
  OnEnterLevel,       // level
  OnFinishLevel,      // level
  OnRoomComplete,     // room
  OnRoomUnlockEnter,  // room
  OnReputationLvUp,   // "MAP_LEVEL"
  OnRoomNodeUnlock,   // place
  OnCleanOver,        // room
  OnIntroCgOver,
  OnFirstEnterMap,  // map
  OnFirstLevelRush = 101,
  OnUnlockDailyTask = 201,
  OnFinishFavorTask,  // the level of favour that was left
  OnUnlockEpicTask,
  OnUnlockEaster,
  OnJourneyOver  // the last hotel's map
};

// The story: chapters of lines in the table "dialogue", each told once.
//
//   if (!DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnCleanOver, "1", goOn, {})) goOn();
class DialogueModel : public Manager<DialogueModel> {
 public:
  struct How {
    bool autoClose = true;     // otherwise `onEnd` comes after the last line, and the scene stays until ExitDialogue
    bool force = false;        // the moment's first chapter, even if it was seen
    bool hasMask = false;      // darkens what is behind
    bool isShowMainUi = true;  // the HUD comes back afterwards
    bool hideSkip = false;
    bool isResetUI = true;  // other windows close first
  };
  // Shows the moment's first chapter that wasn't seen yet. `onEnd` is called once, however it ends, unless the game is
  // loaded anew. False, and no call, if there is nothing to show.
  bool TryShowDialogue(DialogueTriggerType type, const std::string& triggerValue, Callback<> onEnd, const How& how);
  // The same for one chapter, seen or not. It plays in front of the room `roomId`, if one is named.
  bool ShowChapter(int chapterId, Callback<> onEnd, const How& how, int roomId = 0);
  void ExitDialogue();
  bool isShowingDialog() const;

  bool IsChapterTriggered(int chapterId) const;
  void RecordTriggerdChapter(int chapterId);
  std::vector<const DialogueConfig*> GetChapterDialogueList(int chapterId) const;  // empty if there is none

  bool hasAudience = false;            // without one, as in a headless run, all moments pass in silence
  bool iscontinuousEnterGame = false;  // the first room has just been cleaned; the board reports that

  // For testers
  bool DebugShowDialogue(int chapterId);  // doesn't count as seen
  void DEBUG_Clear(int chapterId);

 private:
  bool Open(int chapterId, Callback<> onEnd, const How& how, int roomId);
};

}  // namespace larkmoor
