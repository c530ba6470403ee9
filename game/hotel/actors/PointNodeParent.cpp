#include "game/hotel/actors/PointNodeParent.h"

#include <algorithm>
#include <queue>

#include "engine/ui/Canvas.h"
#include "game/core/Format.h"
#include "game/hotel/scene/NumberedName.h"

namespace larkmoor {
namespace {

constexpr std::string_view LayersName = "OrderInLayer";

}  // namespace

PointNodeParent::PointNodeParent(const Ref<SceneObject>& path) : path_(path) {
  ReadLayers();
  for (const auto& child : path->Children()) {
    if (child->Name() != LayersName) ReadPoint(*child);
    child->SetActive(false);  // the screen needn't look through them in every frame
  }
  for (auto& [id, node] : nodes_) std::erase_if(node.connects, [&](int next) { return !nodes_.contains(next); });
}

void PointNodeParent::ReadLayers() {
  const auto layers = path_->Need(LayersName);
  if (!layers) return;
  for (const SceneObject* layer : layers->RawChildren()) {
    const auto name = WholeNumber(layer->Name());
    const auto canvas = layer->Get<Canvas>();
    if (name && canvas) {
      layers_[*name] = canvas->order;
    } else {
      Log::Error(Format("'{0}' must be a number with a canvas", layer->Path()));
    }
  }
}

void PointNodeParent::ReadPoint(const SceneObject& point) {
  const auto name = NumberedName::Of(point.Name());
  const auto id = name ? WholeNumber(name->stem) : std::nullopt;
  if (!id || nodes_.contains(*id) || !layers_.contains(name->number)) {
    Log::Error(Format("'{0}' must be named by a new id and a known layer", point.Path()));
    return;
  }
  PointNode& node = nodes_[*id] = {*id, point.LocalPosition(), layers_[name->number], {}};
  for (const SceneObject* neighbour : point.RawChildren()) {
    if (const auto next = WholeNumber(neighbour->Name())) node.connects.push_back(*next);
  }
}

// A*, with the straight line as its guess.
std::vector<int> PointNodeParent::GetPath(int from, int to) const {
  const PointNode* goal = GetNodeByID(to);
  if (!goal || !GetNodeByID(from)) return {};
  struct Reached {
    float length;
    int by;
  };
  std::map<int, Reached> reached{{from, {0, from}}};
  using Candidate = std::pair<float, int>;  // the least that the whole way through this point can be
  std::priority_queue<Candidate, std::vector<Candidate>, std::greater<>> open;
  open.push({0, from});
  while (!open.empty() && open.top().second != to) {
    const PointNode& here = nodes_.at(open.top().second);
    open.pop();
    for (const int id : here.connects) {
      const Vec2 next = nodes_.at(id).position;
      const float length = reached[here.id].length + (next - here.position).Length();
      if (const auto known = reached.find(id); known != reached.end() && known->second.length <= length) continue;
      reached[id] = {length, here.id};
      open.push({length + (goal->position - next).Length(), id});
    }
  }
  if (open.empty()) return {};

  std::vector<int> path{to};
  while (path.back() != from) path.push_back(reached[path.back()].by);
  std::reverse(path.begin(), path.end());
  return path;
}

const PointNode* PointNodeParent::GetNodeByID(int id) const {
  const auto found = nodes_.find(id);
  return found == nodes_.end() ? nullptr : &found->second;
}

Vec2 PointNodeParent::GetNodePosById(int id) const {
  const PointNode* node = GetNodeByID(id);
  return node ? node->position : Vec2{};
}

int PointNodeParent::GetLayerByName(int name) const {
  const auto found = layers_.find(name);
  return found == layers_.end() ? 0 : found->second;
}

int PointNodeParent::GetMaxLayer() const {
  int highest = 0;
  for (const auto& [name, order] : layers_) highest = std::max(highest, order);
  return highest;
}

}  // namespace larkmoor
