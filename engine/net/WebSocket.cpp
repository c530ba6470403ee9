/*
 * Runs one libwebsockets client connection on a thread of its own and carries messages between it
 * and the main thread. Send queues a message and wakes that thread, which writes one message
 * whenever the socket is writable; received pieces are joined and posted to the main thread as
 * whole messages. What both threads touch is guarded by guard_, while socket_ and incoming_ belong
 * to the connection's thread. Destroying the WebSocket drops the listener first, so calls already
 * posted find nobody.
 */
#include "engine/net/WebSocket.h"

#include <libwebsockets.h>
#include <openssl/ssl.h>

#include <future>

#include "engine/core/MainThread.h"

namespace engine {
namespace {

// Nobody waits for these threads but the end of the program: one may be looking up a name.
void RunApart(std::function<void()> work) {
  [[maybe_unused]] static const int tls = OPENSSL_init_ssl(0, nullptr);  // first, so that it outlives the threads
  static std::list<std::future<void>> threads;
  // The future of std::async blocks in its destructor until the work is done, so only finished
  // ones are dropped here.
  threads.remove_if([](auto& thread) { return thread.wait_for(std::chrono::seconds(0)) == std::future_status::ready; });
  threads.push_back(std::async(std::launch::async, std::move(work)));
}

}  // namespace

// Owns everything of the library's. Only Send and Stop are called from outside its thread.
class WebSocket::Connection {
 public:
  explicit Connection(std::weak_ptr<Listener> listener) : listener_(std::move(listener)) {}

  void Send(std::string message, bool binary) {
    Tell([&] { outgoing_.push_back({std::string(LWS_PRE, '\0') + message, binary}); });
  }
  void Stop() {
    Tell([&] { ended_ = true; });
  }

  void Run(std::string url) {
    static const lws_protocols protocols[] = {{.name = "plain", .callback = Hear}, {}};
    lws_context_creation_info settings{};
    settings.port = CONTEXT_PORT_NO_LISTEN;
    settings.protocols = protocols;
    settings.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
    settings.http_proxy_address = "";
    settings.gid = settings.uid = -1;
    settings.user = this;
    lws_context* context = lws_create_context(&settings);
    // From here on Tell can wake lws_service. A Stop before this line woke nothing, but the loop
    // checks ended_ before it sleeps.
    Tell([&] { context_ = context; });
    if (context && Connect(url)) {
      while (!ended_ && lws_service(context, 0) >= 0) continue;
    }
    // Must come before the destruction, or a Send could wake a freed context. The destruction
    // itself runs without guard_, since closing the socket calls Hear, which takes it through
    // Stop.
    Tell([&] { context_ = nullptr; });
    if (context) lws_context_destroy(context);
    Post([](const Listener& listener) { listener.onEnd(); });
  }

 private:
  struct Outgoing {
    std::string bytes;  // behind the room that the library wants for its header
    bool binary;
  };

  template <class F>
  void Tell(F change) {
    std::lock_guard lock(guard_);
    change();
    if (context_) lws_cancel_service(context_);
  }

  void Post(std::function<void(const Listener&)> call) {
    // This only saves work. The lock on the main thread decides, and it keeps the listener alive
    // during a call that destroys the WebSocket.
    if (listener_.expired()) return;
    PostToMain([weak = listener_, call = std::move(call)] {
      if (const auto listener = weak.lock()) call(*listener);
    });
  }

  bool Connect(std::string& url) {
    const char *scheme, *rest;
    lws_client_connect_info to{};
    if (lws_parse_uri(url.data(), &scheme, &to.address, &to.port, &rest)) return false;
    const std::string path = "/" + std::string(rest);
    to.context = context_;
    to.host = to.address;
    to.path = path.c_str();
    to.ssl_connection = LCCSCF_HTTP_NO_FOLLOW_REDIRECT | (std::string_view(scheme) == "ws" ? 0 : LCCSCF_USE_SSL);
    return lws_client_connect_via_info(&to);
  }

  static int Hear(lws* socket, lws_callback_reasons reason, void*, void* bytes, size_t size) {
    auto& self = *static_cast<Connection*>(lws_context_user(lws_get_context(socket)));
    switch (reason) {
      case LWS_CALLBACK_CLIENT_ESTABLISHED:
        self.socket_ = socket;
        [[fallthrough]];
      // Send and Stop wake the thread to here. Until the handshake is done socket_ is null and
      // nothing is asked; the case above then asks for what was queued meanwhile.
      case LWS_CALLBACK_EVENT_WAIT_CANCELLED:
        if (self.socket_) lws_callback_on_writable(self.socket_);
        return 0;
      case LWS_CALLBACK_CLIENT_WRITEABLE:
        return self.WriteNext() ? 0 : -1;
      case LWS_CALLBACK_CLIENT_RECEIVE:
        return self.Receive({static_cast<const char*>(bytes), size}) ? 0 : -1;
      case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
      case LWS_CALLBACK_CLIENT_CLOSED:
        self.socket_ = nullptr;
        self.Stop();
        return 0;
      default:
        return 0;
    }
  }

  bool WriteNext() {
    std::unique_lock lock(guard_);
    if (outgoing_.empty()) return true;
    Outgoing next = std::move(outgoing_.front());
    outgoing_.pop_front();
    lock.unlock();
    // Asks for another turn, as the library wants one write per writable callback. An empty queue
    // ends the chain until the next wake.
    lws_callback_on_writable(socket_);
    auto* start = reinterpret_cast<unsigned char*>(next.bytes.data()) + LWS_PRE;
    return lws_write(socket_, start, next.bytes.size() - LWS_PRE, next.binary ? LWS_WRITE_BINARY : LWS_WRITE_TEXT) >= 0;
  }

  bool Receive(std::string_view piece) {
    // With 8388000 bytes gathered, 608 more just fit the limit of 8388608; 609 close the
    // connection.
    if (incoming_.size() + piece.size() > LongestMessage) return false;
    incoming_ += piece;
    if (!lws_is_final_fragment(socket_)) return true;
    Post([message = std::exchange(incoming_, {}), binary = bool(lws_frame_is_binary(socket_))](
             const Listener& listener) { listener.onMessage(message, binary); });
    return true;
  }

  const std::weak_ptr<Listener> listener_;
  lws* socket_ = nullptr;
  std::string incoming_;

  std::mutex guard_;
  lws_context* context_ = nullptr;
  std::deque<Outgoing> outgoing_;
  // Atomic, as the loop in Run reads it without guard_.
  std::atomic<bool> ended_ = false;
};

WebSocket::WebSocket(std::string url, Listener listener)
    : listener_(std::make_shared<Listener>(std::move(listener))), connection_(std::make_shared<Connection>(listener_)) {
  lws_set_log_level(0, nullptr);  // it would tell the address, and that may hold a token
  RunApart([connection = connection_, url = std::move(url)] { connection->Run(url); });
}

WebSocket::~WebSocket() {
  listener_.reset();
  connection_->Stop();
}

void WebSocket::Send(std::string message, bool binary) { connection_->Send(std::move(message), binary); }

}  // namespace engine
