#include "game/flow/CutSceneCtrl.h"

#include "engine/assets/Template.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

constexpr float SecondsToClose = 0.35f;
constexpr const char* Covers[] = {"VexloUI/UILoading/UILoading_Photos", "VexloUI/UILoading/Loading",
                                  "VexloUI/UILoading/UILoading_Sakura"};

}  // namespace

// No window of UIManager's: a change may close all of those.
void CutSceneCtrl::Build(CutSceneType type) {
  SceneObject::Destroy(cover_);
  type_ = type;
  cover_ = engine::Build(Covers[int(type)], UIRoot::Instance().mRoot.Get(), false);
  if (!cover_) return;
  const auto canvas = cover_->GetOrAdd<Canvas>();
  canvas->ownOrder = true;
  canvas->order = int(UIWindowLayer::SystemTip) + 1;
}

void CutSceneCtrl::Play(CutSceneType type, Callback<Stage> onStage, float stayTime) {
  if (!cover_ || (type != type_ && closed_ == 0)) Build(type);
  if (cover_ && type_ == CutSceneType::Normal && closed_ == 0) {
    AudioManager::Instance().PlaySound("sfx_ui_Change_scene");
    if (const SpritePtr photo = RoomPhoto()) {
      for (const char* frame : {"Photo_Img01/Photo", "Photo_Img02/Photo"}) cover_->Find<Image>(frame)->sprite = photo;
    }
  }
  listeners_.push_back({std::move(onStage)});
  stay_ = std::abs(stayTime);
}

void CutSceneCtrl::OnUpdate() {
  if (listeners_.empty()) return;
  const float step = GameClock().RealDelta() / SecondsToClose;
  if (stay_ >= 0) {
    closed_ = std::min(1.f, closed_ + step);
    Show();
    if (closed_ < 1) return;
    Tell(Stage::CoverScreen);
    stay_ -= GameClock().RealDelta();
    if (stay_ < 0) Tell(Stage::StartOpen);
  } else {
    closed_ = std::max(0.f, closed_ - step);
    Show();
    if (closed_ == 0) Tell(Stage::End);
  }
}

// Those who come to play it meanwhile wait for their own stages.
void CutSceneCtrl::Tell(Stage stage) {
  std::vector<Callback<Stage>> calls;
  for (Listener& listener : listeners_) {
    if (listener.heard != int(stage)) continue;
    ++listener.heard;
    calls.push_back(listener.onStage);
  }
  std::erase_if(listeners_, [](const Listener& listener) { return listener.heard > int(Stage::End); });
  for (const auto& call : calls) Guarded("the end of a cover", [&] { call(stage); });
}

void CutSceneCtrl::Show() const {
  if (!cover_) return;
  cover_->SetActive(closed_ > 0);
  cover_->GetOrAdd<CanvasGroup>()->alpha = closed_;
}

}  // namespace larkmoor
