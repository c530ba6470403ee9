#include "server/GameServer.h"

#include <doctest/doctest.h>
#include <httplib.h>

#include <deque>
#include <random>

#include "engine/net/Gzip.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Body.h"
#include "game/sdk/protocol/PlayerId.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/Proofs.h"
#include "game/sdk/protocol/UserComplain.h"
#include "server/Route.h"
#include "tests/game/Child.h"

using namespace larkmoor;
using enum ErrorCode;

namespace {

struct Socket {
  const int number = socket(AF_INET, SOCK_STREAM, 0);

  explicit Socket(const std::string& address) {
    const int port = std::stoi(address.substr(address.rfind(':') + 1));
    const sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    REQUIRE(connect(number, reinterpret_cast<const sockaddr*>(&place), sizeof(place)) == 0);
  }
  Socket(const Socket&) = delete;
  ~Socket() { close(number); }
  bool Send(const std::string& bytes) const {
    return send(number, bytes.data(), bytes.size(), MSG_NOSIGNAL) == ssize_t(bytes.size());
  }
};

// The server as a program of its own.
struct Alone {
  const std::filesystem::path folder = Device::DataFolder() / RandomId();
  std::optional<Child> program;
  std::string address, secret;

  Alone() { Start(); }
  void Start(const std::vector<std::string>& more = {}) {
    std::vector<std::string> words = {BuildFolder() / "bin/larkmoor-server", "--data", folder};
    words.insert(words.end(), more.begin(), more.end());
    program.emplace(words);
    address = program->Line();
    secret = ReadApiSecret(folder);
  }

  // Any thread may ask. NetworkError if no answer comes.
  ErrorCode Post(const APIEntry& row, const std::string& token, const Body& body, std::string* reply = nullptr) const {
    httplib::Client client(address);
    client.set_read_timeout(60);
    httplib::Headers headers = {{"x-method", std::string(row.method)}, {"x-token", token}};
    if (body.packed) headers.emplace("x-gzip", "1");
    const auto answer = client.Post(std::string(row.uri), headers, body.bytes, "application/octet-stream");
    if (!answer || !answer->has_header("x-errno")) return NetworkError;
    if (reply) *reply = *Body{answer->body}.Open(secret);
    return ErrorCode(std::stoi(answer->get_header_value("x-errno")));
  }
  template <class Request>
  std::pair<ErrorCode, typename Request::Reply> Ask(const std::string& token, const Request& request) const {
    std::string bytes;
    const auto code =
        Post(*APIConfig::Find(Request::RecordName_()), token, Body::Seal(ToWire(request), secret, true), &bytes);
    typename Request::Reply reply;
    return {FromWire(reply, bytes) ? code : UnknownError, reply};
  }
  std::string LogIn(const std::string& device) const {
    return Ask("", CLogin{.DeviceId = device, .Checksum = DeviceChecksum(device, secret)}).second.Token;
  }

  static Profile Save(uint64_t count) {
    return {.Json = "{\"count\":" + std::to_string(count) + "}", .Version = count};
  }
  Profile Stored(const std::string& token) const {
    return Ask(token, CGetProfile{}).second.Profile.value_or(Profile());
  }
  ErrorCode CountOn(const std::string& token, uint64_t from) const {
    return Ask(token, CUpdateProfile{.Profile = Save(from + 1), .OldVersion = from}).first;
  }
};

}  // namespace

TEST_CASE_FIXTURE(Alone, "every route checks its token, and refuses bodies that are no message") {
  const std::string token = LogIn("laptop");
  const auto sealed = [&](std::string bytes, bool packed = false) {
    return Body{Body::Seal(std::move(bytes), secret, false).bytes, packed};
  };
  REQUIRE_FALSE(server::Routes::All().empty());
  for (const server::Route& route : server::Routes::All()) {
    CAPTURE(route.name);
    for (const std::string& wrong : {std::string(), token.substr(1), std::string("' OR ''='")})
      CHECK((Post(*route.entry, wrong, {}) == TokenExpireError) == !route.entry->ignoreAuth);
    CHECK(Post(*route.entry, token, sealed("\x0a\x7f{}")) == ParameterError);
    std::mt19937 random(1);
    for (int i = 0; i < 5; ++i) {
      std::string noise(200, 0);
      for (char& c : noise) c = char(random());
      CHECK(Post(*route.entry, token, sealed(noise)) == ParameterError);
    }
  }
  const std::string huge(Body::MostBytes + 2, 8);  // a sound message but for its length
  for (const Body& body : {sealed(huge), sealed(Gzip::Pack(huge), true), sealed("no gzip", true)})
    CHECK(Post(*APIConfig::Find("CHeartBeat"), token, body) == ParameterError);
  CHECK(Post({.uri = "/api/profile", .method = "DELETE"}, token, {}) == ApiNotExistsError);
  // What is no POST is turned away before the library reads it, which would answer 400 here.
  const auto stray = httplib::Client(address).Options("/api/profile");
  CHECK((stray && stray->status == 404));
  CHECK(Ask(token, CGetProfile{}).first == ProfileNotExistsError);
}

// Each is a connection that never gets anywhere.
TEST_CASE_FIXTURE(Alone, "slow connections and downloads hold up nobody") {
  const auto files = folder / "files/android";
  REQUIRE_FALSE(AtomicFile::Write(files / "big", std::string(20 << 20, 'x')));
  Start({"--resources", folder / "files"});
  const std::string requests[] = {"", "POST /api/heart_beat HTTP/1.1\r\nx-met",
                                  "POST /api/heart_beat HTTP/1.1\r\nContent-Length: 100\r\n\r\nx",
                                  "GET /android/big HTTP/1.1\r\nHost: x\r\n\r\n"};
  std::deque<Socket> slow;
  for (int i = 0; i < 200; ++i) slow.emplace_back(address).Send(requests[i % std::size(requests)]);
  const auto begin = std::chrono::steady_clock::now();
  CHECK(LogIn("laptop") != "");
  CHECK(std::chrono::steady_clock::now() - begin < std::chrono::seconds(3));

  Socket endless(address);
  endless.Send("GET / HTTP/1.1\r\n");
  size_t sent = 0;
  while (sent < 16 << 20 && endless.Send("x-more: " + std::string(990, 'x') + "\r\n")) sent += 1000;
  CHECK(sent < 16 << 20);
}

TEST_CASE_FIXTURE(Alone, "a file comes in part if one range is asked for, and an answer always whole") {
  REQUIRE_FALSE(AtomicFile::Write(folder / "files/android/ten", "0123456789"));
  Start({"--resources", folder / "files"});
  const std::tuple<const char*, int, const char*> cases[] = {
      {"bytes=3-", 206, "3456789"}, {"bytes=3-4", 206, "34"}, {"bytes=-2", 206, "89"},    {"bytes=8-99", 206, "89"},
      {"bytes=10-", 416, ""},       {"bytes=5-4", 416, ""},   {"bytes=0-1,0-1", 416, ""}, {"bytes=-", 416, ""}};
  for (const auto& [range, status, body] : cases) {
    CAPTURE(range);
    const auto reply = httplib::Client(address).Get("/android/ten", {{"Range", range}});
    REQUIRE(reply);
    CHECK(reply->status == status);
    CHECK(reply->body == body);
  }
  const httplib::Headers many = {{"x-method", "GET"}, {"Range", "bytes=0-,0-,0-,0-"}};
  CHECK(httplib::Client(address).Post("/api/heart_beat", many, "", "")->status == 200);
}

TEST_CASE_FIXTURE(Alone, "a hundred clients at once lose no update") {
  constexpr int Clients = 100, Players = 20, Updates = 3;
  for (int player = 0; player < Players; ++player)
    REQUIRE(Ask(LogIn(std::to_string(player)), CCreateProfile{.Profile = Save(0)}).first == Success);
  std::atomic<int> failures = 0;
  std::vector<std::jthread> clients;
  for (int i = 0; i < Clients; ++i) {
    clients.emplace_back([&, i] {
      const std::string token = LogIn(std::to_string(i % Players));
      for (int done = 0; done < Updates && !failures;) {
        const ErrorCode code = CountOn(token, Stored(token).Version);
        done += code == Success;
        failures += code != Success && code != ProfileVersionConflictionError;
      }
    });
  }
  clients.clear();
  CHECK(failures == 0);
  for (int player = 0; player < Players; ++player)
    CHECK(Stored(LogIn(std::to_string(player))).Json == Save(Clients / Players * Updates).Json);
}

TEST_CASE_FIXTURE(Alone, "what it has confirmed survives its being killed") {
  const std::string token = LogIn("laptop");
  REQUIRE(Ask(token, CCreateProfile{.Profile = Save(0)}).first == Success);
  for (uint64_t round = 1; round <= 3; ++round) {
    std::atomic<uint64_t> confirmed = Stored(token).Version;
    std::atomic<bool> cutOff = false;
    std::thread game([&] {
      while (CountOn(token, confirmed) == Success) ++confirmed;
      cutOff = true;
    });
    while (confirmed < 20 * round && !cutOff) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    CHECK_FALSE(cutOff);
    program.reset();
    game.join();
    Start();
    const Profile kept = Stored(token);
    CHECK(kept.Version >= confirmed);
    CHECK(kept.Json == Save(kept.Version).Json);
  }
}

TEST_CASE_FIXTURE(Alone, "its secret is its owner's, and its port its own") {
  using std::filesystem::perms;
  CHECK(std::filesystem::status(folder / "api-secret").permissions() == (perms::owner_read | perms::owner_write));
  const int port = std::stoi(address.substr(address.rfind(':') + 1));
  CHECK_THROWS(server::GameServer({.data = folder, .secret = secret, .port = port}));
  CHECK_FALSE(httplib::Client("127.0.0.2", port).Get("/"));  // it listens on no other address

  setenv("LARKMOOR_API_SECRET", "another", true);
  Start();
  unsetenv("LARKMOOR_API_SECRET");
  CHECK(secret == "another");
  CHECK(LogIn("laptop") != "");
  secret = ReadApiSecret(folder);
  CHECK(LogIn("laptop") == "");
}

TEST_CASE_FIXTURE(Alone, "an operator reads and answers letters while the server runs") {
  const SLogin login = Ask("", CLogin{.DeviceId = "laptop", .Checksum = DeviceChecksum("laptop", secret)}).second;
  const auto write = [&](const std::string& text) {
    return Ask(login.Token,
               CSendUserComplainMessage{.Message = UserComplainMessage{.PlayerId = 1,  // the server knows better
                                                                       .Message = text,
                                                                       .MessageType = UserComplainMessageType::Reply}})
        .first;
  };
  const auto news = [&] { return Ask(login.Token, CCheckUserComplainMessage{}).second.Result; };
  const auto run = [&](std::vector<std::string> words) {
    words.insert(words.begin(), {BuildFolder() / "bin/larkmoor-server", "--data", folder});
    Child operation(words);
    std::string text;
    for (std::string line; !(line = operation.Line()).empty();) text += line + "\n";
    return text;
  };

  CHECK(write("") == ParameterError);
  CHECK(write(std::string(2001, 'a')) == ParameterError);
  const std::string player = PlayerId::Shown(login.PlayerId);
  run({"--reply", player, "too early"});
  CHECK(write("The fountain\x1b[2J is dry") == Success);
  CHECK_FALSE(news());
  const std::string letters = run({"--letters"});
  CHECK(letters.starts_with(player + "  "));
  CHECK(letters.find("The fountain [2J is dry") != letters.npos);

  run({"--reply", player, "It's mended"});
  CHECK(run({"--letters"}) == "");
  CHECK(news());
  const auto talk = Ask(login.Token, CListUserComplainMessage{}).second.Messages;
  REQUIRE(talk.size() == 2);
  CHECK(talk[0].MessageType == UserComplainMessageType::Complain);
  CHECK(talk[1].MessageType == UserComplainMessageType::Reply);
  CHECK(talk[1].Message == "It's mended");
  CHECK_FALSE(news());
  CHECK(Ask(LogIn("desk"), CListUserComplainMessage{}).second.Messages.empty());
}
