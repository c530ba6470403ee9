#include "server/Schema.h"

#include "engine/core/Log.h"
#include "server/Club.h"
#include "server/DeviceIds.h"

namespace larkmoor::server {
namespace {

// How an older server.db becomes what the tables say today. Each step is done once, in this order; add new ones behind.
constexpr void (*Steps[])(Database&) = {
    [](Database& db) {
      db.Run("ALTER TABLE sessions ADD COLUMN device TEXT NOT NULL DEFAULT ''");
      db.Run("ALTER TABLE social ADD COLUMN password TEXT NOT NULL DEFAULT ''");
      db.Run("ALTER TABLE social ADD COLUMN tries INTEGER NOT NULL DEFAULT 0");
      db.Run("ALTER TABLE social ADD COLUMN tried INTEGER NOT NULL DEFAULT 0");
    },
    DeviceIds::HideStored,
    Club::NoteIds,
    Club::RemoveUseless,
};

SERVER_TABLE("CREATE TABLE IF NOT EXISTS steps (done INTEGER PRIMARY KEY)");

std::string FaultOf(const std::filesystem::path& file) try {
  const std::string found = Database(file).First("PRAGMA quick_check(1)")->Text(0);
  return found == "ok" ? "" : found;
} catch (const Database::Damaged& failure) {
  return failure.what();
}

void PutAsideIfDamaged(const std::filesystem::path& file) {
  const std::string fault = FaultOf(file);
  if (fault.empty()) return;
  engine::Log::Warning(file.string() + " is damaged and begun anew, the old one is kept beside it: " + fault);
  std::error_code ignored;
  for (const char* part : {"", "-wal", "-shm"})
    std::filesystem::rename(file.string() + part, file.string() + ".broken" + part, ignored);
}

}  // namespace

std::vector<Sql>& Schema::Tables() {
  static std::vector<Sql> all;
  return all;
}

std::unique_ptr<Database> Schema::Open(const std::filesystem::path& file, bool renew) {
  if (renew) PutAsideIfDamaged(file);
  auto db = std::make_unique<Database>(file);
  db->Run("BEGIN IMMEDIATE");
  const bool fresh = !db->First("SELECT 1 FROM sqlite_master WHERE name = 'sessions'");
  for (const Sql& table : Tables()) db->Run(table);
  const int64_t done = db->First("SELECT count(*) FROM steps")->Number(0);
  for (int64_t step = done; step < std::ssize(Steps); ++step) {
    if (!fresh) Steps[step](*db);
    db->Run("INSERT INTO steps VALUES (?)", step);
  }
  db->Run("COMMIT");
  if (done < std::ssize(Steps)) db->Run("PRAGMA wal_checkpoint(TRUNCATE)");  // or the file would keep what was hidden
  return db;
}

}  // namespace larkmoor::server
