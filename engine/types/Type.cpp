/*
 * Pairs the names of an enumeration, cut from its source text, with values that EnumEntry objects
 * log while they are constructed. The lookups by name, value or base type walk their lists from
 * the start and return the first match.
 */
#include "engine/types/Type.h"

namespace engine {

namespace {

thread_local std::vector<int64_t>* enumValues = nullptr;  // of the enumeration being listed

}  // namespace

// One more than the value before, or 0 for the first, as in C++: A, B = 5, C gives 0, 5, 6. Needs
// a listing under way on this thread.
EnumEntry::EnumEntry() : EnumEntry(enumValues->empty() ? 0 : enumValues->back() + 1) {}
EnumEntry::EnumEntry(int64_t value) : value_(value) { enumValues->push_back(value); }

std::vector<EnumName> ListEnumNames(std::string_view (*entries)()) {
  std::vector<int64_t> values;
  enumValues = &values;
  std::string_view text = entries();

  std::vector<EnumName> names;
  size_t start = 0;
  int depth = 0;
  for (size_t i = 0; i <= text.size(); ++i) {
    if (i < text.size() && text[i] == '(') ++depth;
    if (i < text.size() && text[i] == ')') --depth;
    // A comma within parentheses, as in A = F(1, 2), doesn't end the entry. The end of the text
    // does, which is why the loop runs one step past it.
    if (i < text.size() && (text[i] != ',' || depth > 0)) continue;
    std::string_view entry = text.substr(start, i - start);
    entry.remove_prefix(std::min(entry.find_first_not_of(' '), entry.size()));
    names.push_back({entry.substr(0, entry.find_first_of(" =")), values[names.size()]});
    start = i + 1;
  }
  return names;
}

std::string_view EnumNameOf(const Type& type, int64_t value) {
  for (const EnumName& name : type.names()) {
    if (name.value == value) return name.name;
  }
  return {};
}

const EnumName* FindEnumName(const Type& type, std::string_view name) {
  for (const EnumName& entry : type.names()) {
    if (entry.name == name) return &entry;
  }
  return nullptr;
}

const Field* Type::FindField(std::string_view wanted) const {
  for (const Field& field : fields) {
    if (field.name == wanted) return &field;
  }
  return nullptr;
}

void* Type::As(const Type& wanted, void* record) const {
  const Type* type = this;
  while (type != &wanted) {
    if (!type->base) return nullptr;
    record = type->toBase(record);
    type = type->base;
  }
  return record;
}

}  // namespace engine
