/*
 * Stores a clip in templates as its name and reads it back through the find function, which must
 * be set before a name can be resolved.
 */
#pragma once
#include <functional>

#include "engine/animation/Clip.h"
#include "engine/types/Type.h"

namespace engine {

// Templates write clips by their names.
template <>
struct TypeShape<ClipPtr> : NamedShape<ClipPtr> {
  static std::string Write(const ClipPtr& clip) { return clip ? clip->Name() : ""; }
  static bool Read(ClipPtr& clip, std::string_view name) {
    const ClipPtr found = find && !name.empty() ? find(name) : nullptr;
    // An empty name clears the clip; an unknown one leaves it unchanged and reports failure.
    if (found || name.empty()) clip = found;
    return found || name.empty();
  }
  static inline std::function<ClipPtr(std::string_view name)> find;
};

}  // namespace engine
