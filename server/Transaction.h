#pragma once
#include <atomic>
#include <future>
#include <memory>
#include <mutex>

#include "server/Database.h"

namespace larkmoor::server {

// The one database, and whose turn it is. It is opened by the first who wants it: the game's start needn't wait.
//
// Bringing something to the disk takes longer than all else. So requests whose turns follow each other share a round:
// the last of them, behind whom nobody waits, commits what all have done.
class SharedDatabase {
 public:
  SharedDatabase(std::filesystem::path file, bool renews) : file_(std::move(file)), renews_(renews) {}

 private:
  friend class Transaction;

  struct Round {
    int64_t before;  // Database::Changes
    int turns = 0;
    std::promise<void> commit = {};
    std::shared_future<void> committed = commit.get_future().share();  // or why not
  };

  void Join();
  void Leave();
  void Commit();

  const std::filesystem::path file_;
  const bool renews_;
  std::atomic<int> waiting_ = 0;  // for their turn
  std::mutex turn_;
  std::unique_ptr<Database> db_;  // this and the next: for whoever has the turn
  std::unique_ptr<Round> round_;
};

// How a request gets at the database. From its first statement on it has the only turn; what it does from there is on
// the disk when Keep returns, or else undone. Whatever takes long belongs before the first statement, or behind a Keep.
class Transaction {
 public:
  explicit Transaction(SharedDatabase& shared) : shared_(shared) {}
  Transaction(const Transaction&) = delete;
  ~Transaction() { Undo(); }

  template <class... Values>
  std::vector<Database::Row> Run(Sql sql, const Values&... values) {
    return Begun().Run(sql, values...);
  }
  template <class... Values>
  std::optional<Database::Row> First(Sql sql, const Values&... values) {
    return Begun().First(sql, values...);
  }

  bool HasChanges() const;  // that are neither kept nor undone

  // Each lets others have their turn; the next statement begins anew.
  void Keep();  // throws if it can't
  void Undo();

 private:
  Database& Begun();

  SharedDatabase& shared_;
  std::unique_lock<std::mutex> turn_;
  int64_t before_ = 0;  // Database::Changes
};

}  // namespace larkmoor::server
