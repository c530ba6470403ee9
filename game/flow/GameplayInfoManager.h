#pragma once
#include <optional>
#include <unordered_map>

#include "engine/core/SceneObject.h"
#include "game/core/SubSystem.h"

namespace larkmoor {

// Tells which thing of the game an object is a part of.
class GameplayInfoManager : public GlobalSystem<GameplayInfoManager> {
 public:
  enum class GameInfoType { Unit, MatNode };
  struct GameplayInfo {
    int id;
    GameInfoType type;
  };

  void Register(const Ref<SceneObject>& object, GameplayInfo info) { infos_.try_emplace(object, info); }
  void UnRegister(const Ref<SceneObject>& object) { infos_.erase(object); }

  // Looks at so many objects, from this one upwards.
  std::optional<GameplayInfo> QueryByTransform(Ref<SceneObject> object, int queryDeep) const {
    for (; object && queryDeep > 0; object = object->Parent(), --queryDeep) {
      if (const auto found = infos_.find(object); found != infos_.end()) return found->second;
    }
    return {};
  }

 private:
  std::unordered_map<Ref<SceneObject>, GameplayInfo> infos_;
};

}  // namespace larkmoor
