#pragma once
#include "engine/assets/Template.h"
#include "game/events/frame/ActivityEntity.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/PopupTweens.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

// The screens of an ActivityEntityBaseModel, whose templates lie in its resPath(): so each season dresses the same
// class in its own way. The class names its template, and has a REGISTER_WINDOW for each folder:
//
//   class PassHelp : public UIActivityWindow<BattlePassActivityModel, PassHelp> {
//    public:
//     static constexpr char resName[] = "BattlePassMainHelp";
//   };
namespace larkmoor {

template <class Model, class Self>
class UIActivityWindow : public UIWindow {
 public:
  static Model& activity() { return Model::Instance(); }
  static std::string PathOf(std::string_view name) { return activity().resPath() + "/" + std::string(name); }

  static Ref<Self> Open(UIWindowType type = UIWindowType::PopupTip) { return Open(Self::resName, type); }
  static Ref<Self> Open(std::string_view name, UIWindowType type = UIWindowType::PopupTip) {
    return UIManager::Instance().OpenWindow<Self>(PathOf(name), type);
  }
  static Ref<Self> Get() { return UIManager::Instance().GetUIWindow<Self>(PathOf(Self::resName)); }  // shown or hidden
  static bool Close(bool animate = true, bool destroy = true) {
    const Ref<Self> window = Get();
    if (window) window->Hide(animate, destroy);
    return bool(window);
  }
  void Hide(bool animate = true, bool destroy = true) { CloseWindowWithinUIMgrNew(destroy, animate); }
};

// A piece of such an event that is no window: a cell, a tip, its progress beside a level.
template <class Model, class Self>
class UIActivityComponent : public Component {
 public:
  static Model& activity() { return Model::Instance(); }
  static bool IsOn(bool alsoInReward = false) {
    const Activity::State state = activity().state();
    return state == Activity::State::Open || (alsoInReward && state == Activity::State::InReward);
  }

  // None unless the event is on. With `setParentState` the parent is shown only if there is one.
  static Ref<Self> Create(SceneObject& parent, bool setParentState = false, bool alsoInReward = false,
                          std::string_view name = Self::resName) {
    Ref<SceneObject> piece;
    if (IsOn(alsoInReward)) piece = Build(activity().resPath() + "/" + std::string(name), &parent);
    if (setParentState) parent.SetActive(bool(piece));
    return piece ? piece->GetOrAdd<Self>() : Ref<Self>();
  }
  static Ref<Self> CreateWithNode(SceneObject& node, bool alsoInReward = false) {  // which is shown only then
    node.SetActive(IsOn(alsoInReward));
    return node.ActiveSelf() ? node.GetOrAdd<Self>() : Ref<Self>();
  }

  void ShowHide(bool show, bool sound = false, bool destroy = false) {
    const Ref<SceneObject> piece(&Object());
    tween_.Complete();
    if (!piece) return;
    if (sound) AudioManager::Instance().PlaySound(show ? "sfx_panel_in" : "sfx_panel_out");
    if (show) piece->SetActive(true);
    const auto leave = [piece, destroy] { destroy ? piece->Destroy() : piece->SetActive(false); };
    tween_ = show ? CommonUtils::TweenOpen(piece) : CommonUtils::TweenClose(piece, {this, leave});
  }

 private:
  Tween tween_;
};

}  // namespace larkmoor
