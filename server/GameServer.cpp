#include "server/GameServer.h"

#include <httplib.h>

#include <condition_variable>

#include "server/Desk.h"
#include "server/Resources.h"

namespace larkmoor::server {
namespace {

constexpr char Loopback[] = "127.0.0.1";
constexpr char Bytes[] = "application/octet-stream";
constexpr char Paths[] = "/[a-z_/]{0,80}";
constexpr std::string_view Files = "/android/";
constexpr int Threads = 16;
constexpr int Hang = 2 * 60 * 1000;  // milliseconds: longer than any game waits

int64_t SystemTime() {
  using namespace std::chrono;
  return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

const Route* RouteOf(const httplib::Request& request) {
  for (const Route& route : Routes::All()) {
    if (route.entry->uri == request.path && route.entry->method == request.get_header_value("x-method")) return &route;
  }
  return nullptr;
}

// One that is too long is read on for a while, so that its sender lives to hear why it is refused.
std::optional<Body> ReadBody(const httplib::Request& request, const httplib::ContentReader& reader) {
  if (request.is_multipart_form_data()) return {};
  Body body{.packed = request.has_header("x-gzip")};
  if (!request.has_header("Content-Length") && !request.has_header("Transfer-Encoding")) return body;
  size_t length = 0;
  const bool whole = reader([&](const char* bytes, size_t size) {
    if ((length += size) <= Body::MostBytes) body.bytes.append(bytes, size);
    return length <= 2 * Body::MostBytes;
  });
  return whole && length <= Body::MostBytes ? std::optional(std::move(body)) : std::nullopt;
}

void CutOff(httplib::Response& response) {
  response.set_content_provider(1, Bytes, [](size_t, size_t, httplib::DataSink&) { return false; });
}

}  // namespace

class GameServer::Listener : httplib::Server {
 public:
  Listener(Settings settings, Misbehaviour& misbehaviour)
      : settings_(std::move(settings)), misbehaviour_(misbehaviour) {
    new_task_queue = [] { return new httplib::ThreadPool(Threads); };
    set_keep_alive_max_count(1);  // an idle connection would hold a thread, and the server's end with it
    set_tcp_nodelay(true);
    set_payload_max_length(2 * Body::MostBytes);
    set_socket_options([](int socket) {  // the library's own would let two servers share a port
      const int yes = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
    });
    // The library itself would read all others, however long they are or grow.
    set_pre_routing_handler(
        [this, paths = std::regex(Paths)](const httplib::Request& request, httplib::Response& response) {
          if (request.method == "POST" && std::regex_match(request.path, paths)) return HandlerResponse::Unhandled;
          if ((request.method == "GET" || request.method == "HEAD") && request.path.starts_with(Files)) {
            ServeFile(request, response);
          } else {
            response.status = 404;
          }
          return HandlerResponse::Handled;
        });
    Post(Paths, [this](const httplib::Request& request, httplib::Response& response,
                       const httplib::ContentReader& reader) { Serve(request, ReadBody(request, reader), response); });

    port = settings_.port ? settings_.port : bind_to_any_port(Loopback);
    if (settings_.port ? !bind_to_port(Loopback, port) : port < 0)
      throw std::runtime_error("the server can't listen on port " + std::to_string(settings_.port));
    ::listen(svr_sock_, SOMAXCONN);  // the library lets only five wait
    thread_ = std::thread([this] {
      listen_after_bind();
      ended_ = true;
    });
  }

  ~Listener() override {
    {
      std::lock_guard lock(guard_);
      ending_ = true;
    }
    wake_.notify_all();
    while (!is_running() && !ended_) std::this_thread::yield();  // it can't be stopped before it has begun
    stop();
    thread_.join();
  }

  int port;

 private:
  void Serve(const httplib::Request& request, const std::optional<Body>& body, httplib::Response& response) {
    const Route* route = RouteOf(request);
    if (!route) return Write({{ErrorCode::ApiNotExistsError, "there is no such request"}}, request, response);
    if (!body) return Write({{ErrorCode::ParameterError, "the body is too long, or broken off"}}, request, response);
    const auto ask = [&] { return desk_.Ask(*route, request.get_header_value("x-token"), *body); };

    switch (const auto rule = misbehaviour_.Take(route->name); rule.fault) {
      case Fault::delay:
        Delay(rule.number, request, response);
        [[fallthrough]];
      case Fault::none:
        return Write(ask(), request, response);
      case Fault::hang:
        return Delay(Hang, request, response);
      case Fault::error:
        return Write({{ErrorCode(rule.number), "the server was told to refuse"}}, request, response);
      case Fault::status:
        response.status = rule.number;
        return;
      case Fault::garbage:
        return Write({{}, "\xff\xff\xff"}, request, response);
      case Fault::cut:
        ask();
        [[fallthrough]];
      case Fault::drop:
        return CutOff(response);
    }
  }

  // The library cuts out the range that was asked for.
  void ServeFile(const httplib::Request& request, httplib::Response& response) {
    auto bytes = ReadResource(settings_.resources, std::string_view(request.path).substr(1));
    if (!bytes || request.ranges.size() > 1) {
      response.status = bytes ? 416 : 404;
      return;
    }
    switch (const auto rule = misbehaviour_.Take(Misbehaviour::Files); rule.fault) {
      case Fault::none:
        break;
      case Fault::delay:
        Delay(rule.number, request, response);
        break;
      case Fault::hang:
        return Delay(Hang, request, response);
      case Fault::error:
      case Fault::status:
        response.status = rule.fault == Fault::status ? rule.number : 500;
        return;
      case Fault::garbage:
        std::ranges::reverse(*bytes);
        break;
      case Fault::cut:
      case Fault::drop:
        return response.set_content_provider(bytes->size(), Bytes, [](size_t, size_t, auto&) { return false; });
    }
    response.set_content(*bytes, Bytes);
  }

  // A game whose clock is simulated waits on that clock.
  void Delay(int milliseconds, const httplib::Request& request, httplib::Response& response) {
    if (request.has_header("x-simulated-clock")) return response.set_header("x-delay", std::to_string(milliseconds));
    std::unique_lock lock(guard_);
    wake_.wait_for(lock, std::chrono::milliseconds(milliseconds), [this] { return ending_; });
  }

  void Write(Desk::Answer answer, const httplib::Request& request, httplib::Response& response) const {
    const Body body = Body::Seal(std::move(answer.reply), settings_.secret, request.has_header("x-accept-gzip"));
    response.set_header("x-errno", std::to_string(int(answer.outcome.code)));
    if (!answer.outcome.message.empty()) response.set_header("x-errmsg", answer.outcome.message);
    response.set_header("x-server-time", std::to_string(settings_.now()));
    if (body.packed) response.set_header("x-gzip", "1");
    response.set_content(body.bytes, Bytes);
  }

  const Settings settings_;
  Misbehaviour& misbehaviour_;
  Desk desk_{settings_};
  std::mutex guard_;
  std::condition_variable wake_;
  bool ending_ = false;
  std::atomic<bool> ended_ = false;
  std::thread thread_;
};

GameServer::GameServer(Settings settings) {
  if (!settings.now) settings.now = SystemTime;
  listener_ = std::make_unique<Listener>(std::move(settings), misbehaviour);
}

GameServer::~GameServer() = default;

std::string GameServer::Address() const {
  return "http://" + std::string(Loopback) + ":" + std::to_string(listener_->port);
}

}  // namespace larkmoor::server
