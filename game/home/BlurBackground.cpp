#include "game/home/BlurBackground.h"

#include "engine/render/RenderTarget.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Screen.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

constexpr float SecondsToBlur = 0.5f;
constexpr int Shrunk = 4;         // the soft picture has that many fewer pixels each way
constexpr float Radius = 7.5f;    // of those
constexpr float Darkness = 0.9f;  // once it is blurred

Ref<Image> AddPicture(const Ref<SceneObject>& parent, const RenderTarget& picture) {
  const auto object = SceneObject::Create("Picture", parent);
  object->SetAnchors({0, 0}, {1, 1});
  const auto image = object->Add<Image>();
  image->sprite = Sprite::Whole(picture.Picture());
  image->touchable = false;
  return image;
}

}  // namespace

bool BlurBackground::IsSupport() { return Screen::Current().CanDraw(); }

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
  sharp_ = std::make_shared<RenderTarget>(width, height);
  soft_ = std::make_shared<RenderTarget>(width / Shrunk, height / Shrunk);
  Screen::Current().DrawBehind(*sharp_, int(UIWindowLayer::Blur));
  SceneObject::Destroy(pictures_);
  pictures_ = SceneObject::Create("Blur", UIRoot::Instance().mRoot);
  pictures_->SetAnchors({0, 0}, {1, 1});
  const auto canvas = pictures_->Add<Canvas>();
  canvas->ownOrder = true;
  canvas->order = int(UIWindowLayer::Blur);
  AddPicture(pictures_, *sharp_);
  softImage_ = AddPicture(pictures_, *soft_);
}

void BlurBackground::Show() {
  if (!pictures_) return;
  if (strength_ == 0) {
    SceneObject::Destroy(pictures_);
    sharp_.reset();
    soft_.reset();
    return;
  }
  soft_->Fill(*sharp_->Picture());
  soft_->Blur(Radius * strength_);
  const float light = 1 - (1 - Darkness) * strength_;
  softImage_->color = {light, light, light, std::min(1.f, strength_ * 4)};  // the first steps would be too coarse
}

}  // namespace larkmoor
