/*
 * Reads, writes, copies and compares values that are known only by their `Type`. The functions
 * switch on its kind, cast the data for simple values, and go through the access tables and
 * themselves for what containers and records hold. Numbers pass through WithNumber, which picks
 * the C++ variable by kind and size, and are range-checked in StoreNumber before anything is
 * stored. Texts for records, lists and maps are left to JSON. Failure shows as false, an empty
 * ValueRef, zero or an empty text.
 */
#include "engine/types/Values.h"

#include <charconv>

#include "engine/types/Json.h"

namespace engine {

namespace {

// Calls back with the number as the variable that it is; a bool comes as a byte.
template <class F>
auto WithNumber(const Type& type, const void* data, F&& visit) {
  // The const is dropped so that one function serves reading and storing. Visitors that only read
  // take the number by value.
  void* number = const_cast<void*>(data);
  if (type.kind == Kind::Float) {
    return type.size == 4 ? visit(*static_cast<float*>(number)) : visit(*static_cast<double*>(number));
  }
  switch (type.size) {
    case 1:
      return type.isSigned ? visit(*static_cast<int8_t*>(number)) : visit(*static_cast<uint8_t*>(number));
    case 2:
      return type.isSigned ? visit(*static_cast<int16_t*>(number)) : visit(*static_cast<uint16_t*>(number));
    case 4:
      return type.isSigned ? visit(*static_cast<int32_t*>(number)) : visit(*static_cast<uint32_t*>(number));
    default:
      return type.isSigned ? visit(*static_cast<int64_t*>(number)) : visit(*static_cast<uint64_t*>(number));
  }
}

bool IsNumber(const Type* type) {
  return type && (type->kind == Kind::Bool || type->kind == Kind::Integer || type->kind == Kind::Float ||
                  type->kind == Kind::Enum);
}

template <class N>
bool StoreNumber(ValueRef value, N number) {
  if (!value || !IsNumber(value.type)) return false;
  if (value.type->kind == Kind::Bool) {
    // Has to come before WithNumber, which would treat the bool as a byte and accept a 2.
    if (number != 0 && number != 1) return false;
    *static_cast<bool*>(value.data) = number != 0;
    return true;
  }
  return WithNumber(*value.type, value.data, [&]<class T>(T& to) {
    if constexpr (std::is_floating_point_v<T>) {
      auto exact = static_cast<double>(number);
      // Refuses 1e300 for a float, while infinity and nan pass as they are.
      if (std::isfinite(exact) && std::abs(exact) > std::numeric_limits<T>::max()) return false;
      to = static_cast<T>(number);
    } else if constexpr (std::is_floating_point_v<N>) {
      // The upper limit itself may not be exact as a double; one above it is.
      if (!(number >= static_cast<N>(std::numeric_limits<T>::min()) &&
            number < std::ldexp(N{1}, std::numeric_limits<T>::digits) && number == std::trunc(number))) {
        // For int8_t this leaves whole numbers from -128 to below ldexp(1, 7) = 128. Nan ends up
        // here too, as its comparisons are false and the condition is negated.
        return false;
      }
      to = static_cast<T>(number);
    } else {
      // Compares by value across signs: -1 is refused for an unsigned variable instead of wrapping
      // around.
      if (!std::in_range<T>(number)) return false;
      to = static_cast<T>(number);
    }
    return true;
  });
}

std::string_view Trim(std::string_view text) {
  size_t start = text.find_first_not_of(" \t\r\n");
  if (start == text.npos) return {};
  return text.substr(start, text.find_last_not_of(" \t\r\n") - start + 1);
}

// The number has to fill the trimmed text: "12px" and an empty text fail. `number` may have
// changed even then, 12 in the first case, so callers read into a variable of their own.
template <class N>
bool ReadNumber(std::string_view text, N& number) {
  text = Trim(text);
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

bool SetNumberText(ValueRef value, std::string_view text) {
  int64_t integer;
  uint64_t large;
  double number;
  if (value.type->kind != Kind::Float) {
    // Whole numbers are tried first because a double is exact only up to 2^53, and `large` takes
    // those above the int64_t range. What is left goes through double, so "1e3" sets an integer to
    // 1000 and "2.5" is refused in StoreNumber.
    if (ReadNumber(text, integer)) return SetNumber(value, integer);
    if (ReadNumber(text, large)) return SetNumber(value, large);
  }
  return ReadNumber(text, number) && SetNumber(value, number);
}

template <class N>
std::string NumberText(N number) {
  char text[64];
  // Without a format, to_chars writes the shortest text that reads back as the same number, so a
  // float 0.1 becomes "0.1". Bytes come out as digits, not as characters.
  return {text, std::to_chars(text, text + sizeof(text), number).ptr};
}

template <size_t Count>
std::string WriteFloats(const float (&numbers)[Count]) {
  std::string text;
  for (float number : numbers) {
    if (!text.empty()) text += ',';
    text += NumberText(number);
  }
  return text;
}

template <size_t Count>
bool ReadFloats(std::string_view text, float (&numbers)[Count]) {
  for (size_t i = 0; i < Count; ++i) {
    // The last number takes the whole rest, so "1,2,3" fails for two numbers at "2,3", and "1"
    // fails for want of a comma.
    size_t comma = i + 1 < Count ? text.find(',') : text.size();
    if (comma == text.npos || !ReadNumber(text.substr(0, comma), numbers[i])) return false;
    text.remove_prefix(std::min(comma + 1, text.size()));
  }
  return true;
}

// Calls back with a key of the map's own type.
template <class F>
ValueRef WithKey(ValueRef map, std::string_view text, F&& use) {
  if (!map || map.type->kind != Kind::Map) return {};
  void* item = nullptr;
  if (map.type->key->kind == Kind::String) {
    std::string key(text);
    item = use(&key);
  } else {
    // Eight bytes have room for the number and enumerator keys of a map. SetText fills as many as
    // the key type has, and the map casts the same address back. Going through SetText also lets
    // an enumerator be given by name.
    int64_t key = 0;
    if (!SetText({*map.type->key, &key}, text)) return {};
    item = use(&key);
  }
  return item ? ValueRef(*map.type->item, item) : ValueRef();
}

}  // namespace

bool SetNumber(ValueRef value, int64_t number) { return StoreNumber(value, number); }
bool SetNumber(ValueRef value, uint64_t number) { return StoreNumber(value, number); }
bool SetNumber(ValueRef value, double number) { return StoreNumber(value, number); }

// Fractions are cut off towards zero. A 0 may also mean that there is no number.
int64_t GetInteger(ConstValueRef value) {
  if (!value || !IsNumber(value.type)) return 0;
  return WithNumber(*value.type, value.data, [](auto number) { return static_cast<int64_t>(number); });
}

double GetNumber(ConstValueRef value) {
  if (!value || !IsNumber(value.type)) return 0;
  return WithNumber(*value.type, value.data, [](auto number) { return static_cast<double>(number); });
}

std::string GetText(ConstValueRef value) {
  if (!value) return {};
  const Type& type = *value.type;
  switch (type.kind) {
    case Kind::Bool:
      return *static_cast<const bool*>(value.data) ? "true" : "false";
    case Kind::Enum:
      // A value without a name is written as its number, which SetText reads back.
      if (auto name = EnumNameOf(type, GetInteger(value)); !name.empty()) return std::string(name);
      [[fallthrough]];
    case Kind::Integer:
    case Kind::Float:
      return WithNumber(type, value.data, [](auto number) { return NumberText(number); });
    case Kind::String:
      return *static_cast<const std::string*>(value.data);
    case Kind::Named:
      return type.named->write(value.data);
    case Kind::Optional: {
      void* item = type.optional->get(const_cast<void*>(value.data));
      return item ? GetText({*type.item, item}) : "";
    }
    case Kind::Reference: {
      // Names the class of the object itself, which may be derived from the one the reference asks
      // for.
      Referable* target = type.reference->get(value.data);
      return target ? ReadableTypeName(typeid(*target).name()) : "";
    }
    case Kind::Record:
    case Kind::List:
    case Kind::Map:
      return ToJson(value, {.writeEnumNames = true});
  }
  return {};
}

bool SetText(ValueRef value, std::string_view text) {
  if (!value) return false;
  const Type& type = *value.type;
  switch (type.kind) {
    case Kind::Bool:
      text = Trim(text);
      // Other texts are tried as numbers, so "1" and "0" work and "2" is refused. Case matters.
      if (text != "true" && text != "yes" && text != "false" && text != "no") return SetNumberText(value, text);
      *static_cast<bool*>(value.data) = text == "true" || text == "yes";
      return true;
    case Kind::Enum:
      // Names come first; a number is taken even if no enumerator has that value.
      if (const EnumName* name = FindEnumName(type, Trim(text))) return SetNumber(value, name->value);
      return SetNumberText(value, text);
    case Kind::Integer:
    case Kind::Float:
      return SetNumberText(value, text);
    // Kept as it is, spaces included.
    case Kind::String:
      *static_cast<std::string*>(value.data) = text;
      return true;
    case Kind::Named:
      return type.named->read(value.data, text);
    case Kind::Optional: {
      // Remembered because make() fills an empty optional before the text is known to fit. If it
      // doesn't, that new value is removed again, while an optional that held a value before stays
      // filled. Empty text clears and counts as success, so an optional string can't be set to an
      // empty one here.
      bool empty = !type.optional->get(value.data);
      if (!text.empty() && SetText({*type.item, type.optional->make(value.data)}, text)) return true;
      if (empty || text.empty()) type.optional->clear(value.data);
      return text.empty();
    }
    case Kind::Reference:
      return false;
    case Kind::Record:
    case Kind::List:
    case Kind::Map:
      return bool(FromJson(value, text));
  }
  return false;
}

ValueRef FindEntry(ValueRef map, std::string_view key) {
  return WithKey(map, key, [&](const void* k) { return map.type->map->find(map.data, k); });
}
// Returns an entry that is there unchanged and makes a new one otherwise. Text that doesn't
// convert to the key type adds nothing.
ValueRef AddEntry(ValueRef map, std::string_view key) {
  return WithKey(map, key, [&](const void* k) { return map.type->map->add(map.data, k); });
}

// Takes one step off the path per round. "rows[2].name" gives "rows" and leaves "[2].name", then
// "2" up to the bracket, then "name". Within brackets a dot belongs to the key, as in "[a.b]". An
// empty path gives the value itself.
ValueRef FindValue(ValueRef value, std::string_view path) {
  while (value && !path.empty()) {
    bool bracket = path[0] == '[';
    if (bracket || path[0] == '.') path.remove_prefix(1);
    size_t end = path.find_first_of(bracket ? "]" : ".[");
    if (bracket && end == path.npos) return {};
    std::string_view step = path.substr(0, end);
    path.remove_prefix(std::min(step.size() + bracket, path.size()));

    // Optionals are opened before a step, not after the last one, so the result may itself be an
    // optional. An empty one on the way ends the search.
    while (value && value.type->kind == Kind::Optional)
      value = {*value.type->item, value.type->optional->get(value.data)};
    if (!value) return {};
    const Type& type = *value.type;
    if (type.kind == Kind::Record) {
      const Field* field = type.FindField(step);
      value = field ? ValueRef(*field->type, field->In(value.data)) : ValueRef();
    } else if (type.kind == Kind::List) {
      size_t index;
      // Reading into an unsigned variable refuses "-1" before the index is compared.
      bool there = ReadNumber(step, index) && index < type.list->count(value.data);
      value = there ? ValueRef(*type.item, type.list->at(value.data, index)) : ValueRef();
    } else {
      // Gives none for kinds that have nothing inside, as WithKey turns down what is no map.
      value = FindEntry(value, step);
    }
  }
  return value;
}

bool CopyValue(ValueRef to, ConstValueRef from) {
  if (!to || !from || to.type != from.type) return false;
  // More than a shortcut: clearing a list, map or optional below would empty the source as well.
  if (to.data == from.data) return true;
  const Type& type = *to.type;
  void* source = const_cast<void*>(from.data);
  switch (type.kind) {
    case Kind::Bool:
    case Kind::Integer:
    case Kind::Float:
    case Kind::Enum:
      std::memcpy(to.data, source, type.size);
      break;
    case Kind::String:
      *static_cast<std::string*>(to.data) = *static_cast<std::string*>(source);
      break;
    case Kind::Named:
      type.named->copy(to.data, source);
      break;
    case Kind::Reference:
      type.reference->assign(to.data, type.reference->get(source));
      break;
    case Kind::Record:
      // Goes by the described fields, so other members of the record keep their values.
      for (const Field& field : type.fields)
        CopyValue({*field.type, field.In(to.data)}, {*field.type, field.In(source)});
      break;
    case Kind::List: {
      type.list->clear(to.data);
      for (size_t i = 0, count = type.list->count(source); i < count; ++i) {
        CopyValue({*type.item, type.list->append(to.data)}, {*type.item, type.list->at(source, i)});
      }
      break;
    }
    case Kind::Map:
      type.map->clear(to.data);
      type.EachEntry(source, [&](const void* key, void* item) {
        CopyValue({*type.item, type.map->add(to.data, key)}, {*type.item, item});
      });
      break;
    case Kind::Optional:
      // A shared pointer may hold the very same value: it gets one of its own.
      type.optional->clear(to.data);
      // The source keeps its own share through the clear above, so `item` is still there to copy
      // from.
      if (void* item = type.optional->get(source))
        CopyValue({*type.item, type.optional->make(to.data)}, {*type.item, item});
      break;
  }
  return true;
}

bool EqualValues(ConstValueRef a, ConstValueRef b) {
  // Two empty references are equal, an empty and a filled one are not. Optionals and maps below
  // count on this for missing values.
  if (!a || !b || a.type != b.type) return !a && !b;
  if (a.data == b.data) return true;
  const Type& type = *a.type;
  void *left = const_cast<void*>(a.data), *right = const_cast<void*>(b.data);
  switch (type.kind) {
    case Kind::Bool:
    case Kind::Integer:
    case Kind::Enum:
      return std::memcmp(left, right, type.size) == 0;
    case Kind::Float:
      // By value, not by bytes: 0 equals -0, and nan differs from nan unless both sides are the
      // very same variable, which has returned above.
      return GetNumber(a) == GetNumber(b);
    case Kind::String:
      return *static_cast<std::string*>(left) == *static_cast<std::string*>(right);
    case Kind::Named:
      return type.named->equal(left, right);
    case Kind::Reference:
      return type.reference->get(left) == type.reference->get(right);
    case Kind::Record:
      return std::all_of(type.fields.begin(), type.fields.end(), [&](const Field& field) {
        return EqualValues(ConstValueRef(*field.type, field.In(left)), ConstValueRef(*field.type, field.In(right)));
      });
    case Kind::List: {
      size_t count = type.list->count(left);
      if (count != type.list->count(right)) return false;
      for (size_t i = 0; i < count; ++i) {
        if (!EqualValues(ConstValueRef(*type.item, type.list->at(left, i)),
                         ConstValueRef(*type.item, type.list->at(right, i))))
          return false;
      }
      return true;
    }
    case Kind::Map: {
      // With equal counts and unique keys it is enough to look up the left keys on the right. A
      // missing one gives an empty reference, which differs from any item. EachEntry can't be
      // stopped, so `equal` skips the remaining comparisons.
      bool equal = type.map->count(left) == type.map->count(right);
      type.EachEntry(left, [&](const void* key, void* item) {
        equal = equal &&
                EqualValues(ConstValueRef(*type.item, item), ConstValueRef(*type.item, type.map->find(right, key)));
      });
      return equal;
    }
    case Kind::Optional:
      return EqualValues(ConstValueRef(*type.item, type.optional->get(left)),
                         ConstValueRef(*type.item, type.optional->get(right)));
  }
  return false;
}

std::string TypeShape<Vec2>::Write(const Vec2& value) { return WriteFloats({value.x, value.y}); }
bool TypeShape<Vec2>::Read(Vec2& value, std::string_view text) {
  // Read into a local array first, so that a text that fails halfway leaves `value` alone.
  float numbers[2];
  if (!ReadFloats(text, numbers)) return false;
  value = {numbers[0], numbers[1]};
  return true;
}

std::string TypeShape<Rect>::Write(const Rect& value) {
  return WriteFloats({value.x, value.y, value.width, value.height});
}
bool TypeShape<Rect>::Read(Rect& value, std::string_view text) {
  float numbers[4];
  if (!ReadFloats(text, numbers)) return false;
  value = {numbers[0], numbers[1], numbers[2], numbers[3]};
  return true;
}

std::string TypeShape<Color>::Write(const Color& value) {
  std::string text = "#";
  for (float channel : {value.r, value.g, value.b, value.a}) {
    // 0.5 gives 127.5, rounded to 128 and written as "80". Clamping keeps the byte within 0 to
    // 255, and so both digits within the table.
    int byte = static_cast<int>(std::lround(std::clamp(channel, 0.f, 1.f) * 255));
    text += "0123456789abcdef"[byte >> 4];
    text += "0123456789abcdef"[byte & 15];
  }
  return text;
}
bool TypeShape<Color>::Read(Color& value, std::string_view text) {
  text = Trim(text);
  if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
  uint32_t bits;
  auto [end, error] = std::from_chars(text.data() + 1, text.data() + text.size(), bits, 16);
  // The whole text must be hex digits, so "#12345g" fails.
  if (error != std::errc() || end != text.data() + text.size()) return false;
  // Six digits get a full alpha byte at the end: "#ff8000" becomes 0xff8000ff.
  value = Color::Hex(text.size() == 7 ? bits << 8 | 255 : bits);
  return true;
}

}  // namespace engine
