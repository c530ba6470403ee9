#pragma once
#include <cctype>
#include <string>

#include "engine/types/Json.h"

// The server may write a value as what it is, or as a string that holds it.
namespace larkmoor::RemoteText {

inline std::string Of(const engine::Json& value) { return value.IsString() ? value.AsString() : value.Text(); }

inline std::string Upper(std::string text) {
  for (char& letter : text) letter = char(std::toupper(static_cast<unsigned char>(letter)));
  return text;
}

inline bool AsBool(const std::string& text, bool otherwise) {
  return Upper(text) == "TRUE" || (otherwise && Upper(text) != "FALSE");
}

}  // namespace larkmoor::RemoteText
