#pragma once
#include <map>
#include <memory>

#include "engine/types/Record.h"
#include "game/core/Manager.h"
#include "game/core/Registry.h"
#include "game/flow/CutSceneCtrl.h"
#include "game/ui/OpenArgs.h"

namespace larkmoor {

ENUM(SceneType, Non, Login, Loading, Home, RavadIvod, Chapter, Merge)

// What happens when the game enters one of its scenes and leaves it again.
class FsmState {
 public:
  virtual ~FsmState() = default;
  virtual void Enter(const OpenArgs&) {}
  virtual void Exit() {}
};

//   REGISTER(SceneState, SceneType::Merge, MakeState<SceneFsmMergeGame>);
struct SceneState {
  SceneType type;
  std::unique_ptr<FsmState> (*make)();
};
template <class State>
std::unique_ptr<FsmState> MakeState() {
  return std::make_unique<State>();
}

// Takes the game from one scene to another: login, home, a hotel level, the world map, the merge board. All changes
// return at once and are carried out in the next frames. Whatever fails on the way or comes in between, no cover
// stays. Of several changes, the one that was asked for last wins; one that was overtaken never calls its `onEnd`.
//
//   SceneFsm::Instance().ChangeSceneWithEffect(SceneType::Chapter, {}, {}, {worldId, mapId});
class SceneFsm : public Manager<SceneFsm> {
 public:
  void InitState();  // the first one: Loading, on the way to Login

  void ChangeScene(SceneType type, const OpenArgs& args = {});
  // The same, as the next step of the change that led here: gives way to any that was asked for since.
  void GoOnTo(SceneType type, const OpenArgs& args = {});
  // Behind a cover. `onCover` is called when nothing of the old scene is seen any more, `onEnd` when all of the
  // new one is.
  void ChangeSceneWithEffect(SceneType type, const Callback<>& onCover = {}, const Callback<>& onEnd = {},
                             const OpenArgs& args = {},
                             CutSceneCtrl::CutSceneType cover = CutSceneCtrl::CutSceneType::Black);
  // Into the blurred picture of what was seen before, where the board then lies, or out of it. `onCover` is called when
  // that picture stands in front of everything, `onEnd` when the new scene has been entered.
  void ChangeSceneWithBlurEffect(SceneType type, const Callback<>& onCover = {}, const Callback<>& onEnd = {},
                                 const OpenArgs& args = {});

  SceneType GetCurrSceneType() const { return current_; }
  static bool IsInHome() { return Instance().current_ == SceneType::Home; }
  static bool IsInMap() { return Instance().current_ == SceneType::Chapter; }  // the world map
  SceneType GetPreSceneType() const { return previous_; }
  const OpenArgs& Args() const { return args_; }  // what the current scene was entered with
  bool IsChanging() const { return running_ > 0; }

  // Whether this start's tables and models are ready. Whoever wants them anew clears it and changes to Loading.
  bool ClientInited = false;

  void SetState(SceneType type, std::unique_ptr<FsmState> state) { states_[type] = std::move(state); }
  void OnWake() override;

 private:
  enum class When { Soon, Now };
  int NewRequest();
  void Switch(int request, SceneType type, const OpenArgs& args);
  void Arrive(int request, SceneType type, const Callback<>& onEnd) const;
  Routine Change(int request, When when, SceneType type, OpenArgs args);
  Routine PlainChange(int request, SceneType type, OpenArgs args);

  std::map<SceneType, std::unique_ptr<FsmState>> states_;
  SceneType current_ = SceneType::Non, previous_ = SceneType::Non;
  OpenArgs args_;
  int lastRequest_ = 0;
  int switched_ = 0, blurred_ = 0;  // the newest request that was carried out, and the newest for a blurred picture
  int running_ = 0;
  double assetsReleased_ = 0;
};

}  // namespace larkmoor
