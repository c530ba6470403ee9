#pragma once
#include "engine/types/Values.h"

// Puts something into every field, and so many entries into every list and map.
inline void FillSave(engine::ValueRef value, int entries) {
  using namespace engine;
  const Type& type = *value.type;
  switch (type.kind) {
    case Kind::Record:
      for (const Field& field : type.fields) FillSave({*field.type, field.In(value.data)}, entries);
      return;
    case Kind::List:
      for (int i = 0; i < entries; ++i) FillSave({*type.item, type.list->append(value.data)}, entries);
      return;
    case Kind::Map:
      for (int i = 0; i < entries; ++i) FillSave(AddEntry(value, std::to_string(1000 - i)), entries);
      return;
    case Kind::String:
      *value.As<std::string>() = "text";
      return;
    default:
      SetNumber(value, 1);
  }
}
