#pragma once
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace larkmoor::server {

// A request that has come in whole.
struct Asked {
  std::string method, path;
  std::string body;
  bool tooLong = false;  // then the body is empty
  std::vector<std::pair<std::string, std::string>> headers;
  std::map<std::string, std::string> query;  // what follows the path's "?", decoded
  std::string sender;                        // where it comes from; empty if nobody knows

  std::string_view Header(std::string_view name) const;  // in any case; empty if there is none
  bool Has(std::string_view name) const;
};

// Either a body or a file, which is sent piece by piece, and in part if a range was asked for.
struct Reply {
  int status = 200;
  std::string body;
  std::filesystem::path file;
  std::string type = "application/octet-stream";
  std::vector<std::pair<std::string, std::string>> headers;
  int delay = 0;     // milliseconds until it leaves
  bool cut = false;  // nothing leaves: the connection ends
};

// Speaks HTTP on this machine, from its making until its end. One thread serves all connections, so that the slow ones
// hold up nobody; a few others run `answer`, for requests that are whole, and one at a time for each sender. Whoever
// has too many waiting gets status 503. Every connection has a deadline.
class HttpServer {
 public:
  struct Limits {
    size_t body;  // bytes
    int connections = 1000, downloads = 500;
    int receiving = 30, sending = 60, download = 600;  // seconds; a game goes on with a download that was cut off
  };

  using SenderOf = std::function<std::string(const Asked&)>;
  using Answer = std::function<Reply(const Asked&)>;

  HttpServer(int port, Limits limits, SenderOf senderOf, Answer answer);  // port 0: any that is free
  ~HttpServer();  // within a second or two: what is being answered is finished, and the rest gets status 503

  int Port() const;

 private:
  class Connections;
  std::unique_ptr<Connections> connections_;
};

}  // namespace larkmoor::server
