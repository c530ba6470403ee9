/*
 * Supplies the top entries of the inspector's tree: the save, the config tables, the room manager,
 * what lies below the UI root, and the clock. Each lambda builds its items when it is called; what
 * has an address is pointed at and edited in place, the rest is read once and set through a
 * function. The rows of a table are made only when its children are asked for, so listing the
 * tables stays cheap.
 */
#include "engine/render/Texture.h"
#include "game/config/ConfigModule.h"
#include "game/core/Format.h"
#include "game/debug/inspector/InspectorItem.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomGraphic.h"
#include "game/home/rooms/RoomManager.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIRoot.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using namespace Inspected;

// The save notices no change that is made through its types' tables.
template <class Root>
InspectorItem SaveRoot() {
  const std::string name(Root::RecordName_());
  // The record's own name is looked up among the fields of SaveTree to get its type, so each Root
  // needs a field there of exactly that name.
  return Value(name, {*TypeOf<SaveTree>().FindField(name)->type, &StorageManager::Instance().GetStorage<Root>()},
               [] { StorageChanges::Count(Force::Local); });
}

InspectorItem TableItem(const AnyConfigTable& table) {
  // The table is captured by reference and must outlive the item.
  return {.name = table.Key(),
          .text = Format("Count: {0}", table.Count()),
          .children =
              [&table] {
                InspectorItems rows;
                for (size_t i = 0; i < table.Count(); ++i) {
                  const ConstValueRef row = table.Row(i);
                  const Field& id = row.type->fields.front();
                  // The row's first field names it, so a row with the id 205 appears as "205".
                  // ValueRef wants a pointer that can be written through, hence the cast.
                  rows.push_back(Value(GetText(ConstValueRef(*id.type, id.In(row.data))),
                                       {*row.type, const_cast<void*>(row.data)}));
                }
                return rows;
              },
          .isCollection = true};
}

}  // namespace

REGISTER(InspectorRoot, "Save", [] {
  return InspectorItems{SaveRoot<StorageCommon>(), SaveRoot<StorageHotel>(), SaveRoot<StorageHome>()};
});

REGISTER(InspectorRoot, "Tables", [] {
  InspectorItems tables;
  for (const ConfigModule* module : ConfigModule::All()) {
    for (const AnyConfigTable* table : module->Tables()) tables.push_back(TableItem(*table));
  }
  return tables;
});

REGISTER(InspectorRoot, "RoomManager", [] {
  RoomManager& rooms = RoomManager::Instance();
  // The first is edited in place through its address; the second comes from a getter and has no
  // setter, so it stays a label.
  InspectorItems items{Value("LastEnterRoomId", rooms.LastEnterRoomId),
                       Property("CurrentStorageRoomId", rooms.GetCurrentStorageRoomId())};
  Room* room = rooms.CurrentInRoom();
  if (!room) return items;
  items.push_back(Property("CurrentInRoom", room->Id()));
  items.push_back(Property("IsComplete", room->IsComplete()));
  items.push_back(Property("OwnNodeCount", room->OwnNodeCount()));
  items.push_back(Object("Graphic", room->Graphic() ? &room->Graphic()->Object() : nullptr));
  return items;
});

REGISTER(InspectorRoot, "UIManager", [] {
  InspectorItems windows;
  for (const auto& object : UIRoot::Instance().mRoot->Children()) {
    const auto window = object->Get<UIWindow>();
    windows.push_back(Object(window ? window->WindowName() : object->Name(), object));
  }
  return windows;
});

REGISTER(InspectorRoot, "Screen", [] {
  Clock& clock = GameClock();
  return InspectorItems{Property("frame rate", clock.FrameRate(), [&clock](int rate) { clock.SetFrameRate(rate); }),
                        Property("time scale", clock.Scale(), [&clock](float scale) { clock.SetScale(scale); })};
});

}  // namespace larkmoor
