#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/types/Values.h"
#include "game/core/Registry.h"

namespace larkmoor {
using namespace engine;

// A value of the running game as testers see it: a line with whatever lies below. Items are made for one look and point
// right at what they show, so nobody keeps them: who comes back finds the item anew by its path.
struct InspectorItem {
  enum class Widget { Label, Field, Switch, Button };

  std::string name, text;
  Widget widget = Widget::Label;
  std::function<bool(std::string_view text)> set{};  // false if it takes no such text
  std::function<std::vector<InspectorItem>()> children{};
  bool isCollection = false;                            // may be long: it is searched, sorted and shown in groups
  std::function<bool(std::string_view size)> resize{};  // of lists that may be longer or shorter
};
using InspectorItems = std::vector<InspectorItem>;

// What testers find without knowing where it lies:
//
//   REGISTER(InspectorRoot, "Wheel", [] { return InspectorItems{Inspected::Value("config", WheelConfig)}; });
struct InspectorRoot {
  std::string name;  // they are listed in its order
  InspectorItems (*children)();
};

namespace Inspected {

// Any value that the registry of types knows. `changed` is called after each edit, for whoever must hear of it. Without
// it lists keep their size, as those of tables must.
InspectorItem Value(std::string name, ValueRef value, std::function<void()> changed = {});
// What has no address: it is read now, and set by a function.
template <class T>
InspectorItem Property(std::string name, T value, std::type_identity_t<std::function<void(T)>> set = {}) {
  InspectorItem item{.name = std::move(name), .text = GetText(value)};
  if (!set) return item;
  item.widget = std::is_same_v<T, bool> ? InspectorItem::Widget::Switch : InspectorItem::Widget::Field;
  item.set = [value, set](std::string_view text) mutable {
    if (!SetText(value, text)) return false;
    set(value);
    return true;
  };
  return item;
}
InspectorItem Object(std::string name, const Ref<SceneObject>& object);  // "-" once it is destroyed
InspectorItem Group(std::string name, std::function<InspectorItems()> children);

}  // namespace Inspected
}  // namespace larkmoor
