#pragma once
#include "engine/ui/Text.h"
#include "game/debug/inspector/InspectorTree.h"
#include "game/ui/ScrollRectTable.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A tree of live values at the side of the screen. The game goes on beside it, and can be played meanwhile.
class TreeWindow : public UIWindow {
 public:
  void OnInitWindowProperty(UIWindowProperty& property) override;
  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs&) override { Refresh(); }
  void OnUpdate() override;

 protected:
  virtual InspectorItems Roots() = 0;
  virtual void TapName(const std::string& path, bool folds);  // whether something lies below it, to be folded
  void Answer(const std::string& text) { answer_->SetText(text); }
  void Refresh();

  InspectorTree tree_{[this] { return Roots(); }};

 private:
  void Show(int index, const Ref<SceneObject>& cell);
  void ShowValue(const SceneObject& cell, const InspectorTree::Row& row);
  void Write(const std::string& path, InspectorTree::Row::Part part, const std::string& text);

  std::vector<InspectorTree::Row> rows_;
  double lookedAt_ = 0;
  TransformBind<ScrollRectTable> table_{this, "Root/Rows"};
  TransformBind<Text> answer_{this, "Root/Answer"};
};

}  // namespace larkmoor
