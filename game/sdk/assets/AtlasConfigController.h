#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace larkmoor {

// Where the two sizes of an atlas lie in the content.
struct AtlasPathNode {
  std::string AtlasName, HdPath, SdPath;
};

// The atlases that there are.
class AtlasConfigController {
 public:
  static AtlasConfigController& Instance();

  // By the last name of a path. None if there is no such atlas here.
  const AtlasPathNode* GetAtlasPath(std::string_view atlasName) const;
  void Refresh();  // after files have come or gone

 private:
  AtlasConfigController() { Refresh(); }
  std::vector<AtlasPathNode> nodes_;  // by name
};

}  // namespace larkmoor
