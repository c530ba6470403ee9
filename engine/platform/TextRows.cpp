/*
 * Writes rows as escaped text and reads them back strictly. JoinRows ends each field with a tab,
 * each row with a line break and the whole with a last line; SplitRows undoes this and gives none
 * at the first deviation. LoadRows joins it to a file and a receiver.
 */
#include "engine/platform/TextRows.h"

#include "engine/platform/AtomicFile.h"

namespace engine {
namespace {

constexpr std::string_view LastLine = "end\n";  // a row always holds a tab, so none looks like it

bool IsSpecial(char c) { return c == '\t' || c == '\n' || c == '\\'; }

void AppendField(std::string& text, std::string_view field) {
  for (char c : field) {
    switch (c) {
      case '\t':
        text += "\\t";
        break;
      case '\n':
        text += "\\n";
        break;
      case '\\':
        text += "\\\\";
        break;
      default:
        text += c;
    }
  }
  text += '\t';
}

}  // namespace

std::string JoinRows(const std::vector<TextRow>& rows) {
  std::string text;
  for (const TextRow& row : rows) {
    for (const std::string& field : row) AppendField(text, field);
    text += '\n';
  }
  return text += LastLine;
}

std::optional<std::vector<TextRow>> SplitRows(std::string_view text) {
  if (!text.ends_with(LastLine)) return {};
  text.remove_suffix(LastLine.size());
  std::vector<TextRow> rows;
  TextRow row;
  std::string field;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '\t') {
      row.push_back(std::move(field));
      field.clear();
    } else if (text[i] == '\n') {
      // A line may end only right after a tab, so "a", tab, "b" is refused, and so is a row
      // without fields.
      if (!field.empty() || row.empty()) return {};
      rows.push_back(std::move(row));
      row.clear();
    } else if (text[i] == '\\') {
      const char escaped = ++i < text.size() ? text[i] : '\0';
      if (escaped != 't' && escaped != 'n' && escaped != '\\') return {};
      field += escaped == 't' ? '\t' : escaped == 'n' ? '\n' : '\\';
    } else {
      // Takes a run of ordinary characters in one piece.
      const size_t start = i;
      while (i + 1 < text.size() && !IsSpecial(text[i + 1])) ++i;
      field += text.substr(start, i + 1 - start);
    }
  }
  // Something is left when the last line didn't begin on a line of its own.
  if (!field.empty() || !row.empty()) return {};
  return rows;
}

bool LoadRows(const std::filesystem::path& file, const std::function<bool(const TextRow&)>& take) {
  std::error_code ignored;
  if (!std::filesystem::exists(file, ignored)) return true;
  const auto text = AtomicFile::Read(file);
  const auto rows = text ? SplitRows(*text) : std::nullopt;
  // Stops at the first refusal. The earlier rows have been handed over by then, so the caller must
  // drop them when false comes back.
  if (rows && std::all_of(rows->begin(), rows->end(), take)) return true;
  AtomicFile::KeepAside(file);
  return false;
}

}  // namespace engine
