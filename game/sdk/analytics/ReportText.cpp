#include "game/sdk/analytics/ReportText.h"

#include <cctype>

namespace larkmoor {

std::string Listed(const ReportExtras& extras) {
  std::string line;
  for (const auto& [name, value] : extras) line += ", " + name + " " + value.text;
  return line;
}

std::string Listed(const ReportParams& params) {
  std::string line;
  for (const ReportText& value : params) line += ", " + value.text;
  return line;
}

std::string PlainReportName(std::string_view name) {
  std::string plain;
  for (const unsigned char letter : name) {
    if (letter != '_') plain += char(std::tolower(letter));
  }
  return plain;
}

}  // namespace larkmoor
