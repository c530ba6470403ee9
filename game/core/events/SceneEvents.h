#pragma once
#include "game/core/Event.h"

namespace larkmoor {
enum class SceneType;
}

// The game goes from one scene to another, or into the background.
namespace larkmoor::Events {

inline constexpr Event<SceneType> OnTransSceneEnd{"OnTransSceneEnd"};
inline constexpr Event<SceneType> OnTransSceneEffectEnd{"OnTransSceneEffectEnd"};
inline constexpr Event<SceneType> OnTransSceneEffectStartOpen{"OnTransSceneEffectStartOpen"};
inline constexpr Event<bool /*paused*/> OnApplicationPause{"OnApplicationPause"};
inline constexpr Event<SceneType> OnNeedCheckTransSceneEnd{"OnNeedCheckTransSceneEnd"};
inline constexpr Event<> StartCheck{"StartCheck"};

inline constexpr Event<> NextCall{"NextCall"};
inline constexpr Event<> CheckModelBeforeGuideCheck{"CHECKMODEL_BEFORE_GUIDE_CHECK"};

}  // namespace larkmoor::Events
