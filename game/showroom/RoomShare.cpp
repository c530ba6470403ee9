#include "game/showroom/RoomShare.h"

#include <algorithm>

#include "game/config/ExhibitionTables.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/home/HomeHooks.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Upload.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/social/ShareModel.h"
#include "game/ui/Dialogs.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

constexpr float SecondsToUpload = 30;

Saved<bool, Force::Local>& AlreadyShared(int roomId) {
  return RoomManager::Instance().GetRoom(roomId)->Data().GetStorageRoom().alreadyShare;
}

ItemData RewardOf(const std::vector<int>& pair) { return pair.size() == 2 ? ItemData{pair[0], pair[1]} : ItemData{}; }

}  // namespace

ShareOffer ShareOffer::Of(int roomId) {
  if (const PostCard* card = ExhibitionConfigManager::Instance().PostCardOf(roomId))
    return {card->RoomId, card->ShareTitle, card->ShareDesc, RewardOf(card->ShareReward)};
  for (const PostcardConfig& card : RavadIvodConfigManager::Instance().PostcardList) {
    if (card.RoomId == roomId) return {{roomId}, card.ShareTitle, card.ShareDesc, RewardOf(card.ShareReward)};
  }
  return {};
}

bool ShareOffer::IsOpen() const { return HomeHooks::SharePicture && !rooms.empty(); }

bool ShareOffer::IsRewarded() const {
  return IsOpen() && reward.count > 0 && std::ranges::none_of(rooms, [](int id) { return bool(AlreadyShared(id)); });
}

std::string ShareOffer::RewardText() const { return UserData::IconInText(reward.id) + Rewards::AmountText(reward); }

void ShareOffer::Share(const Bitmap& photo, Callback<bool> then) const {
  const auto share = [offer = *this, then](const SUploadFile& reply) {
    Global::HideUIWaiting();
    ShareModel::Instance().ShareRoom(Localized(offer.title), Localized(offer.text), reply.FileRul);
    offer.Pay();
    then(true);
  };
  const auto fail = [then](const ApiError& error) {
    Log::Warning("the photo could not be shared: " + error.Text());
    Global::HideUIWaiting();
    Global::ShowHint("UI_share_failed");
    then(false);
  };
  Global::ShowUIWaiting(SecondsToUpload);
  APIManager::Instance().Send(CUploadFile{.File = UploadedFile{.FileType = "jpg", .FileData = photo.Jpeg()}}, share,
                              fail);
}

void ShareOffer::Pay() const {
  if (!IsRewarded()) return;
  for (const int id : rooms) AlreadyShared(id) = true;
  const ReportExtras room = {{"data1", std::to_string(rooms.front())}};
  LarkmoorBiManager::SendGameEvent(GameEventRoomPostcardShareFirst, room);
  Rewards::Give({reward}, {{BiEventLarkmoor::ItemChangeReason::RoomShare, room}}, {});
}

}  // namespace larkmoor
