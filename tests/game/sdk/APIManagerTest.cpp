#include "game/sdk/network/APIManager.h"

#include <httplib.h>

#include "engine/net/Cipher.h"
#include "engine/net/Gzip.h"
#include "game/core/TimeText.h"
#include "game/sdk/protocol/Body.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/protocol/Profile.h"
#include "tests/game/Online.h"

using namespace larkmoor;
using enum ErrorCode;

namespace {

struct Connected : EmptyWorld, Online {};

// A server that says what the test tells it, and knows nothing of ours.
struct Puppet : EmptyWorld {
  httplib::Server http;
  httplib::Request got;
  httplib::Response says;
  std::thread thread;
  APIManager& api = APIManager::Instance();

  Puppet() {
    http.set_keep_alive_max_count(1);
    http.Post(".*", [this](const httplib::Request& request, httplib::Response& response) {
      got = request;
      response.status = says.status;
      response.headers = says.headers;
      response.body = says.body;
    });
    api.Connect("http://127.0.0.1:" + std::to_string(http.bind_to_any_port("127.0.0.1")) + "/", "key");
    thread = std::thread([this] { http.listen_after_bind(); });
    while (!http.is_running()) std::this_thread::yield();
    api.session.status = LoginStatus::LOGIN;
    api.session.token = "t1";
  }
  ~Puppet() {
    http.stop();
    thread.join();
  }
};

std::string Rc4(std::string_view bytes) { return *Cipher::Rc4(bytes, "key"); }

}  // namespace

TEST_CASE_FIXTURE(Puppet, "a request goes out enciphered, and packed from 1025 bytes on where its row allows") {
  for (const size_t length : {1024, 1025}) {
    const CUpdateProfile request{.Profile = Profile{.Json = std::string(length - 6, 'x')}};
    REQUIRE(ToWire(request).size() == length);
    Ask(request);
    CHECK(got.get_header_value("x-gzip") == (length > 1024 ? "1" : ""));
    CHECK((length > 1024 ? Gzip::Unpack(Rc4(got.body)) : Rc4(got.body)) == ToWire(request));
  }
  CHECK(got.path == "/api/profile");
  for (const auto& [name, value] : httplib::Headers{{"x-method", "PUT"},
                                                    {"x-type", "protobuf"},
                                                    {"x-token", "t1"},
                                                    {"x-platform", "Google"},
                                                    {"x-accept-gzip", "1"},
                                                    {"content-type", "application/octet-stream"}})
    CHECK(got.get_header_value(name.c_str()) == value);
  Ask(CGetConfig{.Route = std::string(2000, 'x')});
  CHECK_FALSE(got.has_header("x-gzip"));
}

TEST_CASE_FIXTURE(Puppet, "whatever a server says ends in one outcome") {
  const std::string beat = ToWire(SHeartBeat{.Timestamp = 7});
  const httplib::Headers packed = {{"x-errno", "0"}, {"X-Gzip", ""}};
  const struct {
    int status;
    httplib::Headers headers;
    std::string body;
    std::string outcome;
    std::optional<uint64_t> stamp;  // none: no reply
  } cases[] = {
      {200, {{"x-errno", "0"}}, beat, "errno = Success errmsg = ", 7},
      {200, {{"x-errno", "-3"}}, beat, "errno = Success errmsg = ", 7},
      {200, packed, Gzip::Pack(beat), "errno = Success errmsg = ", 7},
      {200, packed, "", "errno = Success errmsg = ", 0},
      {200, {}, beat, "errno = UnknownError errmsg = Unknow", 7},
      {200, {{"x-errno", "0x"}}, beat, "errno = UnknownError errmsg = Unknow", 7},
      {200, {{"x-errno", "21"}, {"x-errmsg", "new"}}, beat, "errno = 21 errmsg = new", 7},
      {502, {{"x-errno", "0"}}, beat, "errno = HttpError errmsg = 502", {}},
      {307, {{"Location", "/elsewhere"}}, "", "errno = HttpError errmsg = 307", {}},
      {200, {{"x-errno", "0"}}, "\x08", "errno = UnknownError errmsg = the reply to CHeartBeat is damaged", {}},
      {200,
       packed,
       Gzip::Pack(std::string(Body::MostBytes + 2, 8)),
       "errno = UnknownError errmsg = the reply to CHeartBeat is damaged",
       {}},
      {200,
       {{"x-errno", "0"}},
       std::string(Body::MostBytes + 2, 8),
       "errno = UnknownError errmsg = the body is too long",
       {}},
  };
  for (const auto& each : cases) {
    says.status = each.status;
    says.headers = each.headers;
    says.body = Rc4(each.body);
    const auto heard = Ask(CHeartBeat{});
    CHECK(heard.Text() == each.outcome);
    CHECK((heard.reply ? std::optional(heard.reply->Timestamp) : std::nullopt) == each.stamp);
  }
}

TEST_CASE_FIXTURE(Puppet, "the server's time runs on with the device's, and stops where that can't be trusted") {
  says.headers = {{"x-errno", "0"}, {"x-server-time", "soon"}};
  api.HeartBeat();  // an empty reply is no news of 1970
  Run(1);
  CHECK(api.GetLastSyncServerTime() == 0);
  CHECK(api.GetServerTime() == world.clock.DeviceTime());

  says.headers = {{"x-errno", "0"}, {"x-server-time", "5000"}, {"x-server-time", "9000"}, {"x-server-time", "-1"}};
  CommonUtils::GetLastSyncServerTime();
  Run(1);
  CHECK(api.GetLastSyncServerTime() == 9000);

  says.status = 503;
  api.SaveServerTime(10'000);
  const int64_t then = world.clock.DeviceTime();
  Run(5);
  CHECK(api.GetServerTime() == 15'000);
  for (const int64_t moved : {then - 1, then + 7'200'001}) {
    world.clock.SetDeviceTime(moved);
    CHECK(api.GetServerTime() == 10'000);
  }
  says.status = 200;
  Run(0.1f);  // it asks at once
  CHECK(api.GetLastSyncServerTime() == 9000);
  says.headers = {{"x-errno", "0"}, {"x-server-time", "70000"}};
  Run(59);
  CHECK(api.GetLastSyncServerTime() == 9000);
  Run(2);
  CHECK(api.GetLastSyncServerTime() == 70'000);
}

TEST_CASE_FIXTURE(Connected, "requests that need a login wait for one that is under way") {
  CHECK(Ask(CHeartBeat{}).Text() == "errno = TokenExpireError errmsg = not login");
  const std::string token = LogIn().Token;
  api.session.token.clear();
  api.session.status = LoginStatus::LOGIN_LOCKING;
  const auto inVain = Ask(CHeartBeat{});
  CHECK(inVain.code == HttpTimeoutError);
  CHECK(inVain.frames == doctest::Approx(15 * 60).epsilon(0.01));

  api.After(3, [&] { api.session.token = token, api.session.status = LoginStatus::LOGIN; });
  CHECK(Ask(CHeartBeat{}).code == Success);
}

TEST_CASE_FIXTURE(Connected, "the account hears of its tokens' end before the caller, unless it has new ones") {
  std::string order;
  api.session.onTokenExpire.Add([&] { order += "token "; });
  api.session.onRefreshTokenExpire.Add([&] { order += "refresh "; });
  Ask(CHeartBeat{});  // logged out
  LogIn();
  ahead = 25 * 3'600'000;
  api.Send(CHeartBeat{}, {}, [&](const ApiError&) { order += "caller "; });
  Run(0.1f);
  Ask(CLogin{.RefreshToken = "forgotten"});
  api.Send(CHeartBeat{});
  api.session.token = "renewed meanwhile";
  Run(0.1f);
  CHECK(order == "token caller refresh ");
}

TEST_CASE_FIXTURE(Connected, "callbacks come in order from the second frame on, a reply and an error in each") {
  LogBook log;
  LogIn();
  std::string order;
  for (const char name : {'a', 'b', 'c'}) {
    api.Send(CGetProfile{}, {}, [&, name](const ApiError&) { order += char(std::toupper(name)); });
    api.Send(CHeartBeat{}, [&, name](const SHeartBeat&) {
      order += name;
      if (name == 'b') throw std::runtime_error("a clumsy caller");
    });
  }
  for (int frame = 0; frame < 5; ++frame) world.RunFrame(), order += '|';
  CHECK(order == "|aA|bB|cC||");
  CHECK(log.Has("a clumsy caller"));
}

TEST_CASE_FIXTURE(Connected, "a misbehaving server costs game time only, and no secret reaches the log") {
  LogBook log;
  const SLogin login = LogIn();
  const struct {
    const char* rule;
    ErrorCode code;
    int seconds;
  } cases[] = {{"delay 3000", Success, 3},     {"delay 16000", HttpTimeoutError, 15},
               {"hang", HttpTimeoutError, 15}, {"error 18", ServerMaintainingError, 0},
               {"status 500", HttpError, 0},   {"garbage", UnknownError, 0},
               {"drop", UnknownError, 0},      {"drop on CLogin", Success, 0}};
  for (const auto& [rule, code, seconds] : cases) {
    INFO(std::string(rule));
    server.misbehaviour.Tell(rule + std::string(" times 1"));
    const auto heard = Ask(CHeartBeat{});
    Log::Info(heard.Text());
    CHECK(heard.code == code);
    CHECK(heard.frames / 60 == seconds);
  }
  for (const auto& [rule, afterwards] : {std::pair{"drop", ProfileNotExistsError}, {"cut", Success}}) {
    server.misbehaviour.Tell(rule + std::string(" on CCreateProfile"));
    CHECK(Ask(CCreateProfile{.Profile = Profile{.Json = "{}"}}).code == UnknownError);
    CHECK(Ask(CGetProfile{}).code == afterwards);
  }
  CHECK_THROWS(server.misbehaviour.Tell("delay on CLogin"));
  api.Connect(server.Address(), secret);
  for (const std::string& kept : {secret, login.Token, login.RefreshToken}) CHECK_FALSE(log.Has(kept));
}

TEST_CASE("in real time no frame waits for a server, and one that dies is noticed") {
  World world;
  std::optional<Online> online(std::in_place);
  online->LogIn();
  online->server.misbehaviour.Tell("hang");
  std::optional<ErrorCode> outcome;
  APIManager::Instance().Send(CHeartBeat{}, {}, [&](const ApiError& error) { outcome = error.code; });
  for (int frame = 0; frame < 100; ++frame) world.RunFrame();
  CHECK_FALSE(outcome);
  online.reset();
  while (!outcome) world.RunFrame();
  CHECK((outcome == UnknownError || outcome == HttpError));  // it may just have had the time to refuse
  CHECK(Ask(CHeartBeat{}).code == UnknownError);
}

TEST_CASE_FIXTURE(EmptyWorld, "nothing goes out without a network, a row, or TLS to another machine") {
  LogBook log;
  APIManager& api = APIManager::Instance();
  CHECK(Ask(CLogin{}).Text() == "errno = NetworkError errmsg = no network");
  CHECK(Ask(CListProfiles{}).code == ApiNotExistsError);
  for (const char* address : {"http://example.org", "http://127.0.0.1.example.org", "http://localhost:1@example.org",
                              "https://me:word@example.org", "ftp://localhost", "localhost"}) {
    api.Connect(address, "key");
    CHECK_MESSAGE(api.session.host.empty(), address);
  }
  CHECK_FALSE(log.Has("word"));
  Device::PretendNetwork(Reachability::Local);
  api.Connect("https://example.org", "key");
  CHECK(api.HasNetwork());
  Device::PretendNetwork(Reachability::None);
  Run(1.1f);
  CHECK_FALSE(api.HasNetwork());
  api.Connect("http://[::1]:80", "key");
  CHECK(api.HasNetwork());
  Device::PretendNetwork({});
}
