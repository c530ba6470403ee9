#include "game/social/account/FacebookPicMgr1.h"

#include "engine/net/HttpClient.h"
#include "engine/render/Texture.h"
#include "game/core/Format.h"

namespace larkmoor {
namespace {

constexpr size_t MostBytes = 1 << 20;

// It becomes part of an address.
bool IsUserId(std::string_view id) { return !id.empty() && id != "0" && id.find_first_not_of("0123456789") == id.npos; }

}  // namespace

void FacebookPicMgr1::GetFacebookPic(const std::string& userId, Callback<const std::string&, SpritePtr> onPicture) {
  if (host.empty() || !IsUserId(userId)) return onPicture(userId, nullptr);
  if (const auto known = cache_.find(userId); known != cache_.end()) return onPicture(userId, known->second);

  const auto onEnd = [this, userId, onPicture](const HttpReply& reply) {
    if (!reply.Ok()) Log::Warning(Format("GetPicture() Unexpected response from server, status = {0}", reply.status));
    const auto texture = reply.Ok() ? Texture::Load(reply.body, "a friend's picture") : nullptr;
    if (!texture) return onPicture(userId, nullptr);
    onPicture(userId, cache_[userId] = Sprite::Whole(texture));
  };
  HttpClient::Shared().Send({.url = Format("{0}/{1}/picture?width=84&height=84&type=normal", host, userId),
                             .connectSeconds = 5,
                             .totalSeconds = 20,
                             .cookies = false,
                             .cache = false,
                             .mostBytes = MostBytes,
                             .onEnd = {this, onEnd}});
}

}  // namespace larkmoor
