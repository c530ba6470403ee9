#include "game/sdk/storage/StorageBase.h"

namespace larkmoor {

void StorageBase::ClearRecord(ValueRef record) {
  for (const Field& field : record.type->fields) {
    const ValueRef value(*field.type, field.In(record.data));
    switch (value.type->kind) {
      case Kind::Record:
        ClearRecord(value);
        continue;
      case Kind::Optional:
        ClearRecord({*value.type->item, value.type->optional->get(value.data)});
        continue;
      case Kind::List:
        value.type->list->clear(value.data);
        break;
      case Kind::Map:
        value.type->map->clear(value.data);
        break;
      case Kind::String: {
        auto& text = *static_cast<std::string*>(value.data);
        if (text.empty()) continue;
        text.clear();
        break;
      }
      default:
        if (GetNumber(value) == 0) continue;
        SetNumber(value, 0);
    }
    StorageChanges::Count(Force::Local);
  }
}

}  // namespace larkmoor
