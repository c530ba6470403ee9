#include "game/rewards/Rewards.h"

#include <doctest/doctest.h>

#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/TipEvents.h"
#include "game/core/events/UIEvents.h"
#include "game/rewards/OwedPrize.h"
#include "game/rewards/RewardHooks.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/rewards/Underway.h"
#include "game/rewards/bar/CurrencyCounter.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/rewards/bar/UICurrencyGroupController.h"
#include "game/rewards/boxes/ADSRewardUIController.h"
#include "game/rewards/boxes/RewardBoxQueue.h"
#include "game/rewards/flights/EffectFly.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/rewards/flights/FlightTarget.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/wallet/UserData.h"
#include "game/wallet/WalletHooks.h"
#include "tests/game/Program.h"

using namespace larkmoor;
using namespace ResourceId;

namespace {

const RewardOrigin Gift{BiEventLarkmoor::ItemChangeReason::Debug};
constexpr int Shoes = 601, Portrait = 805;
constexpr float UntilDealt = 3, UntilClosed = 1.3f;

// Has nothing, and sees the currency bar.
struct Winner : Program {
  int ended = 0;
  Callback<> end = [this] { ++ended; };

  Winner() {
    StorageManager::Instance().Clear();
    for (const int id : {Coin, Diamond, Energy, Shoes}) UserData::Instance().SetRes(id, 0);
    CurrencyUtils::Show(TopCurrencyType::All);
    Run(1);
  }
  static int Has(int id) { return UserData::Instance().GetRes(id); }
  static Ref<SceneObject> Button(const std::string& name) {
    return CurrencyUtils::InsUi()->Find("Root/" + name + "Button");
  }
  static int Sees(const std::string& name) { return Button(name)->Get<CurrencyCounter>()->Number(); }
  static Ref<RewardBoxWindow> Box() { return RewardBoxQueue::Instance().Current(); }
};

template <class Signature>
struct Replaced {
  Hook<Signature>& hook;
  const Hook<Signature> before = hook;
  Replaced(Hook<Signature>& hook, std::type_identity_t<Signature*> function) : hook(hook) { hook.Fill(function); }
  ~Replaced() { hook = before; }
};

}  // namespace

TEST_CASE_FIXTURE(Winner, "rewards are the player's at once; only the counters wait for the icons") {
  static Rewards::Items onBoard;
  const Replaced board(RewardHooks::GrantMergeItem,
                       [](const ItemData& item, const RewardOrigin&) { return onBoard = {item}, true; });
  Rewards::Give({{Coin, 50}, {EnergyItem, 7}, {Experience, 3}, {Star, 2}, {Shoes, 2}, {10103, 3}}, Gift, {}, end);
  CHECK(std::vector{Has(Coin), Has(Energy), Has(Experience), Has(Star), Has(Shoes)} == std::vector{50, 7, 3, 2, 2});
  CHECK(onBoard == Rewards::Items{{10103, 3}});

  CHECK(UserData::Instance().AddRes(Coin, 5, Gift.reason));  // what comes meanwhile doesn't give them away
  Run(0.6f);
  CHECK(std::vector{Sees("Coin"), Sees("Energy"), Sees("Star"), ended} == std::vector{5, 0, 0, 0});
  Run(2);
  CHECK(std::vector{Sees("Coin"), Sees("Energy"), Sees("Star"), ended} == std::vector{55, 7, 2, 1});
}

TEST_CASE_FIXTURE(Winner, "what is held back for a window's own show is never counted down") {
  UserData::Instance().SetRes(Coin, 80);
  CurrencyUtils::StaticUpdate();
  const Underway shownLater({Coin, 50});
  Run(0.05f);
  CHECK(Sees("Coin") == 30);
}

TEST_CASE_FIXTURE(Winner, "plain coins are those of the player's world; another world's leave the counter alone") {
  constexpr int CoinOfWorld2 = 104;
  UserData::Instance().SetRes(Coin, 80);
  CurrencyUtils::StaticUpdate();
  Rewards::Give({{CoinOfWorld2, 50}}, Gift, {});
  Run(0.3f);
  CHECK(Sees("Coin") == 80);

  const Replaced world(WalletHooks::CurrentWorld, [] { return 2; });
  Rewards::Give({{Coin, 5}}, Gift, {});
  Run(3);
  CHECK(Sees("Coin") == 55);
}

TEST_CASE_FIXTURE(Winner, "rewards land in the foremost window that has a place for them") {
  const auto onBar = FlightTarget::Find(FlightPlace::Coin);
  CHECK(onBar == CurrencyUtils::GetTransform(TopCurrencyType::Coin));
  const auto window = UIManager::Instance().OpenWindow("Gallery");
  const auto own = Build("pieces/CurrencyBar", &window->Object());
  CHECK(FlightTarget::Find(FlightPlace::Coin)->Under(own.Get()));
  window->CloseWindowWithinUIMgr();
  CHECK(FlightTarget::Find(FlightPlace::Coin) == onBar);
}

TEST_CASE_FIXTURE(Winner, "a flight calls back exactly once, whatever becomes of it") {
  EffectManager& effects = EffectManager::Instance();
  const auto goal = SceneObject::Create("goal");
  const EffectData flight{.endTrans = goal, .action = end};
  SUBCASE("it lands") { effects.FlyObjects(EffectManager::StarTrail, 3, flight); }
  SUBCASE("its template is missing") { effects.FlyObject("nowhere", flight); }
  SUBCASE("its item is unknown") { effects.FlyRewards(9999, 1, flight); }
  SUBCASE("nothing is given") { Rewards::Give({{9999, 1}, {Coin, 0}}, Gift, {}, end); }
  SUBCASE("it is stopped") { effects.FlySprite(flight)->StopAndDestroy(); }
  SUBCASE("its goal goes") {
    effects.FlySprite(flight);
    goal->Destroy();
  }
  SUBCASE("all that flies is destroyed") {
    Rewards::Give({{Coin, 50}}, Gift, {}, end);
    Run(0.5f);
    effects.EffectRoot()->Destroy();
  }
  Run(4);
  CHECK(ended == 1);
  CHECK(Sees("Coin") == Has(Coin));
  CHECK(effects.EffectRoot()->ChildCount() == 0);
}

TEST_CASE_FIXTURE(Winner, "a star that has carried something else is a star again") {
  const auto fly = [](const SpritePtr& sprite) {
    return EffectManager::Instance().FlyObject(EffectManager::StarTrail, {.sprite = sprite, .scale = 0.5f});
  };
  const auto first = fly({});
  const Ref<Image> image = first->Find<Image>("Image");
  const SpritePtr star = image->sprite;
  const Vec2 size = image->Object().Size();
  first->StopAndDestroy();
  fly(Rewards::Icon(Coin))->StopAndDestroy();
  CHECK(fly({})->Find<Image>("Image") == image);
  CHECK(image->sprite == star);
  CHECK(image->Object().Size() == size);
}

TEST_CASE_FIXTURE(Winner, "chests take turns, and pay once whether they are collected or not") {
  Rewards::GiveInChest({{Coin, 100}, {Shoes, 1}, {Portrait, 1}}, Gift, ChestType(7), end);
  Rewards::GiveInBox({{Diamond, 5}}, Gift, GiftBoxType::Blue, end);
  Rewards::GiveInChest({}, Gift, ChestType::Blue, end);
  CHECK(std::vector{Has(Coin), Has(Shoes), Has(Portrait), Has(Diamond)} == std::vector{100, 1, 1, 5});
  Run(1);
  Box()->OnClickClose();  // too early
  Run(UntilDealt);
  REQUIRE(Box()->GetRectByItemID(Shoes));
  CHECK(std::vector{Sees("Coin"), Sees("Diamond"), ended} == std::vector{0, 0, 0});

  SUBCASE("collected") {
    for (int taps = 0; taps < 2; ++taps) Box()->OnClickClose();
    Run(UntilClosed + UntilDealt);
    CHECK(std::vector{Sees("Coin"), Sees("Diamond"), ended} == std::vector{100, 0, 1});
    Box()->OnClickClose();
  }
  SUBCASE("the scene changes") { EventDispatcher::DispatchEvent(Events::OnResetUI); }
  Run(3);
  CHECK(!Box());
  CHECK(std::vector{Has(Coin), Sees("Coin"), Has(Diamond), Sees("Diamond"), ended} == std::vector{100, 100, 5, 5, 3});
}

TEST_CASE_FIXTURE(Winner, "a watched video doubles a room's chest") {
  static Callback<bool> video;
  const Replaced ready(RewardHooks::IsDoublingVideoReady, [] { return true; });
  const Replaced play(RewardHooks::PlayDoublingVideo, [](Callback<bool> done) { video = done; });
  ADSRewardUIController::Open({{Coin, 100}}, Gift, ChestType::Golden, end);
  Run(UntilDealt);
  Tap(Box()->Find("Prompt/RewardButton/VideoButton"));
  bool watched = true;
  SUBCASE("watched") {}
  SUBCASE("watched while the window goes") { Box()->CloseWindowWithinUIMgr(); }
  SUBCASE("failed") { watched = false; }
  std::exchange(video, {})(watched);
  Run(4);
  CHECK(Has(Coin) == (watched ? 200 : 100));
  CHECK(Sees("Coin") == Has(Coin));
  CHECK(ended == 1);
}

TEST_CASE_FIXTURE(Winner, "a slip in a server's table doesn't bury the board") {
  constexpr int Cloth = 31201;
  CHECK(Rewards::Grant({{Cloth, INT32_MAX}}, Gift) == Rewards::Items{{Cloth, 1000}});
}

TEST_CASE_FIXTURE(Winner, "who has what there is only once gets diamonds instead of another") {
  constexpr int Outfit = 704, HiredOutfit = 702, Blossoms = 1012, Sofa = 1101, ShowroomPiece = 2054;
  for (const int id : {Outfit, Portrait, Blossoms, Sofa, ShowroomPiece}) {
    CHECK(Rewards::Grant({{id, 1}}, Gift) == Rewards::Items{{id, 1}});
    CHECK(Rewards::Grant({{id, 1}}, Gift) == Rewards::Items{{Diamond, 25}});
  }
  Rewards::Grant({{HiredOutfit, 1}}, Gift);
  CHECK(Rewards::Useful({HiredOutfit, 1}).id == HiredOutfit);
}

TEST_CASE_FIXTURE(Winner, "what is owed waits for its time only, comes in one chest, and is paid once") {
  RewardSendCenter& center = RewardSendCenter::Instance();
  const auto after = [](int seconds) { return OwedPrize::Late{.due = GameClock().ServerTime() + seconds * 1000}; };
  OwedPrize::Late late = after(1);
  late.without = {Diamond};
  OwedPrize{"late", "race"}.Add({{Coin, 1000}}, after(600));
  OwedPrize{"race", "race"}.Add({{Coin, 10}}, after(1));
  OwedPrize{"race", "race"}.Add({{Coin, 5}}, after(1));
  for (const char* lap : {"first lap", "second lap", "third lap"}) {
    const OwedPrize prize{"race", "race", lap};
    for (int times = 0; times < 2; ++times) prize.Add({{Coin, 100}, {Diamond, 1}}, late);
  }
  CHECK(OwedPrize{"race", "race", "second lap"}.Take() == Rewards::Items{{Coin, 100}, {Diamond, 1}});
  OwedPrize{"race", "race", "second lap"}.Add({{Coin, 100}}, late);
  CHECK(!center.PickDue());
  Run(1.1f);
  REQUIRE(center.PickDue());
  for (int claims = 0; claims < 2; ++claims) center.GetReward();
  CHECK(Has(Coin) == 215);
  CHECK(Has(Diamond) == 0);
  CHECK(!center.PickDue());
}

TEST_CASE_FIXTURE(Winner, "the currency bar ends with the set asked for last, however fast they come") {
  using enum TopCurrencyType;
  const auto shown = [&] {
    Run(2);
    std::string names;
    for (const char* name : {"Energy", "Coin", "Diamond", "Star"}) names += Button(name)->Active() ? name : "";
    return names;
  };
  CurrencyUtils::Show(Coin | Diamond);
  CurrencyUtils::InsUi()->Push(Energy);
  Run(0.1f);
  CurrencyUtils::Append(Star);
  CHECK(shown() == "EnergyStar");
  for (int pops = 0; pops < 5; ++pops) CurrencyUtils::Pop();
  CHECK(shown() == "CoinDiamond");
}

TEST_CASE_FIXTURE(Winner, "a tap on full energy explains itself") {
  UserData::Instance().SetRes(Energy, 1000);
  std::vector<std::string> tips;
  const auto pill = Button("Energy");
  EventDispatcher::Instance().AddEventListener(Events::HOTEL_SHOW_TIP, pill.Get(),
                                               [&](Vec2, const std::string& text) { tips.push_back(text); });
  Tap(pill);
  Run(0.5f);
  CHECK(tips.size() == 1);
}
