#pragma once
#include <concepts>
#include <map>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace larkmoor {

// A detail of a report. All travel as text: whole numbers in decimal, flags as "True" or "False".
struct ReportText {
  ReportText() = default;
  ReportText(std::string words) : text(std::move(words)) {}
  ReportText(std::string_view words) : text(words) {}
  ReportText(const char* words) : text(words) {}
  template <std::integral N>
  ReportText(N value) : text(!std::same_as<N, bool> ? std::to_string(value)
                             : value                ? "True"
                                                    : "False") {}

  std::string text;
};

using ReportExtras = std::map<std::string, ReportText>;  // {{"enter", "hud"}, {"page", 4}}
using ReportParams = std::vector<ReportText>;            // {"quit", streak}

// For the trace: each with a comma before it.
std::string Listed(const ReportExtras& extras);
std::string Listed(const ReportParams& params);

// In lower case and without underscores, so that "GAME_EVENT_LOADING" and "GameEventLoading" are the same.
std::string PlainReportName(std::string_view name);

}  // namespace larkmoor
