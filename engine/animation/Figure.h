#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Ease.h"
#include "engine/assets/Asset.h"
#include "engine/core/Math.h"
#include "engine/render/Sprite.h"

namespace engine {

// A jointed figure and its animations. A file in content/figures is written like a template:
//
//   figure atlas=people skin=lily flip=no  # like=person: begins as a copy of that figure
//   bones                                  # each hangs on the one above it, `at` is its joint
//     hips at=0,60
//       head at=0,50 angle=5
//   slots                                  # pictures from back to front; without `on`, on the bone of the same name
//     head
//     eyes on=head at=8,20 shows=eyes_open
//   animations
//     nod also=yes,agree | event 0.3=tick  # `also`: further names; like=idle: begins as a copy of that animation
//       head | angle 0=0 0.3=12 OutBack 1=0 | y 0=0 0.3=-2 1=0
//       eyes | shows 0=eyes_open 0.3=eyes_shut 0.5=eyes_open
//
// Bones take angle, x, y and scale, all on top of how they rest; slots take shows, color, alpha and order (so many
// places further to the front). A slot showing `eyes_open` takes the sprite `lily_eyes_open` when the figure wears the
// skin `lily`, or else `eyes_open`. The middle of every sprite lies on the joint.
class Figure {
 public:
  struct Bone {
    std::string name;
    int parent = -1;  // always an earlier one
    Vec2 at;
    float angle = 0;
    Vec2 scale{1, 1};
  };
  struct Slot {
    std::string name;
    int bone = 0;
    Vec2 at;
    float angle = 0;
    Vec2 scale{1, 1};
    int shows = -1;  // a number of Pictures; below 0: nothing
    Color color;
  };
  enum class Value { Angle, X, Y, Scale, Shows, Color, Alpha, Order };
  struct Key {
    float time;
    Ease ease = Ease::InOutSine;  // on the way here
    float value[4] = {};
  };
  struct Track {
    Value what;
    int target;  // a bone or slot
    std::vector<Key> keys;
  };
  struct Event {
    float time;
    std::string name;
  };
  struct Animation {
    float length = 0;  // up to the last key, if nothing else is said
    std::vector<Track> tracks;
    std::vector<Event> events;  // by time
  };

  // None, with a log line, if the text can't be read.
  static std::shared_ptr<const Figure> Parse(std::string name, std::string_view text);

  const std::string& Name() const { return name_; }
  const std::string& Skin() const { return skin_; }  // what it wears unless told otherwise
  bool Flipped() const { return flipped_; }          // shown the other way round than it was drawn
  const std::vector<Bone>& Bones() const { return bones_; }
  const std::vector<Slot>& Slots() const { return slots_; }
  int FindBone(std::string_view name) const;  // below 0 if it has none
  int FindSlot(std::string_view name) const;
  std::shared_ptr<const Animation> Find(std::string_view animation) const;

  // The sprites behind all names that slots can show. Of several skins ("waiter,party") later ones go over earlier.
  std::vector<SpritePtr> Dress(std::string_view skins) const;

 private:
  friend class FigureReader;
  std::string name_, skin_;
  bool flipped_ = false;
  std::shared_ptr<const SpriteAtlas> atlas_;
  std::vector<Bone> bones_;
  std::vector<Slot> slots_;
  std::vector<std::string> pictures_;
  std::map<std::string, std::shared_ptr<const Animation>, std::less<>> animations_;
};
using FigurePtr = std::shared_ptr<const Figure>;
template <>
std::shared_ptr<const Figure> LoadAsset<Figure>(const std::string& path);

}  // namespace engine
