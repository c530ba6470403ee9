#include "game/social/contact/ContactUsModel.h"

#include <algorithm>
#include <cctype>

#include "game/sdk/core/DeviceHelper.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"

namespace larkmoor {
namespace {

UserComplainMessage LetterOf(const std::string& email, const std::string& text) {
  const StorageCommon& account = CommonSave();
  return {.PlayerId = account.playerId,
          .Message = text,
          .CreatedAt = DeviceHelper::CurrentTimeMillis(),
          .Email = email,
          .RevenueUsdCents = account.revenueUSDCents,
          .LastLevel = uint32_t(HotelSave().lastLevel),
          .DeviceType = DeviceHelper::GetDeviceType(),
          .DeviceModel = DeviceHelper::GetDeviceModel(),
          .DeviceMemory = std::to_string(DeviceHelper::GetTotalMemory()),
          .NetworkType = std::string(NameOf(DeviceHelper::GetNetworkStatus())),
          .ResVersion = account.resVersion,
          .NativeVersion = std::to_string(TorvelNativeBridge::GetVersionCode()),
          .Platform = DeviceHelper::GetPlatform()};
}

// How many bytes of the text's beginning are a web address; 0: it begins with none.
size_t AddressLength(std::string_view text) {
  const size_t host = text.starts_with("https://") ? 8 : text.starts_with("http://") ? 7 : 0;
  if (!host) return 0;
  const auto isWord = [](char c) { return std::isalnum(uint8_t(c)) || c == '-' || c == '_'; };
  const auto past = [&](size_t from, std::string_view more) {
    const auto goesOn = [&](char c) { return isWord(c) || more.find(c) != more.npos; };
    return size_t(std::find_if_not(text.begin() + ptrdiff_t(from), text.end(), goesOn) - text.begin());
  };
  size_t end = past(host, ".");
  if (end < text.size() && text[end] == '/') end = past(end, "./?%&=");
  while (end > host && (text[end - 1] == '.' || text[end - 1] == '?')) --end;  // the sentence's
  const std::string_view name = text.substr(host, std::min(end, text.find('/', host)) - host);
  return name.starts_with('.') || name.find('.') == name.npos ? 0 : end;
}

}  // namespace

void ContactUsModel::GetMessageList(Callback<const SListUserComplainMessage&> then, Callback<> failed) {
  APIManager::Instance().Send(CListUserComplainMessage{}, std::move(then), [failed](const ApiError& error) {
    Log::Info("no talk with support: " + error.Text());
    failed();
  });
}

void ContactUsModel::SendMyMessage(const std::string& email, const std::string& text,
                                   Callback<const UserComplainMessage&> then, Callback<> failed) {
  const UserComplainMessage letter = LetterOf(email, text);
  APIManager::Instance().Send(
      CSendUserComplainMessage{.Message = letter}, [=](const SSendUserComplainMessage&) { then(letter); },
      [failed](const ApiError& error) {
        Log::Info("a letter to support isn't sent: " + error.Text());
        failed();
      });
}

std::string ContactUsModel::GetSubscribeEmailAddress() {
  const StorageCommon& account = CommonSave();
  const std::string own = account.email;
  return own.empty() ? std::string(account.facebookEmail) : own;
}

std::string ContactUsModel::WithLinks(std::string_view text) {
  std::string linked;
  while (!text.empty()) {
    const size_t length = AddressLength(text);
    const std::string words(text.substr(0, std::max<size_t>(length, 1)));
    linked += length ? "<a href=" + words + "><color=#1d7f8c>" + words + "</color></a>" : words;
    text.remove_prefix(words.size());
  }
  return linked;
}

}  // namespace larkmoor
