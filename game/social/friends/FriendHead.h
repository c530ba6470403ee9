#pragma once
#include <string>

#include "engine/ui/Image.h"
#include "game/sdk/downloads/PlainDownloads.h"

namespace larkmoor {

// A friend's picture. Until it is here, and if they have none, one of our guests stands in.
class HotelFriendHeadController : public Component {
 public:
  static Ref<HotelFriendHeadController> AddHead(const Ref<SceneObject>& parent, const std::string& friendId);

  std::string HeadUrl;
  void UpdateImage();

 private:
  void SetTextureToHead(const NetworkFileIOManager::Bytes& bytes);
  Ref<Image> ImageImage() const;
};

}  // namespace larkmoor
