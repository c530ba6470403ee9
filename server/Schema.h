#pragma once
#include <filesystem>
#include <memory>
#include <vector>

#include "server/Database.h"

// What lies in server.db. Each subject makes its own tables, beside the code that uses them:
//
//   SERVER_TABLE("CREATE TABLE IF NOT EXISTS mails (player INTEGER, title TEXT)");
//
// A table that players have already is changed by a step in Schema.cpp.
#define SERVER_TABLE(sql) SERVER_TABLE_IN(__COUNTER__, sql)

#define SERVER_TABLE_IN(number, sql) SERVER_TABLE_AS(number, sql)
#define SERVER_TABLE_AS(number, sql) \
  [[maybe_unused]] static const bool table##number = (::larkmoor::server::Schema::Tables().push_back(sql), true)

namespace larkmoor::server::Schema {

std::vector<Sql>& Tables();
// With all tables, as they are today. If it may renew the file, a damaged one is put aside.
std::unique_ptr<Database> Open(const std::filesystem::path& file, bool renew);

}  // namespace larkmoor::server::Schema
