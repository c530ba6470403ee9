#include "server/Transaction.h"

#include "server/Schema.h"

namespace larkmoor::server {
namespace {

constexpr int MostTurns = 100;  // in a round, so that a crowd of readers keeps nobody from the disk

}  // namespace

void SharedDatabase::Join() {
  if (!db_) db_ = Schema::Open(file_, renews_);
  if (!round_) {
    db_->Run("BEGIN IMMEDIATE");
    round_ = std::make_unique<Round>(db_->Changes());
  }
  db_->Run("SAVEPOINT request");
}

void SharedDatabase::Leave() {
  if (round_ && (waiting_ == 0 || ++round_->turns == MostTurns || !db_->InTransaction())) Commit();
}

void SharedDatabase::Commit() {
  const auto round = std::move(round_);
  try {
    db_->Run("COMMIT");
    round->commit.set_value();
  } catch (...) {
    db_->Undo();
    round->commit.set_exception(std::current_exception());
  }
}

Database& Transaction::Begun() {
  if (turn_) return *shared_.db_;
  ++shared_.waiting_;
  turn_ = std::unique_lock(shared_.turn_);
  --shared_.waiting_;
  try {
    shared_.Join();
  } catch (...) {
    shared_.Leave();
    turn_ = {};
    throw;
  }
  before_ = shared_.db_->Changes();
  return *shared_.db_;
}

bool Transaction::HasChanges() const { return turn_ && shared_.db_->Changes() != before_; }

// Whoever has only read waits, too, if there are changes in the round: an answer must not tell of what may yet be lost.
void Transaction::Keep() {
  if (!turn_) return;
  shared_.db_->Run("RELEASE request");
  const bool waits = shared_.db_->Changes() != shared_.round_->before;
  const auto committed = shared_.round_->committed;
  shared_.Leave();
  turn_ = {};
  if (waits) committed.get();
}

void Transaction::Undo() {
  if (!turn_) return;
  try {
    shared_.db_->Run("ROLLBACK TO request");
    shared_.db_->Run("RELEASE request");
  } catch (const std::exception&) {
    shared_.db_->Undo();  // then the whole round is lost, and all who are in it hear of that
  }
  shared_.Leave();
  turn_ = {};
}

}  // namespace larkmoor::server
