#pragma once
#include <map>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct PointNode {
  int id = 0;
  Vec2 position;
  int orderInLayer = 0;       // in which whoever stands here is drawn
  std::vector<int> connects;  // one way each
};

// Where people can walk in a hotel, as its scene lays it down:
//
//   Path
//     1_2 at=-300,-200                  # point 1, in layer 2
//       4                               # leads to point 4
//     OrderInLayer
//       2 | Canvas ownOrder order=120
class PointNodeParent {
 public:
  PointNodeParent() = default;
  explicit PointNodeParent(const Ref<SceneObject>& path);

  // The shortest way, with both its ends. Empty if there is none.
  std::vector<int> GetPath(int from, int to) const;

  const PointNode* GetNodeByID(int id) const;
  Vec2 GetNodePosById(int id) const;   // 0,0 for an unknown one
  int GetLayerByName(int name) const;  // its order; 0 for an unknown one
  int GetMaxLayer() const;

  const Ref<SceneObject>& Ground() const { return path_; }  // whoever walks hangs below it, in its units

 private:
  void ReadLayers();
  void ReadPoint(const SceneObject& point);

  Ref<SceneObject> path_;
  std::map<int, PointNode> nodes_;
  std::map<int, int> layers_;
};

}  // namespace larkmoor
