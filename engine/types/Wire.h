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
// Texts and bytes are both std::string. A `oneof` is written as optional fields, of which the sender fills one.
std::string ToWire(ConstValueRef record);

// Fills what the bytes hold into the record and leaves the rest of it alone; lists are added to. False if the bytes are
// damaged: drop the record then, since it may be half read.
[[nodiscard]] bool FromWire(ValueRef record, std::string_view bytes);

// The base of records that keep what they don't know, such as a newer server's fields, and send it back.
struct Message {
  RECORD(Message)
  std::string unknown;  // as it came
};

}  // namespace engine
