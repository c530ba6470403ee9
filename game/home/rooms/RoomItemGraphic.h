#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace engine {
class Animator;
}

namespace larkmoor {

class Place;

// The states of the clips that furniture moves by.
namespace FurnitureMove {
inline constexpr char Normal[] = "Normal";
inline constexpr char Choice[] = "Choice";  // it is tapped, or tried
inline constexpr char FirstShowUp[] = "firstShowUp";
inline constexpr char Confirm[] = "confirm";
inline constexpr char FirstConfirm[] = "first_confirm";
inline constexpr char CompleteShow[] = "first_confirm01";
inline constexpr char Disappear[] = "disappear";
}  // namespace FurnitureMove

// One look of a place: a drawing, the parts that the template adds to it, and the same again for its twin.
class RoomItemGraphic : public Component {
 public:
  void Init(const Place& place, std::string look, const SpritePtr& drawing, Ref<SceneObject> parts);
  const std::string& Look() const { return look_; }

  void Toggle(bool shown);  // it comes back at rest
  void Play(std::string_view move);
  void Land(std::string_view move);  // that, with sparks as it comes to stand
  void Disappear();                  // shown once more, on its way out
  void ShowFor(float seconds);       // behind another look that fades in

  // By their paths below the look in the template; what isn't there is passed over.
  void ToggleSubPart(std::string_view path, bool shown);
  void OnlyShowPart(std::string_view path);  // and none of its siblings

  bool TouchTest(Vec2 worldPoint) const;
  Vec2 WorldPosition() const { return Object().ToWorld().Apply(area_.Centre()); }

 private:
  void Rest();
  bool IsDrawnAt(Vec2 point) const;

  std::string look_;
  Rect area_, tapArea_;
  SpritePtr outline_;                  // what a tap must hit within that area, if its place names none
  std::vector<Ref<Animator>> bodies_;  // two with a twin
};

}  // namespace larkmoor
