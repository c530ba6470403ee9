#include <sys/resource.h>

#include <csignal>

#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/protocol/Bi.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/protocol/Personas.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/Shop.h"
#include "game/sdk/protocol/UserComplain.h"
#include "server/Database.h"
#include "server/Support.h"
#include "tests/ExpectedError.h"
#include "tests/game/Online.h"

using namespace larkmoor;
using enum ErrorCode;

namespace {

constexpr int64_t Hour = 3'600'000;

struct Served : EmptyWorld, Online {
  std::string TokenOf(const std::string& name, const std::string& password = "open sesame") const {
    return SocialAccount::With(name, password).Token(secret);
  }
  SLogin LogInAs(const std::string& name, const std::string& device) {
    return LogIn({.DeviceId = device, .FacebookToken = TokenOf(name)});
  }
  void Use(const SLogin& login) { api.session.token = login.Token; }
  ErrorCode Bind(const std::string& name) { return Ask(CBindFacebook{.FacebookToken = TokenOf(name)}).code; }
};

Profile Save(std::string json, uint64_t version) { return {.Json = std::move(json), .Version = version}; }

std::filesystem::path OperatorsFolder(const char* file, const std::string& text) {
  const auto folder = Device::DataFolder() / RandomId();
  REQUIRE_FALSE(AtomicFile::Write(folder / "sessions.json", R"({"TokenMinutes": 60, "SessionsPerPlayer": 1})"));
  REQUIRE_FALSE(AtomicFile::Write(folder / file, text));
  return folder;
}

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
    CHECK(kept.find(Digest::Sha256("laptop")) != kept.npos);
    for (const std::string& secret : {renewed.Token, renewed.RefreshToken, std::string("laptop")})
      CHECK(kept.find(secret) == kept.npos);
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
  CHECK(Ask(CLogin{.DeviceId = "new", .FacebookToken = TokenOf("ada")}).code == FacebookAuthExpireError);  // mistyped

  CHECK(Ask(CUnbindFacebook{.DeviceId = "desk"}).code == Success);
  const SLogin unbound = LogIn("desk");
  CHECK(unbound.PlayerId == ada);
  CHECK(unbound.FacebookId == "");
}

TEST_CASE_FIXTURE(Served, "a name opens nothing without its password, nor does trying many") {
  const uint64_t ada = LogIn("laptop").PlayerId;
  CHECK(Bind("Ada") == Success);
  LogIn("desk");
  const auto tryWith = [&](const std::string& token) {
    return Ask(CLogin{.DeviceId = "desk", .FacebookToken = token}).code;
  };
  CHECK(tryWith(SocialAccount{"Ada"}.Token(secret)) == FacebookAuthExpireError);  // as older games sign in
  CHECK(Ask(CBindFacebook{.FacebookToken = TokenOf("Ada", "a guess")}).code == FacebookAuthExpireError);
  for (int i = 0; i < 8; ++i) CHECK(tryWith(TokenOf("Ada", std::to_string(i))) == FacebookAuthExpireError);
  CHECK(tryWith(TokenOf("Ada")) == FacebookAuthExpireError);
  CHECK(LogInAs("Ada", "laptop").PlayerId == ada);  // strangers lock no owner out
  for (int i = 0; i < 10; ++i) CHECK(tryWith(TokenOf("Ada", std::to_string(i))) == FacebookAuthExpireError);
  ahead = Hour / 4;
  CHECK(LogInAs("Ada", "desk").PlayerId == ada);
}

TEST_CASE_FIXTURE(Served, "unbinding ends all other logins of the account, and takes nobody's device") {
  const uint64_t stranger = LogIn("strange").PlayerId;
  const SLogin laptop = LogIn("laptop");
  CHECK(Bind("Ada") == Success);
  SLogin desk = LogInAs("Ada", "desk");
  CHECK(Ask(CUnbindFacebook{.DeviceId = "strange"}).code == ParameterError);
  desk = LogIn({.DeviceId = "strange", .RefreshToken = desk.RefreshToken});
  CHECK(Ask(CUnbindFacebook{.DeviceId = "strange"}).code == ParameterError);
  CHECK(Ask(CUnbindFacebook{.DeviceId = "desk"}).code == Success);
  Use(laptop);
  CHECK(Ask(CHeartBeat{}).code == TokenExpireError);
  CHECK(Ask(CLogin{.RefreshToken = laptop.RefreshToken}).code == RefreshTokenExpireError);
  Use(desk);
  CHECK(Ask(CHeartBeat{}).code == Success);
  CHECK(LogIn("laptop").PlayerId != desk.PlayerId);
  CHECK(LogIn("strange").PlayerId == stranger);
}

// Its tables as they were before there were passwords.
TEST_CASE_FIXTURE(Served, "an older server.db keeps its players, and loses the ids that lay there in the clear") {
  const std::string save = R"({"StorageCommon":{"deviceId":"laptop","name":"Ada"}})";
  {
    server::Database db(folder / "server.db");
    for (const server::Sql sql :
         {server::Sql("CREATE TABLE players (id INTEGER PRIMARY KEY AUTOINCREMENT, created INTEGER NOT NULL, seen "
                      "INTEGER NOT NULL, previous_visit INTEGER NOT NULL, visits INTEGER NOT NULL, days INTEGER NOT "
                      "NULL)"),
          server::Sql("CREATE TABLE sessions (refresh_token TEXT PRIMARY KEY, token TEXT NOT NULL UNIQUE, player "
                      "INTEGER NOT NULL, expires INTEGER NOT NULL)"),
          server::Sql("CREATE TABLE devices (id TEXT PRIMARY KEY, player INTEGER NOT NULL)"),
          server::Sql("CREATE TABLE social (name TEXT PRIMARY KEY, player INTEGER NOT NULL UNIQUE)"),
          server::Sql("CREATE TABLE profiles (player INTEGER PRIMARY KEY, version INTEGER NOT NULL, forced INTEGER NOT "
                      "NULL, json TEXT NOT NULL)"),
          server::Sql("CREATE TABLE personas (player INTEGER PRIMARY KEY, message BLOB NOT NULL)"),
          server::Sql("INSERT INTO players VALUES (7, 1, 1, 1, 1, 1)"),
          server::Sql("INSERT INTO devices VALUES ('laptop', 7)"), server::Sql("INSERT INTO social VALUES ('Ada', 7)")})
      db.Run(sql);
    db.Run("INSERT INTO profiles VALUES (7, 3, 0, ?)", save);
    db.Run("INSERT INTO social VALUES (?, 8)", std::string(1000, 'a'));  // nobody can sign in with that any more
    db.Run("INSERT INTO personas VALUES (7, CAST(? AS BLOB))", ToWire(Personas{.Country = "NZ", .DeviceId = "laptop"}));
  }
  const auto signIn = [&](const char* device, const char* password) {
    return Ask(CLogin{.DeviceId = device, .FacebookToken = TokenOf("Ada", password)}).code;
  };
  CHECK(signIn("strange", "a guess") == FacebookAuthExpireError);
  CHECK(signIn("laptop", "the first one") == Success);
  CHECK(server::Database(folder / "server.db").First("SELECT group_concat(name) FROM social_ids")->Text(0) == "Ada");
  CHECK(signIn("strange", "the first one") == Success);
  CHECK(LogIn("laptop").PlayerId == 7);
  CHECK(Ask(CGetPersonas{}).reply->Personas->Country == "NZ");
  CHECK(Ask(CGetProfile{.OldVersion = 3}).reply->Profile->Json == R"({"StorageCommon":{"deviceId":"","name":"Ada"}})");
  for (const auto& file : std::filesystem::directory_iterator(folder))
    CHECK(AtomicFile::Read(file)->find("laptop") == std::string::npos);
}

TEST_CASE_FIXTURE(Served, "new players come at a bounded rate, and known ones at any") {
  int players = 0;
  const auto comes = [&](const std::string& device) {
    return Ask(CLogin{.DeviceId = device, .Checksum = DeviceChecksum(device, secret)}).code == Success;
  };
  while (players < 1000 && comes(std::to_string(players))) ++players;
  CHECK(players == 300);
  CHECK(comes("0"));
  ahead = 60'000;
  CHECK(comes("new"));
}

TEST_CASE_FIXTURE(Served, "a save replaces the one that its device has seen, and only by a higher version") {
  LogIn();
  const auto update = [&](uint64_t version, uint64_t seen) {
    return Ask(CUpdateProfile{.Profile = Save("{}", version), .OldVersion = seen}).code;
  };
  CHECK(update(1, 0) == ProfileNotExistsError);
  for (const char* refused : {"", "[1]", "{", "{} {}", "{\"a\": 1e999}"})
    CHECK(Ask(CCreateProfile{.Profile = Save(refused, 5)}).code == ParameterError);
  CHECK(Ask(CCreateProfile{.Profile = Save(" {}", 5)}).code == Success);
  CHECK(update(6, 4) == ProfileVersionConflictionError);
  CHECK(update(5, 5) == ParameterError);  // another device that has seen 5 would take both for the same
  CHECK(update(6, 5) == Success);
}

TEST_CASE_FIXTURE(Served, "who only reads is served from a full disk, too") {
  const ExpectedError full("disk I/O error");
  const SLogin login = LogIn();
  REQUIRE(Ask(CCreateProfile{.Profile = Save("{}", 1)}).code == Success);
  REQUIRE(Ask(CSendUserComplainMessage{.Message = UserComplainMessage{.Message = "Hello?"}}).code == Success);
  REQUIRE(server::Support::Reply(folder, login.PlayerId, "Good morning!", Start));
  ahead = Hour;  // a visit is due
  rlimit files;
  getrlimit(RLIMIT_FSIZE, &files);
  const auto before = std::signal(SIGXFSZ, SIG_IGN);
  const rlimit none{0, files.rlim_max};
  setrlimit(RLIMIT_FSIZE, &none);
  const ErrorCode read = Ask(CGetProfile{.OldVersion = 1}).code;
  const auto letters = Ask(CListUserComplainMessage{});
  std::atomic<int> pages = 0, saves = 0;
  {
    std::vector<std::jthread> crowd;  // some of whom want to write, in the same round
    for (int i = 0; i < 8; ++i) {
      crowd.emplace_back([&, i] {
        httplib::Client client(server.Address());
        const httplib::Headers headers = {{"x-method", "POST"}, {"x-token", login.Token}};
        const auto post = [&](const char* path, const httplib::Headers& headers, const auto& request) {
          return client.Post(path, headers, Body::Seal(ToWire(request), secret, false).bytes, "");
        };
        for (int n = 0; n < 50; ++n) {
          if (i % 2) {
            post("/api/personas", headers, CUpdatePersonas{.Personas = Personas()});
          } else {
            pages += client.Get("/share/uploads/none.jpg")->status == 404;
            const auto save =
                post("/api/profile", {{"x-method", "GET"}, {"x-token", login.Token}}, CGetProfile{.OldVersion = 1});
            saves += save->get_header_value("x-errno") == "0";
          }
        }
      });
    }
  }
  const ErrorCode written = Ask(CUpdateProfile{.Profile = Save("{}", 2), .OldVersion = 1}).code;
  setrlimit(RLIMIT_FSIZE, &files);
  std::signal(SIGXFSZ, before);
  CHECK(read == Success);
  CHECK(letters.reply->Messages.size() == 2);
  CHECK(pages.load() == 200);
  CHECK(saves.load() == 200);
  CHECK(written == UnknownError);
  CHECK(Ask(CUpdateProfile{.Profile = Save("{}", 2), .OldVersion = 1}).code == Success);
}

TEST_CASE_FIXTURE(EmptyWorld, "a player's own run of an event has the tables and bundles of the one that began last") {
  Online online(OperatorsFolder("schedule.json", R"({"events": [
    {"Name": "old fair", "Type": "FAIR", "FirstDay": "2026-01-05", "Hours": 200000},
    {"Name": "fair", "Type": "FAIR", "FirstDay": "2026-01-06", "Hours": 200000,
     "Config": "tables", "Resources": ["bundle"]},
    {"Name": "next fair", "Type": "FAIR", "FirstDay": "2040-01-01", "Hour": 1}]})"));
  online.LogIn();
  std::string said;
  const auto before = Log::SetSink([&](LogLevel, std::string_view line) { said += line; });
  const auto runs = Ask(CGetResActivities{.ActivityTypes = {{"FAIR", "7"}}}).reply->Activities;
  Log::SetSink(before);
  CHECK(said.find("schedule.json: nobody knows 'Hour' in {\"Name\":\"next fair\"") != said.npos);
  REQUIRE(runs.size() == 1);
  CHECK(runs[0].UserData == "7");
  CHECK(runs[0].Config == "tables");
  CHECK(runs[0].ResourcePath == std::vector<std::string>{"bundle"});
}

TEST_CASE_FIXTURE(EmptyWorld, "an operator's note or wrong date ends no sale but the row's own") {
  Online online(OperatorsFolder("sales.json", R"({"note": "spring is coming", "sales": [
    {"Name": "mistyped", "FirstDay": "2026-02-31", "Hours": 200000},
    {"Name": "spring", "FirstDay": "2026-03-01", "Hours": 200000}]})"));
  online.LogIn();
  const ExpectedError mistyped("the sale mistyped");
  const auto sales = Ask(CGetShopConfig{}).reply->ShopSaleConfigs;
  REQUIRE(sales.size() == 1);
  CHECK(sales[0].ShopSaleInsId == "spring-0");
}

TEST_CASE_FIXTURE(Served, "reports make room for new ones by their size, not their number") {
  const auto kept = [&] {
    return server::Database(folder / "server.db").First("SELECT count(*) FROM reports")->Number(0);
  };
  const auto send = [&](int count, size_t size) {
    const BiEvent event{.PayloadType = size ? "t" : "", .Payload = RandomBytes(size)};
    CHECK(Ask(CSendEvents{.BiEvents = std::vector(count, event)}).code == Success);
  };
  send(20, 15'000);
  for (int i = 0; i < 50; ++i) send(1024, 0);
  CHECK(kept() == 20);
  // As if as much had come since as is kept, but for half of those.
  server::Database(folder / "server.db").Run("INSERT INTO reports VALUES (?, ?, 0, 'x')", (64 << 20) + 145'000, Start);
  send(1, 15'000);
  CHECK(kept() == 12);
  const auto sendOn = [&](int day) {
    ahead = day * 24 * Hour;
    send(1, 10);
  };
  sendOn(400);  // the clock is wrong for a moment
  for (int day = 1; day < 29; ++day) sendOn(day);
  CHECK(kept() == 12 + 29);
  sendOn(29);
  CHECK(kept() == 30);
  server::Database(folder / "server.db").Run("DELETE FROM reports");  // by the operator
  sendOn(30);
  CHECK(kept() == 1);
}

TEST_CASE_FIXTURE(Served, "nobody can push out all other reports with their own") {
  LogIn();
  const auto send = [&](int count) {
    return Ask(CSendEvents{.BiEvents = std::vector(count, BiEvent{.PayloadType = "t", .Payload = RandomBytes(15'000)})})
        .code;
  };
  CHECK(send(1) == Success);
  api.session.token = "";
  for (int batch = 0; batch < 8; ++batch) CHECK(send(500) == Success);  // or the game would send them again and again
  const auto kept =
      server::Database(folder / "server.db").First("SELECT count(*), count(nullif(player, 0)) FROM reports");
  CHECK(kept->Number(0) == 1 + 5 * 500);
  CHECK(kept->Number(1) == 1);
  ahead = 24 * Hour;
  CHECK(send(1) == Success);
}
