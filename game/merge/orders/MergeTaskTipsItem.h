#pragma once
#include <map>
#include <optional>
#include <string>

#include "engine/types/Record.h"
#include "game/config/TaskItemConfig.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// An order in the strip beside the board: who wants what, how much of it is there, and what it earns.
class MergeTaskTipsItem : public Component {
 public:
  RECORD(MergeTaskTipsItem)
  static constexpr int DailyTaskId = -1;

  struct Content {
    int taskId;
    std::string title, figure;
    ItemCounts demands, pay;
    std::string badge;  // a sprite for what else it earns
    bool ready = false;
    bool operator==(const Content&) const = default;
  };
  // Cheap if nothing has changed. True if it has become ready since it was last shown.
  bool Refresh(const Content& content, const std::map<int, int>& onBoard);

 private:
  void ShowOrder(const Content& content);
  void ShowDemand(const Ref<SceneObject>& slot, const ItemData& demand, int have);

  std::optional<Content> shown_;
  std::vector<int> had_;
  TransformBind<SceneObject> demands_{this, "Root/RewardList"};
  TransformBind<SceneObject> pay_{this, "Root/Pay"};
  TransformBind<SceneObject> complete_{this, "Root/MergeTaskComplete"};
};

}  // namespace larkmoor
