#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/types/Type.h"

namespace engine {

// Records by name, for what learns their names only while running: server messages, the inspector. One line beside the
// class's code enters it: REGISTER_TYPE(LevelRow).
class TypeRegistry {
 public:
  static const Type* Find(std::string_view name);  // none if unknown
  static std::vector<const Type*> All();           // by name

  // A new record, as the base class that the caller knows. None if the name is unknown or no such record's.
  template <class Base>
  static std::shared_ptr<Base> Make(std::string_view name) {
    const Entry* entry = FindEntry(name);
    if (!entry) return nullptr;
    std::shared_ptr<void> record = entry->make();
    auto* base = static_cast<Base*>(entry->type->As(TypeOf<Base>(), record.get()));
    return base ? std::shared_ptr<Base>(record, base) : nullptr;
  }

  struct Entry {
    const Type* type;
    std::shared_ptr<void> (*make)();
  };
  static bool Add(Entry entry);

 private:
  static const Entry* FindEntry(std::string_view name);
};

}  // namespace engine

#define REGISTER_TYPE(T)                                                        \
  [[maybe_unused]] static const bool registered##T = engine::TypeRegistry::Add( \
      {&engine::TypeOf<T>(), []() -> std::shared_ptr<void> { return std::make_shared<T>(); }});
