#include "game/hotel/actors/SkeletonController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/FigurePlayer.h"
#include "engine/animation/Tween.h"
#include "game/core/Format.h"

namespace larkmoor {
namespace {

constexpr float Mix = 0.1f;
constexpr Color Flush = Color::Hex(0xff3020ff);
constexpr float FlushAmount = 0.3f;

// Changes that would look wrong half way: hands full of tools or goods, and climbing out of the water.
bool Snaps(std::string_view from, std::string_view to) {
  return from.ends_with("work") || to.ends_with("work") || to.ends_with("onehand") || to.ends_with("twohand") ||
         (from.ends_with("hot_spring") && to.starts_with("walk"));
}

}  // namespace

Ref<SkeletonController> SkeletonController::Of(const Ref<SceneObject>& object) {
  if (!object) return {};
  Ref<Component> mover;
  if (const auto figures = object->GetAll<FigurePlayer>(true); !figures.empty()) {
    mover = figures.front();
  } else if (const auto animators = object->GetAll<Animator>(true); !animators.empty()) {
    mover = animators.front();
  }
  if (!mover) return {};
  const auto controller = mover->Object().GetOrAdd<SkeletonController>();
  controller->Bind();  // a hidden one hasn't woken
  return controller;
}

void SkeletonController::Bind() {
  figure_ = Get<FigurePlayer>();
  animator_ = figure_ ? nullptr : Get<Animator>();
}

bool SkeletonController::Play(std::string_view name, bool loop, Callback<> callback, float duration, float timeScale) {
  const bool timed = duration > 0 && callback;
  if (timed) Delayed(duration, std::exchange(callback, {})).On(this);
  if (PlayAni(name, loop, timeScale, callback)) return true;
  callback();
  return false;
}

bool SkeletonController::PlayAni(std::string_view name, bool loop, float timeScale, Callback<> onPass) {
  if (!HasAnimation(name)) {
    Log::Warning(Format("'{0}' has no animation '{1}'", Object().Path(), name));
    return false;
  }
  if (animator_) {
    animator_->Play(name, std::move(onPass));
    return true;
  }
  if (loop && onPass) onPass = [first = std::make_shared<Callback<>>(onPass)] { std::exchange(*first, {})(); };
  const float mix = Snaps(figure_->Current(), name) ? 0 : Mix;
  return figure_->Play(name, {.loop = loop, .speed = timeScale, .mix = mix, .onPass = std::move(onPass)});
}

bool SkeletonController::HasAnimation(std::string_view name) const {
  return figure_ ? figure_->Has(name) : animator_ && animator_->Has(name);
}

float SkeletonController::Length(std::string_view name) const {
  if (!HasAnimation(name)) return 0;
  return figure_ ? figure_->Length(name) : animator_->Length(name);
}

void SkeletonController::SetSpeed(float speed) {
  if (figure_) figure_->speed = speed;
  if (animator_) animator_->speed = speed;
}

void SkeletonController::Face(bool right) {
  if (figure_ && right != FacesRight()) figure_->flip = !figure_->flip;
}

bool SkeletonController::FacesRight() const {
  return figure_ && figure_->figure && figure_->flip == figure_->figure->Flipped();
}

void SkeletonController::SetSkin(std::string_view skin) {
  if (!figure_ || !figure_->figure) return;
  figure_->skin = skin == "default" ? "" : figure_->figure->Skin() + "," + std::string(skin);
}

void SkeletonController::SetHotEffect() {
  if (!figure_) return;
  figure_->material = Material::Tint;
  figure_->material.Set("Color", Flush);
  figure_->material.Set("Amount", FlushAmount);
}

void SkeletonController::SetNormalEffect() {
  if (figure_) figure_->material = Material::Normal;
}

}  // namespace larkmoor
