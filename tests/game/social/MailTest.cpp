#include "game/social/mail/HotelMailModel.h"

#include "engine/platform/AtomicFile.h"
#include "engine/platform/Preferences.h"
#include "game/sdk/network/OutsideAddress.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHome.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/social/news/NewEventModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/UserData.h"
#include "tests/ExpectedError.h"
#include "tests/game/Online.h"
#include "tests/game/Program.h"

using namespace larkmoor;
using enum HotelMailModel::Answer;

namespace {

constexpr int64_t Sunday = 1'801'396'800'000, Day = 86'400'000;  // 2027-01-31, noon

// A player whose operator can write letters.
struct Addressee : Program {
  const std::filesystem::path desk = Device::DataFolder() / RandomId();
  Online online{desk};
  HotelMailModel& post = HotelMailModel::Instance();

  Addressee() : Program({.headless = true, .offline = true, .now = Sunday}) {
    StorageManager::Instance().Init();
    StorageManager::Instance().Clear();
    Preferences::Shared().DeleteAll();
    Write("sessions.json", R"({"TokenMinutes": 10000, "SessionsPerPlayer": 8})");
    online.LogIn();
  }

  void Write(const std::string& file, const std::string& text) const {
    REQUIRE_FALSE(AtomicFile::Write(desk / file, text));
  }
  std::string Mails() {  // as they are listed now
    post.DebugRequestMailList();
    Run(0.2f);
    std::string ids;
    for (const Mail& mail : post.Mails()) ids += mail.MailId + " ";
    return ids;
  }
  void Claim(const std::string& mailId) {
    post.ClaimMail(mailId, [this](HotelMailModel::Answer answer) { answers.push_back(answer); });
  }
  static int Diamonds() { return UserData::Instance().GetRes(ResourceId::Diamond); }

  std::vector<HotelMailModel::Answer> answers;
};

}  // namespace

TEST_CASE_FIXTURE(Addressee, "letters come and go by their days, and a broken one harms no other") {
  Write("mail.json", R"([
    {"Id": "first", "Texts": {"en": {"Title": "a"}}, "Days": 2},
    {"Id": "third", "Texts": {"en": {"Title": "b"}}, "AfterDays": 2},
    {"Id": "dated", "Texts": {"en": {"Title": "c"}}, "FirstDay": "2027-02-01", "Days": 1},
    {"Id": "other", "Texts": {"en": {"Title": "d"}}, "Players": ["b2c3ff"]},
    {"Id": "never", "Texts": {"en": {"Title": "e"}}, "FirstDay": "2027-02-31"},
    {"Id": "crook", "Texts": 5}])");
  for (const auto& [day, expected] : {std::pair(0, "first "), {1, "first dated "}, {2, "third "}}) {
    online.ahead = day * Day;
    const ExpectedError date("is no day"), words("mail.json");
    online.LogIn();
    CHECK_MESSAGE(Mails() == expected, day);
  }
}

TEST_CASE_FIXTURE(Addressee, "a letter's gifts are paid once, however often its claim or its reply is lost") {
  Write("mail.json", R"([{"Id": "gift", "Texts": {"en": {"Title": "a"}}, "Rewards": {"101": 10}, "Days": 1}])");
  const int before = Diamonds();
  CHECK(Mails() == "gift ");
  online.server.misbehaviour.Tell("drop on CClaimMail times 1");
  Claim("gift"), Claim("gift");
  Run(0.2f);
  CHECK(answers == std::vector{Later});
  online.ahead = 2 * Day;  // too late for new claims to see it
  online.LogIn();
  online.server.misbehaviour.Tell("cut on CClaimMail times 1");
  CHECK(Mails() == "");
  CHECK(Diamonds() == before);
  for (int i = 0; i < 2; ++i) {
    CHECK(Mails() == "");
    CHECK(Diamonds() == before + 10);
  }
}

TEST_CASE_FIXTURE(Addressee, "a letter whose gift nobody knows yet waits until it can be paid") {
  for (const auto& [gift, expected] : {std::pair("999", ""), {"10199", ""}, {"101", "gift "}}) {
    Write("mail.json", std::string(R"([{"Id": "gift", "Texts": {"en": {"Title": "a"}}, "Pop": true, "Rewards": {")") +
                           gift + "\": 1}}]");
    CHECK_MESSAGE(Mails() == expected, gift);
    CHECK(post.CheckIsHaveNoReadSystemMails() == post.HasMails());
  }
}

TEST_CASE_FIXTURE(Addressee, "nobody asks for a gift that the disk refuses to note") {
  Write("mail.json", R"([{"Id": "gift", "Texts": {"en": {"Title": "a"}}, "Rewards": {"101": 10}}])");
  const int before = Diamonds();
  CHECK(Mails() == "gift ");
  online.server.misbehaviour.Tell("drop on CClaimMail times 1");  // the first request, whenever it comes
  const std::filesystem::path inTheWay = Device::DataFolder() / "save.new";
  StorageManager::Instance().SaveToLocalAndWait();
  std::filesystem::create_directory(inTheWay);
  Claim("gift");
  Run(0.2f);
  CHECK(answers == std::vector{Later});
  std::filesystem::remove(inTheWay);
  Mails();
  CHECK(Diamonds() == before);
  Mails();
  CHECK(Diamonds() == before + 10);
}

TEST_CASE_FIXTURE(Addressee, "a letter that pops up does so until it was read, an announcement until it was answered") {
  Write("mail.json", R"([{"Id": "news", "Texts": {"en": {}}, "Type": "Announcement"}])");
  Mails();
  post.SetIsReadStateById("news", true);
  CHECK(post.MailToPop() == "news");
  CHECK(post.MailToPop() == "");
  Mails();
  CHECK(post.MailToPop() == "news");
  UIManager::Instance().OpenWindow("VexloUI/Mail/Mail", {std::string("news")})->OnAndroidBackDown();
  Run(0.5f);
  Mails();
  CHECK(post.MailToPop() == "");

  Write("mail.json",
        R"([{"Id": "a", "Texts": {"en": {"Title": "a"}}, "Pop": true}, {"Id": "b", "Texts": {"en": {}}}])");
  Mails();
  CHECK(post.MailToPop() == "a");
  post.SetIsReadStateById("a", true);
  Mails();
  CHECK(post.MailToPop() == "");
  CHECK(post.CheckIsHaveNoReadSystemMails());
  post.SetIsReadStateById("b", true);
  CHECK_FALSE(post.CheckIsHaveNoReadSystemMails());
}

TEST_CASE_FIXTURE(Addressee, "an announcement is due once its picture is there, and again after its pause") {
  Write("schedule.json", R"({"events": [{"Type": "fair", "FirstDay": "2027-01-03", "EveryDays": 28}]})");
  Write("announcements.json", R"([
    {"Name": "later", "Picture": "/pictures/a.png", "Event": "unplanned", "Hours": 48},
    {"Name": "fair", "Picture": "/pictures/a.png", "Event": "fair", "Hours": 48, "CdSeconds": 3600}])");
  Write("pictures/a.png", "a picture");
  HomeSave().unlockNodeCount = 40;
  NewEventModel& news = NewEventModel::Instance();
  const auto due = [&] {
    const Announcement* found = news.Due();
    return found ? found->AnnouncementId : "";
  };
  const auto pass = [&](int64_t time) { online.api.SaveServerTime(online.api.GetServerTime() + time); };
  news.GetUpdateInfo();
  CHECK(due() == "");
  Run(0.5f);
  CHECK(due() == "fair-1");
  news.NoteShown("fair-1");
  CHECK(due() == "");
  pass(3'600'000);
  CHECK(due() == "fair-1");
  pass(2 * Day);
  CHECK(due() == "");
}

TEST_CASE_FIXTURE(Addressee, "announcements are for whom their condition names") {
  CommonSave().installedAt = 50;
  const std::pair<const char*, bool> cases[] = {{"", true},
                                                {R"({"createdTimeRange": [40, 50]})", true},
                                                {R"({"createdTimeRange": [51, 60]})", false},
                                                {R"({"isPaid": true})", false},
                                                {R"({"isPaid": false, "isFacebook": false, "platform": 3})", true},
                                                {R"({"platform": 2})", false},
                                                {R"({"maxNativeVersion": {"3": "1"}})", false},
                                                {R"({"maxNativeVersion": {"3": "999999999", "2": "1"}})", true},
                                                {R"({"maxNativeVersion": {"3": 1}})", false}};
  for (const auto& [condition, meant] : cases)
    CHECK_MESSAGE(NewEventModel::IsMeantForPlayer(condition) == meant, condition);
}

TEST_CASE_FIXTURE(Addressee, "addresses from outside lead over TLS, or to the game's own server") {
  const std::string own = online.server.Address();
  const std::pair<std::string, std::string> cases[] = {{"https://example.org/a?b=c", "https://example.org/a?b=c"},
                                                       {"/pictures/a.png", own + "/pictures/a.png"},
                                                       {own + "/share/1", own + "/share/1"},
                                                       {own + "1/share", ""},
                                                       {own + "@example.org/", ""},
                                                       {"http://example.org/", ""},
                                                       {"file:///etc/passwd", ""},
                                                       {"javascript:alert(1)", ""},
                                                       {"--help", ""},
                                                       {"", ""}};
  for (const auto& [address, followed] : cases) CHECK(OutsideAddress(address) == followed);
}
