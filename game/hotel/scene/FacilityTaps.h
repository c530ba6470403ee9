#pragma once
#include <optional>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

class HotelBaseComponent;
class HotelMapBaseController;

// Turns touches into taps on facilities. Each has a rectangle of its name below "ResponseArea"; where several overlap,
// the nearest wins. A touch that a window has taken is none. Points are those of the screen.
class FacilityTaps {
 public:
  explicit FacilityTaps(HotelMapBaseController& scene) : scene_(scene) {}
  bool allowed = true;

  void BindResponseArea(HotelBaseComponent& facility);
  void CheckClickEvent();             // every finger that has come down in this frame
  void DoCheckLickEvent(Vec2 point);  // one tap, allowed or not: a guide hands on what its veil has taken
  Ref<HotelBaseComponent> FacilityAt(Vec2 point) const;

  // For scripts: a real touch, where it reaches this facility. False if it is covered all over.
  bool Touch(const HotelBaseComponent& facility) const;

 private:
  struct Area {
    Ref<SceneObject> rectangle;
    Ref<HotelBaseComponent> facility;
  };
  bool IsUncovered(Vec2 point) const;

  HotelMapBaseController& scene_;
  std::vector<Area> areas_;
};

}  // namespace larkmoor
