#pragma once
#include <string>
#include <string_view>

#include "engine/types/Type.h"

// What can be done with a value of any type. A variable passes as it is: SetText(color, "#ff0000ff").

namespace engine {

// The short form that templates, scripts and the inspector use: "1,2", "#rrggbbaa", an enumerator's name. Records,
// lists and maps appear as JSON. SetText refuses what doesn't fit and then leaves the value alone.
std::string GetText(ConstValueRef value);
bool SetText(ValueRef value, std::string_view text);

// "energyData.value", "rows[2].name", "prices[gold]": fields, list indices and map keys. None if there is no such
// thing.
ValueRef FindValue(ValueRef root, std::string_view path);

// A map's value by the text form of its key.
ValueRef FindEntry(ValueRef map, std::string_view key);
ValueRef AddEntry(ValueRef map, std::string_view key);  // a new one if missing; none if that can't be a key

// All fields and what they hold, however deep. Both must be of one type; copying anything else is refused.
bool CopyValue(ValueRef to, ConstValueRef from);
bool EqualValues(ConstValueRef a, ConstValueRef b);

// Numbers, enumerators and bools of any width. Setting refuses what would lose its value: 300 for a byte, 1.5 for an
// integer. An unsigned 64-bit number comes back as its bits.
int64_t GetInteger(ConstValueRef value);
double GetNumber(ConstValueRef value);
bool SetNumber(ValueRef value, int64_t number);
bool SetNumber(ValueRef value, uint64_t number);
bool SetNumber(ValueRef value, double number);
inline bool SetNumber(ValueRef value, int number) { return SetNumber(value, int64_t{number}); }

}  // namespace engine
