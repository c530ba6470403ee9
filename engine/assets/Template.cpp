/*
 * Builds trees of scene objects from templates, and copies such trees. A Builder creates the
 * objects and fills in their places and components, handing parameters down from piece to piece;
 * Finish then sets the references and tells the components. Build, BuildAll and Copy work below
 * the inactive Nursery and hand the result to its parent as the last step of building. An
 * exception in a node, field or link is logged with its template and line, and the rest is still
 * built.
 */
#include "engine/assets/Template.h"

#include <charconv>
#include <map>
#include <optional>
#include <unordered_map>

#include "engine/assets/ContentFiles.h"
#include "engine/core/World.h"
#include "engine/types/Values.h"
#include "engine/ui/Graphic.h"

namespace engine {
namespace {

// Objects are built here, where nothing wakes, and then moved to their place.
SceneObject& Nursery() {
  // Created inactive at its first use, and found again by its name after that.
  SceneObject& persistent = World::Current().Persistent();
  auto nursery = persistent.Find("Nursery");
  return nursery ? *nursery : *SceneObject::Create("Nursery", &persistent, false);
}

using Numbers = std::vector<float>;
// Where a number should start but none does, the list comes back empty; anything but a comma after
// a number throws. "1,2" gives {1, 2}, "left" gives an empty list and "1 2" throws. Callers have
// to deal with the empty list.
Numbers ReadNumbers(std::string_view text) {
  Numbers numbers;
  for (const char *at = text.data(), *end = at + text.size(); at < end;) {
    float number;
    auto [next, error] = std::from_chars(at, end, number);
    if (error != std::errc()) return {};
    numbers.push_back(number);
    at = next == end    ? end
         : *next == ',' ? next + 1
                        : throw std::runtime_error("'" + std::string(text) + "' is no list of numbers");
  }
  return numbers;
}

// "1" or "1,2"
Vec2 Pair(const Numbers& numbers) {
  // With one number, back() is also the first, so "3" gives {3, 3}.
  if (numbers.empty() || numbers.size() > 2) throw std::runtime_error("one or two numbers are needed");
  return {numbers[0], numbers.back()};
}

// Tries the names first, then two numbers for a single point or four for the lower and the upper
// corner: "0,1" means the same as top-left, and "0,0,1,1" the same as fill.
bool SetAnchors(SceneObject& object, std::string_view value) {
  // The lower corner, then the upper one, as shares of the parent with y going up. Equal corners
  // hold the object to a point, while "wide" spans the full width at half the height.
  static const std::map<std::string_view, std::pair<Vec2, Vec2>> named = {
      {"center", {{.5f, .5f}, {.5f, .5f}}}, {"left", {{0, .5f}, {0, .5f}}},    {"right", {{1, .5f}, {1, .5f}}},
      {"top", {{.5f, 1}, {.5f, 1}}},        {"bottom", {{.5f, 0}, {.5f, 0}}},  {"top-left", {{0, 1}, {0, 1}}},
      {"top-right", {{1, 1}, {1, 1}}},      {"bottom-left", {{0, 0}, {0, 0}}}, {"bottom-right", {{1, 0}, {1, 0}}},
      {"fill", {{0, 0}, {1, 1}}},           {"wide", {{0, .5f}, {1, .5f}}},    {"tall", {{.5f, 0}, {.5f, 1}}},
      {"wide-top", {{0, 1}, {1, 1}}},       {"wide-bottom", {{0, 0}, {1, 0}}}, {"tall-left", {{0, 0}, {0, 1}}},
      {"tall-right", {{1, 0}, {1, 1}}}};
  if (auto found = named.find(value); found != named.end()) {
    object.SetAnchors(found->second.first, found->second.second);
  } else if (auto n = ReadNumbers(value); n.size() == 2) {
    object.SetAnchors({n[0], n[1]}, {n[0], n[1]});
  } else if (n.size() == 4) {
    object.SetAnchors({n[0], n[1]}, {n[2], n[3]});
  } else {
    return false;
  }
  return true;
}

// Empty is as good as no, so that parts can depend on what a piece is given: "shown=$icon".
bool Says(std::string_view value) { return !value.empty() && value != "no"; }

// What a node's own line can say. False if `name` is nothing of that.
bool SetPlace(SceneObject& object, std::string_view name, const std::string& value) {
  // IsPlace has to list the same names as this chain: Fill passes on only those that it knows.
  if (name == "at") {
    object.SetPosition(Pair(ReadNumbers(value)));
  } else if (name == "size") {
    object.SetSizeDelta(Pair(ReadNumbers(value)));
  } else if (name == "anchor") {
    if (!SetAnchors(object, value)) throw std::runtime_error("there is no anchor '" + value + "'");
  } else if (name == "fill") {  // over the whole parent, less a margin: one for all, or left,bottom,right,top
    // "yes" becomes 0,0,0,0 and "8" becomes 8,8,8,8. Two or three numbers are refused.
    auto n = value == "yes" ? Numbers{0} : ReadNumbers(value);
    if (n.size() == 1) n.assign(4, n[0]);
    if (n.size() != 4) throw std::runtime_error("fill takes one margin or four");
    object.SetAnchors({0, 0}, {1, 1});
    object.SetInsets(n[0], n[1], n[2], n[3]);
  } else if (name == "pivot") {
    object.SetPivot(Pair(ReadNumbers(value)));
  } else if (name == "scale") {
    object.SetScale(Pair(ReadNumbers(value)));
  } else if (name == "rotate") {
    object.SetRotation(Pair(ReadNumbers(value)).x);
  } else if (name == "off") {
    // Only "yes" turns the object off here, whereas `shown` takes any text but "no" and the empty
    // one as yes.
    object.SetActive(value != "yes");
  } else if (name == "shown") {
    object.SetActive(Says(value));
  } else if (name == "tag") {
    object.tag = value;
  } else if (name == "layer") {
    object.layer = int(Pair(ReadNumbers(value)).x);
  } else {
    return false;
  }
  return true;
}

// Good for one build: links_ and filled_ gather while objects are made, and Finish, called once
// after that, works through them.
class Builder {
 public:
  using Parameters = std::map<std::string, std::string, std::less<>>;

  Ref<SceneObject> Make(const Template& whole, SceneObject& parent) {
    auto object = SceneObject::Create(First(whole).name, &parent);
    Fill(*object, whole, Defaults(whole));
    return object;
  }
  void MakeAll(const Template& scene, SceneObject& parent) {
    // Attempt names the last entry of open_ in the log, so the scene has to be on it before its
    // nodes are made.
    open_.push_back(scene.Path());
    for (const auto& node : scene.Text().nodes) Make(node, {}, parent);
    open_.pop_back();
  }

  // References can be led to their targets only when all objects are there.
  void Finish() {
    for (auto& [component, field, path, root, file, line] : links_) {
      // The stack is empty by now. The file noted in the link takes its place, so that a warning
      // names the template where the reference was written.
      open_ = {file};
      Attempt(line, [&] {
        auto target = path.starts_with('/') ? root->Find(path) : component->Object().Find(path);
        if (!target) throw std::runtime_error("there is no object '" + path + "'");
        void* reference = field->In(component.Get());
        // Offers the field the object itself, then its components in turn. Once something fits,
        // the || below keeps later components from replacing it.
        bool fits = field->type->reference->assign(reference, target.Get());
        for (Component* candidate : target->Components())
          fits = fits || field->type->reference->assign(reference, candidate);
        if (!fits) throw std::runtime_error("'" + path + "' is not what " + std::string(field->name) + " wants");
      });
    }
    // Comes after the loop over all links, so a component finds its references set when it is
    // told.
    for (const auto& component : filled_)
      Guarded(component->TypeName() + ".OnFieldsSet", [&] { component->OnFieldsSet(); });
    for (const auto& component : filled_) {  // what says no size is as large as it likes
      SceneObject& object = component->Object();
      // Asked after OnFieldsSet, when the graphic has its fields. Objects with differing anchors
      // stretch with their parent, so their zero size is left alone.
      auto graphic = component.As<Graphic>();
      if (graphic && object.SizeDelta() == Vec2() && object.AnchorMin() == object.AnchorMax())
        object.SetSizeDelta(graphic->PreferredSize(0));
    }
  }

 private:
  // A reference that waits for Finish, with the file and line where it was written for the log.
  struct Link {
    Ref<Component> component;
    const Field* field;
    std::string path;
    Ref<SceneObject> root;
    std::string file;
    int line;
  };

  static const TemplateText::Node& First(const Template& whole) { return whole.Text().nodes.front(); }

  // Limits a failure to the work passed in: the exception is logged and the caller goes on with
  // its next step. open_ mustn't be empty here.
  template <class F>
  void Attempt(int line, F&& work) {
    try {
      work();
    } catch (const std::exception& failure) {
      Log::Warning("template " + open_.back() + ", line " + std::to_string(line) + ": " + failure.what());
    }
  }

  // "$label", but not the price "$5".
  static std::string Replace(const std::string& value, const Parameters& parameters) {
    // Replaces whole values only: "Pay $label" stays as it is. A parameter that is declared but
    // empty gives an empty text, while an undeclared one throws.
    if (value.size() < 2 || value[0] != '$' || !std::isalpha(static_cast<unsigned char>(value[1]))) return value;
    auto found = parameters.find(value.substr(1));
    if (found == parameters.end()) throw std::runtime_error("there is no " + value);
    return found->second;
  }

  // What can be said where a template is used: "$label=OK" on its first line declares it. One that is made from another
  // piece takes all that this takes.
  Parameters Defaults(const Template& whole) {
    Parameters parameters;
    open_.push_back(whole.Path());
    const auto& first = First(whole);
    // Without IsOpen, templates that are made from each other would recurse here without end. Such
    // a circle is passed over in silence, as Piece throws for it when Fill gets there.
    if (!first.piece.empty() && !IsOpen(first.piece)) {
      if (auto piece = Assets::Get<Template>(PathOf(first.piece))) parameters = Defaults(*piece);
    }
    // If the piece declares $label=OK and this line says label=Yes, users of this template get Yes
    // by default. label=$label only hands the parameter on, so OK stays.
    for (const auto& [name, value] : first.fields) {
      if (name.starts_with('$')) {
        parameters[name.substr(1)] = value;
      } else if (auto inherited = parameters.find(name); inherited != parameters.end() && value != "$" + name) {
        inherited->second = value;
      }
    }
    open_.pop_back();
    return parameters;
  }

  void Fill(SceneObject& object, const Template& whole, const Parameters& parameters) {
    open_.push_back(whole.Path());
    Fill(object, First(whole), parameters, true);
    open_.pop_back();
  }

  Ref<SceneObject> Make(const TemplateText::Node& node, const Parameters& parameters, SceneObject& parent) {
    auto object = SceneObject::Create(node.name, &parent);
    Fill(*object, node, parameters);
    return object;
  }

  // What is written closer to the use wins. The piece fills the object first, then this node's
  // places and components go on top, and its children come last, each either changing one that the
  // piece made or adding a new one.
  void Fill(SceneObject& object, const TemplateText::Node& node, const Parameters& parameters, bool first = false) {
    std::shared_ptr<const Template> piece;
    if (!node.piece.empty()) Attempt(node.line, [&] { piece = Piece(node.piece); });
    Parameters given = piece ? Defaults(*piece) : Parameters();
    TemplateText::Fields places;
    // The parameters of the piece go before the places: if it declares $size, then size= is handed
    // to the piece and doesn't size this object.
    for (const auto& [name, value] : node.fields) {
      if (name.starts_with('$')) continue;
      Attempt(node.line, [&] {
        const std::string text = Replace(value, parameters);
        if (auto parameter = given.find(name); parameter != given.end()) {
          parameter->second = text;
        } else if (IsPlace(name)) {
          places.emplace_back(name, text);
        } else if (piece || node.piece.empty()) {
          // Not reached if a piece was named but couldn't be had, since nobody knows then what it
          // would take.
          throw std::runtime_error((piece ? node.piece + " takes no '" : "a node has no '") + name + "'");
        }
      });
    }
    if (piece) {
      // The first node hands on by name what its template was given. Say a template is made from a
      // button with label=Yes and is used with label=Go: `given` holds Yes, `parameters` holds Go,
      // and Go wins. The inherited value may itself be a default such as "$title", so it goes
      // through Replace as well.
      for (auto& [name, value] : given) {
        auto inherited = first ? parameters.find(name) : parameters.end();
        if (inherited != parameters.end()) Attempt(node.line, [&] { value = Replace(inherited->second, parameters); });
      }
      Fill(object, *piece, given);
    }
    // Kept back until now, because filling in the piece would overwrite them.
    for (const auto& [name, value] : places) Attempt(node.line, [&] { SetPlace(object, name, value); });
    for (const auto& component : node.components)
      Attempt(node.line, [&] { Set(object, component, node.line, parameters); });

    // The children that are there before this node adds its own. Each can be matched once: if the
    // piece made two called "Row" and three are written here, the first two change those in order
    // and the third is new.
    auto inherited = object.Children();
    for (const auto& child : node.children) {
      // A name such as "Panel/Title" reaches down to an object that exists already; it never
      // creates one.
      if (child.name.find('/') != child.name.npos) {
        Attempt(child.line, [&] {
          auto deeper = object.Find(child.name);
          if (!deeper) throw std::runtime_error("there is no '" + child.name + "' to change");
          Fill(*deeper, child, parameters);
        });
        continue;
      }
      auto same = std::find_if(inherited.begin(), inherited.end(),
                               [&](const auto& known) { return known->Name() == child.name; });
      if (same == inherited.end()) {
        Make(child, parameters, object);
      } else {
        Fill(**same, child, parameters);
        inherited.erase(same);
      }
    }
  }

  static bool IsPlace(std::string_view name) {
    static constexpr std::string_view names[] = {"at",     "size", "anchor", "fill", "pivot", "scale",
                                                 "rotate", "off",  "shown",  "tag",  "layer"};
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
  }

  static std::string PathOf(const std::string& piece) {
    // "Button" becomes "pieces/Button", while "common/Row" stays as it is. open_ holds full paths,
    // so IsOpen has to compare in this form.
    return piece.find('/') == piece.npos ? "pieces/" + piece : piece;
  }
  bool IsOpen(const std::string& piece) const {
    return std::find(open_.begin(), open_.end(), PathOf(piece)) != open_.end();
  }
  std::shared_ptr<const Template> Piece(const std::string& name) const {
    // Fill would otherwise go into the same piece again and again without end.
    if (IsOpen(name)) throw std::runtime_error("'" + name + "' contains itself");
    return Assets::Get<Template>(PathOf(name));
  }

  void Set(SceneObject& object, const TemplateText::Component& written, int line, const Parameters& parameters) {
    const ComponentClass* which = ComponentClass::Find(written.name);
    if (!which) throw std::runtime_error("there is no component " + written.name);
    // A component that the piece has added already is changed rather than doubled. Of several of
    // the same class, the last one is taken.
    Component* component = nullptr;
    for (Component* own : object.Components()) {
      if (&own->Class() == which) component = own;
    }
    if (!component) component = object.Add(*which);
    // Listed once, however many templates set its fields, so that Finish calls OnFieldsSet once
    // for it.
    if (std::find(filled_.begin(), filled_.end(), component) == filled_.end()) filled_.push_back(component);
    for (const auto& [name, value] : written.fields) {
      Attempt(line, [&] {
        const std::string text = Replace(value, parameters);
        if (name == "enabled") return component->SetEnabled(Says(text));
        const Field* field = which->fields->FindField(name);
        if (!field) throw std::runtime_error(written.name + " has no '" + name + "'");
        if (field->type->kind == Kind::Reference) {
          if (text.empty()) {
            field->type->reference->assign(field->In(component), nullptr);
          } else {
            // The target may not be built yet, so the path waits for Finish. Links are followed in
            // the order they were written, so of two for the same field the later one stays.
            links_.push_back({component, field, text, Root(object), open_.back(), line});
          }
        } else if (!SetText({*field->type, field->In(component)}, text)) {
          throw std::runtime_error(written.name + "." + name + " can't be '" + text + "'");
        }
      });
    }
  }

  // Climbs to the object right below the Nursery, from where a path with a leading slash is
  // sought. It must be given an object below the Nursery, as the climb has no other end.
  static Ref<SceneObject> Root(SceneObject& object) {
    Ref<SceneObject> root = &object;
    while (root->Parent() != &Nursery()) root = root->Parent();
    return root;
  }

  std::vector<std::string> open_;  // the template and the pieces in pieces that are being filled in
  std::vector<Link> links_;
  std::vector<Ref<Component>> filled_;
};

}  // namespace

template <>
std::shared_ptr<const Template> LoadAsset<Template>(const std::string& path) {
  auto text = ContentFiles::Shared().Read("ui/" + path + ".ui");
  if (!text) {
    Log::Warning("there is no template '" + path + "'");
    return nullptr;
  }
  std::string problem;
  auto parsed = TemplateText::Parse(*text, problem);
  // First takes the front node unasked, so a template without nodes mustn't get past this point.
  if (!parsed || parsed->nodes.empty()) {
    Log::Error("template " + path + ": " + (parsed ? "it is empty" : problem));
    return nullptr;
  }
  return std::make_shared<Template>(path, std::move(*parsed));
}

Ref<SceneObject> Template::Build(SceneObject* parent, bool active) const {
  Builder builder;
  auto object = builder.Make(*this, Nursery());
  builder.Finish();
  // Done before the move, so that an object wanted inactive isn't active in its new place even for
  // a moment.
  if (!active) object->SetActive(false);
  object->SetParent(parent);
  return object;
}

void Template::BuildAll(SceneObject& parent) const {
  Builder builder;
  // Gives the scene's objects a common root, so that a path with a leading slash can lead from one
  // of them to another.
  auto holder = SceneObject::Create("Scene", &Nursery());
  builder.MakeAll(*this, *holder);
  builder.Finish();
  for (const auto& object : holder->Children()) object->SetParent(&parent);
  holder->DestroyNow();
}

Ref<SceneObject> Build(std::string_view path, SceneObject* parent, bool active) {
  auto found = Assets::Get<Template>(path);
  return found ? found->Build(parent, active) : nullptr;
}

namespace {

using Twins = std::unordered_map<const Referable*, Referable*>;

// Copies the objects and adds components of the same classes, but leaves the fields to CopyFields:
// a reference may lead to a part that has no twin until the whole tree is done.
Ref<SceneObject> CopyTree(const SceneObject& original, SceneObject& parent, Twins& twins) {
  auto copy = SceneObject::Create(original.Name(), &parent, original.ActiveSelf());
  copy->SetAnchors(original.AnchorMin(), original.AnchorMax());
  copy->SetPivot(original.Pivot());
  copy->SetSizeDelta(original.SizeDelta());
  copy->SetPosition(original.Position());
  copy->SetScale(original.Scale());
  copy->SetRotation(original.Rotation());
  copy->tag = original.tag;
  copy->layer = original.layer;
  twins[&original] = copy.Get();
  for (Component* component : original.Components()) {
    Component* twin = copy->Add(component->Class());
    twins[component] = twin;
    twin->SetEnabled(component->Enabled());
  }
  for (const SceneObject* child : original.RawChildren()) CopyTree(*child, *copy, twins);
  return copy;
}

void CopyFields(const Component& from, Component& to, const Twins& twins) {
  if (!from.Class().fields) return;
  for (const Field& field : from.Class().fields->fields) {
    if (field.type->kind == Kind::Reference) {
      Referable* target = field.type->reference->get(field.In(&from));
      // A reference to something inside the original is led to its twin, so a copied window's
      // button points to the copy's own title. A target outside is shared, and null, which is no
      // key in `twins`, stays null.
      auto twin = twins.find(target);
      field.type->reference->assign(field.In(&to), twin == twins.end() ? target : twin->second);
    } else {
      CopyValue({*field.type, field.In(&to)}, {*field.type, field.In(&from)});
    }
  }
}

}  // namespace

Ref<SceneObject> Copy(const SceneObject& original, SceneObject* parent) {
  Twins twins;
  auto copy = CopyTree(original, Nursery(), twins);
  for (const auto& [from, to] : twins) {
    // `twins` holds objects as well as components, and only components have fields to copy. The
    // twin of a component is always a component, which the static_cast relies on.
    if (auto* component = dynamic_cast<const Component*>(from))
      CopyFields(*component, static_cast<Component&>(*to), twins);
  }
  // A loop of its own, so that no component is told before the fields of all of them are copied.
  for (const auto& component : copy->GetAll<Component>(true)) {
    Guarded(component->TypeName() + ".OnFieldsSet", [&] { component->OnFieldsSet(); });
  }
  copy->SetParent(parent);
  return copy;
}

}  // namespace engine
