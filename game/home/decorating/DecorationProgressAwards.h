#pragma once
#include <vector>

#include "game/ui/UIProgress.h"

namespace larkmoor {

// How much of a room is decorated, with its gifts along the bar: the piece Home/DecorationProgress. A tap takes a gift
// that has been reached, and tells what is in one that hasn't.
class DecorationProgressAwards : public Component {
 public:
  RECORD(DecorationProgressAwards)

  // Comes down for a moment whenever a place has got its first furniture. Takes the room's id.
  static constexpr char Window[] = "Home/UIDecorateGift";

  void Init(int roomId);
  void ShowLastStep();  // the bar moves up by one, and hands out the gifts that it has reached

 private:
  void RefreshBoxes();
  void OnGetAwards(int index);

  UIProgress bar_{this, "Bar"};
  TransformBind<SceneObject> boxRow_{this, "RewardGroup"};
  std::vector<Ref<SceneObject>> boxes_;
  int roomId_ = 0;
};

}  // namespace larkmoor
