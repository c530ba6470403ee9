#pragma once
#include <functional>
#include <map>

#include "engine/types/Json.h"
#include "engine/types/Wire.h"
#include "game/sdk/protocol/APIConfig.h"
#include "game/sdk/protocol/ErrorCode.h"
#include "server/Schema.h"
#include "server/Settings.h"
#include "server/Transaction.h"
#include "server/http/HttpServer.h"

// How the server learns to answer a request. Its path, and whether it needs a login, stand in APIConfig.
//
//   SERVER_TABLE("CREATE TABLE IF NOT EXISTS mails (player INTEGER, title TEXT)");
//
//   Outcome ListMail(Call& call, const CListMail& request, SListMail& reply) {
//     for (const auto& row : call.db.Run("SELECT title FROM mails WHERE player = ?", call.player)) ...
//     return {};
//   }
//   ROUTE(ListMail);
//
// Each request is a transaction, from its first statement on: one that is refused, or throws, changes nothing. What it
// calls may throw an Outcome, too, and so refuse it.
//
// What comes by GET, from browsers too, is a page: all that lies below one path. It has no login.
//
//   Reply Share(Call& call, std::string_view rest) { return {.body = ..., .type = "text/html; charset=utf-8"}; }
//   PAGE("/share/", Share);
#define ROUTE(answer) [[maybe_unused]] static const bool route##answer = ::larkmoor::server::Routes::Add(answer)
#define PAGE(path, answer)                          \
  [[maybe_unused]] static const bool page##answer = \
      (::larkmoor::server::Routes::Pages().push_back({path, answer}), true)

namespace larkmoor::server {

struct Outcome {
  ErrorCode code = ErrorCode::Success;
  std::string message;  // never what the request held
};

struct Call {
  Transaction& db;
  const Settings& settings;
  int64_t now;  // milliseconds since 1970

  int64_t player = 0;        // whose token came; 0 only where no login is needed
  std::string session = {};  // and of which login
  std::string sender = {};   // the address that it comes from; empty if a proxy doesn't tell

  std::map<std::string, std::string> query = {};  // of a page: what its address asks for, by whomever it was written

  // What the operator has written into content/server/NAME.json, as it is now. Throws if that is missing or broken.
  template <class Record>
  Record Read(std::string_view name) const {
    Record record;
    if (!Fill(record, File(name), name)) throw std::runtime_error(std::string(name) + ".json can't be used");
    return record;
  }
  // The same for a file that is a list, or has one. A broken row is named in the log, and harms no other.
  template <class Row>
  std::vector<Row> ReadRows(std::string_view name) const {
    std::vector<Row> rows;
    for (const engine::Json& json : RowsOf(name)) {
      if (!Fill(rows.emplace_back(), json, name)) rows.pop_back();
    }
    return rows;
  }
  const std::filesystem::path& Folder() const { return settings.content; }  // of those files

 private:
  engine::Json File(std::string_view name) const;
  engine::Json::Array RowsOf(std::string_view name) const;
  static bool Fill(engine::ValueRef record, const engine::Json& json, std::string_view name);
};

// A request that has been read, and what becomes of it. Only Answer uses the database.
class Request {
 public:
  virtual ~Request() = default;
  virtual Outcome Answer(Call& call) = 0;
  virtual std::string ReplyBytes() const = 0;
};

struct Route {
  std::string_view name;  // the request's
  const APIEntry* entry;
  std::function<std::unique_ptr<Request>(std::string_view bytes)> read;  // none if they are damaged
};

struct Page {
  std::string_view path;  // "/share/"
  Reply (*answer)(Call&, std::string_view rest);
};

namespace Routes {

std::vector<Route>& All();
std::vector<Page>& Pages();

template <class Message>
using Answerer = Outcome (*)(Call&, const Message&, typename Message::Reply&);

template <class Message>
class RequestOf : public Request {
 public:
  explicit RequestOf(Answerer<Message> answer) : answer_(answer) {}
  bool Read(std::string_view bytes) { return engine::FromWire(message_, bytes); }
  Outcome Answer(Call& call) override { return answer_(call, message_, reply_); }
  std::string ReplyBytes() const override { return engine::ToWire(reply_); }

 private:
  const Answerer<Message> answer_;
  Message message_;
  typename Message::Reply reply_;
};

template <class Message>
bool Add(Outcome (*answer)(Call&, const Message&, typename Message::Reply&)) {
  const APIEntry* entry = APIConfig::Find(Message::RecordName_());
  if (!entry) throw std::logic_error(std::string(Message::RecordName_()) + " has no row in APIConfig");
  All().push_back({Message::RecordName_(), entry, [answer](std::string_view bytes) {
                     auto request = std::make_unique<RequestOf<Message>>(answer);
                     return request->Read(bytes) ? std::move(request) : nullptr;
                   }});
  return true;
}

}  // namespace Routes

}  // namespace larkmoor::server
