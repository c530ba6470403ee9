#include <algorithm>

#include "engine/platform/AtomicFile.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

using Values = std::map<std::string, std::string>;

constexpr char Letters[] = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ_";  // of their names

// What a page says. "{name}" is the value of that name in its address.
struct PageWords {
  RECORD(PageWords)
  FIELD(Title, std::string);
  FIELD(Text, std::string);
  FIELD(Button, std::string);
};
using WordsOfKinds = std::map<std::string, PageWords>;

std::string Escaped(std::string_view text) {
  static const std::map<char, std::string_view> Names = {
      {'&', "&amp;"}, {'<', "&lt;"}, {'>', "&gt;"}, {'"', "&quot;"}, {'\'', "&#39;"}};
  std::string safe;
  for (const char c : text) {
    const auto name = Names.find(c);
    safe += name == Names.end() ? std::string_view(&c, 1) : name->second;
  }
  return safe;
}

// In one pass, so a "{place}" within a value stays as it is. A value that is missing leaves nothing behind.
std::string Filled(std::string_view text, const Values& values) {
  std::string filled;
  for (size_t at = 0; at < text.size();) {
    const size_t end = text[at] == '{' ? text.find_first_not_of(Letters, at + 1) : text.npos;
    if (end == text.npos || text[end] != '}') {
      filled += text[at++];
      continue;
    }
    const auto value = values.find(std::string(text.substr(at + 1, end - at - 1)));
    if (value != values.end()) filled += value->second;
    at = end + 1;
  }
  return filled;
}

bool IsNumber(std::string_view text) {
  return !text.empty() && std::ranges::all_of(text, [](char c) { return c >= '0' && c <= '9'; });
}

// Only what lies on this server: a page of ours shows nobody else's pictures.
std::string PictureOf(std::string_view kind, Values& query) {
  if (kind == "invite") return "/share/invite/share_invite_1.jpg";
  if (kind == "achivements") return "/share/achievement/share_achievement_1.jpg";
  if (kind == "activity_share") return query["imgUrl"].starts_with("/share/") ? query["imgUrl"] : "";
  const std::string& map = query["map"];  // "map2" is a hotel, "1002" a room
  const std::string hotel = map.starts_with("map") ? map.substr(3) : "";
  if (IsNumber(hotel)) return "/share/map" + hotel + "/share_level_" + hotel + ".jpg";
  return IsNumber(map) ? "/share/share/share_room_" + map + ".jpg" : "";
}

// Where the links lead that players send to their friends: /landing_page/invite?locale=en&invite_code=12
Reply LandingPage(Call& call, std::string_view kind) {
  const auto all = call.Read<std::map<std::string, WordsOfKinds>>("landing");
  const auto page = engine::AtomicFile::Read(call.Folder() / "landing.html");
  const auto language = all.find(call.query["locale"]);
  const WordsOfKinds& kinds = language == all.end() ? all.at("en") : language->second;
  const auto words = kinds.find(std::string(kind));
  if (!page || words == kinds.end()) return {.status = 404};

  if (!call.settings.address.empty()) call.query["server"] = call.settings.address;  // which a link may get wrong
  const std::string& code = call.query["invite_code"];
  const std::string picture = PictureOf(kind, call.query);
  const auto say = [&](const std::string& text) { return Escaped(Filled(text, call.query)); };
  return {.body = Filled(*page, {{"title", say(words->second.Title)},
                                 {"text", say(words->second.Text)},
                                 {"button", say(words->second.Button)},
                                 {"picture", Escaped(picture)},
                                 {"image", picture.empty() ? "" : Escaped(call.settings.address + picture)},
                                 {"link", "larkmoor://open" + (IsNumber(code) ? "?invite_code=" + code : "")}}),
          .type = "text/html; charset=utf-8",
          .headers = {{"Content-Security-Policy", "default-src 'none'; img-src 'self'; style-src 'unsafe-inline'"},
                      {"X-Content-Type-Options", "nosniff"}}};
}
PAGE("/landing_page/", LandingPage);

}  // namespace
}  // namespace larkmoor::server
