#include "game/flow/SceneFsm.h"

#include "engine/app/Trace.h"
#include "engine/platform/Memory.h"
#include "engine/types/Values.h"
#include "game/core/EventDispatcher.h"
#include "game/core/TimeScheduler.h"
#include "game/core/events/LiveEvents.h"
#include "game/core/events/SceneEvents.h"
#include "game/flow/BlurBackground.h"
#include "game/flow/CutSceneCtrl.h"
#include "game/flow/WorldCheckModel.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/plugins/APTPlugin.h"
#include "game/sdk/plugins/SDK.h"

namespace larkmoor {
namespace {

constexpr double SecondsBetweenReleases = 180;
constexpr float SecondsToSettle = 3;

void Call(const char* what, const Callback<>& callback) {
  Guarded(what, [&] { callback(); });
}

APTPlugin::State MeasuredAs(SceneType type) {
  switch (type) {
    case SceneType::Loading:
    case SceneType::Chapter:
      return APTPlugin::State::Loading;
    case SceneType::Login:
      return APTPlugin::State::Login;
    case SceneType::Home:
      return APTPlugin::State::Home;
    case SceneType::Merge:
      return APTPlugin::State::Merge;
    default:
      return APTPlugin::State::None;
  }
}

}  // namespace

void SceneFsm::OnWake() {
  for (const auto& [type, make] : Registered<SceneState>()) SetState(type, make());
}

void SceneFsm::InitState() { Switch(NewRequest(), SceneType::Loading, {SceneType::Login}); }

int SceneFsm::NewRequest() { return ++lastRequest_; }

void SceneFsm::Switch(int request, SceneType type, const OpenArgs& args) {
  if (request < switched_) return;
  const auto next = states_.find(type);
  if (next == states_.end()) return Log::Error("there is no scene " + GetText(type));
  switched_ = request;
  if (const auto left = states_.find(current_); left != states_.end())
    Guarded("leaving " + GetText(current_), [&] { left->second->Exit(); });
  previous_ = std::exchange(current_, type);
  args_ = args;
  Trace::Tell("scene", GetText(type));
  if (type != SceneType::Merge && request >= blurred_) BlurBackground::Instance().Blur(BlurBackground::Type::Out);
  const auto tuner = SDK::GetInstance().AptPlugin;
  if (tuner) tuner->StartRecording(MeasuredAs(type));
  Guarded("entering " + GetText(type), [&] { next->second->Enter(args); });
  if (tuner) tuner->StopRecording();
}

// The frames before let the old scene finish what it is doing, those behind let the new one settle.
Routine SceneFsm::Change(int request, When when, SceneType type, OpenArgs args) {
  ++running_;
  if (when == When::Soon) co_await Frames{2};
  Switch(request, type, args);
  co_await Frames{3};
  if (GameClock().RealTime() - assetsReleased_ > SecondsBetweenReleases) {
    assetsReleased_ = GameClock().RealTime();
    ResourcesManager::Instance().UnLoadAllCache();
  }
  TimeScheduler::Schedule(SecondsToSettle, &ReturnFreeMemory);  // what unpacking its pictures took
  --running_;
}

Routine SceneFsm::PlainChange(int request, SceneType type, OpenArgs args) {
  co_await Change(request, When::Soon, type, args);
  if (args.IsTrue(0)) EventDispatcher::DispatchEvent(Events::OnNeedCheckTransSceneEnd, type);
  EventDispatcher::DispatchEvent(Events::OnTransSceneEnd, type);
}

void SceneFsm::Arrive(int request, SceneType type, const Callback<>& onEnd) const {
  if (request != switched_ || type != current_) return;
  Call("a scene's onEnd", onEnd);
  EventDispatcher::DispatchEvent(Events::OnTransSceneEffectEnd, type);
}

void SceneFsm::ChangeScene(SceneType type, const OpenArgs& args) { Start(PlainChange(NewRequest(), type, args)); }
void SceneFsm::GoOnTo(SceneType type, const OpenArgs& args) { Start(PlainChange(switched_, type, args)); }

void SceneFsm::ChangeSceneWithEffect(SceneType type, const Callback<>& onCover, const Callback<>& onEnd,
                                     const OpenArgs& args, CutSceneCtrl::CutSceneType cover) {
  const int request = NewRequest();
  const auto onStage = [=, this](CutSceneCtrl::Stage stage) {
    switch (stage) {
      case CutSceneCtrl::Stage::CoverScreen:
        Call("a scene's onCover", onCover);
        Start(Change(request, When::Soon, type, args));
        break;
      case CutSceneCtrl::Stage::StartOpen:
        EventDispatcher::DispatchEvent(Events::OnTransSceneEffectStartOpen, type);
        break;
      case CutSceneCtrl::Stage::End:
        Arrive(request, type, onEnd);
        break;
    }
  };
  CutSceneCtrl::Instance().Play(cover, {this, onStage});
}

void SceneFsm::ChangeSceneWithBlurEffect(SceneType type, const Callback<>& onCover, const Callback<>& onEnd,
                                         const OpenArgs& args) {
  const int request = NewRequest();
  const auto begin = [=] {
    Call("a scene's onCover", onCover);
    EventDispatcher::DispatchEvent(Events::OnTransSceneEffectStartOpen, type);
  };
  const auto end = [=, this] {
    if (type == SceneType::Home) {
      EventDispatcher::DispatchEvent(Events::ACTIVITY_UPDATE);
      EventDispatcher::DispatchEvent(Events::StartCheck);
      WorldCheckModel::Instance().FirstLoginOver();
    }
    Start(Change(request, When::Now, type, args));
    Arrive(request, type, onEnd);
  };
  if (BlurBackground::IsSupport()) {
    const bool toBoard = type == SceneType::Merge;
    if (toBoard) blurred_ = request;
    BlurBackground::Instance().Blur(toBoard ? BlurBackground::Type::In : BlurBackground::Type::Out, {this, begin},
                                    {this, end});
  } else {
    const auto onStage = [=](CutSceneCtrl::Stage stage) {
      if (stage != CutSceneCtrl::Stage::CoverScreen) return;
      begin();
      end();
    };
    CutSceneCtrl::Instance().Play(CutSceneCtrl::CutSceneType::Black, {this, onStage});
  }
}

}  // namespace larkmoor
