/*
 * Keeps the registered record types in one map from name to type and factory, sorted by name.
 */
#include "engine/types/TypeRegistry.h"

#include "engine/core/Log.h"

namespace engine {

namespace {

std::map<std::string_view, TypeRegistry::Entry>& Entries() {
  // Made on first use, because REGISTER_TYPE calls in from static initializers whose order across
  // source files is not fixed.
  static std::map<std::string_view, TypeRegistry::Entry> entries;
  return entries;
}

}  // namespace

bool TypeRegistry::Add(Entry entry) {
  // A name already taken keeps its first entry; the later one is logged and dropped.
  bool added = Entries().emplace(entry.type->name, entry).second;
  if (!added) Log::Error("Two record types are registered as " + std::string(entry.type->name));
  return added;
}

const TypeRegistry::Entry* TypeRegistry::FindEntry(std::string_view name) {
  auto found = Entries().find(name);
  return found == Entries().end() ? nullptr : &found->second;
}

const Type* TypeRegistry::Find(std::string_view name) {
  const Entry* entry = FindEntry(name);
  return entry ? entry->type : nullptr;
}

std::vector<const Type*> TypeRegistry::All() {
  std::vector<const Type*> types;
  for (const auto& [name, entry] : Entries()) types.push_back(entry.type);
  return types;
}

}  // namespace engine
