#pragma once
#include "game/core/Manager.h"

namespace larkmoor::Activity {

// Not open yet: which live events there are.
class Model : public Manager<Model> {
 public:
  void Dispose() {}
  void CheckActivityResState() {}
  void RequestActivityInfosFromServer() {}
  void TryPullActivityRes() {}
};

}  // namespace larkmoor::Activity

namespace larkmoor {

// Not open yet: for whom something is open. Nobody meets any condition.
struct ActivityModel {
  static bool CheckOpenType(const std::string& openType, const std::string& openTypeParam, const std::string& /*log*/) {
    return openType.empty() || openTypeParam.empty();
  }
};

}  // namespace larkmoor
