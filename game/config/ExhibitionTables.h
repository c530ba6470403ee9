#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

// The showroom. The first row counts; without one there is no showroom.
struct ExhibitionBase {
  RECORD(ExhibitionBase)
  FIELD(Id, int) = 0;
  FIELD(RoomId, int) = 0;
  FIELD(DecoCoinId, int) = 0;  // the item that pays for its furniture
};

// What is said when the picture of a room is shared.
struct PostCard {
  RECORD(PostCard)
  FIELD(Id, int) = 0;
  FIELD(RoomId, std::vector<int>);
  FIELD(ShareTitle, std::string);        // text key
  FIELD(ShareDesc, std::string);         // text key
  FIELD(ShareReward, std::vector<int>);  // item and count, once
};

class ExhibitionConfigManager : public ConfigManager<ExhibitionConfigManager> {
 public:
  ExhibitionConfigManager() : ConfigManager("Configs/Module/exhibition") {}

  ConfigTable<ExhibitionBase> BaseList{*this, "base"};
  ConfigTable<PostCard> PostCardList{*this, "postcard"};

  const PostCard* PostCardOf(int roomId) const {
    for (const PostCard& card : PostCardList) {
      if (std::ranges::count(card.RoomId, roomId)) return &card;
    }
    return nullptr;
  }
};

}  // namespace larkmoor
