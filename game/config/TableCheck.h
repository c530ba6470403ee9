#pragma once
#include <algorithm>
#include <string>
#include <vector>

#include "game/config/ConfigTable.h"
#include "game/core/Registry.h"
#include "game/sdk/core/TableManager.h"

namespace larkmoor {

// The rules that the rows of some tables must keep. They stand beside those tables, and CheckConfigs asks them all:
//
//   CHECK_TABLES(Mail) {
//     Each(MailConfigManager::Instance().LetterList, [&](const Letter& letter) {
//       Text(letter.Title);
//       Rewards(letter.Reward, letter.Amount);
//     });
//   }
class TableCheck {
 public:
  std::vector<std::string> faults;

  // A player's game may still lack the pictures and windows of later hotels, and that is no fault of a table.
  static inline bool looksForFiles = true;
  // The server's tables may hold what only later games know.
  static inline bool mindsUnknown = true;

 protected:
  using Ids = std::vector<int>;

  // One of the home's tables, in the shape of the others.
  template <class Row>
  struct HomeTable : std::vector<Row> {
    HomeTable() : std::vector<Row>(TableManager::GetTable<Row>()) {}
    std::string Key() const { return TableManager::PathOf(engine::TypeOf<Row>().name) + ".json"; }
    const Row* Find(int id) const {
      const auto found = std::find_if(this->begin(), this->end(), [&](const Row& row) { return row.id == id; });
      return found == this->end() ? nullptr : &*found;
    }
  };

  // The rows of a table, one after the other; what is wrong with one is reported with its place.
  template <class Table, class Rules>
  void Each(const Table& table, Rules rules) {
    place_ = {NameOf(table)};
    for (const auto& row : table) {
      place_.row = row;
      ++place_.number;
      rules(row);
    }
    place_ = {};
  }

  void Need(bool right, const std::string& fault);

  // These must exist.
  template <class Table>
  void Id(const Table& table, int id) {
    Need(table.Find(id), table.Key() + " has no row " + std::to_string(id));
  }
  template <class Table>
  void EachId(const Table& table, const Ids& ids) {
    for (int id : ids) Id(table, id);
  }
  void Text(const std::string& key);
  void Picture(const std::string& name);
  void File(const std::string& path);
  void Window(const std::string& path) { File("ui/" + path + ".ui"); }
  void Figure(const std::string& name, const std::string& movement = "");
  void Sound(const std::string& name) { File("sounds/" + name + ".ogg"); }
  void Goods(int id);  // a thing for the wallet or the board
  void Rewards(const Ids& ids, const Ids& amounts);
  void Rewards(const std::string& text);  // "102,50;101,3"

  // Lists of the right length.
  template <class A, class B>
  void Alike(const std::string& what, const std::vector<A>& a, const std::vector<B>& b) {
    Need(a.size() == b.size(),
         what + " have " + std::to_string(a.size()) + " and " + std::to_string(b.size()) + " entries");
  }
  template <class T>
  void Range(const std::string& what, const std::vector<T>& range) {
    Need(range.size() == 2 && range[0] <= range[1], what + " must be [from, to]");
  }
  void Pair(const std::string& what, const Ids& pair) {
    Need(pair.empty() || pair.size() == 2, what + " needs two numbers");
  }
  template <class Row>
  void Weighted(const ConfigTable<Row>& table, const Ids& ids, const Ids& weights) {
    EachId(table, ids);
    Alike(table.Key() + " and their weights", ids, weights);
  }

  static std::string NameOf(const AnyConfigTable& table);
  template <class Row>
  static std::string NameOf(const HomeTable<Row>& table) {
    return table.Key();
  }

  // The row that is being looked at.
  struct {
    std::string table;
    size_t number = 0;
    engine::ConstValueRef row;
  } place_;
};

struct TableRules {
  std::string_view name;
  std::vector<std::string> (*faults)();
};

}  // namespace larkmoor

#define CHECK_TABLES(Name)          \
  namespace {                       \
  struct Name##Check : TableCheck { \
    void Run();                     \
  };                                \
  REGISTER(TableRules, #Name, [] {  \
    Name##Check check;              \
    check.Run();                    \
    return std::move(check.faults); \
  });                               \
  }                                 \
  void Name##Check::Run()
