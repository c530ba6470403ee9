/*
 * Checks that fragments, the pieces of a booster, are drawn from a box, composed and merged in a
 * list. The sample table gives a weight to one fragment only, so the random draw has a certain
 * result.
 */
#include <doctest/doctest.h>

#include "game/wallet/ItemFragmentSubSystem.h"
#include "game/wallet/UserData.h"
#include "tests/game/config/SampleContent.h"
#include "tests/game/wallet/SamplePlayer.h"

namespace larkmoor {

TEST_CASE("fragments: a box turns into one kind, and enough of them make one booster") {
  constexpr auto Reason = BiEventLarkmoor::ItemChangeReason::Debug;
  constexpr int Piece = 1003, Box = 1005, Sandglass = 602;
  const SampleContent content{
      {"tables/home/fragment.json", R"([{"id": 1001, "compose": 2}, {"id": 1003, "weight": 1, "compose": 4}])"}};
  SamplePlayer player;
  RavadIvodConfigManager::Instance().ItemsList.Replace(
      {{.Id = Piece, .Type = 21}, {.Id = Box, .Type = 21}, {.Id = Sandglass, .Type = 11}});
  UserData& wallet = UserData::Instance();
  auto& fragments = ItemFragmentSubSystem::Instance();

  CHECK(wallet.AddRes(Box, 7, Reason));
  // The 7 from the box are all of kind 1003. Composing takes 4 and yields one 602; the 3 left are
  // too few for a second.
  CHECK(fragments.Compose(Piece, Reason));
  CHECK_FALSE(fragments.Compose(Piece, Reason));
  CHECK(std::vector{wallet.GetRes(Box), wallet.GetRes(Piece), wallet.GetRes(Sandglass)} == std::vector{0, 3, 1});
}

TEST_CASE("fragments: only they are combined") {
  std::vector<int> seen;
  // Both entries of 1001 become one of 5 at the place of the first, while the two of 102, a coin,
  // stay apart.
  for (const auto [id, count] : CombineFragments({{1001, 2}, {102, 5}, {1002, 1}, {1001, 3}, {102, 3}}))
    seen.insert(seen.end(), {id, count});
  CHECK(seen == std::vector{1001, 5, 102, 5, 1002, 1, 102, 3});
}

}  // namespace larkmoor
