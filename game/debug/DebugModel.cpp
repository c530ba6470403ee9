/*
 * Gathers the registered debug entries and offers them in two ways: sorted into tabs for the menu,
 * and by name for scripts. Both start from AllEntries, which collects afresh at each call, so
 * entries may come and go. Run picks the entry whose name covers most of the line, lets CallWith
 * split the rest into values, and returns the call with the answer that the callback left in it.
 */
#include "game/debug/DebugModel.h"

#include <algorithm>
#include <cstdio>

#include "engine/app/Script.h"
#include "game/core/Format.h"
#include "game/core/TextParse.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using CommonUtils::Trimmed;

// The order here is the order of the tabs in GetCfg. Entries of a tab that isn't listed are
// missing from the menu and the printed list, though Run still finds them.
const DebugTabCfg Tabs[] = {
    {DebugTab::Hotel, "Hotel", "Hotel"},
    {DebugTab::AdsTask, "广告任务", "Advert task"},
    {DebugTab::PopupRules, "弹窗规则测试", "Pop-up rules"},
    {DebugTab::EventCentre, "活动中心", "Event centre"},
    {DebugTab::Cooking, "烹饪排行榜活动", "Cooking"},
    {DebugTab::Merge, "Merge", "Merge"},
    {DebugTab::Showroom, "陈列室", "Showroom"},
    {DebugTab::MergeTasks, "Merge任务", "Orders"},
    {DebugTab::EpicTasks, "Merge史诗任务", "Epic tasks"},
    {DebugTab::SpecialPacks, "特殊礼包", "Special packs"},
    {DebugTab::OnlineRewards, "在线奖励", "Online rewards"},
    {DebugTab::MergeCompatibility, "Merge兼容性", "Older boards"},
    {DebugTab::BuildingBundles, "Merge建筑礼包", "Building bundles"},
    {DebugTab::Gallery, "Merge图鉴", "Gallery"},
    {DebugTab::Plumbing, "水管活动", "Plumbing"},
    {DebugTab::Easter, "复活节活动", "Easter"},
    {DebugTab::Common, "公共类", "Common"},
    {DebugTab::Home, "Home类", "Home"},
    {DebugTab::UserGroups, "用户分层", "User groups"},
    {DebugTab::ShopSales, "商城活动", "Shop sales"},
    {DebugTab::PiggyBank, "小猪存钱罐", "Piggy bank"},
    {DebugTab::RankList, "排行榜", "Leaderboard"},
    {DebugTab::SynthesisTask, "限时合成任务", "Timed task"},
    {DebugTab::BattlePass, "BattlePass", "BattlePass"},
    {DebugTab::Day30, "30日签到", "30 days"},
    {DebugTab::LevelRush, "LevelRush", "LevelRush"},
    {DebugTab::Postcards, "明信片", "Postcards"},
    {DebugTab::Sakura, "樱花节", "Sakura"},
    {DebugTab::Recall, "回归活动", "Returning players"},
    {DebugTab::UserProfile, "头像昵称", "Portrait and name"},
    {DebugTab::SpeedRace, "竞速活动", "Speed race"},
    {DebugTab::Storage, "存档", "Snapshots"},
};

// Single entries are sorted by their English names. Those from lists follow in their own order, as
// a list's maker may have arranged them on purpose.
std::vector<DebugCfg> AllEntries() {
  std::vector<DebugCfg> entries = Registered<DebugCfg>();
  std::ranges::sort(entries, {}, &DebugCfg::english);
  for (const DebugCfgList& more : Registered<DebugCfgList>()) std::ranges::move(more.list(), back_inserter(entries));
  return entries;
}

// How much of the line is one of the entry's names; 0 if it begins with neither.
size_t NameLength(const DebugCfg& entry, std::string_view line) {
  // Just the first line of a title counts as its name, since a script's command is one line.
  const std::string_view title = std::string_view(entry.TitleStr).substr(0, entry.TitleStr.find('\n'));
  size_t length = 0;
  for (const std::string_view name : {Trimmed(title), std::string_view(entry.english)}) {
    // A name has to end where the line ends or at a blank: "add item" fits "add item 601 3", but
    // not "add items". An empty name adds nothing, as its length is 0.
    if (line.starts_with(name) && (line.size() == name.size() || line[name.size()] == ' '))
      length = std::max(length, name.size());
  }
  return length;
}

// The last value that an entry takes may have blanks in it.
DebugCall CallWith(const DebugCfg& entry, std::string_view values) {
  if (entry.values.empty() && !values.empty()) throw DebugRefusal(entry.english + " takes no values");
  // A comma in the description of the values means that there are two. Then "a b c" becomes "a"
  // and "b c"; without a blank the second is empty. With no comma, the whole text is the first
  // value.
  const bool takesTwo = entry.values.find(',') != std::string::npos;
  const size_t cut = takesTwo ? std::min(values.find(' '), values.size()) : values.size();
  return {std::string(values.substr(0, cut)), std::string(Trimmed(values.substr(cut)))};
}

void PrintEntries() {
  for (const DebugTabCfg& tab : DebugModel::GetCfg()) {
    for (const DebugCfg& entry : tab.Cfg)
      std::puts(Format("{0}: {1}  {2}", tab.english, entry.english, entry.values).c_str());
  }
}

// debug ENTRY VALUES; alone, it lists the entries.
const bool debugCommand = Script::Add("debug", [](const std::string& rest) {
  if (rest.empty()) return PrintEntries();
  const DebugCall call = DebugModel::Run(rest);
  if (!call.Answer().empty()) std::puts(call.Answer().c_str());
});

}  // namespace

std::vector<DebugTabCfg> DebugModel::GetCfg() {
  const std::vector<DebugCfg> entries = AllEntries();
  std::vector<DebugTabCfg> tabs;
  // Each tab is copied, because the table is constant and the copy is what gets filled. One that
  // stays empty is dropped.
  for (DebugTabCfg tab : Tabs) {
    std::ranges::copy_if(entries, back_inserter(tab.Cfg), [&](const DebugCfg& entry) { return entry.tab == tab.tab; });
    if (!tab.Cfg.empty()) tabs.push_back(std::move(tab));
  }
  return tabs;
}

DebugCall DebugModel::Run(std::string_view line) {
  const std::vector<DebugCfg> entries = AllEntries();
  size_t longest = 0;
  // The longest name wins, so that a short one can't take another's line. With entries "add item"
  // and "add item box", the line "add item box 3" gives 8 and 12, and the second is meant.
  for (const DebugCfg& entry : entries) longest = std::max(longest, NameLength(entry, line));
  if (longest == 0) throw DebugRefusal(Format("there is no entry {0}", line));

  const auto named = [&](const DebugCfg& entry) { return NameLength(entry, line) == longest; };
  // Names of equal length that both begin the line are the same name, so nothing could tell these
  // entries apart. It refuses before any callback has run.
  if (std::ranges::count_if(entries, named) > 1)
    throw DebugRefusal(Format("several entries are called {0}; use the English name", line.substr(0, longest)));
  // Refers into the local vector, which has to live until the callback is done.
  const DebugCfg& entry = *std::ranges::find_if(entries, named);
  DebugCall call = CallWith(entry, Trimmed(line.substr(longest)));
  entry.ClickCallBack(call);
  return call;
}

void DebugModel::OpenMenu() {
  UIManager::Instance().OpenWindow("RovudED/DebugUi", UIWindowType::PopupTip, {}, UIWindowLayer::Debug);
}

}  // namespace larkmoor
