#pragma once
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/types/Type.h"

namespace larkmoor {

class ConfigModule;

// What can be done with a table whose rows are of any type.
class AnyConfigTable {
 public:
  AnyConfigTable(ConfigModule& module, std::string key);
  AnyConfigTable(const AnyConfigTable&) = delete;
  virtual ~AnyConfigTable() = default;

  const std::string& Key() const { return key_; }  // as in the file
  const ConfigModule& Module() const { return module_; }
  virtual size_t Count() const = 0;
  const engine::Type& RowType() const { return *incoming_.type->item; }
  virtual engine::ConstValueRef Row(size_t index) const = 0;
  engine::ConstValueRef FindRow(int id) const;  // by its first column

 protected:
  void Index();
  const void* Found(int id) const;

 private:
  friend ConfigModule;
  virtual void TakeIncoming() = 0;
  virtual void DropIncoming() = 0;

  const ConfigModule& module_;
  std::string key_;
  engine::ValueRef incoming_;  // the list that the module reads rows into
  std::unordered_map<int, size_t> places_;

  template <class>
  friend class ConfigTable;
};

// The rows of one table in the order of the file; none if the file lacks it. Rows never move: a pointer to one stays
// good even after newer rows have taken the place of all.
template <class Row_>
class ConfigTable : public AnyConfigTable {
 public:
  ConfigTable(ConfigModule& module, std::string key) : AnyConfigTable(module, std::move(key)) { incoming_ = next_; }

  auto begin() const { return rows_.begin(); }
  auto end() const { return rows_.end(); }
  size_t size() const { return rows_.size(); }
  bool empty() const { return rows_.empty(); }
  const Row_& operator[](size_t index) const { return rows_[index]; }

  // The first row with this id, which is its first column. None if there is none.
  const Row_* Find(int id) const { return static_cast<const Row_*>(Found(id)); }
  // By any other column: Find(&HotelUpgradeConfig::ItemId, 3).
  template <class Value>
  const Row_* Find(Value Row_::*column, const std::type_identity_t<Value>& value) const {
    for (const Row_& row : rows_) {
      if (row.*column == value) return &row;
    }
    return nullptr;
  }
  template <class Value>
  std::vector<const Row_*> FindAll(Value Row_::*column, const std::type_identity_t<Value>& value) const {
    std::vector<const Row_*> found;
    for (const Row_& row : rows_) {
      if (row.*column == value) found.push_back(&row);
    }
    return found;
  }

  void Replace(std::vector<Row_> rows) {
    replaced_.push_back(std::exchange(rows_, std::move(rows)));
    Index();
  }

  size_t Count() const override { return size(); }
  engine::ConstValueRef Row(size_t index) const override { return rows_[index]; }

 private:
  void TakeIncoming() override { Replace(std::exchange(next_, {})); }
  void DropIncoming() override { next_.clear(); }

  std::vector<Row_> rows_, next_;
  std::vector<std::vector<Row_>> replaced_;
};

}  // namespace larkmoor
