/*
 * Turns the text of a figure file into a Figure that callers get as const. LoadAsset fetches the
 * text, Parse has TemplateText split it into nodes, and a FigureReader walks these in the order
 * they are written. Names of bones, slots and pictures become indexes into the figure's lists
 * right away, so bones have to stand above the slots that lie on them, and both above the
 * animations that move them. What the reader refuses is thrown, and Parse turns that into a log
 * line and a null result. Dress later looks up sprites in the order of the picture list.
 */
#include "engine/animation/Figure.h"

#include "engine/assets/ContentFiles.h"
#include "engine/assets/TemplateText.h"
#include "engine/core/Log.h"
#include "engine/types/Values.h"

namespace engine {
namespace {

using Fields = TemplateText::Fields;

// For use below ReadAll, where Parse catches it and puts the line number in front.
[[noreturn]] void Refuse(const std::string& what) { throw std::runtime_error(what); }

template <class T>
T Read(std::string_view what, std::string_view text) {
  T value{};
  if (!SetText(value, text)) Refuse("'" + std::string(text) + "' is no value for '" + std::string(what) + "'");
  return value;
}

// One number for both directions, or two.
Vec2 ReadScale(std::string_view text) {
  if (text.find(',') != text.npos) return Read<Vec2>("scale", text);
  const float scale = Read<float>("scale", text);
  return {scale, scale};
}

template <class List>
int IndexOf(const List& list, std::string_view name) {
  for (size_t i = 0; i < list.size(); ++i) {
    if (list[i].name == name) return int(i);
  }
  return -1;
}

// Empty parts are skipped, so "a,,b" visits a and b; spaces stay part of a name. Both uses of min
// keep the cuts inside the text when no further comma follows.
template <class F>
void EachPart(std::string_view list, F&& visit) {
  while (!list.empty()) {
    const size_t comma = std::min(list.find(','), list.size());
    if (comma > 0) visit(list.substr(0, comma));
    list.remove_prefix(std::min(comma + 1, list.size()));
  }
}

// The list that a value's name stands in decides whether a track moves a bone or a slot, so a name
// may be in one of them only.
constexpr std::pair<std::string_view, Figure::Value> BoneValues[] = {
    {"angle", Figure::Value::Angle}, {"x", Figure::Value::X}, {"y", Figure::Value::Y}, {"scale", Figure::Value::Scale}};
constexpr std::pair<std::string_view, Figure::Value> SlotValues[] = {{"shows", Figure::Value::Shows},
                                                                     {"color", Figure::Value::Color},
                                                                     {"alpha", Figure::Value::Alpha},
                                                                     {"order", Figure::Value::Order}};

}  // namespace

// Fills the figure in place. After a refusal the figure is left half filled, and Parse drops it.
class FigureReader {
 public:
  explicit FigureReader(Figure& figure) : figure_(figure) {}

  void ReadAll(const TemplateText& text) {
    for (const auto& node : text.nodes) {
      line = node.line;
      if (node.name == "figure") {
        ReadHead(node);
      } else if (node.name == "bones") {
        for (const auto& child : node.children) ReadBone(child, -1);
      } else if (node.name == "slots") {
        for (const auto& child : node.children) ReadSlot(child);
      } else if (node.name == "animations") {
        for (const auto& child : node.children) ReadAnimation(child);
      } else {
        Refuse("'" + node.name + "' is none of figure, bones, slots and animations");
      }
    }
  }

  // Set anew while reading, so that Parse can still name the line after a throw.
  int line = 0;

 private:
  void ReadHead(const TemplateText::Node& node) {
    for (const auto& [field, value] : node.fields) {
      if (field == "like") {
        const auto other = Assets::Get<Figure>(value);
        if (!other) Refuse("there is no figure '" + value + "'");
        // The copy overwrites everything, so the name is saved, and whatever was set before `like`
        // is lost. Pictures keep their numbers, which the copied slots and animations rely on.
        const std::string name = figure_.name_;
        figure_ = *other;
        figure_.name_ = name;
      } else if (field == "atlas") {
        figure_.atlas_ = Assets::Get<SpriteAtlas>(value);
      } else if (field == "skin") {
        figure_.skin_ = value;
      } else if (field == "flip") {
        figure_.flipped_ = Read<bool>(field, value);
      } else {
        Refuse("a figure has no '" + field + "'");
      }
    }
  }

  // One that is there already, from the figure that this one is like, is changed.
  void ReadBone(const TemplateText::Node& node, int parent) {
    line = node.line;
    // A known bone keeps its parent, wherever it is written now. A new one goes to the end and so
    // behind its parent, the order that FigurePose::PlaceBones needs.
    int index = figure_.FindBone(node.name);
    if (index < 0) {
      index = int(figure_.bones_.size());
      figure_.bones_.push_back({node.name, parent});
    }
    for (const auto& [field, value] : node.fields) {
      Figure::Bone& bone = figure_.bones_[size_t(index)];
      if (!ReadPlace(bone, field, value)) Refuse("a bone has no '" + field + "'");
    }
    // Passes the index and no reference, since reading a child can grow the list and move its
    // bones.
    for (const auto& child : node.children) ReadBone(child, index);
  }

  void ReadSlot(const TemplateText::Node& node) {
    line = node.line;
    int index = figure_.FindSlot(node.name);
    const bool fresh = index < 0;
    if (fresh) {
      index = int(figure_.slots_.size());
      // The bone may still be -1 here, as for `eyes on=head` without a bone called eyes. That is
      // why the check for a bone comes after all fields.
      figure_.slots_.push_back({node.name, figure_.FindBone(node.name)});
      figure_.slots_.back().shows = PictureNamed(node.name);
    }
    Figure::Slot& slot = figure_.slots_[size_t(index)];
    for (const auto& [field, value] : node.fields) {
      if (field == "on") {
        slot.bone = figure_.FindBone(value);
      } else if (field == "shows") {
        slot.shows = PictureNamed(value);
      } else if (field == "color") {
        slot.color = Read<Color>(field, value);
      } else if (!ReadPlace(slot, field, value)) {
        Refuse("a slot has no '" + field + "'");
      }
    }
    if (slot.bone < 0) Refuse("'" + node.name + "' lies on no bone");
  }

  template <class T>
  static bool ReadPlace(T& part, const std::string& field, const std::string& value) {
    if (field == "at") {
      part.at = Read<Vec2>(field, value);
    } else if (field == "angle") {
      part.angle = Read<float>(field, value);
    } else if (field == "scale") {
      part.scale = ReadScale(value);
    } else {
      return false;
    }
    return true;
  }

  // Gives the place of a name in the figure's picture list, adding it if it is new: with head and
  // eyes_open there, eyes_shut becomes 2. The list only grows, so slots and keys can hold on to
  // these numbers. -1 means that nothing is shown.
  int PictureNamed(std::string_view name) {
    if (name.empty() || name == "none") return -1;
    auto& pictures = figure_.pictures_;
    const auto found = std::find(pictures.begin(), pictures.end(), name);
    if (found == pictures.end()) pictures.emplace_back(name);
    // Searched again because emplace_back may have moved the strings, which makes `found` useless.
    return int(std::find(pictures.begin(), pictures.end(), name) - pictures.begin());
  }

  void ReadAnimation(const TemplateText::Node& node) {
    line = node.line;
    auto animation = std::make_shared<Figure::Animation>();
    std::string also;
    for (const auto& [field, value] : node.fields) {
      if (field == "like") {
        // Finds animations stored so far, including those copied from another figure. The copy
        // replaces a length read before it.
        const auto other = figure_.Find(value);
        if (!other) Refuse("there is no animation '" + value + "' above this one");
        *animation = *other;
      } else if (field == "length") {
        animation->length = Read<float>(field, value);
      } else if (field == "also") {
        also = value;
      } else {
        Refuse("an animation has no '" + field + "'");
      }
    }
    for (const auto& [name, fields] : node.components) {
      if (name != "event") Refuse("an animation has events, and no '" + name + "'");
      for (const auto& [time, event] : fields) animation->events.push_back({Read<float>("event", time), event});
    }
    // A copied animation brings its own events, so old and new ones are put in order here. Stable,
    // so that events of the same time come as they were written.
    std::stable_sort(animation->events.begin(), animation->events.end(),
                     [](const auto& a, const auto& b) { return a.time < b.time; });
    // A length can add a pause at the end but never cuts anything off: 0.5 with an event at 0.8
    // becomes 0.8.
    if (!animation->events.empty()) animation->length = std::max(animation->length, animation->events.back().time);
    for (const auto& part : node.children) {
      line = part.line;
      for (const auto& [value, keys] : part.components) {
        Figure::Track track = ReadTrack(part.name, value, keys);
        animation->length = std::max(animation->length, track.keys.back().time);
        // A track replaces the copied one for the same value of the same part. If both stayed,
        // FigurePose::Add would apply both, and an angle would count twice.
        std::erase_if(animation->tracks,
                      [&](const auto& old) { return old.what == track.what && old.target == track.target; });
        animation->tracks.push_back(std::move(track));
      }
    }
    // All names share one animation. A further name that came with a copied figure stays with the
    // older animation unless `also` lists it again.
    figure_.animations_[node.name] = animation;
    EachPart(also, [&](std::string_view name) { figure_.animations_[std::string(name)] = animation; });
  }

  Figure::Track ReadTrack(const std::string& part, const std::string& value, const Fields& fields) {
    Figure::Track track;
    // Both targets are looked up beforehand, but a missing one is refused only if the value stands
    // in that list. So a bone needs no slot of its name, nor a slot a bone.
    const auto seek = [&](const auto& values, int target) {
      for (const auto& [name, what] : values) {
        if (name == value) track.what = what, track.target = target;
        if (name == value && target < 0) Refuse("there is no '" + part + "' that has '" + value + "'");
        if (name == value) return true;
      }
      return false;
    };
    if (!seek(BoneValues, figure_.FindBone(part)) && !seek(SlotValues, figure_.FindSlot(part)))
      Refuse("nothing called '" + value + "' can be animated");
    for (const auto& [time, text] : fields) {
      // A name of an ease in place of a time belongs to the key before it: in `0.3=12 OutBack 1=0`
      // it shapes the way to 12.
      if (const EnumName* ease = FindEnumName(TypeOf<Ease>(), time)) {
        if (track.keys.empty()) Refuse("'" + time + "' stands behind the value that it leads to");
        track.keys.back().ease = Ease(ease->value);
        continue;
      }
      Figure::Key key{Read<float>("time", time)};
      // Equal times are allowed and make a value jump; ValueAt relies on the rising order.
      if (key.time < (track.keys.empty() ? 0 : track.keys.back().time)) Refuse("times go forward from 0");
      if (track.what == Figure::Value::Scale) {
        const Vec2 scale = ReadScale(text);
        key.value[0] = scale.x, key.value[1] = scale.y;
      } else if (track.what == Figure::Value::Color) {
        const Color color = Read<Color>(value, text);
        key.value[0] = color.r, key.value[1] = color.g, key.value[2] = color.b, key.value[3] = color.a;
      } else {
        // The picture's number travels as a float, and FigurePose::Add turns it back into an int.
        key.value[0] = track.what == Figure::Value::Shows ? float(PictureNamed(text)) : Read<float>(value, text);
      }
      track.keys.push_back(key);
    }
    if (track.keys.empty()) Refuse("'" + value + "' has no values");
    return track;
  }

  Figure& figure_;
};

std::shared_ptr<const Figure> Figure::Parse(std::string name, std::string_view text) {
  auto figure = std::make_shared<Figure>();
  figure->name_ = std::move(name);
  std::string problem;
  const auto parsed = TemplateText::Parse(text, problem);
  // Lives outside the try block, because the catch below reads its line.
  FigureReader reader(*figure);
  try {
    if (parsed) {
      reader.ReadAll(*parsed);
      return figure;
    }
  } catch (const std::runtime_error& failure) {
    problem = "line " + std::to_string(reader.line) + ": " + failure.what();
  }
  Log::Warning("figure " + figure->name_ + ", " + problem);
  return nullptr;
}

int Figure::FindBone(std::string_view name) const { return IndexOf(bones_, name); }
int Figure::FindSlot(std::string_view name) const { return IndexOf(slots_, name); }

std::shared_ptr<const Figure::Animation> Figure::Find(std::string_view animation) const {
  const auto found = animations_.find(animation);
  return found == animations_.end() ? nullptr : found->second;
}

// The result runs parallel to the picture list, with null where no sprite was found, so the
// numbers in slots and keys index it directly.
std::vector<SpritePtr> Figure::Dress(std::string_view skins) const {
  std::vector<SpritePtr> sprites(pictures_.size());
  if (!atlas_) return sprites;
  for (size_t i = 0; i < pictures_.size(); ++i) {
    sprites[i] = atlas_->Find(pictures_[i]);
    EachPart(skins, [&](std::string_view skin) {
      // With the skins "waiter,party" the picture head is looked up as head, waiter_head and
      // party_head, and the last one that exists wins.
      if (auto own = atlas_->Find(std::string(skin) + "_" + pictures_[i])) sprites[i] = std::move(own);
    });
  }
  return sprites;
}

template <>
std::shared_ptr<const Figure> LoadAsset<Figure>(const std::string& path) {
  if (const auto text = ContentFiles::Shared().Read("figures/" + path + ".figure")) return Figure::Parse(path, *text);
  Log::Warning("there is no figure '" + path + "'");
  return nullptr;
}

}  // namespace engine
