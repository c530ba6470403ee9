#pragma once
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/home/story/DialogueModel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class DialogueSide;

// Plays a chapter of the story, line by line, in front of whatever is on the screen. Only DialogueModel opens it.
class DialogueController : public UIWindow {
 public:
  void Tell(std::vector<const DialogueConfig*> lines, Callback<> onEnd, const DialogueModel::How& how);
  void StandIn(int roomId);  // for lines that name no background
  void CloseDialogue();      // everybody goes, then it closes

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Max; }
  void OnCloseWindow(bool) override;
  void OnAndroidBackDown() override;

 private:
  Routine Play();
  Routine Say(const DialogueConfig* line);
  void ShowBackground(const DialogueConfig& line);
  void ClickOnBG();
  void ClickOnSkip();
  void OnDialogueEnd();

  void Appear();
  void Disappear();
  void Cover(const Color& color);
  Routine WhiteIn();
  Routine Opening();
  Routine BlackOut();

  TransformBind<SceneObject> backgrounds_{this, "Root/Culling_BG/BGGroup"};
  TransformBind<SceneObject> topBar_{this, "Root/Culling_BG/BG_up"};
  TransformBind<SceneObject> bottomBar_{this, "Root/Culling_BG/BG_Bottom"};
  TransformBind<SceneObject> skip_{this, "Root/SkipButton"};
  TransformBind<SceneObject> box_{this, "Root/Dialog"};
  TransformBind<Text> words_{this, "Root/Dialog/DialogContent_Label"};
  TransformBind<SceneObject> next_{this, "Root/Dialog/Next"};
  TransformBind<Image> cover_{this, "Root/WhiteIn"};
  Ref<DialogueSide> left_, right_;

  std::vector<const DialogueConfig*> lines_;
  DialogueModel::How how_;
  Callback<> onEnd_;
  SpritePtr room_;
  RoutineHandle playing_;
  Tween typing_;
  bool tapped_ = false, ended_ = false, leaving_ = false;
};

}  // namespace larkmoor
