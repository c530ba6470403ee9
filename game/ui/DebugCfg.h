#pragma once
#include <array>
#include <functional>
#include <stdexcept>
#include <string>
#include <vector>

#include "game/core/Registry.h"

// The entries of the debug menu. One line, in any folder, puts one into the menu and gives it to scripts:
//
//   REGISTER(DebugCfg, DebugTab::Hotel, "增加道具", "add item", "item, count", [](DebugCall& call) {
//     if (!HotelItemModel::Instance().AddItem(call.Int(1), call.Int(2), Debug)) call.Refuse("there is no such item");
//     call.CloseMenu();
//   });
namespace larkmoor {

// In the order of the menu. A tab appears with its first entry.
enum class DebugTab {
  Hotel,
  AdsTask,
  PopupRules,
  EventCentre,
  Cooking,
  Merge,
  Showroom,
  MergeTasks,
  EpicTasks,
  SpecialPacks,
  OnlineRewards,
  MergeCompatibility,
  BuildingBundles,
  Gallery,
  Plumbing,
  Easter,
  Common,
  Home,
  UserGroups,
  ShopSales,
  PiggyBank,
  RankList,
  SynthesisTask,
  BattlePass,
  Day30,
  LevelRush,
  Postcards,
  Sakura,
  Recall,
  UserProfile,
  SpeedRace,
  Storage,
};

struct DebugRefusal : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// One use of an entry: the two texts that the tester has given, and the answer. Reading nonsense refuses, which ends
// the entry there and then: so read all values before anything changes.
class DebugCall {
 public:
  DebugCall(std::string first, std::string second) : texts_{std::move(first), std::move(second)} {}

  const std::string& Text(int which) const { return texts_.at(which - 1); }  // 1 or 2; may be empty
  int Int(int which) const;
  int Int(int which, int ifEmpty) const;

  [[noreturn]] void Refuse(const std::string& why) const { throw DebugRefusal(why); }  // ends a script, too
  void Show(std::string text) { answer_ = std::move(text); }  // in the menu, which then stays; scripts print it
  void CloseMenu() { closes_ = true; }

  const std::string& Answer() const { return answer_; }
  bool ClosesMenu() const { return closes_ && answer_.empty(); }

 private:
  std::array<std::string, 2> texts_;
  std::string answer_;
  bool closes_ = false;
};

struct DebugCfg {
  DebugTab tab;
  std::string TitleStr;  // scripts may name it by the first line of this,
  std::string english;   // or by this, which no other entry has
  std::string values;    // what the texts mean: "", "count" or "item, count"
  std::function<void(DebugCall&)> ClickCallBack;
  std::function<void()> onDelete{};  // gives it a second button
};

// For entries that come and go, such as one for each snapshot: asked whenever the menu is drawn.
struct DebugCfgList {
  std::vector<DebugCfg> (*list)();
};

}  // namespace larkmoor
