#pragma once
#include <string>
#include <vector>

#include "engine/types/Type.h"

namespace larkmoor {

// The tables of the home, a file each: GetTable<TableRoom_Node>() reads content/tables/home/room_node.json. It does so
// at every call; DataVisiter is there for looking things up. The file is a list of rows, or {"v": [...]} around it.
namespace TableManager {

std::string PathOf(std::string_view rowType);  // "tables/home/room_node"
void ReadRows(engine::ValueRef rows, std::string_view rowType);

template <class Row>
std::vector<Row> GetTable() {  // empty if there is no such file: not every table has rows
  std::vector<Row> rows;
  ReadRows(rows, engine::TypeOf<Row>().name);
  return rows;
}

}  // namespace TableManager

}  // namespace larkmoor
