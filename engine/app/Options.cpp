#include "engine/app/Options.h"

#include <charconv>
#include <chrono>
#include <sstream>
#include <stdexcept>

namespace engine {
namespace {

template <class Number>
Number ReadNumber(std::string_view text, std::string_view option) {
  Number number;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size())
    throw std::invalid_argument(std::string(option) + " can't be '" + std::string(text) + "'");
  return number;
}

int64_t ReadTime(const std::string& text) {
  int year, month, day, hour, minute, second;
  char zone = 0, more = 0;
  if (std::sscanf(text.c_str(), "%4d-%2d-%2dT%2d:%2d:%2d%c%c", &year, &month, &day, &hour, &minute, &second, &zone,
                  &more) != 7 ||
      zone != 'Z') {
    throw std::invalid_argument("--now wants a time like 2027-01-31T12:00:00Z");
  }
  const std::chrono::year_month_day date(std::chrono::year{year}, std::chrono::month{unsigned(month)},
                                         std::chrono::day{unsigned(day)});
  if (!date.ok() || hour > 23 || minute > 59 || second > 59)
    throw std::invalid_argument("--now: there is no such time");
  const auto time = std::chrono::sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
                    std::chrono::seconds(second);
  return std::chrono::duration_cast<std::chrono::milliseconds>(time.time_since_epoch()).count();
}

}  // namespace

std::optional<Options> Options::Parse(std::span<const char* const> arguments, std::string& problem) {
  Options options;
  try {
    for (size_t i = 0; i < arguments.size(); ++i) {
      const std::string name = arguments[i];
      auto value = [&]() -> std::string {
        if (++i == arguments.size()) throw std::invalid_argument(name + " wants a value");
        return arguments[i];
      };
      if (name == "--data") {
        options.data = value();
      } else if (name == "--headless") {
        options.headless = true;
      } else if (name == "--trace") {
        options.trace = true;
      } else if (name == "--ask-consent") {
        options.askConsent = true;
      } else if (name == "--story") {
        options.story = true;
      } else if (name == "--packed") {
        options.packed = true;
      } else if (name == "--small-pictures") {
        options.smallPictures = true;
      } else if (name == "--debug-menu") {
        options.debugMenu = true;
      } else if (name == "--offline") {
        options.offline = true;
      } else if (name == "--server") {
        options.server = value();
      } else if (name == "--link") {
        options.link = value();
      } else if (name.starts_with("larkmoor://")) {  // from a desktop, which knows no option for it
        options.link = name;
      } else if (name == "--seed") {
        options.seed = ReadNumber<uint64_t>(value(), name);
      } else if (name == "--now") {
        options.now = ReadTime(value());
      } else if (name == "--speed") {
        if (value() != "max") throw std::invalid_argument("--speed can only be max");
        options.fast = true;
      } else if (name == "--size") {
        const std::string size = value();
        const auto cross = std::min(size.find('x'), size.size());
        options.width = ReadNumber<int>(size.substr(0, cross), name);
        options.height = ReadNumber<int>(cross == size.size() ? "" : size.substr(cross + 1), name);
        if (std::min(options.width, options.height) < 64 || std::max(options.width, options.height) > 8192) {
          throw std::invalid_argument("--size must lie between 64x64 and 8192x8192");
        }
      } else if (name == "--open") {
        options.open = value();
      } else if (name == "--shot") {
        options.shot = value();
      } else if (name == "--script") {
        options.script = value();
      } else {
        throw std::invalid_argument("there is no option " + name);
      }
    }
  } catch (const std::invalid_argument& failure) {
    problem = failure.what();
    return {};
  }
  return options;
}

}  // namespace engine
