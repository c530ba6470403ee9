#include "server/GameServer.h"

#include <doctest/doctest.h>
#include <httplib.h>
#include <sys/resource.h>

#include <deque>
#include <latch>
#include <random>

#include "engine/net/Digest.h"
#include "engine/net/Gzip.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/protocol/Body.h"
#include "game/sdk/protocol/Personas.h"
#include "game/sdk/protocol/PlayerId.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/Proofs.h"
#include "game/sdk/protocol/UserComplain.h"
#include "server/Route.h"
#include "server/http/Workers.h"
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
  std::string sender;  // from where a proxy says that requests come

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
    if (!sender.empty()) headers.emplace("X-Real-IP", sender);
    const auto answer = client.Post(std::string(row.uri), headers, body.bytes, "application/octet-stream");
    if (!answer || !answer->has_header("x-errno")) return NetworkError;
    if (reply) *reply = *Body{answer->body}.Open(secret);
    return ErrorCode(std::stoi(answer->get_header_value("x-errno")));
  }
  template <class Request>
  std::pair<ErrorCode, typename Request::Reply> Ask(const std::string& token, const Request& request) const {
    std::string bytes;
    const APIEntry& row = *APIConfig::Find(Request::RecordName_());
    const auto code = Post(row, token, Body::Seal(ToWire(request), secret, row.gzip), &bytes);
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
  // All that consists of pairs of the letter is a sound message.
  const std::string small(64 << 10, 'x'), large = small + "xx", huge(Body::MostBytes + 2, 'x');
  const struct {
    const char* request;
    Body body;
    ErrorCode code;
  } bodies[] = {{"CHeartBeat", sealed(small), Success},
                {"CHeartBeat", sealed(large), ParameterError},
                {"CHeartBeat", sealed(Gzip::Pack("xx"), true), ParameterError},  // its row allows no packing
                {"CSendEvents", sealed(large), Success},
                {"CSendEvents", sealed(Gzip::Pack(large), true), Success},
                {"CSendEvents", sealed(huge), ParameterError},
                {"CSendEvents", sealed(Gzip::Pack(huge), true), ParameterError},
                {"CSendEvents", sealed("no gzip", true), ParameterError}};
  for (const auto& [request, body, code] : bodies) CHECK(Post(*APIConfig::Find(request), token, body) == code);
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

  const std::string part = "POST / HTTP/1.1\r\nHost: x\r\nContent-Length: 5000000\r\n\r\n" + std::string(2000, 'x');
  for (int i = 0; i < 1000; ++i) Socket(address).Send(part);  // and leaves
  CHECK(LogIn("laptop") != "");
  CHECK(std::chrono::steady_clock::now() - begin < std::chrono::seconds(15));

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
  struct Game {
    std::string token;
    std::atomic<uint64_t> confirmed = 0;
  };
  std::deque<Game> games(8);
  for (size_t i = 0; i < games.size(); ++i) {
    games[i].token = LogIn(std::to_string(i));
    REQUIRE(Ask(games[i].token, CCreateProfile{.Profile = Save(0)}).first == Success);
  }
  for (int round = 0; round < 3; ++round) {
    std::atomic<int> uploads = 0, cutOff = 0;
    std::vector<std::jthread> threads;
    for (Game& game : games) {
      threads.emplace_back([&] {
        while (CountOn(game.token, game.confirmed) == Success) ++game.confirmed, ++uploads;
        ++cutOff;
      });
    }
    while (uploads < 100 && !cutOff) std::this_thread::sleep_for(std::chrono::milliseconds(1));
    CHECK(cutOff == 0);
    program.reset();
    threads.clear();
    Start();
    for (Game& game : games) {
      const Profile kept = Stored(game.token);
      CHECK(kept.Version >= game.confirmed);
      CHECK(kept.Json == Save(kept.Version).Json);
      game.confirmed = kept.Version;
    }
  }
}

// Each of these has taken minutes, or gigabytes.
TEST_CASE_FIXTURE(Alone, "nothing that a stranger sends holds up the server, or fills its memory") {
  const std::string token = LogIn("laptop");
  const auto fill = [&](std::string_view item, size_t size) {
    std::string save = "{\"all\":[";
    for (int i = 0; save.size() < size; ++i) save.append(item) += i % 100 ? "," : "," + std::to_string(i) + ",";
    return Ask(token, CCreateProfile{.Profile = Profile{.Json = save + "0]}", .Version = 1}}).first;
  };
  const auto begin = std::chrono::steady_clock::now();
  CHECK(fill(R"({"deviceId":"x"})", 1'000'000) == Success);
  {
    std::vector<std::jthread> crowd;
    for (int i = 0; i < 8; ++i) {
      crowd.emplace_back([&] { CHECK(fill("0,0,0,0,0", 1'000'000) == ProfileExistsError); });
      crowd.emplace_back([&] { CHECK(fill("0,0,0,0,0", 6'900'000) == ParameterError); });
    }
  }

  const auto account = SocialAccount::With(ToHex(RandomBytes(20'000)), "open sesame");
  CHECK(Ask("", CLogin{.DeviceId = "laptop", .FacebookToken = account.Token(secret)}).first == FacebookAuthExpireError);
  CGetResActivities events;
  for (int i = 0; i < 4'000; ++i) events.ActivityTypes[std::to_string(i)] = "1";
  CHECK(Ask(token, events).first == ParameterError);
  CHECK(Ask(token, CUpdatePersonas{.Personas = Personas{.Country = std::string(20'000, 'a')}}).first == ParameterError);
  CHECK(std::chrono::steady_clock::now() - begin < std::chrono::seconds(20));

  program.reset();
  rusage most;
  getrusage(RUSAGE_CHILDREN, &most);
  CHECK(most.ru_maxrss < 600'000);  // kilobytes
}

TEST_CASE_FIXTURE(Alone, "behind a proxy, new players from one address leave room for others") {
  int devices = 0;
  const auto come = [&](const std::string& from) {
    sender = from;
    int players = 0;
    while (players < 100 && LogIn(std::to_string(++devices)) != "") ++players;
    return players;
  };
  CHECK(come("192.0.2.1") == 100);  // whoever sends it: nothing says that there is a proxy
  program.reset();
  Start({"--address", "https://play.example.org"});
  CHECK(come("192.0.2.1") == 30);
  CHECK(come("192.0.2.2") == 30);
  CHECK(come("2001:db8::1") == 30);
  CHECK(come("2001:db8:0:ff::2") == 0);  // of the same household
  CHECK(come("2001:db8:1::1") == 30);

  const std::string page = httplib::Client(address).Get("/landing_page/invite")->body;
  CHECK(page.find("\"og:image\" content=\"https://play.example.org/share/invite/") != page.npos);
}

TEST_CASE_FIXTURE(Alone, "a day brings only so many new players from one address, also to a server that starts anew") {
  program.reset();
  std::atomic<int64_t> now = 1'800'000'000'000;
  std::optional<server::GameServer> inside;
  int devices = 0;
  const auto comeForMinutes = [&](int minutes, const std::string& from) {
    inside.reset();
    inside.emplace(server::Settings{
        .data = folder, .secret = secret, .address = "https://play.example.org", .now = [&] { return now.load(); }});
    address = inside->Address();
    sender = from;
    int players = 0;
    for (; minutes > 0; --minutes, now += 60'000) {
      while (LogIn(std::to_string(++devices)) != "") ++players;
    }
    return players;
  };
  CHECK(comeForMinutes(10, "192.0.2.1") == 300);
  CHECK(comeForMinutes(10, "192.0.2.1") == 200);
  CHECK(comeForMinutes(1, "192.0.2.2") == 30);
  now += 24 * 60 * 60'000;
  CHECK(comeForMinutes(1, "192.0.2.1") == 30);
}

// What keeps the server busy here is its clock, which it asks for each request.
TEST_CASE("whoever keeps the server busy waits alone, and not for its end") {
  std::atomic<bool> busy = true, begun = false;
  std::latch end(1);
  const auto clock = [&]() -> int64_t {
    if (busy) {
      begun = true;
      begun.notify_all();
      end.wait();
    }
    return 1'800'000'000'000;
  };
  auto server = std::make_unique<server::GameServer>(server::Settings{.data = Device::DataFolder() / RandomId(),
                                                                      .secret = "secret",
                                                                      .address = "https://play.example.org",
                                                                      .now = clock});
  const std::string address = server->Address();
  const auto ask = [&](const std::string& from) {
    httplib::Client client(address);
    client.set_read_timeout(20);
    const auto reply = client.Post("/api/heart_beat", {{"x-method", "GET"}, {"X-Real-IP", from}}, "", "");
    return reply ? reply->status : 0;
  };
  std::atomic<int> first = -1, answered = 0, refused = 0;
  std::vector<std::jthread> crowd;
  for (int i = 0; i < 102; ++i) {  // one is worked on, and eighty wait
    crowd.emplace_back([&] {
      const int status = ask("192.0.2.1");
      int none = -1;
      if (first.compare_exchange_strong(none, status)) first.notify_one();
      answered += status == 200;
      refused += status == 503;
    });
  }
  first.wait(-1);
  CHECK(first.load() == 503);  // so all have come
  begun.wait(false);
  busy = false;
  CHECK(ask("192.0.2.2") == 200);
  CHECK(answered.load() == 0);
  std::jthread ending([&] { server.reset(); });
  std::this_thread::sleep_for(std::chrono::milliseconds(500));  // until that has begun
  end.count_down();
  crowd.clear();
  CHECK(answered.load() == 1);
  CHECK(refused.load() == 101);
}

TEST_CASE("a crowd of senders leaves room for whoever comes next") {
  std::latch end(1);
  server::Workers workers(16);
  int waiting = 0;
  for (int sender = 0; sender < 100; ++sender) {
    const int before = waiting;
    while (waiting < 2000 && workers.Do(std::to_string(sender), [&] { end.wait(); })) ++waiting;
    CHECK(waiting > before);
  }
  CHECK(waiting < 1000);  // connections of the server
  end.count_down();
}

TEST_CASE("a server that can't work says why, and ends") {
  const auto folder = Device::DataFolder() / RandomId();
  REQUIRE_FALSE(AtomicFile::Write(folder / "file", ""));
  REQUIRE_FALSE(AtomicFile::Write(folder / "damaged/server.db", RandomBytes(50'000)));
  const struct {
    std::string words;
    const char* reason;
    int status = 1;
  } cases[] = {{"file/players", "file/players"},
               {"damaged", "server.db"},
               {"players --content /nowhere", "/nowhere"},
               {"mistyped --letters", "mistyped"},
               {"mistyped --reply b2c3d5 hello", "mistyped"},
               {"players --port 87oo", "--port N", 2},
               {"players --reports 4GB", "--reports MB", 2},
               {"players --reports -1", "--reports MB", 2}};
  for (const auto& [words, reason, status] : cases) {
    CAPTURE(words);
    const std::string server = BuildFolder() / "bin/larkmoor-server", data = folder / "";
    FILE* output = popen(("timeout 20 '" + server + "' --data '" + data + "'" + words + " 2>&1").c_str(), "r");
    char said[1000] = "";
    fread(said, 1, sizeof said - 1, output);
    CHECK(WEXITSTATUS(pclose(output)) == status);
    CHECK(std::string_view(said).find(reason) != std::string_view::npos);
  }
  CHECK_FALSE(std::filesystem::exists(folder / "mistyped"));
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
