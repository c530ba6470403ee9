/*
 * Turns records into protocol-buffer bytes and back, led by the type descriptions and the number
 * each field carries. ToWire walks the fields through PutField, which calls ToWire again for
 * records inside. MergeWire runs Merge, which reads a tag, looks up the field, and either stores
 * the value or keeps the raw bytes in a Message's unknown. FromWire blanks the record first, so it
 * differs from MergeWire only in its start. One Budget is shared by a whole read, and damage
 * anywhere is thrown as Damaged and ends as false in MergeWire.
 */
#include "engine/types/Wire.h"

#include <bit>
#include <cstring>
#include <stdexcept>

#include "engine/core/Utf8.h"
#include "engine/types/Shapes.h"
#include "engine/types/Values.h"

namespace engine {
namespace {

// PutValue and TakeValue copy floats directly, and TakeValue keeps the low bytes of an integer by
// copying from its front.
static_assert(std::endian::native == std::endian::little, "numbers are copied as they lie in memory");

constexpr int DeepestMessage = 100;
constexpr size_t MostMemory = 32 << 20;  // for what a message consists of, beside its texts

// The order matters: these are the numbers 0 to 5 that stand in the low three bits of a tag.
enum WireType : uint32_t { Varint, Fixed64, Bytes, GroupStart, GroupEnd, Fixed32 };

// Thrown by the reading half and caught in MergeWire, so it never leaves this code.
struct Damaged {};

// What reading a message may still take: two bytes are enough for an item of a list, however large that is.
struct Budget {
  size_t memory = MostMemory;
  int depth = 0;

  // Comparing before subtracting matters, since the unsigned remainder would otherwise wrap to a
  // huge allowance.
  void Spend(size_t bytes) {
    if (bytes > memory) throw Damaged();
    memory -= bytes;
  }
  // Records and skipped groups share this depth, which bounds the recursion: level 100 passes,
  // level 101 throws. Whoever enters lowers the depth again on leaving; after a throw the Budget
  // is gone anyway.
  void Enter() {
    if (++depth > DeepestMessage) throw Damaged();
  }
};

WireType WireTypeOf(const Type& type) {
  switch (type.kind) {
    case Kind::Bool:
    case Kind::Integer:
    case Kind::Enum:
      return Varint;
    case Kind::Float:
      return type.size == 4 ? Fixed32 : Fixed64;
    case Kind::String:
    case Kind::Record:
      return Bytes;
    default:
      // A logic_error rather than Damaged, so MergeWire doesn't take a wrong type for bad input.
      throw std::logic_error("messages can't hold this kind of value: " + std::string(type.name));
  }
}

// The number sits above the three type bits: field 2 as Bytes is 2 << 3 | 2 = 18.
uint64_t TagOf(int number, WireType wire) { return uint64_t(number) << 3 | wire; }

// Tells std::string from WireBytes, which has the same kind but may hold any bytes.
bool IsText(const Type& type) { return &type == &TypeOf<std::string>(); }

// How many bytes from the front are proper UTF-8.
size_t ProperLength(std::string_view text) {
  for (size_t at = 0; at < text.size();) {
    const size_t before = at;
    // A genuine U+FFFD in the text takes three bytes, so the replacement character after a step of
    // one byte means a stray byte.
    if (NextCharacter(text, at) == 0xFFFD && at == before + 1) return before;
  }
  return text.size();
}

// --- Writing

// One stray byte in a name must not make others refuse the whole message.
std::string Mended(std::string_view text) {
  std::string mended;
  // Each round copies the proper front, puts U+FFFD for one bad byte and drops both, so "a\xFFb"
  // becomes a, U+FFFD, b.
  for (size_t proper; (proper = ProperLength(text)) < text.size(); text.remove_prefix(proper + 1))
    mended.append(text, 0, proper).append("\uFFFD");
  return mended.append(text);
}

void PutVarint(std::string& out, uint64_t value) {
  // Seven bits per byte, lowest first, with the high bit saying that more follow: 300 goes out as
  // AC 02.
  for (; value >= 0x80; value >>= 7) out += char(value | 0x80);
  out += char(value);
}

void PutBytes(std::string& out, std::string_view bytes) {
  PutVarint(out, bytes.size());
  out += bytes;
}

void PutValue(std::string& out, ConstValueRef value) {
  switch (value.type->kind) {
    case Kind::Float:
      out.append(static_cast<const char*>(value.data), value.type->size);
      break;
    case Kind::String: {
      const auto& bytes = *static_cast<const std::string*>(value.data);
      IsText(*value.type) ? PutBytes(out, Mended(bytes)) : PutBytes(out, bytes);
      break;
    }
    case Kind::Record:
      PutBytes(out, ToWire(value));
      break;
    default:
      // Negative numbers are widened to 64 bits, so -1 takes ten bytes whatever the width of its
      // type.
      PutVarint(out, uint64_t(GetInteger(value)));
  }
}

void PutTagged(std::string& out, int number, ConstValueRef value) {
  PutVarint(out, TagOf(number, WireTypeOf(*value.type)));
  PutValue(out, value);
}

bool IsDefault(ConstValueRef value) {
  if (value.type->kind == Kind::String) return static_cast<const std::string*>(value.data)->empty();
  return GetNumber(value) == 0;
}

void PutField(std::string& out, int number, ConstValueRef value) {
  const Type& type = *value.type;
  void* data = const_cast<void*>(value.data);
  if (number == SeveralNumbers) {
    // The inner fields are written straight among the outer ones, with neither tag nor length
    // around them, so their numbers must not clash.
    out += ToWire(value);
  } else if (type.kind == Kind::Optional) {
    // A present item is written even if it is 0 or empty; that keeps it apart from an absent one.
    if (void* item = type.optional->get(data)) PutTagged(out, number, {*type.item, item});
  } else if (type.kind == Kind::List) {
    const size_t count = type.list->count(data);
    // Numbers share one tag and one length, while texts and records get a tag each. Zeros and
    // empty items are written too, or the list would shrink.
    const bool packed = WireTypeOf(*type.item) != Bytes;
    std::string pack;
    for (size_t i = 0; i < count; ++i) {
      const ConstValueRef item(*type.item, type.list->at(data, i));
      packed ? PutValue(pack, item) : PutTagged(out, number, item);
    }
    if (pack.empty()) return;
    PutVarint(out, TagOf(number, Bytes));
    PutBytes(out, pack);
  } else if (type.kind == Kind::Map) {
    type.EachEntry(data, [&](const void* key, void* item) {
      // Each entry is a small message of its own, with the key as field 1 and the value as field
      // 2.
      std::string entry;
      PutTagged(entry, 1, {*type.key, key});
      PutTagged(entry, 2, {*type.item, item});
      PutVarint(out, TagOf(number, Bytes));
      PutBytes(out, entry);
    });
  } else if (type.kind == Kind::Record) {
    const std::string inner = ToWire(value);
    if (inner.empty()) return;
    PutVarint(out, TagOf(number, Bytes));
    PutBytes(out, inner);
  } else if (!IsDefault(value)) {
    PutTagged(out, number, value);
  }
}

// --- Reading. Whatever is taken goes from the front of `bytes`.

std::string_view Take(std::string_view& bytes, uint64_t count) {
  // Checked in 64 bits before anything is cut off, so a huge length from the input can't shrink to
  // a small one.
  if (count > bytes.size()) throw Damaged();
  const std::string_view taken = bytes.substr(0, count);
  bytes.remove_prefix(count);
  return taken;
}

uint64_t TakeVarint(std::string_view& bytes) {
  uint64_t value = 0;
  // Ten bytes at most, with shifts from 0 to 63; a tenth byte that still asks for more is damage.
  for (int shift = 0; shift < 70; shift += 7) {
    const auto byte = uint8_t(Take(bytes, 1)[0]);
    value |= uint64_t(byte & 0x7F) << shift;
    if (byte < 0x80) return value;
  }
  throw Damaged();
}

std::string_view TakeBytes(std::string_view& bytes) { return Take(bytes, TakeVarint(bytes)); }

void Skip(std::string_view& bytes, uint64_t tag, Budget& budget) {
  switch (tag & 7) {
    case Varint:
      TakeVarint(bytes);
      break;
    case Fixed64:
      Take(bytes, 8);
      break;
    case Bytes:
      TakeBytes(bytes);
      break;
    case GroupStart:
      budget.Enter();
      // The exclusive or turns the type bits 3 into 4 and keeps the number: a group opened by 19
      // ends at 20. Any other end tag reaches the default case below and throws.
      for (uint64_t inner; (inner = TakeVarint(bytes)) != (tag ^ GroupStart ^ GroupEnd);) Skip(bytes, inner, budget);
      --budget.depth;
      break;
    case Fixed32:
      Take(bytes, 4);
      break;
    default:
      throw Damaged();
  }
}

// Makes a value what it is when the bytes say nothing of it, and gives it back.
ValueRef Blank(ValueRef value) {
  const Type& type = *value.type;
  switch (type.kind) {
    case Kind::String:
      static_cast<std::string*>(value.data)->clear();
      break;
    case Kind::List:
      type.list->clear(value.data);
      break;
    case Kind::Map:
      type.map->clear(value.data);
      break;
    case Kind::Optional:
      type.optional->clear(value.data);
      break;
    case Kind::Record:
      for (const Field& field : type.fields) {
        // Fields without a number aren't part of the message and keep what they hold.
        if (field.wire) Blank({*field.type, field.In(value.data)});
      }
      if (auto* message = value.As<Message>()) message->unknown.clear();
      break;
    default:
      std::memset(value.data, 0, type.size);
  }
  return value;
}

ValueRef FindField(ValueRef record, uint64_t number) {
  for (const Field& field : record.type->fields) {
    const ValueRef value(*field.type, field.In(record.data));
    // SeveralNumbers turns into the largest 64-bit value here, which no number can equal after the
    // tag's shift by three.
    if (uint64_t(field.wire) == number) return value;
    if (field.wire != SeveralNumbers) continue;
    if (const ValueRef inner = FindField(value, number)) return inner;
  }
  return {};
}

void Merge(ValueRef record, std::string_view bytes, Budget& budget);

void TakeValue(ValueRef value, std::string_view& bytes, Budget& budget) {
  switch (value.type->kind) {
    case Kind::Float:
      std::memcpy(value.data, Take(bytes, value.type->size).data(), value.type->size);
      break;
    case Kind::String: {
      const std::string_view taken = TakeBytes(bytes);
      if (IsText(*value.type) && ProperLength(taken) < taken.size()) throw Damaged();
      *static_cast<std::string*>(value.data) = taken;
      break;
    }
    case Kind::Record:
      // A record that comes twice is merged, not replaced: the second one overwrites only what it
      // names.
      Merge(value, TakeBytes(bytes), budget);
      break;
    case Kind::Bool:
      *static_cast<bool*>(value.data) = TakeVarint(bytes) != 0;
      break;
    default: {  // enumerations keep numbers that they have no name for
      const uint64_t number = TakeVarint(bytes);
      // Only the low bytes are kept: the ten bytes of -1 give -1 again in four bytes, and 300 in a
      // one-byte integer becomes 44.
      std::memcpy(value.data, &number, value.type->size);
    }
  }
}

void TakeEntry(ValueRef map, std::string_view entry, Budget& budget) {
  // Goes through the entire entry for one number, so key and value may come in either order, and
  // the last of several counts.
  const auto find = [&](int number, ValueRef value) {
    for (std::string_view rest = entry; !rest.empty();) {
      const uint64_t tag = TakeVarint(rest);
      tag == TagOf(number, WireTypeOf(*value.type)) ? TakeValue(value, rest, budget) : Skip(rest, tag, budget);
    }
  };
  const Type& type = *map.type;
  std::string text;
  // Wide enough for an integer key of any width, and 0 if the entry names no key.
  uint64_t number = 0;
  void* key = type.key->kind == Kind::String ? static_cast<void*>(&text) : &number;
  find(1, {*type.key, key});
  budget.Spend(type.key->size + type.item->size);
  // Blanked first, so a repeated key replaces its value instead of merging into the old one.
  find(2, Blank({*type.item, type.map->add(map.data, key)}));
}

// False, and nothing taken, if the field expects something else.
bool TakeField(ValueRef field, uint32_t wire, std::string_view& bytes, Budget& budget) {
  const Type& type = *field.type;
  if (type.kind == Kind::Map) {
    if (wire != Bytes) return false;
    TakeEntry(field, TakeBytes(bytes), budget);
    return true;
  }
  const bool list = type.kind == Kind::List;
  const Type& item = list || type.kind == Kind::Optional ? *type.item : type;
  // Numbers are taken packed here, or one by one under their own tags further down.
  if (list && wire == Bytes && WireTypeOf(item) != Bytes) {
    for (std::string_view pack = TakeBytes(bytes); !pack.empty();) {
      budget.Spend(item.size);
      TakeValue({item, type.list->append(field.data)}, pack, budget);
    }
    return true;
  }
  if (wire != WireTypeOf(item)) return false;
  // Only list items and optionals are charged; a plain field lies in memory that its record
  // already has.
  if (&item != &type) budget.Spend(item.size);
  if (list) {
    field = Blank({item, type.list->append(field.data)});
  } else if (type.kind == Kind::Optional) {
    void* present = type.optional->get(field.data);
    // A present optional is kept, so that a record in it can be merged into.
    field = present ? ValueRef(item, present) : Blank({item, type.optional->make(field.data)});
  }
  TakeValue(field, bytes, budget);
  return true;
}

void Merge(ValueRef record, std::string_view bytes, Budget& budget) {
  budget.Enter();
  auto* message = record.As<Message>();
  while (!bytes.empty()) {
    // Marks the place before the tag, so that an unknown field is kept with its tag and can be
    // sent back as it came.
    const std::string_view before = bytes;
    const uint64_t tag = TakeVarint(bytes), number = tag >> 3;
    if (number == 0) throw Damaged();
    const ValueRef field = FindField(record, number);
    if (field && TakeField(field, tag & 7, bytes, budget)) continue;
    // Also reached when the number is known but its wire type doesn't fit; TakeField has then
    // taken nothing.
    Skip(bytes, tag, budget);
    if (message) message->unknown += before.substr(0, before.size() - bytes.size());
  }
  --budget.depth;
}

}  // namespace

std::string ToWire(ConstValueRef record) {
  std::string out;
  for (const Field& field : record.type->fields) {
    if (field.wire) PutField(out, field.wire, {*field.type, field.In(record.data)});
  }
  if (auto* message = static_cast<const Message*>(record.type->As(TypeOf<Message>(), const_cast<void*>(record.data))))
    out += message->unknown;
  return out;
}

bool FromWire(ValueRef record, std::string_view bytes) { return MergeWire(Blank(record), bytes); }

bool MergeWire(ValueRef record, std::string_view bytes) {
  try {
    Budget budget;
    Merge(record, bytes, budget);
    return true;
  } catch (const Damaged&) {
    return false;
  }
}

}  // namespace engine
