#pragma once
#include <memory>
#include <string>
#include <string_view>

#include "engine/assets/Asset.h"
#include "engine/assets/TemplateText.h"
#include "engine/core/SceneObject.h"

namespace engine {

// A tree of scene objects that can be made any number of times, from a file in content/ui. See TemplateText for how it
// is written, and docs/content.md for all that a node can say.
class Template {
 public:
  // One root, named after the file, or as many as it has for a scene.
  explicit Template(std::string path, TemplateText text) : path_(std::move(path)), text_(std::move(text)) {}

  // Everything is in place before the first component wakes. Last under `parent`, or under the scene's root.
  Ref<SceneObject> Build(SceneObject* parent = nullptr, bool active = true) const;
  void BuildAll(SceneObject& parent) const;

  const std::string& Path() const { return path_; }
  const TemplateText& Text() const { return text_; }

 private:
  std::string path_;
  TemplateText text_;
};
template <>
std::shared_ptr<const Template> LoadAsset<Template>(const std::string& path);

// The template's object, or none with a line in the log.
Ref<SceneObject> Build(std::string_view path, SceneObject* parent = nullptr, bool active = true);
inline Ref<SceneObject> Build(std::string_view path, const Ref<SceneObject>& parent, bool active = true) {
  return Build(path, &*parent, active);
}

// A copy of an object with all below it: fields as they are now, references among the copied ones led to the copies.
// Listeners aren't copied; components add theirs as they wake. The copy of a hidden object is hidden.
Ref<SceneObject> Copy(const SceneObject& original, SceneObject* parent = nullptr);

}  // namespace engine
