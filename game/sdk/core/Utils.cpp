#include "game/sdk/core/Utils.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Utf8.h"
#include "engine/core/World.h"
#include "engine/net/Base64.h"
#include "engine/platform/Preferences.h"
#include "game/core/Format.h"
#include "game/sdk/protocol/PlayerId.h"
#include "game/sdk/storage/RijndaelManager.h"

namespace larkmoor {
using namespace engine;

namespace {

// Puts in the amount where `unit` stands; whether it stands there at all.
bool Fill(std::string& text, char unit, int amount) {
  const std::string plain{'%', unit}, wide{'%', unit, unit};
  const bool isWide = text.find(wide) != text.npos;
  const std::string& mark = isWide ? wide : plain;
  const std::string number = (isWide && amount < 10 ? "0" : "") + std::to_string(amount);
  size_t at = text.find(mark);
  if (at == text.npos) return false;
  for (; at != text.npos; at = text.find(mark, at + number.size())) text.replace(at, mark.size(), number);
  return true;
}

}  // namespace

int64_t Utils::TotalSeconds() { return std::llrint(double(TotalMilliseconds()) / 1000); }
int64_t Utils::TotalMilliseconds() { return GameClock().DeviceTime(); }

std::string Utils::GetTimeStampDateString(int64_t milliseconds) {
  const time_t local = milliseconds / 1000 + GameClock().DeviceOffset(milliseconds);
  tm date{};
  gmtime_r(&local, &date);
  char text[32];
  return {text, std::strftime(text, sizeof(text), "%Y-%m-%d %H:%M:%S", &date)};
}

std::string Utils::GetTimeString(std::string format, int seconds) {
  int hours = seconds / 3600, minutes = seconds / 60;
  if (Fill(format, 'd', seconds / CommonUtils::SecondsADay)) hours %= 24;
  if (Fill(format, 'h', hours)) minutes %= 60;
  if (Fill(format, 'm', minutes)) seconds %= 60;
  Fill(format, 's', seconds);
  return format;
}

std::string Utils::FormatSize(float bytes) {
  constexpr float Kilo = 1024, Mega = Kilo * Kilo;
  if (bytes <= 0) return "0K";
  return bytes < Mega ? Format("{0:F1}K", std::max(bytes / Kilo, 0.1f)) : Format("{0:F1}M", bytes / Mega);
}

bool Utils::IsVisible(char32_t letter) {
  constexpr std::pair<char32_t, char32_t> Invisible[] = {
      {0, 0x1f},        {0x7f, 0x9f},     {0xad, 0xad},     {0x61c, 0x61c},   {0x180e, 0x180e}, {0x200b, 0x200f},
      {0x2028, 0x202e}, {0x2060, 0x206f}, {0xd800, 0xf8ff}, {0xfeff, 0xfeff}, {0xfff9, 0xfffb}, {0xe0000, 0x10ffff}};
  return std::ranges::none_of(Invisible,
                              [letter](const auto& range) { return letter >= range.first && letter <= range.second; });
}

std::string Utils::Validate(std::string_view text) {
  constexpr char32_t LastOfPlane = 0xffff, Broken = 0xfffd;
  std::string kept;
  for (size_t next = 0; next < text.size();) {
    const size_t at = next;
    const char32_t letter = NextCharacter(text, next);
    if (letter <= LastOfPlane && letter != Broken && IsVisible(letter)) kept += text.substr(at, next - at);
  }
  return kept;
}

std::string Utils::PlayerIdToString(uint64_t playerId) { return PlayerId::Shown(playerId); }
uint64_t Utils::StringToPlayerId(std::string_view text) { return PlayerId::From(text); }

void Utils::SaveToLocal(const std::string& key, std::string_view data) {
  Preferences::Shared().SetText(key, Base64::Encode(RijndaelManager::Instance().EncryptStringToBytes(data)));
}

std::string Utils::ReadFromLocal(const std::string& key, std::string_view defaultData) {
  if (!Preferences::Shared().Has(key)) return std::string(defaultData);
  const auto bytes = Base64::Decode(Preferences::Shared().GetText(key));
  const auto data = bytes ? RijndaelManager::Instance().DecryptStringFromBytes(*bytes) : std::nullopt;
  if (!data) Log::Warning("the preference " + key + " is damaged");
  return data.value_or(std::string(defaultData));
}

std::map<std::string, std::string> Utils::ParseQueryString(std::string_view text) {
  std::map<std::string, std::string> pairs;
  text.remove_prefix(text.find('?') + 1);  // npos + 1 is 0
  while (!text.empty()) {
    const std::string_view piece = text.substr(0, text.find('&'));
    text.remove_prefix(std::min(piece.size() + 1, text.size()));
    const size_t middle = piece.find('=');
    const bool isPair = middle != piece.npos && piece.find('=', middle + 1) == piece.npos;
    const auto [pair, isNew] = pairs.try_emplace(std::string(piece.substr(0, middle)));
    if (!isNew) pair->second += ',';
    if (isPair) pair->second += piece.substr(middle + 1);
  }
  return pairs;
}

}  // namespace larkmoor
