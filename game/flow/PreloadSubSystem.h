#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "game/core/SubSystem.h"

namespace engine {
class Template;
}

namespace larkmoor {

// Keeps templates in memory that a window will want all at once, such as the cells of the shop.
class PreloadSubSystem : public GlobalSystem<PreloadSubSystem> {
 public:
  void PreloadAsset(const std::vector<std::string>& paths);                    // in place of those before
  std::shared_ptr<const Template> GetTemplate(const std::string& path) const;  // none if it wasn't among them

  // A mark of the shop's that outlasts a restart, until the player is home again.
  static int ExceptTag();
  static void SetExceptTag(int tag);

  void Release() override { templates_.clear(); }

 private:
  std::map<std::string, std::shared_ptr<const Template>> templates_;
};

}  // namespace larkmoor
