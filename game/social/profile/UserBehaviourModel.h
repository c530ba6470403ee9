#pragma once
#include "engine/core/Ref.h"

namespace engine {
class SceneObject;
}

namespace larkmoor {

enum class UserBehaviourType {
  None,
  FinishLevelCnt,
  UseBoostCnt,
  UseCoinCnt,
  UseDiamondCnt,
  GetStarCnt,
  GetLikeCnt,
  GetSmileCnt,
  FailLevelCnt,
  UseGameBoostCnt,
  WatchAdCnt,
  ClaimCnt  // from the server
};

// Counts in the save what the player does, for the portraits that this earns. It counts only while it listens.
class UserBehaviourModel {
 public:
  UserBehaviourModel() = default;
  UserBehaviourModel(const UserBehaviourModel&) = delete;
  ~UserBehaviourModel() { StopListenBehaviour(); }

  void StartListenBehaviour();  // a second call does nothing
  void StopListenBehaviour();

  static void AddBehaviourCnt(UserBehaviourType type, int addCnt);
  static int GetBehaciourCnt(UserBehaviourType type);

 private:
  engine::Ref<engine::SceneObject> ear_;  // the listeners end with it
};

}  // namespace larkmoor
