#pragma once
#include <string_view>

#include "engine/core/Math.h"
#include "engine/core/Ref.h"
#include "engine/render/Sprite.h"

namespace engine {

class SceneObject;

// Something of an object that clips can move, by its name there.
struct AnimatedValue {
  struct Place {
    Ref<Referable> owner;  // none if the object has no such thing
    void* data = nullptr;
  };
  enum Kind { Numbers, Switch, Picture };

  std::string_view name;
  Kind kind;
  int count;  // of numbers
  Place (*find)(SceneObject& object);
  void (*set)(void* data, const float* value);  // a picture's data is a SpritePtr

  static const AnimatedValue* Find(std::string_view name);
};

// The opacity of an object: of its group if it has one, else of its graphic. `part` may also be one of the two.
struct Opacity {
  Ref<Referable> owner;
  float* value = nullptr;
  static Opacity Of(const Ref<Referable>& part);
};

}  // namespace engine
