#include "engine/platform/AtomicFile.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/protocol/Personas.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/UserComplain.h"
#include "server/Database.h"
#include "tests/game/Online.h"

using namespace larkmoor;
using enum ErrorCode;

namespace {

constexpr int64_t Hour = 3'600'000;

struct Served : EmptyWorld, Online {
  std::string TokenOf(const std::string& name) const { return SocialAccount{name}.Token(secret); }
  SLogin LogInAs(const std::string& name, const std::string& device) {
    return LogIn({.DeviceId = device, .FacebookToken = TokenOf(name)});
  }
  ErrorCode Bind(const std::string& name) { return Ask(CBindFacebook{.FacebookToken = TokenOf(name)}).code; }
};

Profile Save(std::string json, uint64_t version) { return {.Json = std::move(json), .Version = version}; }

}  // namespace

TEST_CASE_FIXTURE(Served, "a device is the same player every time, if it can prove itself") {
  const SLogin first = LogIn("laptop");
  ahead = Hour;
  CHECK(LogIn("desk'); DROP TABLE players; --").PlayerId != first.PlayerId);
  const SLogin again = LogIn("laptop");
  CHECK(again.PlayerId == first.PlayerId);
  CHECK(again.Timestamp == Start);

  const std::pair<CLogin, ErrorCode> refused[] = {
      {{.DeviceId = "laptop"}, ChecksumError},
      {{.DeviceId = "laptop", .Checksum = DeviceChecksum("desk", secret)}, ChecksumError},
      {{.DeviceId = "laptop", .Email = "a@example.org", .Password = "b"}, ChecksumError},
      {{.DeviceId = "laptop", .AppleIdentityToken = "a", .AppleAuthorizationCode = "b"}, ChecksumError},
      {{.Checksum = DeviceChecksum("", secret)}, ParameterError},
      {{.DeviceId = "laptop", .FacebookToken = SocialAccount{"Ada"}.Token("guess")}, FacebookAuthExpireError},
      {{.DeviceId = "laptop", .RefreshToken = first.Token}, RefreshTokenExpireError},
  };
  for (const auto& [request, code] : refused) {
    const auto heard = Ask(request);
    CHECK(heard.code == code);
    CHECK(ToWire(*heard.reply).empty());
  }
}

TEST_CASE_FIXTURE(Served, "tokens run out and are renewed, until too many later logins push their session out") {
  const SLogin login = LogIn();
  ahead = int64_t(login.Expire) - 1;
  CHECK(Ask(CHeartBeat{}).reply->Timestamp == Start + ahead);
  ++ahead;
  CHECK(Ask(CHeartBeat{}).code == TokenExpireError);
  const CLogin renewal{.RefreshToken = login.RefreshToken};
  LogIn(renewal);  // as if its reply were lost
  const SLogin renewed = LogIn(renewal);
  CHECK(renewed.PlayerId == login.PlayerId);
  CHECK(Ask(CHeartBeat{}).code == Success);
  CHECK(Ask(CCheckUserComplainMessage{}).code == Success);

  for (const auto& file : std::filesystem::directory_iterator(folder)) {
    CHECK((file.status().permissions() & ~std::filesystem::perms::owner_all) == std::filesystem::perms::none);
    if (!file.path().string().ends_with("-wal")) continue;
    const std::string kept = *AtomicFile::Read(file);
    CHECK(kept.find("laptop") != kept.npos);
    for (const std::string& token : {renewed.Token, renewed.RefreshToken}) CHECK(kept.find(token) == kept.npos);
  }

  for (int i = 0; i < 8; ++i) LogIn();
  CHECK(Ask(renewal).code == RefreshTokenExpireError);
}

TEST_CASE_FIXTURE(Served, "a social account leads to one player, from any device") {
  const uint64_t ada = LogIn("laptop").PlayerId;
  CHECK(Ask(CBindFacebook{.FacebookToken = "Ada"}).code == FacebookAuthExpireError);
  CHECK(Bind("Ada") == Success);
  CHECK(Bind("Ada") == Success);
  CHECK(Bind("Bea") == ParameterError);
  CHECK(LogIn("laptop").FacebookId == SocialAccount{"Ada"}.Id());

  const uint64_t guest = LogIn("desk").PlayerId;
  CHECK(Bind("Ada") == FacebookAlreadyBindedError);
  CHECK(Ask(CUnbindFacebook{.DeviceId = "laptop"}).code == Success);  // has nothing to unbind, and takes nothing
  CHECK(LogIn("laptop").PlayerId == ada);
  CHECK(LogInAs("Bea", "desk").PlayerId == guest);  // the login binds
  CHECK(LogInAs("Cy", "desk").PlayerId > guest);
  CHECK(LogInAs("Ada", "desk").PlayerId == ada);

  CHECK(Ask(CUnbindFacebook{.DeviceId = "desk"}).code == Success);
  const SLogin unbound = LogIn("desk");
  CHECK(unbound.PlayerId == ada);
  CHECK(unbound.FacebookId == "");
}

TEST_CASE_FIXTURE(Served, "a save is replaced only by one that knows its version, and only by its player") {
  LogIn();
  CHECK(Ask(CGetProfile{}).code == ProfileNotExistsError);
  CHECK(Ask(CUpdateProfile{.Profile = Save("{}", 1)}).code == ProfileNotExistsError);
  CHECK(Ask(CCreateProfile{.Profile = Save("{}", 10)}).code == Success);
  CHECK(Ask(CCreateProfile{.Profile = Save("{}", 11)}).code == ProfileExistsError);

  const std::string big = R"({"name":")" + std::string(300'000, 'x') + R"(旅馆"})";
  CHECK(Ask(CUpdateProfile{.Profile = Profile{.Json = big, .Version = 13, .Force = true}, .OldVersion = 10})
            .reply->Profile->Version == 13);
  const auto stale = Ask(CUpdateProfile{.Profile = Save("{}", 20), .OldVersion = 10});
  CHECK(stale.code == ProfileVersionConflictionError);
  CHECK(ToWire(stale.reply->Profile.value()) == ToWire(Save(big, 13)));
  for (const auto& broken : {std::optional<Profile>(), {Save("", 14)}, {Save("{\"a\":", 14)}, {Save("{}", 12)}})
    CHECK(Ask(CUpdateProfile{.Profile = broken, .OldVersion = 13}).code == ParameterError);
  CHECK(Ask(CGetProfile{.OldVersion = 13}).code == Success);
  CHECK(Ask(CGetProfile{}).reply->Profile->Json == big);

  server::Database(folder / "server.db").Run("UPDATE profiles SET version = version + 1, forced = 1");
  CHECK(Ask(CGetProfile{.OldVersion = 13}).reply->Profile->Force);

  LogIn("somebody else");
  CHECK(Ask(CGetProfile{.OldVersion = 14}).code == ProfileNotExistsError);
}

TEST_CASE_FIXTURE(Served, "personas come back with the visits that the server has counted") {
  const uint64_t other = LogIn("desk").PlayerId, player = LogIn().PlayerId;
  const Personas told{.PlayerId = other, .Country = "NZ", .LastLoginDate = 1, .RevenueAdsTotal = 1.5};
  CHECK(Ask(CUpdatePersonas{.Personas = told}).code == Success);
  for (const int64_t later : {Hour / 4, 20 * Hour, 20 * Hour + Hour / 4}) ahead = later, Ask(CHeartBeat{});
  const Personas kept = Ask(CGetPersonas{}).reply->Personas.value();
  CHECK(kept.PlayerId == player);
  CHECK(kept.Country == "NZ");
  CHECK(kept.RevenueAdsTotal == 1.5);
  CHECK(kept.LastLoginDate == Start + Hour / 4);
  CHECK(kept.LoginCount == 2);
  CHECK(kept.LoginDays == 2);
  LogIn("desk");
  CHECK(Ask(CGetPersonas{}).reply->Personas->Country == "");
}
