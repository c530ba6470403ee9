/*
 * Checks that records are read and written in the binary format of Protocol Buffers. The tests
 * feed bytes given as hex through FromWire or MergeWire, look at the fields, and compare what
 * ToWire makes of them. Records derived from Message also carry fields that they don't know, while
 * a plain record such as Config drops them. Further tests cover damaged input, values left out,
 * text encoding and oneofs.
 */
#include "engine/types/Wire.h"

#include <doctest/doctest.h>

#include "engine/net/Digest.h"
#include "engine/types/OneOf.h"
#include "engine/types/Values.h"

using namespace engine;

namespace {

ENUM(Status, None, Lost = 7)

struct Config {
  RECORD(Config)
  WIRE(1, Name, std::string);
};

struct Login : Message {
  RECORD(Login, Message)
  WIRE(1, Player, uint64_t) = 0;
  WIRE(2, Token, std::string);
  WIRE(3, Delta, int32_t) = 0;
  WIRE(4, Fresh, bool) = false;
  WIRE(5, Share, float) = 0;
  WIRE(6, State, Status) = Status::None;
  WIRE(7, Tests, std::map<std::string, std::string>);
  WIRE(8, Settings, std::optional<Config>);
  WIRE(9, Rows, std::vector<Config>);
  WIRE(10, Numbers, std::vector<int32_t>);
  WIRE(11, Words, std::vector<std::string>);
  // From number 16 on a tag needs two bytes: 16 << 3 | 1 is 129, and one byte of a varint holds
  // only up to 127.
  WIRE(16, Exact, double) = 0;
  WIRE(17, Rooms, std::map<int32_t, Config>);
  WIRE(18, Empty, std::optional<Config>);
  FIELD(OnlyHere, int) = 0;
};

struct Stars {
  // This default and the 5 of Weight aren't 0, so a test can see whether reading resets a field
  // that the bytes leave out.
  RECORD(Stars)
  WIRE(1, Count, int32_t) = 3;
};

struct Parcel : Message {
  RECORD(Parcel, Message)
  WIRE(1, Weight, int32_t) = 5;
  WIRE(2, Label, std::string);
  WIRE(3, Picture, WireBytes);
  WIRE(4, Ratings, std::vector<Stars>);
  WIRE(5, Guests, std::map<std::string, Config>);
  ONEOF(Content, Case<8, Login>, Case<9, Config>);
};

// The format has no list of lists and no float as a map key, so such fields must be turned down
// while compiling.
static_assert(!Sendable<Vec2> && !Sendable<std::vector<std::vector<int>>> && !Sendable<std::map<float, int>>);

// Takes two hex digits for each byte, so the text needs an even number of them and no spaces.
std::string Bytes(std::string_view hex) {
  std::string bytes;
  for (size_t i = 0; i < hex.size(); i += 2) bytes += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
  return bytes;
}

// Written by protoc, with every kind of field in it.
const std::string full = Bytes(
    "08ffffffffffffffffff011202616218feffffffffffffffff0120012d0000003f30073a050a0161120042030a01634a030a01784a00520d01"
    "ff"
    "ffffffffffffffff01ac025a005a01778101000000000000f8bf8a011008fdffffffffffffffff0112030a0172920100");

}  // namespace

TEST_CASE("messages are read and written as others do") {
  Login login;
  // Fields that are 0 or empty aren't written, so a fresh message has no bytes at all.
  CHECK(ToWire(login).empty());
  REQUIRE(FromWire(login, full));
  CHECK(login.Player == UINT64_MAX);
  CHECK(login.Delta == -2);
  CHECK(login.State == Status::Lost);
  CHECK(login.Tests.count("a") == 1);
  CHECK(login.Numbers == std::vector<int32_t>{1, -1, 300});
  CHECK(login.Exact == -1.5);
  // This lookup would add a missing key and so alter the bytes compared below. It changes nothing
  // only because -3 was read.
  CHECK(login.Rooms[-3].Name == "r");
  // An optional record without content still counts as present, which is different from one that
  // was never sent.
  CHECK(login.Empty.has_value());
  CHECK(ToHex(ToWire(login)) == ToHex(full));
}

TEST_CASE("what a newer server sends comes back to it, and other readers skip it") {
  const std::string newer = Bytes("0805a201036e6577ad0109000000120174");
  Login login;
  REQUIRE(FromWire(login, newer));
  CHECK(login.Token == "t");
  // Known fields are written first and the unknown ones follow as they came, so Token moves ahead
  // of them although it arrived last.
  CHECK(ToHex(ToWire(login)) == "0805120174a201036e6577ad0109000000");
  Config config;
  CHECK(FromWire(config, Bytes("0a0163"
                               "1b08011c"
                               "2005")));  // a group and a number
  CHECK(config.Name == "c");
  // Field 1 arrives as a number where Name wants text, so it is skipped like an unknown one.
  // MergeWire adds to what is there, so "c" stays.
  CHECK(MergeWire(config, Bytes("0801")));  // the known number, but no text
  CHECK(config.Name == "c");
}

TEST_CASE("damaged messages are refused") {
  int refused = 0;
  for (size_t length = 0; length < full.size(); ++length) {
    Login login;
    refused += !FromWire(login, std::string_view(full).substr(0, length));
  }
  // A cut between two fields leaves a shorter but valid message, so not each length can fail.
  CHECK(refused > int(full.size()) / 2);  // the others end between two fields
  // In turn: field number 0, a length far beyond the data, a varint that doesn't end, the end of a
  // group that never began, a group left open, and wire type 7, which doesn't exist.
  for (const char* hex : {"00", "0affffffffffffffffff01", "08ffffffffffffffffffffff", "0c", "1b0801", "0f"}) {
    Login login;
    CAPTURE(hex);
    CHECK_FALSE(FromWire(login, Bytes(hex)));
  }
  Login login;
  CHECK_FALSE(FromWire(login, std::string(100'000, '\x1b')));  // groups without an end
  // Each pair 4a 00 is an empty entry of Rows, so 4 MB of input would ask for two million records,
  // which take far more memory than the bytes that request them.
  std::string rows(4'000'000, '\0');                           // two bytes for each
  for (size_t i = 0; i < rows.size(); i += 2) rows[i] = 0x4a;
  CHECK_FALSE(FromWire(login, rows));
}

TEST_CASE("what the bytes leave out is 0, whatever the field began as") {
  Parcel parcel;
  // One empty entry of Ratings and nothing else: Weight goes from 5 to 0, and the new Stars has a
  // Count of 0 instead of 3.
  REQUIRE(FromWire(parcel, Bytes("2200")));
  CHECK(parcel.Weight == 0);
  CHECK(parcel.Ratings.at(0).Count == 0);
  REQUIRE(FromWire(parcel, Bytes("2a080a016112030a0178"
                                 "2a030a0161")));  // the later entry of a key replaces the earlier one
  CHECK(parcel.Guests.at("a").Name == "");
  // The rating from the first read is gone, as FromWire starts afresh each time.
  CHECK(parcel.Ratings.empty());
}

TEST_CASE("texts are UTF-8, bytes are anything") {
  Parcel parcel;
  // A stray byte, an overlong zero, a surrogate and a character cut short, then a bad byte in the
  // key of a map.
  for (const char* hex : {"1201ff", "1202c080", "1203eda080", "1202e4b8", "2a030a01ff"}) {
    CAPTURE(hex);
    CHECK_FALSE(FromWire(parcel, Bytes(hex)));
  }
  REQUIRE(FromWire(parcel, Bytes("1203efbfbd1a02ff00")));
  CHECK(parcel.Picture == Bytes("ff00"));
  // Writing doesn't refuse bad text but puts U+FFFD, ef bf bd, in place of each bad byte. With the
  // z between them that makes 3 + 1 + 3 = 7 bytes.
  parcel.Label = "\xffz\xe4";
  CHECK(ToHex(ToWire(parcel)) == "1207efbfbd7aefbfbd1a02ff00");
}

TEST_CASE("a oneof holds the case that came last, and adds to one that comes twice") {
  Parcel parcel;
  // Config comes first and is dropped when Login arrives. The second Login is merged into the
  // first, so Player and Token are both there at the end.
  REQUIRE(FromWire(parcel, Bytes("4a030a0163"
                                 "42020805"
                                 "4203120174")));
  CHECK(parcel.Content.Case() == 8);
  CHECK_FALSE(parcel.Content.Get<Config>());
  CHECK(ToHex(ToWire(parcel)) == "42050805120174");
  Parcel copy;
  copy.Content.Set(Config{});
  CHECK_FALSE(EqualValues(copy.Content, parcel.Content));
  REQUIRE(CopyValue(copy, parcel));
  CHECK(EqualValues(copy, parcel));
  parcel.Content.Set(Config{});
  // An empty case is still written with length 0, so the reader learns which one is set. Only
  // Clear leaves no bytes.
  CHECK(ToHex(ToWire(parcel)) == "4a00");
  parcel.Content.Clear();
  CHECK(ToWire(parcel).empty());
}
