#pragma once
#include <filesystem>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Rows of text fields as one readable text: a line for each row, tabs between the fields, and a last line that shows
// that nothing is missing. Fields may hold anything.
using TextRow = std::vector<std::string>;
std::string JoinRows(const std::vector<TextRow>& rows);
std::optional<std::vector<TextRow>> SplitRows(std::string_view text);  // none if it is damaged

// Hands each row of a file to `take`. If the file is damaged or `take` refuses a row, the file is kept aside and false
// comes back. A missing file has no rows.
bool LoadRows(const std::filesystem::path& file, const std::function<bool(const TextRow&)>& take);

}  // namespace engine
