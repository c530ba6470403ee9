/*
 * Turns table rows into what a list of upgrades needs: which facilities, in which order, and how
 * their values change with the next level. AttributesOf walks the Kinds table, reads a column at
 * the present, next, first and last level, drops what doesn't apply and works out two bar lengths
 * between 0 and 1. Both functions only read the model, whose rows have to be filled already.
 */
#include "game/hotel/upgrades/UpgradeAttributes.h"

#include <algorithm>

#include "game/config/HotelConfigManager.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"

namespace larkmoor {
namespace {

using Row = HotelUpgradeConfig;
using Tool = ToolsAreaConfig;
using World = HotelWorldConfig;

constexpr int MostGains = 3;

template <auto Column>
float Value(const Row& row) {
  if constexpr (std::is_arithmetic_v<std::remove_cvref_t<decltype(row.*Column)>>) {
    return float(row.*Column);
  } else {
    return (row.*Column).empty() ? 0 : float((row.*Column).front());  // what a guest pays who hasn't waited
  }
}

enum class Unit { Count, Seconds, SecondsOfWork };  // of the last, less is better

// Tried in this order, which is also that of the result. The kinds of work have to stay in front,
// because the loop ends at the first gain beyond MostGains. A kind without onlyIf applies whether
// or not there is a tool.
constexpr struct {
  const char* name;
  float (*value)(const Row&);
  Unit unit;
  std::string World::*icon;
  bool Tool::*onlyIf = nullptr;
} Kinds[] = {
    {"UI_attribute_produce_time", Value<&Row::TimeCost>, Unit::SecondsOfWork, &World::upgradeTimeCostImage,
     &Tool::ShowTimeCost},
    {"UI_attribute_clean_time", Value<&Row::TimeClean>, Unit::SecondsOfWork, &World::upgradeTimeCleanImage},
    {"UI_attribute_patience", Value<&Row::Patience>, Unit::Seconds, &World::upgradePatienceImage},
    {"UI_attribute_price", Value<&Row::Cost>, Unit::Count, &World::UpgradeCoinIconImage},
    {"UI_attribute_checkin_price", Value<&Row::Cost1>, Unit::Count, &World::upgradeCoinIconImage1},
    {"UI_attribute_checkout_price", Value<&Row::Cost2>, Unit::Count, &World::upgradeCoinIconImage2},
    {"UI_attribute_slot", Value<&Row::Slots>, Unit::Count, &World::upgradeSlotImage, &Tool::ShowOutput},
    {"UI_attribute_time", Value<&Row::TimeLast>, Unit::Seconds, &World::upgradeTimeCostImage, &Tool::ShowTimeLast},
    {"UI_attribute_count", Value<&Row::ToolCount>, Unit::Count, &World::upgradeCountImage},
    {"UI_attribute_love", Value<&Row::LoveBonus>, Unit::Count, &World::upgradeLoveImage, &Tool::ShowLove},
};

float Share(float part, float whole) { return whole > 0 ? std::clamp(part / whole, 0.f, 1.f) : 1; }

}  // namespace

std::vector<UpgradeAttribute> AttributesOf(const HotelUpgradeModel& upgrades, int id, const HotelWorldConfig& world) {
  std::vector<UpgradeAttribute> attributes;
  const HotelUpgradeModel::Rows* rows = upgrades.GetUpgradeLstByID(id);
  if (!rows) return attributes;
  const Tool* tool = HotelConfigManager::Instance().GetToolsAreaConfigById(id);
  // What a thing earns or saves stands in its own rows, which rise with the facility that makes it.
  const int product = tool && tool->Output.size() == 1 ? tool->Output.front() : 0;
  int gains = 0;
  for (const auto& kind : Kinds) {
    // A column that is 0 in the facility's own row is read from its product at the same level. A
    // tool with several outputs has no such fallback.
    const auto valueAt = [&](const Row* row) {
      const Row* made = upgrades.GetConfig(product, row->Level);
      return kind.value(made && kind.value(*row) == 0 ? *made : *row);
    };
    // At the top level, next is the same row as now.
    const float now = valueAt(upgrades.GetConfigByID(id)), next = valueAt(upgrades.GetNextConfigByID(id));
    if ((now == 0 && next == 0) || (kind.onlyIf && !(tool && tool->*kind.onlyIf))) continue;
    const bool work = kind.unit == Unit::SecondsOfWork;
    if (!work && ++gains > MostGains) break;
    const float first = valueAt(rows->front()), best = valueAt(rows->back());
    // Work shrinks towards its best: with 10 s at first and 6 at the end, 8 s fills (10 - 2) / 10
    // = 0.8 and 6 s fills 1. A gain of 3 with a best of 4 fills 0.75.
    const auto fill = [&](float value) { return work ? Share(first - (value - best), first) : Share(value, best); };
    attributes.push_back({kind.name, world.*kind.icon, kind.unit != Unit::Count, now, next, fill(now), fill(next)});
  }
  return attributes;
}

std::vector<int> ListedFacilities(const HotelUpgradeModel& upgrades) {
  std::vector<int> ids;
  for (const auto& [id, rows] : upgrades.Cfgs()) {
    if (rows.front()->ShowPriority >= 1) ids.push_back(id);
  }
  // False sorts before true, so unlocked facilities come first, then those with the lower
  // ShowPriority; ties keep the order of their ids.
  const auto place = [&](int id) { return std::pair(!upgrades.IsUnlock(id), upgrades.GetConfig(id, 0)->ShowPriority); };
  std::stable_sort(ids.begin(), ids.end(), [&](int a, int b) { return place(a) < place(b); });
  return ids;
}

}  // namespace larkmoor
