#pragma once
#include <functional>

#include "engine/types/Wire.h"
#include "game/sdk/protocol/APIConfig.h"
#include "game/sdk/protocol/ErrorCode.h"
#include "server/Database.h"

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
// Requests are answered one at a time, and each is a transaction: one that is refused, or throws, changes nothing.
#define ROUTE(answer) [[maybe_unused]] static const bool route##answer = ::larkmoor::server::Routes::Add(answer)
#define SERVER_TABLE(sql) SERVER_TABLE_IN(__LINE__, sql)

#define SERVER_TABLE_IN(line, sql) SERVER_TABLE_AS(line, sql)
#define SERVER_TABLE_AS(line, sql) \
  [[maybe_unused]] static const bool table##line = (::larkmoor::server::Routes::Tables().push_back(sql), true)

namespace larkmoor::server {

struct Outcome {
  ErrorCode code = ErrorCode::Success;
  std::string message;  // never what the request held
};

struct Call {
  Database& db;
  int64_t now;  // milliseconds since 1970
  std::string_view secret;
  const std::filesystem::path& content;
  int64_t player = 0;  // whose token came; 0 only where no login is needed

  // What the operator has written into content/server/NAME.json, as it is now. Throws if that is missing or broken.
  template <class Record>
  Record Read(std::string_view name) const {
    Record record;
    ReadInto(record, name);
    return record;
  }
  void ReadInto(engine::ValueRef record, std::string_view name) const;
  std::filesystem::path Folder() const;  // of those files
};

struct Route {
  std::string_view name;  // the request's
  const APIEntry* entry;
  std::function<Outcome(Call&, std::string_view request, std::string& reply)> answer;
};

namespace Routes {

std::vector<Route>& All();
std::vector<Sql>& Tables();

template <class Request>
bool Add(Outcome (*answer)(Call&, const Request&, typename Request::Reply&)) {
  const auto inBytes = [answer](Call& call, std::string_view requestBytes, std::string& replyBytes) {
    Request request;
    if (!engine::FromWire(request, requestBytes)) return Outcome{ErrorCode::ParameterError, "the body is damaged"};
    typename Request::Reply reply;
    const Outcome outcome = answer(call, request, reply);
    replyBytes = engine::ToWire(reply);
    return outcome;
  };
  const APIEntry* entry = APIConfig::Find(Request::RecordName_());
  if (!entry) throw std::logic_error(std::string(Request::RecordName_()) + " has no row in APIConfig");
  All().push_back({Request::RecordName_(), entry, inBytes});
  return true;
}

}  // namespace Routes

}  // namespace larkmoor::server
