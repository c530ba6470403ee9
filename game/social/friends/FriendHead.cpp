#include "game/social/friends/FriendHead.h"

#include <functional>

#include "engine/assets/Asset.h"
#include "engine/assets/Template.h"
#include "engine/render/Texture.h"
#include "game/social/friends/HotelFBModel.h"

namespace larkmoor {

Ref<HotelFriendHeadController> HotelFriendHeadController::AddHead(const Ref<SceneObject>& parent,
                                                                  const std::string& friendId) {
  if (!parent) return {};
  constexpr const char* Guests[] = {"rosa", "max", "lily", "theo", "mei", "finn", "vera", "otto", "ada", "sam"};
  const auto head = Build("RovudED/FriendHead", parent)->Add<HotelFriendHeadController>();
  head->ImageImage()->sprite =
      Assets::Get<Sprite>(std::string("faces/") + Guests[std::hash<std::string>()(friendId) % std::size(Guests)]);
  if (const auto* known = HotelFBModel::Instance().FindFriend(friendId)) head->HeadUrl = known->AvatarUrl;
  head->UpdateImage();
  return head;
}

void HotelFriendHeadController::UpdateImage() {
  if (HeadUrl.empty()) return;
  NetworkFileIOManager::Instance().GetFileBytesWithUrl(
      HeadUrl, {this, [this](bool fetched, const NetworkFileIOManager::Bytes& bytes, int) {
                  if (fetched) SetTextureToHead(bytes);
                }});
}

void HotelFriendHeadController::SetTextureToHead(const NetworkFileIOManager::Bytes& bytes) {
  if (const auto texture = Texture::Load(*bytes, HeadUrl)) ImageImage()->sprite = Sprite::Whole(texture);
}

Ref<Image> HotelFriendHeadController::ImageImage() const { return Object().Find<Image>("Image"); }

}  // namespace larkmoor
