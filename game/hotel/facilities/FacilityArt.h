#pragma once
#include <string_view>

#include "game/core/Manager.h"

namespace larkmoor {

// How a facility looks. It has up to three nodes in the scene: its own, one in the background and one for its markers.
// The first two hold a drawing for each level, "Level0" and so on; "Lock" stands in for them until it is opened.
class FacilityArt {
 public:
  void SetLayers(Ref<SceneObject> front, Ref<SceneObject> back, Ref<SceneObject> ui);

  void Show(int level, bool unlocked);
  int ShownLevel() const { return level_; }
  bool ShownUnlocked() const { return unlocked_; }
  // Those of the things in "Items/Level0" and so on whose places are filled.
  void ShowStock(int itemLevel, const std::function<bool(size_t place)>& filled);

  void Play(std::string_view state);  // of the shown drawing's clip, if it has that
  void Bounce();                      // at a tap
  void Pop();                         // with a new look

  // In the shown drawings, the background or among the markers. Misses quietly: a hotel may do without.
  Ref<SceneObject> FindObject(std::string_view path) const;
  void SetShown(std::string_view path, bool shown) const;

 private:
  Ref<SceneObject> front_, back_, ui_, frontLevel_, backLevel_;
  int level_ = 0;
  bool unlocked_ = false;
};

}  // namespace larkmoor
