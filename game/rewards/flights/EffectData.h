#pragma once
#include <optional>
#include <string>

#include "engine/animation/Ease.h"
#include "engine/core/SceneObject.h"
#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace larkmoor {

enum class RewardBoard;

// One flight. Points are world positions, as SceneObject::WorldPosition gives them. Say only what differs:
//
//   effects.FlySprite({.sprite = heart, .srcPos = guest->WorldPosition(), .endTrans = bar, .action = {this,
//   &Hud::Fill}});
struct EffectData {
  SpritePtr sprite;  // for the first image of what flies, in its own size times `scale`
  Vec2 srcPos;
  std::optional<Vec2> destPos;  // without one it goes to `endTrans`, even if that moves
  Ref<SceneObject> endTrans;    // bounces at the landing
  float time = 0.8f;
  Callback<> action;  // exactly once, at the landing; also if art is missing or the flight is cut short
  float scale = 1;
  float delay = 0;
  float delayDestory = 1;    // it stays so long after the landing, while its trail dies down
  bool playFeedback = true;  // sparks at the landing
  bool playEndScale = true;  // it swells and shrinks away there; otherwise its image is gone at once

  Vec2 hop;                     // it jumps so far from `srcPos` during its delay; without a hop it waits unseen
  std::optional<Vec2> control;  // the point that bends its way, if not chance
  Ease ease = Ease::InSine;
  float scaleTo = 1;    // times its size at the start
  float spin = 0;       // degrees, over the whole way
  RewardBoard board{};  // that has got the merge item; the main one
  std::string soundFlying, soundAttach;
  Ref<SceneObject> rootTrans;  // it flies within this, and not in front of all windows
};

}  // namespace larkmoor
