#pragma once
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/core/Callback.h"

namespace engine {

enum class HttpMethod { Get, Head, Post };
enum class HttpEnd { Finished, Error, Aborted, ConnectTimeout, Timeout };
using HttpHeaders = std::vector<std::pair<std::string, std::string>>;
using HttpId = uint64_t;  // 0 is no request

struct HttpReply {
  HttpEnd end = HttpEnd::Finished;  // Finished with any status: 404 is an answer, too
  int status = 0;
  HttpHeaders headers;  // as they came, repeated ones included
  std::string body;     // empty if it went to onBlock
  std::string error;    // why it didn't finish, for the log

  bool Ok() const { return end == HttpEnd::Finished && status >= 200 && status < 300; }
  std::string_view Header(std::string_view name) const;  // the first of that name in any case; empty if there is none
};

struct HttpRequest {
  std::string url;
  HttpMethod method = HttpMethod::Get;
  HttpHeaders headers;
  std::string body;                               // for Post
  int64_t firstByte = 0, lastByte = -1;           // the part wanted; -1 is the end
  double connectSeconds = 10, totalSeconds = 30;  // 0 waits for ever
  bool cookies = true;                            // keep the server's cookies while the game runs, and send them
  bool cache = true;                              // false asks servers on the way for a fresh copy
  bool redirects = true;                          // false: one is the answer
  size_t mostBytes = 64 << 20;                    // a longer body is an error, unless it goes to onBlock

  Callback<const HttpReply&> onEnd;  // exactly once, also after Abort
  // Takes the body in blocks of `blockBytes`, the last one shorter. The reply has its status and headers by then.
  Callback<const HttpReply&, std::string_view> onBlock;
  size_t blockBytes = 1 << 20;
};

// Requests run side by side on a thread of their own. Call it on the main thread; callbacks come there too, in a later
// frame, never inside a call of this class.
class HttpClient {
 public:
  static HttpClient& Shared();
  HttpClient();
  ~HttpClient();  // aborts what still runs

  HttpId Send(HttpRequest request);                                        // http and https only, redirects included
  HttpId ReadFile(std::string fileUrl, Callback<const HttpReply&> onEnd);  // "file:///..." on this machine

  // Its end is Aborted from now on, and no more blocks come. Harmless once it has ended.
  void Abort(HttpId id);

  // Blocks until no request is under way any more; RunPosted then calls back. For game time that runs faster than the
  // server's. False if `seconds` were not enough.
  bool WaitUntilIdle(double seconds);

 private:
  class Worker;
  struct Waiting {
    Callback<const HttpReply&> onEnd;
    Callback<const HttpReply&, std::string_view> onBlock;
  };
  using WaitingById = std::map<HttpId, Waiting>;  // for the main thread alone
  HttpId Start(HttpRequest request, bool local);

  HttpId last_ = 0;
  std::shared_ptr<WaitingById> waiting_;
  std::unique_ptr<Worker> worker_;
};

}  // namespace engine
