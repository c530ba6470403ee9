#pragma once
#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>

namespace engine {

// How a run is started; see Options::Help.
struct Options {
  std::filesystem::path data;  // empty: the player's own folder
  bool headless = false, trace = false, askConsent = false, fast = false, packed = false, smallPictures = false;
  bool debugMenu = false, offline = false, story = false;
  std::optional<uint64_t> seed;
  std::optional<int64_t> now;  // milliseconds since 1970
  int width = 1334, height = 750;
  std::string open, script, server, link;
  std::filesystem::path shot;

  bool Scripted() const { return headless || !script.empty(); }

  static constexpr std::string_view Help =
      R"(Larkmoor

  --data DIR        keep progress in this folder
  --size 1334x750   the window's size
  --headless        no window and no sound
  --seed N          the same chances every time
  --now TIME        start the clock at 2027-01-31T12:00:00Z
  --speed max       as fast as it goes, with the same result
  --open WINDOW     show this window alone
  --shot FILE.png   take a picture when all has come to rest, and end
  --trace           tell scenes, windows and events, one a line
  --script FILE     play what is written there; - reads standard input
  --ask-consent     ask for the privacy consent in a headless run, too
  --story           tell the story in a headless run, too
  --packed          read the content from its bundles, as players have it
  --small-pictures  those that devices with little memory get
  --server URL      play against this game server, not the one inside
  --offline         play against none
  --link ADDRESS    start as if by this link: larkmoor://open?route=shop
  --debug-menu      the key C opens it, V the console
)";

  // None if they make no sense; `problem` then says why.
  static std::optional<Options> Parse(std::span<const char* const> arguments, std::string& problem);
};

}  // namespace engine
