#pragma once
#include <cstdint>
#include <filesystem>
#include <initializer_list>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

struct sqlite3;

namespace larkmoor::server {

// A statement's text. It must be known to the compiler, so nothing that a player sends can become part of it.
struct Sql {
  consteval Sql(const char* text) : text(text) {}
  const char* text;
};

// An SQLite file that only its owner may read, for one thread at a time. Whatever fails throws.
//
//   if (const auto row = db.First("SELECT json, version FROM profiles WHERE player = ?", player)) row->Text(0);
class Database {
 public:
  struct Row {
    std::vector<std::string> columns;  // NULL is empty

    const std::string& Text(size_t column) const { return columns.at(column); }  // or bytes
    int64_t Number(size_t column) const { return Text(column).empty() ? 0 : std::stoll(Text(column)); }
  };

  struct Damaged : std::runtime_error {  // thrown if the file itself can't be right
    using std::runtime_error::runtime_error;
  };

  explicit Database(const std::filesystem::path& file);
  Database(const Database&) = delete;
  ~Database();

  template <class... Values>
  std::vector<Row> Run(Sql sql, const Values&... values) {
    return RunWith(sql, {Value(values)...});
  }
  template <class... Values>
  std::optional<Row> First(Sql sql, const Values&... values) {
    auto rows = Run(sql, values...);
    return rows.empty() ? std::nullopt : std::optional(std::move(rows.front()));
  }

  bool InTransaction() const;  // some failures end it
  void Undo();                 // the transaction, if there is one
  int64_t Changes() const;     // rows written since it was opened

 private:
  using Value = std::variant<int64_t, std::string_view>;
  std::vector<Row> RunWith(Sql sql, std::initializer_list<Value> values);
  void Check(int result) const;

  const std::string file_;
  sqlite3* db_ = nullptr;
};

}  // namespace larkmoor::server
