#pragma once
#include <string>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace engine {
class Image;
}

namespace larkmoor {

// What floats over a facility while a level is played: what hangs on its node in "Hotel/UILayer". Any may be missing.
class FacilityMarkers {
 public:
  void Bind(Ref<SceneObject> ui);
  void Reset();  // all hidden

  // The numbers of the taps that wait here.
  void ShowStep(const std::string& text, bool showAnim);
  void HideStep();
  void SetStepImage(SpritePtr sprite);

  void ChangeWorkTimer(bool isHighClass);  // it looks finer while a booster shortens the work
  void ShowProgress(float part);
  void HideProgress();

  void SetRest(bool shown);
  void PlayHint();  // "here!"
  void HideHint();

 private:
  Ref<SceneObject> Part(std::string_view path) const { return ui_ ? ui_->Find(path) : nullptr; }

  Ref<SceneObject> ui_, timer_;
  Ref<Image> fill_;
};

}  // namespace larkmoor
