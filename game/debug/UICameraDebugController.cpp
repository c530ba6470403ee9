/*
 * Gives testers buttons that shift, zoom and turn the view while they are held. On waking, the
 * window notes the place of each object under the two UI roots and of the room's stage. Each frame
 * then changes these objects according to the held button, and closing or destroying the window
 * sets them back to what was noted. Objects added later are neither moved nor put back.
 */
#include "engine/ui/EventTrigger.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "UICameraDebug";

// Of the eye, in a second.
struct EyeMove {
  const char* button;
  Vec2 shift{};
  float zoom = 0, turn = 0;
};
constexpr float Pace = 300;
// Shifts are in canvas units a second: the eye going left by 300 means that everything else goes
// right by 300.
const EyeMove Moves[] = {{"ButtonLeft", {-Pace, 0}},       {"ButtonRight", {Pace, 0}},
                         {"ButtonDown", {0, -Pace}},       {"ButtonUp", {0, Pace}},
                         {"ButtonForward", {}, 1},         {"ButtonBack", {}, -1},
                         {"ButtonRotateLeft", {}, 0, 100}, {"ButtonRotateRight", {}, 0, -100}};

}  // namespace

// Lets a tester look closely, or beyond the screen's edge. All that the game shows lies on canvases, so it
// is what lies there that moves, the other way. However this window goes, everything is put back.
class UICameraDebugController : public UIWindow {
 public:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Debug; }
  void OnAndroidBackDown() override { CloseWindowWithinUIMgr(); }

  void PrivateAwake() override {
    for (const auto& canvas : {UIRoot::Instance().mRoot, UIRoot::Instance().MapRoot}) {
      for (const auto& object : canvas->Children()) Remember(object);
    }
    Remember(World::Current().FindActive("Stage"));  // the room's
    for (const EyeMove& move : Moves) {
      const auto trigger = GetItem(move.button)->GetOrAdd<EventTrigger>();
      // The pointer leads into the constant table, so it stays valid for as long as the program
      // runs.
      trigger->On(PointerKind::Down).Add(this, [this, held = &move](const PointerEvent&) { held_ = held; });
      trigger->On(PointerKind::Up).Add(this, [this](const PointerEvent&) { held_ = nullptr; });
    }
    BindClick("ButtonExit", [this] { CloseWindowWithinUIMgr(); });
  }

  void OnUpdate() override {
    if (!held_) return;
    // Real time, so the buttons work at the same pace when the game's clock doesn't. The exponent
    // makes zoom independent of the frame rate: a second at 1 enlarges about 2.72 times, in
    // however many frames, and 0 gives a growth of exactly 1.
    const float seconds = GameClock().RealDelta(), growth = std::exp(held_->zoom * seconds);
    for (const Place& place : places_) {
      if (!place.object) continue;
      // Growing the position along with the scale keeps the distances between objects in
      // proportion, as if they were one picture.
      place.object->SetPosition((place.object->Position() - held_->shift * seconds) * growth);
      place.object->SetScale(place.object->Scale() * growth);
      place.object->SetRotation(place.object->Rotation() - held_->turn * seconds);
    }
  }

  // May run after OnCloseWindow without harm, since the noted values are set outright and not
  // added.
  void OnDestroyWindow() override { OnCloseWindow(true); }
  void OnCloseWindow(bool) override {
    for (const Place& place : places_) {
      // The game may have destroyed an object in the meantime.
      if (!place.object) continue;
      place.object->SetPosition(place.position);
      place.object->SetScale(place.scale);
      place.object->SetRotation(place.rotation);
    }
  }

 private:
  struct Place {
    Ref<SceneObject> object;
    Vec2 position, scale;
    float rotation;
  };

  void Remember(const Ref<SceneObject>& object) {
    // Leaves this window itself out, or its buttons would slide away under the finger. A stage
    // that isn't there is passed over.
    if (object && object.Get() != &Object())
      places_.push_back({object, object->Position(), object->Scale(), object->Rotation()});
  }

  std::vector<Place> places_;
  const EyeMove* held_ = nullptr;
};
REGISTER_WINDOW(UICameraDebugController, Path);

REGISTER(DebugCfg, DebugTab::Common, "移动镜头", "move camera", "", [](DebugCall& call) {
  UIManager::Instance().OpenWindow(Path, UIWindowType::SystemPopupTip);
  call.CloseMenu();
});

}  // namespace larkmoor
