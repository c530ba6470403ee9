#pragma once
#include <string_view>

#include "game/core/Manager.h"

namespace engine {
class Animator;
class FigurePlayer;
}  // namespace engine

namespace larkmoor {

// Plays the movements of whatever stands on its object, by name: a jointed figure, or a drawing with a clip.
class SkeletonController : public Component {
 public:
  // For the first figure or clip on this object or below it; none if nothing there moves.
  static Ref<SkeletonController> Of(const Ref<SceneObject>& object);

  // `callback` comes once: after `duration` if there is one, else at the end of the first pass, unless something else
  // is played before that. For an unknown name the answer is false, and it comes at once.
  bool Play(std::string_view name, bool loop, Callback<> callback = {}, float duration = 0, float timeScale = 1);
  bool PlayLoop(std::string_view name) { return Play(name, true); }
  bool PlayOnece(std::string_view name) { return Play(name, false); }
  bool HasAnimation(std::string_view name) const;
  float Length(std::string_view name) const;  // in seconds; 0 for an unknown one
  void Pause() { SetSpeed(0); }
  void Resume() { SetSpeed(1); }

  void Face(bool right);  // whichever way the figure was drawn
  bool FacesRight() const;

  void SetSkin(std::string_view skin);  // worn over the figure's own; "default" takes it off
  void SetHotEffect();                  // flushed with the heat
  void SetNormalEffect();

  void OnWake() override { Bind(); }

 private:
  void Bind();
  bool PlayAni(std::string_view name, bool loop, float timeScale, Callback<> onPass);
  void SetSpeed(float speed);

  Ref<FigurePlayer> figure_;
  Ref<Animator> animator_;
};

}  // namespace larkmoor
