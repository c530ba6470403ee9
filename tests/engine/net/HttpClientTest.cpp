/*
 * Runs an HttpClient against small servers on the local machine and checks what reaches the
 * callbacks. Server answers requests, SilentServer lets clients connect but stays mute, and
 * StrangerServer signs its own certificate. Fetch sends one request, waits until the client is
 * idle and then calls RunPosted, since ends are posted and arrive only when the main thread runs
 * them.
 */
#include "engine/net/HttpClient.h"

#include <doctest/doctest.h>
#include <httplib.h>

#include "engine/core/MainThread.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"

using namespace engine;

namespace {

// The running numbers make neighbouring stretches differ, so lost or swapped blocks show. The
// length ends a little over 2,500,000.
const std::string Big = [] {
  std::string text;
  for (int i = 0; text.size() < 2'500'000; ++i) text += std::to_string(i) + " ";
  return text;
}();

struct Server {
  httplib::Server server;
  int port = 0;
  std::thread thread;
  std::atomic<bool> closing = false;

  Server() {
    server.Get("/big", [](const httplib::Request&, httplib::Response& reply) { reply.set_content(Big, "text/plain"); });
    server.Get("/slow", [this](const httplib::Request&, httplib::Response& reply) {
      // Announces 1000 bytes, sends ten and then waits with at = 10 until closing is set;
      // returning false breaks the reply off.
      reply.set_content_provider(1000, "text/plain", [this](size_t at, size_t, httplib::DataSink& sink) {
        while (at && !closing) std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return !closing && sink.write("0123456789", 10);
      });
    });
    server.Post("/echo", [](const httplib::Request& request, httplib::Response& reply) {
      reply.set_header("Set-Cookie", "a=1");
      reply.set_header("Set-Cookie", "b=2");
      // Tells the client what arrived here: X-Sent, Cookie and Cache-Control, with bars between
      // them.
      reply.set_header("X-Sent", request.get_header_value("X-Sent") + "|" + request.get_header_value("Cookie") + "|" +
                                     request.get_header_value("Cache-Control"));
      reply.status = 418;
      reply.set_content(request.body, "application/octet-stream");
    });
    server.Get("/to", [](const httplib::Request& request, httplib::Response& reply) {
      reply.set_redirect(request.get_param_value("url"));
    });
    // Bound before the thread starts, so port is known when the constructor returns.
    port = server.bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server.listen_after_bind(); });
  }
  ~Server() {
    // Must come before stop and join: a handler waiting in /slow ends only when it sees this.
    closing = true;
    server.stop();
    thread.join();
  }
  std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }
};

// Accepts connections and never says a word.
struct SilentServer {
  int socket = ::socket(AF_INET, SOCK_STREAM, 0);
  int port = 0;
  SilentServer() {
    // sin_port is left at zero, so the system picks a free port, which getsockname reads back.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t length = sizeof address;
    REQUIRE(bind(socket, reinterpret_cast<sockaddr*>(&address), length) == 0);
    // The kernel completes connections by itself, though nobody calls accept. So a plain client
    // connects and gets no reply, and a TLS client is stuck in its handshake.
    REQUIRE(listen(socket, 8) == 0);
    getsockname(socket, reinterpret_cast<sockaddr*>(&address), &length);
    port = ntohs(address.sin_port);
  }
  ~SilentServer() { close(socket); }
};

// Vouches for itself, as anyone between the game and its server could.
struct StrangerServer {
  std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key{EVP_EC_gen("P-256"), EVP_PKEY_free};
  std::unique_ptr<X509, void (*)(X509*)> certificate{X509_new(), X509_free};
  std::unique_ptr<httplib::SSLServer> server;
  int port = 0;
  std::thread thread;

  StrangerServer() {
    // Versions count from zero, so 2 stands for X.509 version 3.
    X509_set_version(certificate.get(), 2);
    X509_gmtime_adj(X509_getm_notBefore(certificate.get()), -1000);
    X509_gmtime_adj(X509_getm_notAfter(certificate.get()), 1000);
    X509_set_pubkey(certificate.get(), key.get());
    X509_NAME* name = X509_get_subject_name(certificate.get());
    X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const unsigned char*>("127.0.0.1"), -1, -1,
                               0);
    // The issuer is the subject itself and the key its own, so no known authority stands behind
    // it. Signing comes last because the signature covers the fields set before.
    X509_set_issuer_name(certificate.get(), name);
    X509_sign(certificate.get(), key.get(), EVP_sha256());
    server = std::make_unique<httplib::SSLServer>(certificate.get(), key.get());
    port = server->bind_to_any_port("127.0.0.1");
    thread = std::thread([this] { server->listen_after_bind(); });
  }
  ~StrangerServer() {
    server->stop();
    thread.join();
  }
};

HttpReply Fetch(HttpClient& client, HttpRequest request) {
  std::vector<HttpReply> replies;
  request.onEnd = [&](const HttpReply& reply) { replies.push_back(reply); };
  client.Send(std::move(request));
  CHECK(client.WaitUntilIdle(10));
  // Idle means that the transfer is over, yet the callback has to wait for RunPosted.
  CHECK(replies.empty());
  RunPosted();
  REQUIRE(replies.size() == 1);
  return replies[0];
}

}  // namespace

TEST_CASE("requests and replies arrive as they were sent") {
  Server server;
  HttpClient client;
  // The length is given because the zero byte would otherwise end the string at once.
  const std::string bytes("\0\xff bytes\r\n", 10);
  const HttpRequest echo{
      .url = server.Url("/echo"), .method = HttpMethod::Post, .headers = {{"X-Sent", "yes"}}, .body = bytes};
  HttpReply reply = Fetch(client, echo);
  CHECK(reply.end == HttpEnd::Finished);
  // An error status is still a finished request: end tells about the transfer, Ok about the status
  // as well.
  CHECK(reply.status == 418);
  CHECK_FALSE(reply.Ok());
  CHECK(reply.body == bytes);
  CHECK(reply.Header("x-sent") == "yes||");
  HttpHeaders cookies;
  for (const auto& header : reply.headers) {
    if (header.first == "Set-Cookie") cookies.push_back(header);
  }
  CHECK(cookies == HttpHeaders{{"Set-Cookie", "a=1"}, {"Set-Cookie", "b=2"}});

  // Copied, because the reply is a temporary that is gone after this statement.
  const std::string again(Fetch(client, echo).Header("X-Sent"));
  CHECK(again.find("a=1") != again.npos);
  CHECK(again.find("b=2") != again.npos);
  HttpRequest plain = echo;
  plain.cookies = plain.cache = false;
  CHECK(Fetch(client, plain).Header("X-Sent") == "yes||no-cache");
  // The line break in the value would start a header of its own, so the request ends in Error.
  plain.headers = {{"X-Sent", "a\r\nX-Other: b"}};
  CHECK(Fetch(client, plain).end == HttpEnd::Error);

  reply = Fetch(client, {.url = server.Url("/big"), .method = HttpMethod::Head});
  CHECK(reply.Ok());
  CHECK(reply.Header("Content-Length") == std::to_string(Big.size()));
  CHECK(reply.body.empty());
  // Both ends count: 10 to 19 is ten bytes, answered with 206.
  reply = Fetch(client, {.url = server.Url("/big"), .firstByte = 10, .lastByte = 19});
  CHECK(reply.status == 206);
  CHECK(reply.body == Big.substr(10, 10));
  CHECK(Fetch(client, {.url = server.Url("/big"), .firstByte = 2'000'000}).body == Big.substr(2'000'000));
  // A body over mostBytes is an error, not a shortened body.
  CHECK(Fetch(client, {.url = server.Url("/big"), .mostBytes = 1000}).end == HttpEnd::Error);
}

TEST_CASE("a body comes in blocks, each with status and headers, before the end") {
  Server server;
  HttpClient client;
  std::string body;
  std::vector<size_t> sizes;
  const HttpReply end = Fetch(client, {.url = server.Url("/big"),
                                       .onBlock =
                                           [&](const HttpReply& reply, std::string_view block) {
                                             CHECK(reply.status == 200);
                                             CHECK(reply.Header("Content-Length") == std::to_string(Big.size()));
                                             body += block;
                                             sizes.push_back(block.size());
                                           },
                                       .blockBytes = 1'000'000});
  CHECK(end.Ok());
  CHECK(body == Big);
  // Blocks are filled up to blockBytes however the network cuts them, and the last holds the rest.
  CHECK(sizes == std::vector<size_t>{1'000'000, 1'000'000, Big.size() - 2'000'000});
}

TEST_CASE("the ways to fail are told apart") {
  Server server;
  SilentServer silent;
  HttpClient client;
  const std::string port = std::to_string(silent.port);
  // With https, connectSeconds also covers the TLS handshake; the same silence over http counts
  // against totalSeconds.
  CHECK(Fetch(client, {.url = "https://127.0.0.1:" + port, .connectSeconds = 0.2}).end == HttpEnd::ConnectTimeout);
  CHECK(Fetch(client, {.url = "http://127.0.0.1:" + port, .totalSeconds = 0.5}).end == HttpEnd::Timeout);
  CHECK(Fetch(client, {.url = "http://127.0.0.1:1"}).end == HttpEnd::Error);
  CHECK(Fetch(client, {.url = "nonsense"}).end == HttpEnd::Error);

  StrangerServer stranger;
  const HttpReply distrust = Fetch(client, {.url = "https://127.0.0.1:" + std::to_string(stranger.port)});
  CHECK(distrust.end == HttpEnd::Error);
  CHECK(distrust.error.find("certificate") != distrust.error.npos);

  std::string start;
  const HttpReply cut = Fetch(client, {.url = server.Url("/slow"),
                                       .totalSeconds = 1,
                                       .onBlock = [&](const HttpReply&, std::string_view block) { start += block; }});
  CHECK(cut.end == HttpEnd::Timeout);
  // The ten bytes that came before the time ran out are still handed to onBlock.
  CHECK(start == "0123456789");
}

TEST_CASE("local files need the call of their own, also behind a redirect") {
  Server server;
  HttpClient client;
  const auto file = Device::DataFolder() / "a b";
  REQUIRE_FALSE(AtomicFile::Write(file, "local"));
  const std::string url = "file://" + Device::DataFolder().string() + "/a%20b";
  CHECK(Fetch(client, {.url = server.Url("/to?url=/big")}).body == Big);
  CHECK(Fetch(client, {.url = server.Url("/to?url=file:///etc/hostname")}).end == HttpEnd::Error);
  CHECK(Fetch(client, {.url = url}).end == HttpEnd::Error);

  std::vector<HttpReply> replies;
  // An existing file, a missing one and a web address, which ReadFile must refuse. Waiting after
  // each keeps the replies in this order.
  for (const std::string& each : {url, url + "c", server.Url("/big")}) {
    client.ReadFile(each, [&](const HttpReply& reply) { replies.push_back(reply); });
    REQUIRE(client.WaitUntilIdle(5));
  }
  RunPosted();
  REQUIRE(replies.size() == 3);
  CHECK(replies[0].Ok());
  CHECK(replies[0].body == "local");
  CHECK(replies[1].end == HttpEnd::Error);
  CHECK(replies[2].end == HttpEnd::Error);
}

TEST_CASE("an aborted request ends once, whenever that happens") {
  Server server;
  // Declared outside the client's block, as the last end is delivered after the client is gone.
  std::map<HttpId, std::vector<HttpEnd>> ends;
  int blocks = 0;
  HttpId inBlock = 0;
  {
    HttpClient client;
    HttpId next = 0;
    const auto send = [&](const std::string& path) {
      ++next;
      return client.Send({.url = server.Url(path),
                          .onEnd = [&ends, id = next](const HttpReply& reply) { ends[id].push_back(reply.end); }});
    };
    client.Abort(send("/slow"));
    const HttpId running = send("/slow"), finished = send("/echo");
    // Gives /slow time to hang in its body and /echo time to finish.
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    client.Abort(running);
    REQUIRE(client.WaitUntilIdle(5));
    client.Abort(finished);  // its reply is waiting for the main thread
    client.Abort(finished);
    CHECK(ends.empty());
    RunPosted();
    client.Abort(finished);

    inBlock = client.Send({.url = server.Url("/big"),
                           .onEnd = [&](const HttpReply& reply) { ends[inBlock].push_back(reply.end); },
                           .onBlock =
                               [&](const HttpReply&, std::string_view) {
                                 ++blocks;
                                 client.Abort(inBlock);
                               },
                           .blockBytes = 1000});
    // The direct Send above is the fourth; uncounted, the next send would also file its end under
    // 4, where inBlock's goes if the client counts from one.
    ++next;
    REQUIRE(client.WaitUntilIdle(5));
    RunPosted();
    RunPosted();
    CHECK(blocks == 1);
    // Left running, so that the client's destructor has to end it.
    send("/slow");
  }
  RunPosted();
  // Aborted at once, while running, after finishing, from within a block, and by the client's own
  // end.
  CHECK(ends.size() == 5);
  for (const auto& [id, states] : ends) {
    CAPTURE(id);
    CHECK(states == std::vector{HttpEnd::Aborted});
  }
}
