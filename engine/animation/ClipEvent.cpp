/*
 * Delivers clip events to components by name. Register fills a table, and Send walks from the
 * object up through its parents until a registered call accepts.
 */
#include "engine/animation/ClipEvent.h"

#include <map>

namespace engine {
namespace {

auto& Registered() {
  // Created on first use, because CLIP_EVENT registers during static initialisation, in no fixed
  // order between source files.
  static std::multimap<std::string, ClipEvents::Call, std::less<>> calls;
  return calls;
}

}  // namespace

bool ClipEvents::Register(std::string_view name, Call call) {
  Registered().emplace(name, call);
  return true;
}

void ClipEvents::Send(SceneObject& from, const std::string& name, const std::string& argument) {
  const auto [begin, end] = Registered().equal_range(name);
  for (SceneObject* object = &from; object; object = object->Parent().Get()) {
    for (auto call = begin; call != end; ++call) {
      // Ends the search, so one component at most hears an event.
      if (call->second(*object, argument)) return;
    }
  }
  Log::Warning("'" + from.Path() + "' plays a clip that calls " + name + ", but nothing there has it");
}

}  // namespace engine
