#include <doctest/doctest.h>
#include <httplib.h>

#include "game/core/LocalizationManager.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/rewards/PrizeSource.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/showroom/RoomShare.h"
#include "game/showroom/UIExhibition.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/HotelItemModel.h"
#include "tests/game/Online.h"
#include "tests/game/Program.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(Program, "a prize is won once; the next time the one after it comes") {
  constexpr int Lantern = 2034, Cup = 2054;
  const Rewards::Items prizes{{Lantern, 1}, {Cup, 1}, {ResourceId::ExhibitionCoin, 20}};
  StorageManager::Instance().Clear();
  for (const ItemData& next : prizes) {
    CHECK(Rewards::WithShowroomPrize({}, prizes).front().id == next.id);
    CHECK(prizes[Exhibition::Model::GetRewardExhibitionItemIndex({Lantern, Cup, 120}, {1, 1, 20})].id == next.id);
    Rewards::Grant({next, next}, {BiEventLarkmoor::ItemChangeReason::Ranklist});
  }
  CHECK(HotelItemModel::Instance().ItemNumber(Lantern) == 1);
  CHECK(HotelItemModel::Instance().ItemNumber(ResourceId::ExhibitionCoin) == 40);
  CHECK(Exhibition::Model::GetRewardExhibitionItemIndex({Lantern, Cup}, {1, 1}) == -1);
}

TEST_CASE_FIXTURE(Program, "a prize that the player lacks leads to the event that gives it, for as long as that runs") {
  constexpr int Cup = 2054;
  static bool runs, opened;
  auto& sources = Registered<PrizeSource>();
  const auto gives = [](int item) { return runs && item == Cup; };
  sources.insert(sources.begin(), {.gives = gives, .open = [] {}, .order = 1});  // another event has it, too
  sources.push_back({.gives = gives, .open = [] { opened = true; }, .order = 0});
  StorageManager::Instance().Clear();
  EnterGame();
  for (int i = 0; i < 60 && !UIMainGroupController::Instance(); ++i) Run(0.5f);
  for (const bool endsOnTheWay : {false, true}) {
    runs = true;
    opened = false;
    REQUIRE(Exhibition::Model::Instance().OpenRoomNodeByItemId(Cup));
    Run(5);
    const auto panel = Exhibition::UIExhibition::I();
    REQUIRE(panel);
    CHECK(UIDecorationMainController::CurrentStatus() == DecoStatus::Decorating);
    CHECK_FALSE(panel->ConfirmBtn()->ActiveSelf());
    Tap(panel->Object().FindDeep("GoButton"));
    runs = !endsOnTheWay;
    Run(5);
    CHECK(RoomManager::Instance().CurrentInRoom()->Id() == 1);
    CHECK(opened == !endsOnTheWay);
  }
  sources.pop_back();
  sources.erase(sources.begin());
}

// What lies there: the status, if it isn't 200.
static std::string Fetched(const std::string& address) {
  const size_t path = address.find('/', strlen("http://"));
  httplib::Client client(address.substr(0, path));
  client.set_url_encode(false);  // it is encoded
  const auto reply = client.Get(address.substr(path));
  return !reply ? "nothing" : reply->status == 200 ? reply->body : std::to_string(reply->status);
}

TEST_CASE_FIXTURE(Program, "a shared photo pays once, and only if it has arrived; its link shows it") {
  StorageManager::Instance().Clear();
  EnterGame();
  for (int i = 0; i < 60 && !UIMainGroupController::Instance(); ++i) Run(0.5f);
  Online online;
  online.LogIn();
  online.server.misbehaviour.Tell("error 2 on CUploadFile times 1");
  const auto gems = [] { return HotelItemModel::Instance().ItemNumber(ResourceId::Diamond); };
  const int before = gems();
  for (const auto& [room, gain] : {std::pair{9999, 0}, {9999, 10}, {9999, 10}, {1002, 20}, {1002, 20}}) {
    std::optional<bool> shared;
    ShareOffer::Of(room).Share(Bitmap(40, 30), [&](bool done) { shared = done; });
    for (int i = 0; i < 100 && !shared; ++i) Run(0.1f);
    CHECK(shared == (gain > 0));
    CHECK(gems() == before + gain);
    const auto sheet = UIManager::Instance().GetOpenedWindowByPath("Social/ShareSheet");
    REQUIRE(bool(sheet) == (gain > 0));
    if (!sheet) continue;
    Run(1);
    Tap(sheet->GetItem("Root/CopyButton"));
    const std::string page = Fetched(Device::Clipboard());
    CHECK(page.find("<p>" + Localized(ShareOffer::Of(room).text) + "</p>") != page.npos);
    const size_t picture = page.find("/share/uploads/"), end = page.find('"', picture);
    REQUIRE(end != page.npos);
    CHECK(Bitmap::Decode(Fetched(online.server.Address() + page.substr(picture, end - picture))).width == 40);
    sheet->CloseWindowWithinUIMgr();
  }
}
