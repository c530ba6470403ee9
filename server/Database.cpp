#include "server/Database.h"

#include <sqlite3.h>
#include <sys/stat.h>

namespace larkmoor::server {
namespace {

constexpr int LongestWait = 5000;  // milliseconds, for an operator who has the file open

}  // namespace

Database::Database(const std::filesystem::path& file) : file_(file) {
  std::filesystem::create_directories(file.parent_path());
  mknod(file.c_str(), S_IFREG | S_IRUSR | S_IWUSR, 0);  // unless it is there; SQLite would let everybody read it
  try {
    Check(sqlite3_open(file.c_str(), &db_));
    sqlite3_busy_timeout(db_, LongestWait);
    Run("PRAGMA journal_mode = WAL");
    Run("PRAGMA synchronous = FULL");
  } catch (...) {
    sqlite3_close(db_);
    throw;
  }
}

Database::~Database() { sqlite3_close(db_); }

bool Database::InTransaction() const { return !sqlite3_get_autocommit(db_); }

void Database::Undo() {
  if (InTransaction()) sqlite3_exec(db_, "ROLLBACK", nullptr, nullptr, nullptr);
}

int64_t Database::Changes() const { return sqlite3_total_changes64(db_); }

std::vector<Database::Row> Database::RunWith(Sql sql, std::initializer_list<Value> values) {
  sqlite3_stmt* statement = nullptr;
  Check(sqlite3_prepare_v2(db_, sql.text, -1, &statement, nullptr));
  const std::unique_ptr<sqlite3_stmt, int (*)(sqlite3_stmt*)> owner(statement, sqlite3_finalize);
  int place = 0;
  for (const Value& value : values) {
    const auto* text = std::get_if<std::string_view>(&value);
    Check(text ? sqlite3_bind_text(statement, ++place, text->empty() ? "" : text->data(), int(text->size()), nullptr)
               : sqlite3_bind_int64(statement, ++place, std::get<int64_t>(value)));
  }
  std::vector<Row> rows;
  int result;
  while ((result = sqlite3_step(statement)) == SQLITE_ROW) {
    Row& row = rows.emplace_back();
    for (int i = 0; i < sqlite3_column_count(statement); ++i) {
      const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, i));
      row.columns.emplace_back(text ? text : "", sqlite3_column_bytes(statement, i));
    }
  }
  Check(result);
  return rows;
}

void Database::Check(int result) const {
  if (result == SQLITE_OK || result == SQLITE_DONE) return;
  const std::string fault = file_ + ": " + sqlite3_errmsg(db_);
  const int kind = result & 0xFF;
  if (kind == SQLITE_CORRUPT || kind == SQLITE_NOTADB) throw Damaged(fault);
  throw std::runtime_error(fault);
}

}  // namespace larkmoor::server
