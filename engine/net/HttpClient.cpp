/*
 * Carries out HTTP requests and reads of local files on one thread that drives curl, and brings
 * the answers back to the main thread. Start puts the callbacks into a map under the request's id
 * and hands the rest to the worker. The worker begins the transfer, gathers its headers and body,
 * and posts closures that look the id up again. Taking an id out of the map is thus what ends a
 * request: Abort does it at once, and whatever the worker still posts for it finds nothing.
 */
#include "engine/net/HttpClient.h"

#include <curl/curl.h>
#include <strings.h>

#include <condition_variable>
#include <cstdlib>
#include <mutex>
#include <thread>

#include "engine/core/MainThread.h"
#include "engine/platform/Device.h"

namespace engine {
namespace {

using Easy = std::unique_ptr<CURL, void (*)(CURL*)>;
using List = std::unique_ptr<curl_slist, void (*)(curl_slist*)>;

// Appending returns the head of the list, so ownership is given up first and taken back after;
// otherwise reset would free the list it is given.
void Add(List& list, const std::string& line) { list.reset(curl_slist_append(list.release(), line.c_str())); }

// Header names are compared without regard to case, and the first match wins.
const std::string* Find(const HttpHeaders& headers, std::string_view name) {
  for (const auto& [key, value] : headers) {
    if (key.size() == name.size() && strncasecmp(key.data(), name.data(), name.size()) == 0) return &value;
  }
  return nullptr;
}

// A line break would begin another header, and a NUL would cut the line short. The length 3 is
// given because the literal itself contains a NUL.
bool OneLine(std::string_view text) { return text.find_first_of(std::string_view("\r\n\0", 3)) == text.npos; }

// A proxy named in the environment must not stand between the game and a server on the same machine.
std::string DirectHosts() {
  std::string hosts = "localhost,127.0.0.1,::1";
  for (const char* name : {"no_proxy", "NO_PROXY"}) {
    if (const char* more = std::getenv(name)) hosts += std::string(",") + more;
  }
  return hosts;
}

}  // namespace

std::string_view HttpReply::Header(std::string_view name) const {
  const std::string* value = Find(headers, name);
  return value ? std::string_view(*value) : std::string_view();
}

// Owns everything of curl's. Only Start, Abort and WaitUntilIdle are called from outside its thread.
class HttpClient::Worker {
 public:
  // One request on its way. Curl keeps pointers to its error text, body and header list, so it
  // stays behind a unique_ptr and never moves. `easy` is declared last to be destroyed first,
  // before what it points to.
  struct Transfer {
    HttpId id;
    HttpRequest request;  // its callbacks stay on the main thread
    bool local, inBlocks;

    HttpReply reply;
    std::shared_ptr<const HttpReply> head;  // the reply without a body, for the blocks
    std::string block;
    Worker* worker = nullptr;
    char error[CURL_ERROR_SIZE] = "";
    List headers{nullptr, curl_slist_free_all};
    Easy easy{nullptr, curl_easy_cleanup};
  };

  explicit Worker(std::shared_ptr<WaitingById> waiting) : waiting_(std::move(waiting)) {
    static const CURLcode once = curl_global_init(CURL_GLOBAL_DEFAULT);
    (void)once;
    multi_ = curl_multi_init();
    curl_multi_setopt(multi_, CURLMOPT_MAX_HOST_CONNECTIONS, 6L);  // small servers give each connection a thread
    cookies_ = curl_share_init();
    curl_share_setopt(cookies_, CURLSHOPT_SHARE, CURL_LOCK_DATA_COOKIE);
    // Last, because the thread uses multi_ and cookies_ from its first moment.
    thread_ = std::thread([this] { Run(); });
  }

  // The thread removes its running transfers before it ends, so by the time of the cleanup no
  // handle uses the cookies or multi_.
  ~Worker() {
    Tell([&] { stop_ = true; });
    thread_.join();
    curl_share_cleanup(cookies_);
    curl_multi_cleanup(multi_);
  }

  void Start(std::unique_ptr<Transfer> transfer) {
    Tell([&] {
      // Counted here and not in Begin, so that a WaitUntilIdle right after Start already sees the
      // request.
      ++busy_;
      starts_.push_back(std::move(transfer));
    });
  }

  void Abort(HttpId id) {
    Tell([&] { aborts_.push_back(id); });
  }

  // False if time runs out. Idle means that every end has been posted, not that the callbacks have
  // run.
  bool WaitUntilIdle(double seconds) {
    std::unique_lock lock(guard_);
    return idle_.wait_for(lock, std::chrono::duration<double>(seconds), [&] { return busy_ == 0; });
  }

 private:
  template <class F>
  void Tell(F change) {
    {
      std::lock_guard lock(guard_);
      change();
    }
    // Ends the poll in Run. A wakeup that comes before the poll isn't lost: the next poll then
    // returns at once.
    curl_multi_wakeup(multi_);
  }

  void Run() {
    while (true) {
      std::vector<std::unique_ptr<Transfer>> starts;
      std::vector<HttpId> aborts;
      {
        std::lock_guard lock(guard_);
        if (stop_) break;
        starts.swap(starts_);
        aborts.swap(aborts_);
      }
      // Starts go before aborts, so a request started and aborted in the same round is found and
      // removed.
      for (auto& transfer : starts) Begin(std::move(transfer));
      for (HttpId id : aborts) Remove(id);
      int running = 0, left = 0;
      curl_multi_perform(multi_, &running);
      while (const CURLMsg* message = curl_multi_info_read(multi_, &left)) {
        // Both values are read before the call, since Finish removes the handle and the message is
        // no longer valid after that.
        if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
      }
      // Sleeps until there is traffic, a timeout of curl's or a Tell, but a minute at most.
      curl_multi_poll(multi_, nullptr, 0, 60'000, nullptr);
    }
    while (!running_.empty()) Remove(running_.begin()->first);
  }

  void Begin(std::unique_ptr<Transfer> owned) {
    Transfer& transfer = *owned;
    transfer.worker = this;
    const HttpRequest& request = transfer.request;
    transfer.easy.reset(curl_easy_init());
    CURL* easy = transfer.easy.get();
    const auto set = [&](CURLoption option, auto value) { curl_easy_setopt(easy, option, value); };
    set(CURLOPT_PRIVATE, &transfer);
    set(CURLOPT_ERRORBUFFER, transfer.error);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_PROTOCOLS_STR, transfer.local ? "file" : "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_FOLLOWLOCATION, request.redirects && !transfer.local ? 1L : 0L);
    set(CURLOPT_MAXREDIRS, 10L);
    set(CURLOPT_SUPPRESS_CONNECT_HEADERS, 1L);
    // Put together once; later changes to the environment have no effect.
    static const std::string directHosts = DirectHosts();
    set(CURLOPT_NOPROXY, directHosts.c_str());
    set(CURLOPT_USERAGENT, ("Larkmoor/" + Device::AppVersion()).c_str());
    set(CURLOPT_URL, request.url.c_str());
    // Zero would bring curl's own limit back.
    set(CURLOPT_CONNECTTIMEOUT_MS,
        request.connectSeconds > 0 ? long(std::ceil(request.connectSeconds * 1000)) : 1'000'000'000L);
    set(CURLOPT_TIMEOUT_MS, long(std::ceil(std::max(0.0, request.totalSeconds) * 1000)));
    set(CURLOPT_HEADERFUNCTION, &TakeHeader);
    set(CURLOPT_HEADERDATA, &transfer);
    set(CURLOPT_WRITEFUNCTION, &TakeBody);
    set(CURLOPT_WRITEDATA, &transfer);
    // Requests that want cookies share one jar, which lives as long as the worker. The others
    // neither send nor store any.
    if (request.cookies) {
      set(CURLOPT_SHARE, cookies_);
      set(CURLOPT_COOKIEFILE, "");
    }

    std::string range;
    // A negative last byte means to the end: 500 and -1 give "500-", while 0 and 99 give "0-99".
    if (request.firstByte > 0 || request.lastByte >= 0) {
      range = std::to_string(request.firstByte) + "-";
      if (request.lastByte >= 0) range += std::to_string(request.lastByte);
      set(CURLOPT_RANGE, range.c_str());
    }
    if (request.method == HttpMethod::Head) set(CURLOPT_NOBODY, 1L);
    if (request.method == HttpMethod::Post) {
      set(CURLOPT_POST, 1L);
      set(CURLOPT_POSTFIELDS, request.body.data());
      set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
      Add(transfer.headers, "Expect:");  // no round trip to ask whether the body may come
      // Without this curl would call the body a web form.
      if (!Find(request.headers, "Content-Type")) Add(transfer.headers, "Content-Type: application/octet-stream");
    }
    if (!request.cache) Add(transfer.headers, "Cache-Control: no-cache");
    bool clean = true;
    for (const auto& [name, value] : request.headers) {
      clean = clean && OneLine(name) && OneLine(value);
      // Curl takes "Name:" as a wish to leave the header out; "Name;" sends it with no value.
      Add(transfer.headers, value.empty() ? name + ";" : name + ": " + value);
    }
    set(CURLOPT_HTTPHEADER, transfer.headers.get());

    // Must come before Finish below, which ends in Remove and looks the transfer up here.
    running_[transfer.id] = std::move(owned);
    if (clean) {
      curl_multi_add_handle(multi_, easy);
    } else {
      std::strcpy(transfer.error, "a header has a line break");
      // Takes the usual way out, so that the caller still gets onEnd, though nothing was sent.
      Finish(easy, CURLE_BAD_FUNCTION_ARGUMENT);
    }
  }

  // Curl calls this with one whole line at a time. Any return other than size would break the
  // transfer off.
  static size_t TakeHeader(char* bytes, size_t, size_t size, void* data) {
    Transfer& transfer = *static_cast<Transfer*>(data);
    std::string_view line(bytes, size);
    while (!line.empty() && (line.back() == '\n' || line.back() == '\r')) line.remove_suffix(1);
    if (line.starts_with("HTTP/")) transfer.reply.headers.clear();  // what came before was a redirect's
    const size_t colon = line.find(':');
    if (colon == line.npos || line.starts_with("HTTP/")) return size;
    // With nothing after the colon the search gives npos, which min turns into the end of the line
    // and so an empty value.
    const size_t value = std::min(line.find_first_not_of(" \t", colon + 1), line.size());
    transfer.reply.headers.emplace_back(line.substr(0, colon), line.substr(value));
    return size;
  }

  static size_t TakeBody(char* bytes, size_t, size_t size, void* data) {
    Transfer& transfer = *static_cast<Transfer*>(data);
    if (transfer.inBlocks) {
      // At least 1, since blocks of 0 bytes would never use up the buffer.
      const size_t whole = std::max<size_t>(1, transfer.request.blockBytes);
      transfer.block.append(bytes, size);
      // With blocks of 4, pieces of 3 and 6 bytes give two blocks and leave 1 byte, which waits
      // for more or for Finish.
      while (transfer.block.size() >= whole) {
        std::string rest = transfer.block.substr(whole);
        transfer.block.resize(whole);
        transfer.worker->PostBlock(transfer);
        transfer.block = std::move(rest);
      }
      return size;
    }
    if (transfer.reply.body.size() + size > transfer.request.mostBytes) {
      transfer.reply.error = "the body is too long";
      // Taking fewer bytes than offered makes curl end the transfer with a write error; Finish
      // keeps the message set here.
      return 0;
    }
    transfer.reply.body.append(bytes, size);
    return size;
  }

  static int Status(const Transfer& transfer) {
    long status = 200;  // a local file has none
    if (!transfer.local) curl_easy_getinfo(transfer.easy.get(), CURLINFO_RESPONSE_CODE, &status);
    return int(status);
  }

  void PostBlock(Transfer& transfer) {
    // Made at the first block, when the headers are in, and then shared by all blocks, so they
    // aren't copied each time.
    if (!transfer.head) {
      transfer.reply.status = Status(transfer);
      transfer.head = std::make_shared<HttpReply>(transfer.reply);
    }
    PostToMain([waiting = waiting_, id = transfer.id, head = transfer.head, block = std::move(transfer.block)] {
      // Looked up on the main thread at the time of the call, so blocks still queued when a
      // request is aborted are dropped.
      const auto found = waiting->find(id);
      if (found == waiting->end()) return;
      const auto onBlock = found->second.onBlock;  // a copy: it may abort its own request
      onBlock(*head, block);
    });
  }

  void PostEnd(Transfer& transfer) {
    PostToMain([waiting = waiting_, id = transfer.id, reply = std::move(transfer.reply)] {
      // Taken out before the call, so onEnd runs once and is free to start or abort other
      // requests.
      if (const auto ended = waiting->extract(id)) ended.mapped().onEnd(reply);
    });
  }

  void Finish(CURL* easy, CURLcode result) {
    Transfer* transfer = nullptr;
    // The pointer that Begin stored as CURLOPT_PRIVATE leads from curl's handle back to the
    // transfer.
    curl_easy_getinfo(easy, CURLINFO_PRIVATE, &transfer);
    HttpReply& reply = transfer->reply;
    curl_off_t connected = 0;
    curl_easy_getinfo(easy, CURLINFO_PRETRANSFER_TIME_T, &connected);
    // A local file that couldn't be read has status 0, as Status would report 200.
    reply.status = result == CURLE_OK || !transfer->local ? Status(*transfer) : 0;
    if (result == CURLE_OPERATION_TIMEDOUT) {
      // The time stays 0 if the connection never became ready to send, which tells the two
      // timeouts apart.
      reply.end = connected ? HttpEnd::Timeout : HttpEnd::ConnectTimeout;
    } else if (result != CURLE_OK) {
      reply.end = HttpEnd::Error;
    }
    // The most exact text wins: one set by TakeBody, then curl's detailed message, then the
    // general one for the code.
    if (result != CURLE_OK && reply.error.empty())
      reply.error = *transfer->error ? transfer->error : curl_easy_strerror(result);
    if (!transfer->block.empty()) PostBlock(*transfer);  // also after a failure: a download goes on from there
    PostEnd(*transfer);
    // Last, because it frees the transfer, and because busy_ may fall only when the end has been
    // posted.
    Remove(transfer->id);
  }

  // An id that is unknown or already finished is ignored, so busy_ goes down once for each
  // transfer.
  void Remove(HttpId id) {
    const auto found = running_.find(id);
    if (found == running_.end()) return;
    // A handle must leave multi_ before it is freed, which the erase does.
    curl_multi_remove_handle(multi_, found->second->easy.get());
    running_.erase(found);
    std::lock_guard lock(guard_);
    if (--busy_ == 0) idle_.notify_all();
  }

  // Posted closures hold it too, so the map outlives the client if they run later. The worker's
  // thread copies the pointer but doesn't look into the map.
  const std::shared_ptr<WaitingById> waiting_;
  CURLM* multi_;
  CURLSH* cookies_;
  std::unordered_map<HttpId, std::unique_ptr<Transfer>> running_;

  // Guards starts_, aborts_, busy_ and stop_. running_ needs no lock, as only the worker's thread
  // uses it.
  std::mutex guard_;
  std::condition_variable idle_;
  std::vector<std::unique_ptr<Transfer>> starts_;
  std::vector<HttpId> aborts_;
  int busy_ = 0;
  bool stop_ = false;
  std::thread thread_;
};

HttpClient& HttpClient::Shared() {
  static HttpClient shared;
  return shared;
}

HttpClient::HttpClient() : waiting_(std::make_shared<WaitingById>()), worker_(std::make_unique<Worker>(waiting_)) {}

// Each Abort takes one entry out, so the loop ends, and every waiting request has its aborted end
// posted.
HttpClient::~HttpClient() {
  while (!waiting_->empty()) Abort(waiting_->begin()->first);
}

HttpId HttpClient::Start(HttpRequest request, bool local) {
  const HttpId id = ++last_;
  auto transfer = std::make_unique<Worker::Transfer>();
  transfer->id = id;
  transfer->local = local;
  // Noted before the callbacks are moved out of the request. They stay in the map, so the worker's
  // thread never destroys them.
  transfer->inBlocks = bool(request.onBlock);
  (*waiting_)[id] = {std::exchange(request.onEnd, nullptr), std::exchange(request.onBlock, nullptr)};
  transfer->request = std::move(request);
  worker_->Start(std::move(transfer));
  return id;
}

HttpId HttpClient::Send(HttpRequest request) { return Start(std::move(request), false); }

HttpId HttpClient::ReadFile(std::string fileUrl, Callback<const HttpReply&> onEnd) {
  // As a local transfer it may use only the file protocol and follows no redirects.
  return Start({.url = std::move(fileUrl), .onEnd = std::move(onEnd)}, true);
}

void HttpClient::Abort(HttpId id) {
  const auto aborted = waiting_->extract(id);
  // Already ended or aborted: there is nobody left to tell.
  if (!aborted) return;
  worker_->Abort(id);
  // Posted, not called, so onEnd never runs inside the caller's own Abort.
  PostToMain([onEnd = aborted.mapped().onEnd] { onEnd({.end = HttpEnd::Aborted, .error = "aborted"}); });
}

bool HttpClient::WaitUntilIdle(double seconds) { return worker_->WaitUntilIdle(seconds); }

}  // namespace engine
