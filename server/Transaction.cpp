#include "server/Transaction.h"

#include "server/Schema.h"

namespace larkmoor::server {

Database& Transaction::Begun() {
  if (turn_) return *shared_.db;
  turn_ = std::unique_lock(shared_.turn);
  try {
    if (!shared_.db) shared_.db = Schema::Open(shared_.file, shared_.renews);
    shared_.db->Run("BEGIN IMMEDIATE");
  } catch (...) {
    turn_ = {};
    throw;
  }
  return *shared_.db;
}

void Transaction::Keep() {
  if (!turn_) return;
  shared_.db->Run("COMMIT");  // if that fails, the end undoes all
  turn_ = {};
}

void Transaction::End() {
  if (!turn_) return;
  shared_.db->Undo();
  turn_ = {};
}

}  // namespace larkmoor::server
