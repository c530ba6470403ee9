#pragma once
#include <string>

#include "engine/animation/FigurePlayer.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// The left or the right of a story's scene, and whoever stands there.
class DialogueSide : public Component {
 public:
  // Somebody else comes in from the edge, after the one before has gone. Nobody stands there for an empty name.
  void Show(const std::string& model, const std::string& animation, bool speaks);
  void Leave() { Show({}, {}, false); }

  void OnWake() override;

 private:
  Routine Change(std::string model, std::string animation);
  float Wings() const;  // how far it is from here to out of sight

  TransformBind<FigurePlayer> figure_{this, "Figure"};
  std::string model_;  // empty while the one before is going
  RoutineHandle changing_;
};

}  // namespace larkmoor
