/*
 * Keeps a tree of counts: a leaf holds what was set, and the points above it gather the changes
 * made below them. InitImmediately builds the fixed points through Add. Set finds a leaf, adds the
 * difference to it and to its ancestors, and sends REDPOINT for each. A portrait's point comes
 * into being with its first Set.
 */
#include "game/ui/RedPointCenter.h"

#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"

namespace larkmoor {
namespace {

// Parents stand before their children: Add looks the parent up with at(), which throws if it isn't
// there yet.
constexpr std::string_view Keys[] = {
    "dailyTask",
    "achievement",
    "menu",
    "menu.dailybonus",
    "menu.mailbox",
    "menu.mailbox.system",
    "menu.mailbox.friend",
    "menu.fbbind",
    "menu.chooseWorld",
    "reputation",
    "menu.set",
    "menu.set.contact_us",
    "menu.set.profile",
    "mailbox",
    "mailbox.system",
    "mailbox.friend",
    "endless",
    "halloween",
    "xmasbutton",
    "xmasbutton.snow",
    "xmasbutton.bell",
    "Easter2020Button",
    "store",
    "storeNewChef",
    "mapreward",
    "exhibition",
    "adstask",
    "MarchCooking2022Activity",
};
constexpr std::string_view Portrait = "menu.set.profile.head";  // with a portrait's number behind it

bool IsPortrait(std::string_view key) {
  return key.size() > Portrait.size() && key.starts_with(Portrait) &&
         key.find_first_not_of("0123456789", Portrait.size()) == key.npos;
}

}  // namespace

void RedPointCenter::InitImmediately() {
  for (const std::string_view key : Keys) Add(key);
}

RedPointCenter::Point& RedPointCenter::Add(std::string_view key) {
  Point& point = points_[std::string(key)];
  point.key = key;
  const size_t dot = key.rfind('.');
  if (dot == key.npos) return point;
  // Nodes of a std::map stay in place when others are added, so this pointer holds.
  point.parent = &points_.at(std::string(key.substr(0, dot)));
  point.parent->leaf = false;
  return point;
}

bool RedPointCenter::Has(std::string_view key) const { return points_.contains(key) || IsPortrait(key); }

// Asking for a portrait that was never set gives 0 and adds no point.
int RedPointCenter::Get(std::string_view key) const {
  const auto found = points_.find(key);
  return found == points_.end() ? 0 : found->second.value;
}

RedPointCenter::Point* RedPointCenter::Find(std::string_view key) {
  const auto found = points_.find(key);
  if (found != points_.end()) return &found->second;
  return IsPortrait(key) ? &Add(key) : nullptr;
}

void RedPointCenter::Set(std::string_view key, int value) {
  Point* point = Find(key);
  if (!point || !point->leaf) return Log::Warning("the red point '" + std::string(key) + "' can't be set");
  const int change = value - point->value;
  if (change == 0) return;
  // If menu.mailbox.system goes from 2 to 5, it, menu.mailbox and menu grow by 3 in this order. A
  // listener called for the first still reads the old sums above it.
  for (; point; point = point->parent) {
    point->value += change;
    EventDispatcher::DispatchEvent(Events::REDPOINT, point->key);
  }
}

}  // namespace larkmoor
