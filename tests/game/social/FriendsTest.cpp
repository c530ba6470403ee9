#include "game/config/HotelConfigManager.h"
#include "game/flow/UnlockManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/sdk/protocol/Gift.h"
#include "game/sdk/protocol/Invite.h"
#include "game/sdk/protocol/Mail.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelEnergyModel.h"
#include "tests/game/Online.h"
#include "tests/game/Program.h"

using namespace larkmoor;

namespace {

constexpr int64_t Noon = 1'801'396'800'000, OneDay = 86'400'000;  // 2027-01-31
constexpr char Notice[] = "VexloUI/Common/Notice";

// Players of one server. The game is whoever has logged in last.
struct Neighbours : Program {
  Online online;
  HotelFBModel& model = HotelFBModel::Instance();

  Neighbours() : Program({.headless = true, .offline = true, .now = Noon}) {
    StorageManager::Instance().Init();
    StorageManager::Instance().Clear();
  }

  static std::string IdOf(const std::string& name) { return SocialAccount{name}.Id(); }
  uint64_t Become(const std::string& name) {
    const SLogin login = online.LogIn({.DeviceId = name, .FacebookToken = SocialAccount{name}.Token(online.secret)});
    CommonSave().facebookId = login.FacebookId;
    return login.PlayerId;
  }
  ErrorCode Send(const std::string& name) { return Ask(CSendGifts{.TargetFacebookIds = {IdOf(name)}}).code; }
  std::vector<Gift> Gifts() {
    model.RequestGifts();
    Run(0.2f);
    return model.FBGifts();
  }
  void Claim(const std::string& giftId) {
    model.ClaimGifts({giftId}, {});
    Run(0.2f);
  }
};

}  // namespace

TEST_CASE_FIXTURE(Neighbours, "a friend gets one gift a day, and only they can claim it") {
  for (const char* name : {"Cid", "Bob", "Ann"}) Become(name);
  CHECK(Send("Ann") == ErrorCode::HomeNoBindFbError);
  CHECK(Send("Nobody") == ErrorCode::HomeNoBindFbError);
  CHECK(Send("Bob") == ErrorCode::Success);
  CHECK(Send("Bob") == ErrorCode::HomeAlreadyClaimedError);
  CHECK(Ask(CAskGifts{.TargetFacebookIds = {IdOf("Bob")}}).code == ErrorCode::Success);
  online.ahead = OneDay;
  Become("Ann");
  CHECK(Send("Bob") == ErrorCode::Success);

  Become("Cid");
  CHECK(Ask(CClaimGifts{.GiftIds = {"1"}}).reply->GiftIds.empty());
  CHECK(Ask(CReplyGifts{.GiftIds = {"2"}}).reply->GiftIds.empty());
  Become("Bob");
  CHECK(Gifts().size() == 3);
  CHECK(Ask(CClaimGifts{.GiftIds = {"2"}}).reply->GiftIds.empty());  // it is a request
  model.ReplyGifts({"2"}), model.ReplyGifts({"2"});
  Run(0.2f);
  CHECK(Gifts().size() == 2);
  Become("Ann");
  REQUIRE(Gifts().size() == 1);
  CHECK(Gifts()[0].GiftStatus == GiftStatus::Sent);
  CHECK(Send("Bob") == ErrorCode::HomeAlreadyClaimedError);
}

TEST_CASE_FIXTURE(Neighbours, "a gift pays once, whatever is lost on the way, and ten are enough for a day") {
  Become("Ann");
  for (int i = 0; i < 11; ++i) {
    Become("Friend " + std::to_string(i));
    Send("Ann");
  }
  Become("Ann");
  const auto gifts = Gifts();
  REQUIRE(gifts.size() == 11);
  const int before = HotelEnergyModel::Instance().EnergyNumber();
  const auto won = [&] { return HotelEnergyModel::Instance().EnergyNumber() - before; };

  online.server.misbehaviour.Tell("cut on CClaimGifts times 1");
  Claim(gifts[0].GiftId);
  CHECK(won() == 0);
  model.ClaimGifts({gifts[0].GiftId}, {});
  Claim(gifts[0].GiftId);
  Claim(gifts[0].GiftId);
  CHECK(won() == 1);

  online.server.misbehaviour.Tell("cut on CClaimGifts times 1");
  Claim(gifts[1].GiftId);
  CHECK(won() == 1);
  Gifts();  // the server has given it out, and doesn't list it
  CHECK(won() == 2);

  for (size_t i = 1; i < 10; ++i) Claim(gifts[i].GiftId);
  CHECK(won() == 10);
  CHECK_FALSE(UIManager::Instance().IsWindowOpen(Notice));
  Claim(gifts[10].GiftId);
  CHECK(UIManager::Instance().IsWindowOpen(Notice));
  HotelSave().lastAcceptEnergyCount = 0;  // the server counts, too
  Claim(gifts[10].GiftId);
  CHECK(won() == 10);
  online.ahead = 400 * OneDay;  // the server's clock is wrong for a moment
  Become("Bob");
  CHECK(Send("Ann") == ErrorCode::Success);
  online.ahead = OneDay;
  Become("Ann");
  Claim(gifts[10].GiftId);
  CHECK(won() == 11);
}

TEST_CASE_FIXTURE(Neighbours, "whoever invites a new player is thanked once, and nobody for themselves") {
  const std::string ann = std::to_string(Become("Ann"));
  const auto arrive = [&](const std::string& name, const std::string& code) {
    Become(name);
    CHECK(Ask(CInviteFinished{.InviteCode = code}).code == ErrorCode::Success);
  };
  for (const auto& [name, code] : {std::pair<std::string, std::string>{"Bob", ""},
                                   {"Bob", ann},
                                   {"Ann", ann},
                                   {"Cid", ann + "x"},
                                   {"Dan", "99"},
                                   {"Eve", ann},
                                   {"Eve", ann}})
    arrive(name, code);
  Become("Ann");
  int count = -1;
  model.GetInviteFBFinishCount([&](int invited) { count = invited; });
  Run(0.2f);
  CHECK(count == 1);

  std::vector<Mail> thanks = Ask(CListMail{}).reply->Mails;
  std::erase_if(thanks, [](const Mail& mail) { return !mail.MailId.starts_with("guest-"); });
  REQUIRE(thanks.size() == 1);
  REQUIRE(thanks[0].Rewards.size() == 1);
  CHECK(int(thanks[0].Rewards[0].RewardValue) == HotelConfigManager::Instance().Global().InviteRewardDiamond);
}

TEST_CASE_FIXTURE(Neighbours, "the home asks for a sign-in on the first day, and then on a few others") {
  const auto asks = [&](int day) {
    app.world.clock.SetDeviceTime(Noon + day * OneDay);
    Run(0.1f);
    ClientMgr::Instance().EnterGameTimeStamp = 0;
    return model.TryShowFBShare();
  };
  CHECK_FALSE(asks(0));
  HomeSave().unlockNodeCount = 40;
  const std::pair<int, bool> days[] = {{0, true}, {0, false}, {1, false}, {2, true}, {3, false}, {6, true}, {7, false}};
  for (const auto& [day, expected] : days) CHECK_MESSAGE(asks(day) == expected, day);
  CommonSave().facebookId = "1";
  CHECK_FALSE(asks(13));

  CHECK(model.ShouldPopUpFBLikeUs());
  model.RecordLikeUsPopToday();
  CHECK_FALSE(model.ShouldPopUpFBLikeUs());
  asks(14);
  CHECK(model.ShouldPopUpFBLikeUs());
  const int before = HotelSave().diamondData.GetValue();
  model.LikeUs({}), model.LikeUs({});
  CHECK(HotelSave().diamondData.GetValue() == before + HotelFBModel::LikeUsDiamonds);
  asks(20);
  CHECK_FALSE(model.ShouldPopUpFBLikeUs());
}
