#pragma once
#include <memory>
#include <mutex>

#include "server/Database.h"

namespace larkmoor::server {

// The one database, and whose turn it is. It is opened by the first who wants it: the game's start needn't wait.
struct SharedDatabase {
  const std::filesystem::path file;
  const bool renews;
  std::mutex turn;
  std::unique_ptr<Database> db;
};

// How a request gets at the database. From its first statement on it has the only turn; what it does from there is on
// the disk when Keep returns, or else undone. Whatever takes long belongs before the first statement, or behind a Keep.
class Transaction {
 public:
  explicit Transaction(SharedDatabase& shared) : shared_(shared) {}
  Transaction(const Transaction&) = delete;
  ~Transaction() { End(); }

  template <class... Values>
  std::vector<Database::Row> Run(Sql sql, const Values&... values) {
    return Begun().Run(sql, values...);
  }
  template <class... Values>
  std::optional<Database::Row> First(Sql sql, const Values&... values) {
    return Begun().First(sql, values...);
  }

  void Keep();  // and lets others have their turn; the next statement begins anew

 private:
  Database& Begun();
  void End();

  SharedDatabase& shared_;
  std::unique_lock<std::mutex> turn_;
};

}  // namespace larkmoor::server
