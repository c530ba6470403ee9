#pragma once
#include <map>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"
#include "game/sdk/core/ConfigurationController.h"

namespace larkmoor {

// The pictures of people on the social network, each fetched once in a run.
class FacebookPicMgr1 : public Manager<FacebookPicMgr1> {
 public:
  // Calls back exactly once, with none if there is no picture to be had; at once if nothing needs fetching.
  void GetFacebookPic(const std::string& userId, Callback<const std::string& /*userId*/, SpritePtr> onPicture);

  std::string host = ConfigurationController::Instance().SocialPictureURL;

 private:
  std::map<std::string, SpritePtr> cache_;
};

}  // namespace larkmoor
