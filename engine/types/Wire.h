#pragma once
#include <string>
#include <string_view>

#include "engine/types/Type.h"

namespace engine {

// Records as protocol-buffer messages (proto3), by the numbers that WIRE gives their fields:
//
//   struct SLogin : Message {
//     RECORD(SLogin, Message)
//     WIRE(1, PlayerId, uint64_t) = 0;
//     WIRE(7, Abtests, std::map<std::string, std::string>);
//     WIRE(8, Config, std::optional<ClientConfig>);  // messages inside may be absent
//   };
//
// A std::string is a text: what is no UTF-8 in it goes out as U+FFFD, and is refused when it comes in. Anything else
// belongs into WireBytes. For `oneof` see OneOf.h. A field of a type that the wire has no form for doesn't compile.
std::string ToWire(ConstValueRef record);

// Makes the record what the bytes say: fields that they leave out are 0 or empty, whatever they began as. False if the
// bytes are damaged: drop the record then, since it may be half read.
[[nodiscard]] bool FromWire(ValueRef record, std::string_view bytes);

// The same, but what the bytes leave out stays, and lists are added to.
[[nodiscard]] bool MergeWire(ValueRef record, std::string_view bytes);

// The base of records that keep what they don't know, such as a newer server's fields, and send it back.
struct Message {
  RECORD(Message)
  std::string unknown;  // as it came
};

struct WireBytes : std::string {
  using std::string::string;
  WireBytes(std::string bytes) : std::string(std::move(bytes)) {}
};
template <>
struct TypeShape<WireBytes> {
  static constexpr Type Describe() { return {.name = "bytes", .kind = Kind::String, .size = sizeof(WireBytes)}; }
};

constexpr int SeveralNumbers = -1;  // in place of a field's number: those of its own fields count

}  // namespace engine
