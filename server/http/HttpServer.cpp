#include "server/http/HttpServer.h"

#include <fcntl.h>
#include <microhttpd.h>
#include <netinet/in.h>
#include <poll.h>
#include <strings.h>
#include <sys/eventfd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <charconv>
#include <csignal>
#include <unordered_map>

#include "engine/core/Log.h"
#include "server/http/Workers.h"

namespace larkmoor::server {
namespace {

using std::chrono::milliseconds, std::chrono::seconds;
using Time = std::chrono::steady_clock::time_point;

constexpr int Threads = 16;               // most of them wait for the disk
constexpr size_t MostBodies = 256 << 20;  // bytes of all requests that are coming in
constexpr size_t MostHeaders = 32 << 10;

Time Now() { return std::chrono::steady_clock::now(); }

struct Range {
  uint64_t start, length;
};

// "bytes=100-", "bytes=100-199" or "bytes=-50". None for several, and for what lies outside.
std::optional<Range> RangeIn(std::string_view header, uint64_t size) {
  constexpr std::string_view Unit = "bytes=";
  if (!header.starts_with(Unit)) return {};
  header.remove_prefix(Unit.size());
  const size_t dash = std::min(header.find('-'), header.size());
  const auto number = [](std::string_view text) -> std::optional<uint64_t> {
    uint64_t value;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
  };
  const auto from = number(header.substr(0, dash));
  const std::string_view rest = header.substr(std::min(dash + 1, header.size()));
  const auto to = number(rest);
  if (dash == header.size() || (!from && !to) || (!to && !rest.empty())) return {};
  const uint64_t start = from ? *from : size - std::min(size, *to);
  const uint64_t end = from && to ? std::min(size, *to + 1) : size;
  return start < end ? std::optional(Range{start, end - start}) : std::nullopt;
}

// For the program's own machine alone. Two servers never share a port.
int Listen(int port) {
  const int listener = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  const int yes = 1;
  setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
  sockaddr_in place{.sin_family = AF_INET, .sin_port = htons(uint16_t(port)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
  if (bind(listener, reinterpret_cast<sockaddr*>(&place), sizeof(place)) != 0 || listen(listener, SOMAXCONN) != 0) {
    close(listener);
    throw std::runtime_error("the server can't listen on port " + std::to_string(port));
  }
  return listener;
}

// Whether nothing more will come. The library overlooks who leaves right behind a piece of the body.
bool HasLeft(int socket) {
  char next;
  return recv(socket, &next, 1, MSG_PEEK | MSG_DONTWAIT) == 0;
}

}  // namespace

std::string_view Asked::Header(std::string_view name) const {
  for (const auto& [key, value] : headers) {
    if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return value;
  }
  return {};
}

bool Asked::Has(std::string_view name) const { return Header(name).data() != nullptr; }

// All but the answering happens on one thread, which alone calls the library. A connection carries one request.
class HttpServer::Connections {
 public:
  Connections(int port, const Limits& limits, SenderOf senderOf, Answer answer);
  ~Connections();

  int Port() const { return port_; }

 private:
  struct Connection {
    MHD_Connection* handle;
    int socket;
    Time deadline;
    Asked asked;
    size_t received = 0;
    Reply reply;
    Time leavesAt;
    enum { Receiving, Working, Answered } state = Receiving;
    bool downloads = false;
  };

  void Run();
  void Wake() const { eventfd_write(wake_, 1); }
  milliseconds SendAnswers();
  void CutLost();

  MHD_Result OnRequest(MHD_Connection* handle, const char* path, const char* method, std::string_view bytes);
  bool Receive(Connection& connection, std::string_view bytes);
  void Work(Connection& connection);
  void Finish(Connection& connection);
  MHD_Result Send(Connection& connection);
  MHD_Response* FileFor(Connection& connection);
  void OnConnection(MHD_Connection* handle, MHD_ConnectionNotificationCode what);

  const Limits limits_;
  const SenderOf senderOf_;
  const Answer answer_;
  MHD_Daemon* daemon_ = nullptr;
  int port_ = 0, downloads_ = 0;
  size_t bodies_ = 0;  // bytes that are coming in
  std::unordered_map<MHD_Connection*, Connection> open_;
  Time lookedAt_;
  const int wake_ = eventfd(0, EFD_CLOEXEC | EFD_NONBLOCK);
  std::atomic<bool> ending_ = false;
  std::mutex guard_;
  std::vector<Connection*> answered_;  // guarded
  std::optional<Workers> workers_{Threads};
  std::thread thread_;
};

HttpServer::Connections::Connections(int port, const Limits& limits, SenderOf senderOf, Answer answer)
    : limits_(limits), senderOf_(std::move(senderOf)), answer_(std::move(answer)) {
  std::signal(SIGPIPE, SIG_IGN);  // whoever leaves early must not end the program
  const int listener = Listen(port);
  sockaddr_in place;
  socklen_t size = sizeof(place);
  getsockname(listener, reinterpret_cast<sockaddr*>(&place), &size);
  port_ = ntohs(place.sin_port);

  const MHD_AccessHandlerCallback onRequest = [](void* self, MHD_Connection* handle, const char* path,
                                                 const char* method, const char*, const char* bytes, size_t* count,
                                                 void** state) {
    const bool first = !std::exchange(*state, self);  // only the headers are there
    return first ? MHD_YES
                 : static_cast<Connections*>(self)->OnRequest(handle, path, method, {bytes, std::exchange(*count, 0)});
  };
  const MHD_NotifyConnectionCallback onConnection = [](void* self, MHD_Connection* handle, void**, auto what) {
    static_cast<Connections*>(self)->OnConnection(handle, what);
  };
  daemon_ = MHD_start_daemon(MHD_USE_EPOLL | MHD_ALLOW_SUSPEND_RESUME, 0, nullptr, nullptr, onRequest, this,
                             MHD_OPTION_LISTEN_SOCKET, listener,                         //
                             MHD_OPTION_CONNECTION_LIMIT, unsigned(limits.connections),  //
                             MHD_OPTION_CONNECTION_MEMORY_LIMIT, MostHeaders,            //
                             MHD_OPTION_SIGPIPE_HANDLED_BY_APP, 1,                       //
                             MHD_OPTION_NOTIFY_CONNECTION, onConnection, this, MHD_OPTION_END);
  if (!daemon_) throw std::runtime_error("the server can't start");
  thread_ = std::thread([this] { Run(); });
}

HttpServer::Connections::~Connections() {
  ending_ = true;
  Wake();
  thread_.join();
  for (auto& [handle, connection] : open_) {
    if (connection.state == Connection::Working) MHD_resume_connection(handle);
  }
  MHD_stop_daemon(daemon_);
  close(wake_);
}

// In the end, what is being worked on is finished, who waits is refused, and the answers have a second to leave.
void HttpServer::Connections::Run() {
  const int library = MHD_get_daemon_info(daemon_, MHD_DAEMON_INFO_EPOLL_FD)->epoll_fd;
  std::optional<Time> end;
  const auto leaves = [&](const auto& each) {
    return each.second.state != Connection::Receiving && each.second.leavesAt < *end;
  };
  while (!end || (Now() < *end && std::ranges::any_of(open_, leaves))) {
    milliseconds pause = SendAnswers();
    MHD_UNSIGNED_LONG_LONG wanted;
    if (MHD_get_timeout(daemon_, &wanted) == MHD_YES) pause = std::min(pause, milliseconds(wanted));
    pollfd sources[] = {{library, POLLIN, 0}, {wake_, POLLIN, 0}};
    poll(sources, std::size(sources), int(pause.count()));
    eventfd_t count;
    eventfd_read(wake_, &count);
    MHD_run(daemon_);
    CutLost();
    if (!ending_ || end) continue;
    workers_.reset();
    end = Now() + seconds(1);
  }
}

// Gives the time until the next one is due.
milliseconds HttpServer::Connections::SendAnswers() {
  std::lock_guard lock(guard_);
  const Time now = Now();
  milliseconds pause = seconds(1);
  std::erase_if(answered_, [&](Connection* connection) {
    if (connection->leavesAt > now) {
      pause = std::min(pause, ceil<milliseconds>(connection->leavesAt - now));
      return false;
    }
    connection->state = Connection::Answered;
    MHD_resume_connection(connection->handle);
    pause = {};  // the library doesn't wake for it by itself
    return true;
  });
  return pause;
}

void HttpServer::Connections::CutLost() {
  const Time now = Now();
  if (now < lookedAt_ + seconds(1)) return;
  lookedAt_ = now;
  for (auto& [handle, connection] : open_) {
    const bool left = connection.state == Connection::Receiving && HasLeft(connection.socket);
    const bool late = connection.state != Connection::Working && connection.deadline < now;
    if (left || late) shutdown(connection.socket, SHUT_RDWR);
  }
}

void HttpServer::Connections::OnConnection(MHD_Connection* handle, MHD_ConnectionNotificationCode what) {
  if (what == MHD_CONNECTION_NOTIFY_STARTED) {
    const int socket = MHD_get_connection_info(handle, MHD_CONNECTION_INFO_CONNECTION_FD)->connect_fd;
    open_[handle] = {.handle = handle, .socket = socket, .deadline = Now() + seconds(limits_.receiving)};
  } else if (const auto ended = open_.extract(handle)) {
    bodies_ -= ended.mapped().asked.body.size();
    downloads_ -= ended.mapped().downloads;
  }
}

MHD_Result HttpServer::Connections::OnRequest(MHD_Connection* handle, const char* path, const char* method,
                                              std::string_view bytes) {
  Connection& connection = open_.at(handle);
  if (!bytes.empty()) return Receive(connection, bytes) ? MHD_YES : MHD_NO;
  if (connection.state == Connection::Answered) return Send(connection);
  connection.asked.path = path;
  connection.asked.method = method;
  Work(connection);
  return MHD_YES;
}

// A body that is too long is read on for a while, so that its sender lives to hear why it is refused.
bool HttpServer::Connections::Receive(Connection& connection, std::string_view bytes) {
  Asked& asked = connection.asked;
  connection.received += bytes.size();
  if (connection.received > limits_.body || bodies_ + bytes.size() > MostBodies) asked.tooLong = true;
  if (asked.tooLong) {
    bodies_ -= std::exchange(asked.body, {}).size();  // which frees its memory, unlike "= {}"
  } else {
    bodies_ += bytes.size();
    asked.body += bytes;
  }
  return connection.received <= 2 * limits_.body;
}

void HttpServer::Connections::Work(Connection& connection) {
  const MHD_KeyValueIterator add = [](void* headers, MHD_ValueKind, const char* name, const char* value) {
    static_cast<decltype(Asked::headers)*>(headers)->emplace_back(name, value ? value : "");
    return MHD_YES;
  };
  MHD_get_connection_values(connection.handle, MHD_HEADER_KIND, add, &connection.asked.headers);
  const MHD_KeyValueIterator addToQuery = [](void* query, MHD_ValueKind, const char* name, const char* value) {
    static_cast<decltype(Asked::query)*>(query)->emplace(name, value ? value : "");
    return MHD_YES;
  };
  MHD_get_connection_values(connection.handle, MHD_GET_ARGUMENT_KIND, addToQuery, &connection.asked.query);
  connection.state = Connection::Working;
  MHD_suspend_connection(connection.handle);
  connection.asked.sender = senderOf_(connection.asked);
  connection.reply = {503};  // unless somebody answers
  const bool taken = !ending_ && workers_->Do(connection.asked.sender, [this, &connection] {
    const auto answer = [&] { connection.reply = answer_(connection.asked); };
    if (!ending_ && !engine::Guarded("answering", answer)) connection.reply = {500};
    Finish(connection);
  });
  if (!taken) Finish(connection);
}

void HttpServer::Connections::Finish(Connection& connection) {
  std::lock_guard lock(guard_);
  connection.leavesAt = Now() + milliseconds(connection.reply.delay);
  answered_.push_back(&connection);
  Wake();
}

MHD_Result HttpServer::Connections::Send(Connection& connection) {
  Reply& reply = connection.reply;
  bodies_ -= std::exchange(connection.asked.body, {}).size();
  if (reply.cut) return MHD_NO;
  connection.deadline = Now() + seconds(reply.file.empty() ? limits_.sending : limits_.download);
  MHD_Response* response = reply.file.empty() ? nullptr : FileFor(connection);
  if (!response)
    response = MHD_create_response_from_buffer(reply.body.size(), reply.body.data(), MHD_RESPMEM_PERSISTENT);
  reply.headers.insert(reply.headers.end(), {{"Content-Type", reply.type}, {"Connection", "close"}});
  for (const auto& [name, value] : reply.headers) MHD_add_response_header(response, name.c_str(), value.c_str());
  const MHD_Result queued = MHD_queue_response(connection.handle, reply.status, response);
  MHD_destroy_response(response);
  return queued;
}

// None if it can't be sent; the status then says why.
MHD_Response* HttpServer::Connections::FileFor(Connection& connection) {
  Reply& reply = connection.reply;
  const int file = open(reply.file.c_str(), O_RDONLY | O_CLOEXEC);
  struct stat about;
  const auto refuse = [&](int status) -> MHD_Response* {
    if (file >= 0) close(file);
    reply.status = status;
    return nullptr;
  };
  if (file < 0 || fstat(file, &about) != 0 || !S_ISREG(about.st_mode)) return refuse(MHD_HTTP_NOT_FOUND);
  if (downloads_ >= limits_.downloads) return refuse(MHD_HTTP_SERVICE_UNAVAILABLE);

  Range range{0, uint64_t(about.st_size)};
  if (const std::string_view wanted = connection.asked.Header("Range"); !wanted.empty()) {
    const auto part = RangeIn(wanted, range.length);
    if (!part) return refuse(MHD_HTTP_RANGE_NOT_SATISFIABLE);
    reply.status = MHD_HTTP_PARTIAL_CONTENT;
    reply.headers.emplace_back("Content-Range", "bytes " + std::to_string(part->start) + "-" +
                                                    std::to_string(part->start + part->length - 1) + "/" +
                                                    std::to_string(range.length));
    range = *part;
  }
  reply.headers.emplace_back("Accept-Ranges", "bytes");
  ++downloads_;
  connection.downloads = true;
  return MHD_create_response_from_fd_at_offset64(range.length, file, range.start);
}

HttpServer::HttpServer(int port, Limits limits, SenderOf senderOf, Answer answer)
    : connections_(std::make_unique<Connections>(port, limits, std::move(senderOf), std::move(answer))) {}

HttpServer::~HttpServer() = default;

int HttpServer::Port() const { return connections_->Port(); }

}  // namespace larkmoor::server
