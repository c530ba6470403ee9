#include "server/GameServer.h"

#include <arpa/inet.h>

#include <chrono>

#include "engine/net/Digest.h"
#include "server/Desk.h"

namespace larkmoor::server {
namespace {

constexpr int Hang = 2 * 60 * 1000;  // milliseconds: longer than any game waits

int64_t SystemTime() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

Settings WithClock(Settings settings) {
  if (!settings.now) settings.now = SystemTime;
  return settings;
}

const Route* RouteOf(const Asked& asked) {
  for (const Route& route : Routes::All()) {
    if (route.entry->uri == asked.path && route.entry->method == asked.Header("x-method")) return &route;
  }
  return nullptr;
}

const Page* PageOf(const Asked& asked) {
  for (const Page& page : Routes::Pages()) {
    if (asked.path.starts_with(page.path)) return &page;
  }
  return nullptr;
}

// Where a request comes from. One household has more addresses of the newer kind than anybody could count, in up to 256
// networks, but all of them begin alike.
std::string SenderOf(const Asked& asked, const Settings& settings) {
  if (settings.address.empty()) return {};
  const std::string address(asked.Header("X-Real-IP"));
  in6_addr newer;
  if (inet_pton(AF_INET6, address.c_str(), &newer) != 1 || IN6_IS_ADDR_V4MAPPED(&newer)) return address;
  constexpr size_t Alike = 6;  // bytes
  return engine::ToHex({reinterpret_cast<const char*>(&newer), Alike});
}

// A game whose clock is simulated waits on that clock.
Reply Late(Reply reply, int milliseconds, const Asked& asked) {
  if (asked.Has("x-simulated-clock")) {
    reply.headers.emplace_back("x-delay", std::to_string(milliseconds));
  } else {
    reply.delay = milliseconds;
  }
  return reply;
}

Reply Sealed(const Desk::Answer& answer, const Settings& settings, const Asked& asked) {
  Body body = Body::Seal(answer.reply, settings.secret, asked.Has("x-accept-gzip"));
  Reply reply{.body = std::move(body.bytes)};
  reply.headers = {{"x-errno", std::to_string(int(answer.outcome.code))},
                   {"x-server-time", std::to_string(settings.now())}};
  if (!answer.outcome.message.empty()) reply.headers.emplace_back("x-errmsg", answer.outcome.message);
  if (body.packed) reply.headers.emplace_back("x-gzip", "1");
  return reply;
}

template <class Answer, class Refuse, class Garbage>
Reply Behave(const Misbehaviour::Rule& rule, const Asked& asked, Answer answer, Refuse refuse, Garbage garbage) {
  switch (rule.fault) {
    case Fault::none:
      return answer();
    case Fault::delay:
      return Late(answer(), rule.number, asked);
    case Fault::hang:
      return Late({}, Hang, asked);
    case Fault::error:
      return refuse(rule.number);
    case Fault::status:
      return {.status = rule.number};
    case Fault::garbage:
      return garbage();
    case Fault::cut:
      answer();
      [[fallthrough]];
    case Fault::drop:
      return {.cut = true};
  }
  return {};
}

}  // namespace

GameServer::GameServer(Settings settings)
    : settings_(WithClock(std::move(settings))),
      desk_(std::make_unique<Desk>(settings_)),
      http_(std::make_unique<HttpServer>(
          settings_.port, HttpServer::Limits{.body = Body::MostBytes},
          [this](const Asked& asked) { return SenderOf(asked, settings_); },
          [this](const Asked& asked) { return Answer(asked); })) {}

GameServer::~GameServer() = default;

std::string GameServer::Address() const { return "http://127.0.0.1:" + std::to_string(http_->Port()); }

Reply GameServer::Answer(const Asked& asked) {
  if (asked.method == "POST") return AnswerRequest(asked);
  if (asked.method == "GET" || asked.method == "HEAD") return AnswerPage(asked);
  return {.status = 404};
}

Reply GameServer::AnswerRequest(const Asked& asked) {
  const auto sealed = [&](const Desk::Answer& answer) { return Sealed(answer, settings_, asked); };
  const Route* route = RouteOf(asked);
  if (!route) return sealed({{ErrorCode::ApiNotExistsError, "there is no such request"}});
  if (asked.tooLong) return sealed({{ErrorCode::ParameterError, "the body is too long"}});
  return Behave(
      misbehaviour.Take(route->name), asked,
      [&] {
        return sealed(desk_->Ask(*route, asked.Header("x-token"), {asked.body, asked.Has("x-gzip")}, asked.sender));
      },
      [&](int code) {
        return sealed({{ErrorCode(code), "the server was told to refuse"}});
      },
      [&] {
        return sealed({{}, "\xff\xff\xff"});
      });
}

Reply GameServer::AnswerPage(const Asked& asked) {
  const Page* page = PageOf(asked);
  if (!page) return {.status = 404};
  return Behave(
      misbehaviour.Take(Misbehaviour::Files), asked, [&] { return desk_->Ask(*page, asked); },
      [](int) { return Reply{.status = 500}; }, [] { return Reply{.body = "nonsense"}; });
}

}  // namespace larkmoor::server
