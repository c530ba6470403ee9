/*
 * Keeps named copies of the whole save and brings them back. Each copy lies under a key made from
 * its name, and a separate list holds the names in the order they were added; reading goes through
 * that list, so a copy that isn't in it won't be found by the menu. Every change writes the list
 * last, which also refreshes the menu. The entries at the end work through these functions, with
 * one restore entry for each readable snapshot.
 */
#include "game/debug/StorageSnapshots.h"

#include <algorithm>

#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/core/EventDispatcher.h"
#include "game/debug/DebugModel.h"
#include "game/flow/DebugCmdExecute.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/SaveTree.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

// The list's key and those of the snapshots share this beginning, by which ResetStorage spares
// them; a new key here must start with it as well.
constexpr char KeyBeginning[] = "cache_save_", ListKey[] = "cache_save_list";

std::string KeyOf(const std::string& name) { return "cache_save_snapshot_" + name; }

// A missing or unreadable list counts as empty.
std::vector<std::string> Names() {
  std::vector<std::string> names;
  return FromJson(names, Preferences::Shared().GetText(ListKey)) ? names : std::vector<std::string>{};
}

void SetNames(const std::vector<std::string>& names) {
  Preferences::Shared().SetText(ListKey, ToJson(names));
  EventDispatcher::DispatchEvent(Events::DebugModelRefreshUI);
}

std::string TimeNow() {
  // Cuts off the year and its dash: std::size counts the closing zero too, so 6 - 1 = 5 characters
  // go, and "2027-03-07 15:05:09" ends up as "03/07 15:05:09".
  std::string time = Utils::GetTimeStampDateString(Utils::TotalMilliseconds()).substr(std::size("2027-") - 1);
  std::ranges::replace(time, '-', '/');
  return time;
}

}  // namespace

StorageSnapshot DebugModel::GetStorageSnapshot(const std::string& name) {
  StorageSnapshot snapshot;
  return FromJson(snapshot, Utils::ReadFromLocal(KeyOf(name))) ? snapshot : StorageSnapshot{};
}

std::vector<StorageSnapshot> DebugModel::GetStorageSnapshots() {
  std::vector<StorageSnapshot> snapshots;
  for (const std::string& name : Names()) {
    // Damaged copies are passed over, though their names stay in the list.
    if (StorageSnapshot snapshot = GetStorageSnapshot(name); snapshot.valid()) snapshots.push_back(std::move(snapshot));
  }
  return snapshots;
}

void DebugModel::CreateStorageSnapshot(const std::string& name) {
  const StorageSnapshot snapshot{
      .name = name.empty() ? TimeNow() : name, .createTime = TimeNow(), .data = StorageManager::Instance().ToJson()};
  Utils::SaveToLocal(KeyOf(snapshot.name), ToJson(snapshot));
  std::vector<std::string> names = Names();
  // A name in use isn't added twice: the new copy replaces the old one but keeps its place in the
  // list.
  if (std::ranges::count(names, snapshot.name) == 0) names.push_back(snapshot.name);
  SetNames(names);
}

void DebugModel::DeleteStorageSnapshot(const std::string& name) {
  std::vector<std::string> kept;
  for (const std::string& each : Names())
    name.empty() || each == name ? Preferences::Shared().Delete(KeyOf(each)) : kept.push_back(each);
  SetNames(kept);
}

bool DebugModel::ResetStorage(const std::string& name) {
  const std::string save = name.empty() ? "" : GetStorageSnapshot(name).data;
  // Everything that can fail is checked before ClearAll, because after it the present save is
  // gone.
  if (!name.empty() && (save.empty() || !StorageManager::TreeOf(save))) return false;
  ProfileSync::Instance().ClearAll(KeyBeginning, save);
  return true;
}

namespace {

void Restore(DebugCall& call, const std::string& name) {
  if (!DebugModel::ResetStorage(name)) call.Refuse("that snapshot can't be read");
  call.CloseMenu();
}

std::vector<DebugCfg> OneForEach() {
  std::vector<DebugCfg> entries;
  for (const StorageSnapshot& snapshot : DebugModel::GetStorageSnapshots()) {
    // Both callbacks keep their own copy of the name, as the snapshot ends with this pass of the
    // loop.
    const std::string name = snapshot.name;
    entries.push_back({DebugTab::Storage, "快照 " + snapshot.createTime, "restore " + name, "",
                       [name](DebugCall& call) { Restore(call, name); },
                       [name] { DebugModel::DeleteStorageSnapshot(name); }});
  }
  // The list begins with the oldest; the menu shows the latest added on top.
  std::ranges::reverse(entries);
  return entries;
}

REGISTER(DebugCfg, DebugTab::Storage, "删除存档", "reset save", "", [](DebugCall& call) { Restore(call, {}); });
REGISTER(DebugCfg, DebugTab::Storage, "创建快照", "take snapshot", "name",
         [](DebugCall& call) { DebugModel::CreateStorageSnapshot(call.Text(1)); });
REGISTER(DebugCfg, DebugTab::Storage, "快照列表", "list snapshots", "", [](DebugCall& call) {
  std::string lines;
  for (const StorageSnapshot& each : DebugModel::GetStorageSnapshots())
    lines += each.createTime + "  " + each.name + "\n";
  call.Show(lines.empty() ? "there are none" : lines);
});
REGISTER(DebugCfg, DebugTab::Storage, "清除所有快照", "clear snapshots", "", [](DebugCall& call) {
  // Deletes only once the tester agrees; the menu closes meanwhile, whatever the choice.
  CommonUtils::OpenCommonConfirmWindow(
      {.DescString = "Clear All Snapshots ?", .OKCallback = [] { DebugModel::DeleteStorageSnapshot({}); }});
  call.CloseMenu();
});
REGISTER(DebugCfgList, OneForEach);

REGISTER(DebugCfg, DebugTab::Common, "清空存档", "clear everything", "", [](DebugCall& call) {
  DebugCmdExecute::ClearStorage();
  call.CloseMenu();
});

}  // namespace
}  // namespace larkmoor
