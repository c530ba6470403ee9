#pragma once
#include <vector>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace larkmoor {

// The cover that hides a change from one scene or room to another. It closes over everything, stays and opens again. It
// does so in real time, whatever the game's speed.
//
//   CutSceneCtrl::Instance().Play(CutSceneCtrl::CutSceneType::Sakura, {this, &SakuraHome::SwitchRooms}, 0.5f);
class CutSceneCtrl : public Manager<CutSceneCtrl> {
 public:
  // Photos of the room; the usual one; blossoms, on the way to the spring room and back.
  enum class CutSceneType { Normal, Black, Sakura };
  enum class Stage { CoverScreen, StartOpen, End };  // nothing else is seen; it begins to open; it is gone

  // `onStage` hears each stage exactly once, in this order and never inside this call. Played again while it is there,
  // the cover closes again, looks as it did, and stays anew for everybody.
  void Play(CutSceneType type, Callback<Stage> onStage, float stayTime = 1);
  bool IsPlaying() const { return !listeners_.empty(); }

  static inline constinit Hook<SpritePtr()> RoomPhoto;  // of the room that is shown, as it may look one day

  void OnUpdate() override;

 private:
  struct Listener {
    Callback<Stage> onStage;
    int heard = 0;  // stages
  };
  void Build(CutSceneType type);
  void Tell(Stage stage);
  void Show() const;

  Ref<SceneObject> cover_;
  CutSceneType type_{};
  std::vector<Listener> listeners_;
  float closed_ = 0;  // 1: nothing else is seen
  float stay_ = 0;    // seconds
};

}  // namespace larkmoor
