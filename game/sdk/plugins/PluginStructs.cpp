#include "game/sdk/plugins/PluginStructs.h"

#include <algorithm>
#include <cmath>

#include "engine/core/Log.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"

namespace larkmoor {
namespace {

constexpr char kStructDelimiter = '\1', kNativeMessageDelimiter = '\2';

std::vector<std::string> Pieces(std::string_view text, char delimiter) {
  if (text.empty()) return {};
  std::vector<std::string> pieces(1);
  for (char letter : text) {
    if (letter == delimiter) {
      pieces.emplace_back();
    } else {
      pieces.back() += letter;
    }
  }
  return pieces;
}

}  // namespace

std::string SDKError::ToString() const {
  return Format("[SDKPluginError err({0}), channelErrno({1}), errmsg({2})]", int(err), channelErrno, errmsg);
}

std::optional<UserInfo> UserInfo::Decode(std::span<const std::string> fields) {
  enum Field { Id, Name, Token, Email, Status, Granted };
  const auto at = [&](Field field) { return size_t(field) < fields.size() ? fields[field] : std::string(); };
  const auto status = fields.size() > Status ? CommonUtils::ParseExactly<int>(at(Status)) : 0;
  if (fields.empty() || !status) return {};

  UserInfo user{at(Id), at(Name), at(Token), at(Email), UserLoginStatus(*status)};
  for (const std::string& piece : Pieces(at(Granted), ',')) {
    if (const auto code = CommonUtils::ParseExactly<int>(piece)) {
      user.userPermissions.push_back(UserPermission(*code));
    } else {
      engine::Log::Warning(piece + " is not a valid permission number");
    }
  }
  return user;
}

std::vector<std::string> PluginUtil::DecodeNativeMessage(std::string_view message) {
  return Pieces(message, kNativeMessageDelimiter);
}
std::vector<std::string> PluginUtil::DecodeStructString(std::string_view text) {
  return Pieces(text, kStructDelimiter);
}

std::string PluginUtil::EncodeStructString(std::span<const std::string> parts) {
  std::string text;
  for (const std::string& part : parts) (text += part) += kStructDelimiter;
  if (!text.empty()) text.pop_back();
  return text;
}

int PluginUtil::Float01MapToInteger(float value01, int a, int b) {
  const auto [low, high] = std::minmax(a, b);
  return std::min(high, low + int(std::ceil(float(high - low) * value01)));
}

std::string PluginUtil::RemoveEmojiFromString(std::string_view text) {
  constexpr unsigned char FirstOfFourBytes = 0xf0;
  std::string kept;
  for (size_t i = 0; i < text.size();) {
    if (static_cast<unsigned char>(text[i]) >= FirstOfFourBytes) {
      i += 4;
    } else {
      kept += text[i++];
    }
  }
  return kept;
}

}  // namespace larkmoor
