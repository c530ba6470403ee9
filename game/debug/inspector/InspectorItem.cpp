#include "game/debug/inspector/InspectorItem.h"

#include <algorithm>
#include <map>

#include "game/core/Format.h"
#include "game/sdk/core/Utils.h"

namespace larkmoor {
namespace {

using Widget = InspectorItem::Widget;
using Changed = std::function<void()>;

constexpr char Nothing[] = "-";

bool IsPlain(const Type& type) {
  switch (type.kind) {
    case Kind::Record:
    case Kind::List:
    case Kind::Map:
    case Kind::Optional:
    case Kind::Reference:
      return false;
    default:
      return true;
  }
}

// In milliseconds since 1970, if the number looks like one of the moments of which tables and the save are full: they
// are kept in those or in seconds. Else 0.
int64_t MomentOf(ConstValueRef value) {
  constexpr int64_t Year2001 = 1'000'000'000, Year2286 = 10 * Year2001;
  const int64_t number = value.type->kind == Kind::Integer ? GetInteger(value) : 0;
  if (number >= Year2001 && number < Year2286) return number * 1000;
  return number >= Year2001 * 1000 && number < Year2286 * 1000 ? number : 0;
}

// What a list loses at its end is gone; what it gains there is 0, false or empty. Records stay, and where they are: the
// game may point to them.
bool Resize(ValueRef list, size_t size) {
  const Type& type = *list.type;
  if (!IsPlain(*type.item)) {
    if (size < type.list->count(list.data)) return false;
    while (type.list->count(list.data) < size) type.list->append(list.data);
    return true;
  }
  std::vector<std::string> kept;
  for (size_t i = 0; i < std::min(size, type.list->count(list.data)); ++i)
    kept.push_back(GetText({*type.item, type.list->at(list.data, i)}));
  type.list->clear(list.data);
  for (size_t i = 0; i < size; ++i) {
    void* item = type.list->append(list.data);
    if (i < kept.size()) SetText({*type.item, item}, kept[i]);
  }
  return true;
}

InspectorItem List(InspectorItem item, ValueRef list, const Changed& changed) {
  const Type& type = *list.type;
  item.text = Format("Count: {0}", type.list->count(list.data));
  item.isCollection = true;
  item.children = [list, changed] {
    InspectorItems items;
    for (size_t i = 0; i < list.type->list->count(list.data); ++i)
      items.push_back(
          Inspected::Value(std::to_string(i), {*list.type->item, list.type->list->at(list.data, i)}, changed));
    return items;
  };
  if (!changed) return item;
  item.resize = [list, changed](std::string_view text) {
    constexpr int Longest = 10000;
    int size = 0;
    if (!SetText(size, text) || size > Longest || !Resize(list, size_t(std::max(size, 0)))) return false;
    changed();
    return true;
  };
  return item;
}

InspectorItem Map(InspectorItem item, ValueRef map, const Changed& changed) {
  item.text = Format("Count: {0}", map.type->map->count(map.data));
  item.isCollection = true;
  item.children = [map, changed] {
    std::map<std::pair<int64_t, std::string>, InspectorItem> sorted;  // numbers by their size, texts by their letters
    map.type->EachEntry(map.data, [&](const void* key, void* value) {
      const ConstValueRef keyValue{*map.type->key, key};
      const std::string name = GetText(keyValue);
      sorted[{GetInteger(keyValue), name}] = Inspected::Value(name, {*map.type->item, value}, changed);
    });
    InspectorItems items;
    for (auto& [key, entry] : sorted) items.push_back(std::move(entry));
    return items;
  };
  return item;
}

InspectorItem ComponentItem(std::string name, const Ref<Component>& component) {
  return {.name = std::move(name), .text = component->Object().Name(), .children = [component] {
            InspectorItems items{Inspected::Property("enabled", component->Enabled(),
                                                     [component](bool on) { component->SetEnabled(on); })};
            if (!component->Class().fields) return items;
            for (const Field& field : component->Class().fields->fields) {
              items.push_back(Inspected::Value(std::string(field.name), {*field.type, field.In(component.Get())},
                                               [component] { component->OnFieldsSet(); }));
            }
            return items;
          }};
}

InspectorItem Reference(InspectorItem item, ValueRef reference) {
  Referable* target = reference.type->reference->get(reference.data);
  if (auto* object = dynamic_cast<SceneObject*>(target)) return Inspected::Object(item.name, object);
  if (auto* component = dynamic_cast<Component*>(target)) return ComponentItem(item.name, component);
  item.text = target ? GetText(reference) : Nothing;
  return item;
}

// Paths need names of their own: the second Star becomes Star (2).
void MakeUnique(InspectorItems& items) {
  std::map<std::string, int> seen;
  for (InspectorItem& item : items) {
    if (const int count = ++seen[item.name]; count > 1) item.name += Format(" ({0})", count);
  }
}

InspectorItems PartsOf(const Ref<SceneObject>& object) {
  using Inspected::Property;
  InspectorItems items{
      Property("active", object->ActiveSelf(), [object](bool active) { object->SetActive(active); }),
      Property("position", object->Position(), [object](Vec2 position) { object->SetPosition(position); }),
      Property("size", object->Size(), [object](Vec2 size) { object->SetSize(size); }),
      Property("scale", object->Scale(), [object](Vec2 scale) { object->SetScale(scale); }),
      Property("rotation", object->Rotation(), [object](float degrees) { object->SetRotation(degrees); })};
  for (Component* component : object->Components()) {
    const std::string& type = component->TypeName();
    items.push_back(ComponentItem(type.substr(type.rfind(':') + 1), component));  // without namespaces
  }
  for (const Ref<SceneObject>& child : object->Children()) items.push_back(Inspected::Object(child->Name(), child));
  MakeUnique(items);
  return items;
}

}  // namespace

InspectorItem Inspected::Value(std::string name, ValueRef value, Changed changed) {
  while (value && value.type->kind == Kind::Optional && value.type->optional->get(value.data))
    value = {*value.type->item, value.type->optional->get(value.data)};
  InspectorItem item{.name = std::move(name), .text = Nothing};
  if (!value) return item;
  switch (value.type->kind) {
    case Kind::List:
      return List(std::move(item), value, changed);
    case Kind::Map:
      return Map(std::move(item), value, changed);
    case Kind::Reference:
      return Reference(std::move(item), value);
    case Kind::Optional:  // an empty one stays so: nobody but the game knows what belongs there
      return item;
    case Kind::Record:
      item.text = value.type->name;
      item.children = [value, changed] {
        InspectorItems items;
        for (const Field& field : value.type->fields)
          items.push_back(Value(std::string(field.name), {*field.type, field.In(value.data)}, changed));
        return items;
      };
      return item;
    default:
      item.text = GetText(value);
      item.widget = value.type->kind == Kind::Bool ? Widget::Switch : Widget::Field;
      item.set = [value, changed](std::string_view text) {
        if (!SetText(value, text)) return false;
        if (changed) changed();
        return true;
      };
      if (const int64_t moment = MomentOf(value)) {
        item.children = [moment] {
          return InspectorItems{{.name = "as a date", .text = Utils::GetTimeStampDateString(moment)}};
        };
      }
      return item;
  }
}

InspectorItem Inspected::Object(std::string name, const Ref<SceneObject>& object) {
  if (!object) return {.name = std::move(name), .text = Nothing};
  return {.name = std::move(name), .text = object->Name(), .children = [object] { return PartsOf(object); }};
}

InspectorItem Inspected::Group(std::string name, std::function<InspectorItems()> children) {
  return {.name = std::move(name), .children = std::move(children)};
}

}  // namespace larkmoor
