#include "game/flow/BlurBackground.h"

#include "engine/platform/Preferences.h"
#include "engine/render/RenderTarget.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Screen.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

constexpr float SecondsToBlur = 0.5f;
constexpr float Radius[] = {3, 6};  // of the pictures that fade in, one after the other
constexpr int Shrunk = 4;           // they have that many fewer pixels each way
constexpr float Darkness = 0.9f;    // once it is blurred

Ref<Image> AddPicture(const Ref<SceneObject>& parent, const RenderTarget& picture) {
  const auto object = SceneObject::Create("Picture", parent);
  object->SetAnchors({0, 0}, {1, 1});
  const auto image = object->Add<Image>();
  image->sprite = Sprite::Whole(picture.Picture());
  return image;
}

}  // namespace

bool BlurBackground::IsSupport() { return Screen::Current().CanDraw() && !Preferences::Shared().GetInt(OffKey); }

void BlurBackground::Blur(Type type, Callback<> begin, Callback<> end) {
  goal_ = type == Type::In ? 1 : 0;
  if (begin || end) calls_.push_back({std::move(begin), std::move(end)});
}

void BlurBackground::OnUpdate() {
  if (!IsMoving()) return;
  if (goal_ == 1 && strength_ == 0 && IsSupport()) TakePicture();
  for (size_t i = 0; i < calls_.size(); ++i) {
    const Callback<> begin = std::exchange(calls_[i].begin, {});
    Guarded("the beginning of a blur", [&] { begin(); });
  }
  const float step = GameClock().RealDelta() / SecondsToBlur;
  strength_ = strength_ < goal_ ? std::min(goal_, strength_ + step) : std::max(goal_, strength_ - step);
  Show();
  if (strength_ != goal_) return;
  for (const Calls& calls : std::exchange(calls_, {})) Guarded("the end of a blur", [&] { calls.end(); });
}

void BlurBackground::TakePicture() {
  const int width = int(CanvasArea.width), height = int(CanvasArea.height);
  RenderTarget sharp(width, height);
  Screen::Current().DrawBehind(sharp, int(UIWindowLayer::Blur));
  SceneObject::Destroy(pictures_);
  pictures_ = SceneObject::Create("Blur", UIRoot::Instance().mRoot);
  pictures_->SetAnchors({0, 0}, {1, 1});
  const auto canvas = pictures_->Add<Canvas>();
  canvas->ownOrder = true;
  canvas->order = int(UIWindowLayer::Blur);
  AddPicture(pictures_, sharp);
  blurred_.clear();
  for (const float radius : Radius) {
    RenderTarget soft(width / Shrunk, height / Shrunk);
    soft.Fill(*sharp.Picture());
    soft.Blur(radius);
    blurred_.push_back(AddPicture(pictures_, soft));
  }
}

void BlurBackground::Show() {
  if (!pictures_) return;
  if (strength_ == 0) return SceneObject::Destroy(pictures_);
  const float light = 1 - (1 - Darkness) * strength_;
  for (size_t i = 0; i < blurred_.size(); ++i) {
    const float alpha = std::clamp(strength_ * float(blurred_.size()) - float(i), 0.f, 1.f);
    blurred_[i]->color = {light, light, light, alpha};
  }
}

}  // namespace larkmoor
