/*
 * Checks how experience turns into stars, gems, comments and a share of VIPs, and how the
 * journal's page bends. The reputation tests share a fixture that replaces the level table and
 * opens hotel 11, then drive the one model and read the results from it and from the player's
 * gems. The page test is plain geometry and needs none of this.
 */
#include <doctest/doctest.h>

#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/hotel/reputation/PageFold.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/wallet/UserData.h"
#include "tests/game/wallet/SamplePlayer.h"

namespace larkmoor {
namespace {

// The first hotel has three stars to earn, each for 10 experience.
struct Renowned : SamplePlayer {
  HotelReputationModel& reputation = HotelReputationModel::Instance();

  // Level n pays n gems and owns the comments n * 10 + 1 to n * 10 + 3, so level 2 pays 2 and has
  // 21, 22 and 23.
  Renowned() {
    std::vector<HotelReputation> rows;
    for (int level = 0; level <= 3; ++level) {
      rows.push_back({.Id = level,
                      .MapId = 11,
                      .Level = level,
                      .ExpToNextLv = 10,
                      .RewardIds = {Gem},
                      .RewardNums = {level},
                      .CommentIdList = {level * 10 + 1, level * 10 + 2, level * 10 + 3}});
    }
    Levels().Replace(rows);
    HotelMapModel::Instance().UnlockMap(11);
  }
  static ConfigTable<HotelReputation>& Levels() { return RavadIvodConfigManager::Instance().HotelReputationList; }
};

TEST_CASE_FIXTURE(Renowned, "reputation: a place counts with its best piece, and a star is paid once and at once") {
  reputation.SetOtherReputationExp(11, 1, "swept", 35);
  CHECK(reputation.GetMapTotalExp(11) == 0);  // not open yet
  HotelSave().isReputationUnlock = true;

  CHECK(reputation.SetMapRoomNodeExp(11, 1, 7, 4));
  // A lower or equal piece changes nothing, and 6 then replaces 4, so that the total is 6 and not
  // 10.
  CHECK_FALSE(reputation.SetMapRoomNodeExp(11, 1, 7, 3));
  CHECK_FALSE(reputation.CanAddExp(11, 1, 7, 4));
  CHECK(reputation.SetMapRoomNodeExp(11, 1, 7, 6));
  CHECK(reputation.GetMapTotalExp(11) == 6);

  // 6 + 35 is enough for more than one star at 10 each, but the level is 1 after both calls:
  // repeating a deed brings no further star.
  for (int twice = 0; twice < 2; ++twice) reputation.SetOtherReputationExp(11, 1, "swept", 35);
  CHECK(reputation.GetCurLv(11) == 1);
  CHECK(UserData::Instance().GetRes(Gem) == 1);
  for (const char* deed : {"a", "b", "c"}) reputation.SetOtherReputationExp(11, 1, deed, 1);
  CHECK(reputation.GetCurLv(11) == 3);
  CHECK(UserData::Instance().GetRes(Gem) == 1 + 2 + 3);

  int ended = 0;
  reputation.RefreshReputationUIAndReward(12, [&] { ++ended; });  // it has no rows
  CHECK(ended == 1);
  CHECK(reputation.RevealedComments(12).empty());
}

TEST_CASE_FIXTURE(Renowned, "reputation: comments appear with each fifth of a level, the newest first") {
  HotelSave().mapReputationData.GetOrAdd(11).level = 1;
  // 13 points are 3 into level 1, and a fifth of a level is 2. Two of its three comments are out,
  // above the three of level 0.
  reputation.SetMapRoomNodeExp(11, 1, 7, 13);
  CHECK(reputation.RevealedComments(11) == std::vector{12, 11, 3, 2, 1});
  HotelSave().mapReputationData.GetOrAdd(11).level = 3;
  CHECK(reputation.RevealedComments(11).size() == 12);
}

TEST_CASE_FIXTURE(Renowned, "reputation: the share of VIPs climbs, rests and climbs, by the open hotels only") {
  // The share climbs from 0.1 at 2 VIPs to 0.3 at 5, rests until 8 and climbs to 0.6 at 12, so 10
  // VIPs give 0.45.
  RavadIvodConfigManager::Instance().HotelReputationMapParamList.Replace({{11, 2, 5, 8, 12, 0.1f, 0.2f, 0.3f}});
  for (const auto& [vips, share] : {std::pair{2, 0.1}, {5, 0.3}, {7, 0.3}, {10, 0.45}, {13, 0.6}}) {
    Levels().Replace({{.Id = 1, .MapId = 11, .VIPNumSum = vips}, {.Id = 2, .MapId = 12, .VIPNumSum = 50}});
    CHECK(reputation.GetVipGuestPercent(11001) == doctest::Approx(share));
  }
  CHECK(reputation.GetVipGuestPercent(12001) == 0);
}

TEST_CASE("reputation: the journal's sheet stays on its spine, and ends flat on the other side") {
  for (const float turned : {0.f, 0.2f, 0.5f, 0.9f, 1.f}) {
    const auto strips = PageFold({400, 600}, turned).Strips();
    REQUIRE_FALSE(strips.empty());
    for (const auto& strip : strips) {
      for (const auto& [onSheet, seen, light] : strip.corners) {
        // x = 0 is the spine, which must not move at any stage of the turn.
        if (onSheet.x == 0 || turned == 0) CHECK((seen - onSheet).Length() < 0.1f);
        if (turned == 1) CHECK((seen - Vec2{-onSheet.x, onSheet.y}).Length() < 0.1f);
      }
    }
  }
}

}  // namespace
}  // namespace larkmoor
