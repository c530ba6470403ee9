/*
 * Takes a binary snapshot of one record and applies it to another that already holds different
 * data. Afterwards the two must agree in each declared field, while a plain member is left alone.
 */
#include "engine/types/Snapshot.h"

#include <doctest/doctest.h>

#include "engine/types/Json.h"

using namespace engine;

namespace {

ENUM(Mood, Calm, Cross = 7)

struct Guest {
  RECORD(Guest)
  FIELD(young, bool) = true;
  FIELD(room, int64_t) = 0;
  FIELD(name, std::string);
  FIELD(tip, float) = 0;
  std::string unsaved = "untouched";  // between two fields
  FIELD(stars, uint8_t) = 0;
  FIELD(mood, Mood) = Mood::Calm;
  FIELD(tint, Color);
  FIELD(friends, std::vector<Guest>);
  FIELD(bills, std::map<std::string, std::map<int16_t, double>>);
  FIELD(pet, std::unique_ptr<Guest>);
};

}  // namespace

TEST_CASE("a snapshot makes another value the same") {
  Guest guest;
  guest.young = false;
  guest.room = INT64_MIN;
  // The length is given so that the zero byte and the b behind it are kept.
  guest.name = std::string("a\0b", 3);
  guest.tip = 0.1f;
  guest.stars = 255;
  guest.mood = Mood::Cross;
  guest.tint = Color::Hex(0x10203040);
  guest.bills = {{"", {}}, {"bar", {{-3, 0.1}, {4, 1e300}}}};
  guest.friends.resize(3);
  guest.friends[1].name = "Theo";
  guest.friends[1].pet = std::make_unique<Guest>();

  std::string bytes = "old";
  TakeSnapshot(guest, bytes);
  Guest other;
  // The target starts with too many friends, a stale bill and a pet that the source lacks, so
  // applying must also remove things.
  other.name = other.unsaved = "mine";
  other.friends.resize(9);
  other.bills = {{"gone", {}}};
  other.pet = std::make_unique<Guest>();
  ApplySnapshot(other, bytes);
  CHECK(ToJson(other) == ToJson(guest));
  CHECK(other.unsaved == "mine");
}
