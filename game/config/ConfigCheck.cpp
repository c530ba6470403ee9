#include "game/config/ConfigCheck.h"

#include <algorithm>
#include <set>
#include <sstream>

#include "engine/assets/Asset.h"
#include "engine/assets/ContentFiles.h"
#include "engine/types/Json.h"
#include "engine/types/Values.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ConfigText.h"
#include "game/config/Configs.h"
#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/LocaleConfigManager.h"
#include "game/config/TaskConfigManager.h"
#include "game/home/RoomTables.h"
#include "game/sdk/core/TableManager.h"

namespace larkmoor {
namespace {

using Ids = std::vector<int>;

template <class Row>
struct HomeTable : std::vector<Row> {
  HomeTable() : std::vector<Row>(TableManager::GetTable<Row>()) {}
  std::string Key() const { return TableManager::PathOf(engine::TypeOf<Row>().name) + ".json"; }
  const Row* Find(int id) const {
    const auto found = std::find_if(this->begin(), this->end(), [&](const Row& row) { return row.id == id; });
    return found == this->end() ? nullptr : &*found;
  }
};

class ConfigCheck {
 public:
  std::vector<std::string> faults;

  void Run() {
    InitConfigs();
    for (const ConfigModule* module : ConfigModule::All()) Columns(*module);
    Board();
    Orders();
    Shop();
    Stories();
    Home();
    Worlds();
    for (const HotelWorldMapConfig& map : hotel_.HotelWorldMapConfigs) {
      if (const MapCfgSet* set = hotel_.GetMapConfigSet(map.MapId)) Map(*set);
    }
  }

 private:
  // The rows of a table, one after the other; what is wrong with one is reported with its place.
  template <class Table, class Rules>
  void Each(const Table& table, Rules rules) {
    table_ = NameOf(table);
    number_ = 0;
    for (const auto& row : table) {
      row_ = row;
      ++number_;
      rules(row);
    }
    row_ = {};
  }
  static std::string NameOf(const AnyConfigTable& table) {
    return ConfigFileOf(table.Module().Path()) + ", " + table.Key();
  }
  template <class Row>
  static std::string NameOf(const HomeTable<Row>& table) {
    return table.Key();
  }
  void Fault(const std::string& what) {
    std::string place;
    if (row_) {
      const engine::Field& id = row_.type->fields.front();
      place = table_ + ", row " + std::to_string(number_) + " (" + std::string(id.name) + " " +
              engine::GetText({*id.type, id.In(row_.data)}) + "): ";
    }
    faults.push_back(place + what);
  }
  void Need(bool right, const std::string& what) {
    if (!right) Fault(what);
  }

  template <class Table>
  void Id(const Table& table, int id) {
    Need(table.Find(id), table.Key() + " has no row " + std::to_string(id));
  }
  template <class Table>
  void EachId(const Table& table, const Ids& ids) {
    for (int id : ids) Id(table, id);
  }
  void Text(const std::string& key) {
    const auto& texts = LocaleConfigManager::Instance().TextsOf("en");
    Need(texts.find(key) != texts.end(), "there is no text '" + key + "'");
  }
  void Picture(const std::string& name) {
    const std::string path = ConfigSpritePath(name);
    const auto slash = path.find('/');
    const auto atlas = engine::Assets::Get<engine::SpriteAtlas>(path.substr(0, slash));
    Need(atlas && atlas->Find(path.substr(slash + 1)), "there is no sprite '" + path + "'");
  }
  void File(const std::string& path) { Need(engine::ContentFiles::Shared().Exists(path), "there is no " + path); }
  void Figure(const std::string& name) { File("figures/" + name + ".figure"); }
  void Sound(const std::string& name) { File("sounds/" + name + ".ogg"); }
  template <class A, class B>
  void Alike(const char* what, const std::vector<A>& a, const std::vector<B>& b) {
    Need(a.size() == b.size(),
         std::string(what) + " have " + std::to_string(a.size()) + " and " + std::to_string(b.size()) + " entries");
  }
  template <class T>
  void Range(const char* what, const std::vector<T>& range) {
    Need(range.size() == 2 && range[0] <= range[1], std::string(what) + " must be [from, to]");
  }
  void Pair(const char* what, const Ids& pair) {
    Need(pair.empty() || pair.size() == 2, std::string(what) + " needs two numbers");
  }
  // Things for the wallet and the board share their ids.
  void Goods(int id) { id < 10000 ? Id(hotel_.HotelItemConfigs, id) : Id(items_, id); }
  void Rewards(const Ids& ids, const Ids& amounts) {
    Alike("rewards and amounts", ids, amounts);
    for (int id : ids) Goods(id);
  }

  // "102,50;101,3"
  void Rewards(const std::string& text) {
    std::istringstream rest(text);
    int id = 0, amount = 0;
    char comma = ',', next = ';';
    while (next == ';' && rest >> id >> comma >> amount && comma == ',') {
      Goods(id);
      if (!(rest >> next)) return;
    }
    Need(text.empty(), "'" + text + "' isn't written like 102,50;101,3");
  }

  void Columns(const ConfigModule& module) {
    const engine::Json file = engine::Json::Parse(ReadConfigText(module.Path()));
    for (const auto& [key, rows] : file.Members()) {
      const auto table =
          std::find_if(module.Tables().begin(), module.Tables().end(), [&](auto* t) { return t->Key() == key; });
      if (table == module.Tables().end()) {
        Fault(ConfigFileOf(module.Path()) + ": nobody knows a table " + key);
        continue;
      }
      std::set<std::string> known;
      for (const engine::Field& column : (*table)->RowType().fields) known.emplace(column.name);
      std::set<int64_t> ids;
      table_ = NameOf(**table);
      number_ = 0;
      for (const engine::Json& row : rows.Items()) {
        if (number_ == (*table)->Count()) break;
        row_ = (*table)->Row(number_++);
        for (const auto& column : row.Members())
          Need(known.contains(column.key), "nobody knows a column " + column.key);
        const std::string_view id = row_.type->fields.front().name;
        if (id.ends_with("Id") || id.ends_with("_id")) {
          const bool many = id == "ChapterId" || id == "LevelId" || id == "ItemId";
          Need(many || ids.insert(row[id].AsInt()).second, "there is another row with this id");
        }
      }
      row_ = {};
    }
  }

  void Board() {
    const auto& lines = merge_.MergeLineList;
    Each(items_, [&](const MergeItem& item) {
      Need(item.Id >= 10000 && (item.Id < 34601 || item.Id > 36004), "this id is taken by other things");
      Text(item.Name_key);
      Text(item.Item_des);
      Picture(item.Image);
      if (item.Type == 5) Picture(item.Image + "1");
      const MergeLine* line = lines.Find(item.In_ine);
      Need(line && std::count(line->Output.begin(), line->Output.end(), item.Id) == 1, "its line doesn't list it");
      if (item.Re_line > 0) Id(lines, item.Re_line);
      if (item.Next_level != -1) {
        const MergeItem* next = items_.Find(item.Next_level);
        Need(next && next->In_ine == item.In_ine && next->Level == item.Level + 1,
             "Next_level is not the next one of its line");
      }
      Alike("Output and Power", item.Output, item.Power);
      EachId(items_, item.Output);
      if (item.Out_death) Id(items_, item.Out_death);
      Need(item.Output.empty() || item.Onelife || item.Cd_time > 0, "a producer needs a Cd_time");
      Need(item.ShortCount == 0 || item.ShortCd > 0, "ShortCount needs a ShortCd");
      Pair("Active_cost", item.Active_cost);
      Pair("Output_cost", item.Output_cost);
      Pair("Bubble_rate", item.Bubble_rate);
      Pair("Rv_levelup_power", item.Rv_levelup_power);
      Pair("Gallery_award", item.Gallery_award);
      if (item.Gallery_award.size() == 2) Goods(item.Gallery_award[0]);
    });
    const bool coins = std::any_of(items_.begin(), items_.end(),
                                   [](const MergeItem& item) { return item.Type == 6 && item.Next_level == -1; });
    Need(coins, "mergeitem: there must be a highest coin item (Type 6)");
    for (int id : {10001, 10203, 11001, 20101, 30101, 30104, 30105, 30701, 30704, 30705}) {
      Need(items_.Find(id), "mergeitem: the game itself needs " + std::to_string(id));
    }
    Each(lines, [&](const MergeLine& line) {
      Text(line.Name);
      EachId(items_, line.Output);
      EachId(items_, line.PresetDropQueue);
      if (line.Balloon_item) Id(items_, line.Balloon_item);
    });
    Each(merge_.BoardGridList, [&](const BoardGrid& cell) {
      if (cell.ItemId != -1) Id(items_, cell.ItemId);
    });
    Each(merge_.LevelList, [&](const Level& level) { Rewards(level.Reward, level.Amount); });
    Each(merge_.DecoRewardList, [&](const DecoReward& reward) { Rewards(reward.Reward, reward.Reward_amount); });
  }

  void Orders() {
    const auto& orders = TaskConfigManager::Instance();
    Each(orders.TaskList, [&](const Task& task) {
      Text(task.Taskname_key);
      Need(!task.DemandsStr.empty(), "it asks for nothing");
      Alike("DemandsStr and Deamands_amount", task.DemandsStr, task.Deamands_amount);
      EachId(items_, task.DemandsStr);
      Rewards(task.Reward, task.Reward_amount);
      for (int id : task.PreTasksStr) {
        if (id != -1) Id(orders.TaskList, id);
      }
    });
    for (int id : {90001000, 90001010, 90001012, 90001040, 90001100, 90001130, 4007970, 4007010}) {
      Need(orders.TaskList.Find(id), "task: the guides need order " + std::to_string(id));
    }
    Each(orders.DailytaskList, [&](const Dailytask& task) {
      EachId(merge_.MergeLineList, task.Range_mergeline);
      EachId(items_, task.Rewards);
      Alike("Rewards and Reward_power", task.Rewards, task.Reward_power);
      Alike("Rewards and Reward_amount", task.Rewards, task.Reward_amount);
    });
    Each(orders.FavorList, [&](const Favor& favor) {
      Text(favor.Text_content);
      Figure(favor.Model);
      EachId(items_, favor.Reward);
    });
    Each(orders.PaybackList, [&](const Payback& payback) {
      Id(orders.TaskList, payback.Task_id);
      Rewards(payback.Item_id, payback.Reward_amount);
    });
    const auto& epic = EpicTaskConfigManager::Instance();
    Each(epic.EpicTaskItemList, [&](const EpicTaskItem& task) {
      Text(task.Author);
      Text(task.Des);
      Picture(task.Image);
      EachId(items_, task.Demonds);
      Alike("Demonds and DemondsCount", task.Demonds, task.DemondsCount);
      Need(task.RandomType > 0 && task.DemondsKinds <= int(task.Demonds.size()), "it can't draw so many kinds");
      Rewards(task.Awards, task.AwardsCount);
    });
    Each(epic.EpicTaskList, [&](const EpicTask& task) { Id(epic.EpicTaskItemList, task.TaskItemID); });
    Need(!epic.EpicTaskInfoList.empty(), "epictaskinfo needs a row");
  }

  void Shop() {
    Need(!game_.GlobalList.empty(), "global needs a row");
    Each(game_.GlobalList, [&](const HotelGlobalConfig& global) {
      for (const Ids& pair : {global.GuideChestOpen, global.GuideCdSkip, global.GuideLevelRewardCollect,
                              global.GuideBubbleOpen, global.GuideTempStorageCollect, global.SoftGuideUnlockLevel}) {
        Need(pair.size() == 2, "each guide of the board needs two numbers");
      }
      Need(!global.AdStoreRefreshTime.empty() && !global.FlashSaleRefreshTime.empty(),
           "the store needs hours to renew its offers");
      Text(global.GroupDescription);
      for (const std::string& text : global.HotelStarRatingDescription) Text(text);
    });
    Each(game_.ItemsList, [&](const HotelItemConfig& item) {
      Need(item.Id < 10000, "ids from 10000 belong to the board");
      Text(item.Name);
      if (!item.Desc.empty()) Text(item.Desc);
      for (const std::string& image : {item.Image, item.ImageSmall, item.FlyImage}) Picture(image);
    });
    Each(game_.ShopList, [&](const HotelShopConfig& goods) {
      Text(goods.Name);
      Picture(goods.Image);
    });
    Each(game_.BundleList, [&](const HotelBundleConfig& bundle) {
      Id(game_.ShopList, bundle.ShopItemId);
      Text(bundle.Name);
      Text(bundle.Description);
      Picture(bundle.Icon);
      Picture(bundle.Image);
      Rewards(bundle.BundleItemList, bundle.BundleItemCountList);
      Alike("BundleItemList and BundleItemType", bundle.BundleItemList, bundle.BundleItemType);
    });
    Each(game_.DailyShopList, [&](const DailyShop& offer) {
      Id(game_.ShopList, offer.ShopItemId);
      Id(items_, offer.Id);
      Need(offer.Price.size() == 2, "Price needs two numbers");
    });
    Each(game_.ShopDailyGiftList, [&](const ShopDailyGiftConfig& gift) { Rewards(gift.ItemID, gift.ItemNum); });
    Each(game_.SpecialOfferConfigList, [&](const HotelSpecialOfferConfig& offer) {
      Id(game_.ShopList, offer.ShopItemId);
      Alike("OpenType and OpenTypeParam", offer.OpenType, offer.OpenTypeParam);
      Rewards(offer.RewardItemList, offer.RewardItemCountList);
    });
    Each(game_.NewVersionRewardList,
         [&](const NewVersionRewardConfig& reward) { Rewards(reward.BundleItemList, reward.BundleItemCountList); });
    Need(!game_.GemForEnergyList.empty(), "gemforenergy needs a row");
    Need(!game_.CountryRFMList.empty(), "countryrfm needs a row");
  }

  void Stories() {
    Each(game_.DialogueList, [&](const DialogueConfig& line) {
      Text(line.ModleName);
      Text(line.DialogueText);
      for (const std::string& who : {line.ModleLeft, line.ModleRight}) {
        if (!who.empty()) Figure(who);
      }
      for (const std::string& sound : {line.Audio, line.Bgm}) {
        if (!sound.empty()) Sound(sound);
      }
      for (const std::string& background : line.Background) Picture(background);
    });
    Each(game_.TutorialList, [&](const HotelTutorialConfig& step) { Text(step.Tips); });
    Each(game_.HotelReputationList, [&](const HotelReputation& level) {
      Rewards(level.RewardIds, level.RewardNums);
      EachId(game_.HotelCommentList, level.CommentIdList);
      Text(level.HotelDescription);
      for (const std::string& image :
           {level.HotelImageIcon, level.HotelImage, level.HotelBackImage, level.HotelUpgradeIcon})
        Picture(image);
    });
    Each(game_.HotelCommentList, [&](const HotelCommentConfig& comment) {
      Picture(comment.CommentImage);
      Text(comment.CommentName);
      Text(comment.CommentMain);
    });
    Each(game_.UserPortraitList, [&](const UserPortaitConfig& portrait) {
      Id(game_.ItemsList, portrait.ItemId);
      Picture(portrait.Image);
      if (portrait.UnlockType) Text(portrait.UnlockTip);
    });
    Each(game_.PushNotificationList, [&](const NotificationConfig& notice) { Text(notice.Text); });
  }

  void Home() {
    const HomeTable<TableRoom> rooms;
    const HomeTable<TableRoom_Node> nodes;
    const HomeTable<TableRoom_ItemType> kinds;
    Each(rooms, [&](const TableRoom& room) {
      Id(hotel_.HotelWorldMapConfigs, room.mapId);
      if (room.NextRoom_id) Id(rooms, room.NextRoom_id);
      if (room.Start_Node) Id(nodes, room.Start_Node);
      Text(room.Room_Name);
      Sound(room.Sound_Id);
      Picture(room.icon);
      Rewards(room.UnlockCost);
    });
    Each(nodes, [&](const TableRoom_Node& node) {
      Id(rooms, node.Nod_Room_ID);
      Id(kinds, node.Nod_Type_ItemType);
      EachId(nodes, node.Node_Next);
      EachId(nodes, node.Node_Hide);
      Rewards(node.Unlock_Cost);
    });
    Each(kinds, [&](const TableRoom_ItemType& kind) { Picture(kind.Item_RoomRes); });
    Each(HomeTable<TableRoom_Item>(), [&](const TableRoom_Item& item) {
      Id(nodes, std::atoi(item.itemId.c_str()));
      Picture(item.beijzhu6);
      Rewards(item.Item_Price);
      Rewards(item.Item_Award);
    });
    Each(HomeTable<TableRoom_Reward>(), [&](const TableRoom_Reward& reward) {
      Id(rooms, reward.ID);
      Rewards(reward.RewardID, reward.RewardCount);
    });
    Each(merge_.DecoRewardList, [&](const DecoReward& reward) { Id(rooms, reward.Room_id); });
    Each(game_.UserPortraitList, [&](const UserPortaitConfig& portrait) {
      if (portrait.UnlockType == 2) Id(nodes, portrait.UnlockParam);
    });
    Each(TaskConfigManager::Instance().TaskList, [&](const Task& task) {
      Id(rooms, task.Group);
      Id(nodes, task.Taskgroup_id);
    });
  }

  void Worlds() {
    Each(hotel_.HotelWorldConfigs, [&](const HotelWorldConfig& world) {
      Id(hotel_.HotelItemConfigs, world.CoinId);
      Need(world.CurrencyRatio > 0, "CurrencyRatio must be above 0");
      Text(world.LockTip);
      Sound(world.worldBGM);
      for (const std::string& image :
           {world.checkoutCoin, world.gameCoin, world.gameCoinDouble, world.levelVectoryCoin,
            world.levelVectoryCoinDouble, world.dailyBonusCoin, world.UpgradeCoinIconImage, world.upgradeCoinIconImage1,
            world.upgradeCoinIconImage2, world.upgradePatienceImage, world.upgradeTimeCostImage,
            world.upgradeTimeCleanImage, world.upgradeSlotImage, world.upgradeCountImage, world.upgradeLoveImage}) {
        Picture(image);
      }
    });
    Each(hotel_.HotelWorldMapConfigs, [&](const HotelWorldMapConfig& map) {
      Id(hotel_.HotelWorldConfigs, map.WorldId);
      for (const std::string& text : {map.MapName, map.FinishDesc, map.NextDestination, map.NextSeat}) Text(text);
      Sound(map.MapMusic);
      if (map.OpenMap) Id(hotel_.HotelWorldMapConfigs, map.OpenMap);
      if (map.MapReward) Goods(map.MapReward);
      if (map.idleItem) Goods(map.idleItem);
      EachId(game_.HotelCommentList, map.CommentIdList);
    });
  }

  void Map(const MapCfgSet& map) {
    Each(map.HotelLevelConfigs, [&](const HotelLevelConfig& level) {
      Rewards(level.Reward);
      const auto guests = std::to_string(level.GuestCount);
      Need(level.GuestTimeline.size() == size_t(level.GuestCount), "GuestTimeline needs " + guests + " entries");
      Need(level.RoomOrderCount.size() == size_t(level.GuestCount), "RoomOrderCount needs " + guests + " entries");
      Need(level.GuestGroupFirst <= level.GuestCount, "GuestGroupFirst is more than all guests");
      Weighted(map.GuestGroupConfigs, level.GuestTypeGroup, level.GuestTypeGroupWeight);
      Weighted(map.ToolsAreaConfigs, level.RoomType, level.RoomTypeWeight);
      Weighted(map.ItemsConfigs, level.RoomServiceItems, level.RoomServiceWeight);
      Weighted(map.ToolsAreaConfigs, level.SpecialServiceArea, level.SpecialServiceWeight);
      Range("RoomStayTime", level.RoomStayTime);
      Alike("GeneratorCount and GeneratorCondition", level.GeneratorCount, level.GeneratorCondition);
      Alike("GeneratorCount and GeneratorTimeLimit", level.GeneratorCount, level.GeneratorTimeLimit);
      Alike("LoveProcessValue and LoveProcessReward", level.LoveProcessValue, level.LoveProcessReward);
    });
    Each(map.HotelLoopLevelConfigs, [&](const HotelLoopLevelConfig& level) {
      for (const std::string& reward : {level.Reward1, level.Reward2, level.Reward3}) Rewards(reward);
    });
    const auto firstLevel = [&](int id) {
      const auto row =
          std::find_if(map.HotelUpgradeConfigs.begin(), map.HotelUpgradeConfigs.end(),
                       [&](const HotelUpgradeConfig& upgrade) { return upgrade.ItemId == id && upgrade.Level == 0; });
      Need(row != map.HotelUpgradeConfigs.end(), "upgrade lacks level 0 of " + std::to_string(id));
    };
    Each(map.HotelUpgradeConfigs, [&](const HotelUpgradeConfig& upgrade) {
      Text(upgrade.Name);
      if (!upgrade.Desc.empty()) Text(upgrade.Desc);
      Picture(upgrade.Image);
      Picture(upgrade.ImageUI);
      for (const Ids& price : {upgrade.Cost, upgrade.Cost1, upgrade.Cost2}) {
        Need(price.empty() || price.size() == 3, "a price needs three numbers, one for each mood");
      }
    });
    Each(map.ToolsAreaConfigs, [&](const ToolsAreaConfig& facility) {
      firstLevel(facility.Id);
      Picture(facility.ServiceIcon);
      EachId(map.ItemsConfigs, facility.ItemNeed);
      EachId(map.ItemsConfigs, facility.Output);
      Alike("Output and RelateID", facility.Output, facility.RelateID);
      EachId(map.ToolsAreaConfigs, facility.RelateID);
    });
    Each(map.ItemsConfigs, [&](const ItemsConfig& item) {
      firstLevel(item.Id);
      Text(item.Name);
    });
    Each(map.ResponseAreaConfigs, [&](const ResponseAreaConfig& area) {
      Id(map.ToolsAreaConfigs, area.ToolID);
      if (area.ToolSource) Id(map.ResponseAreaConfigs, area.ToolSource);
      if (area.DependOnArea) Id(map.ResponseAreaConfigs, area.DependOnArea);
    });
    Each(map.GuestGroupConfigs, [&](const GuestGroupConfig& group) {
      Need(group.Patience.size() == 3, "Patience needs a time for each mood");
      Need(!group.AvatarGroup.empty(), "AvatarGroup is empty");
      for (const std::string& who : group.AvatarGroup) Figure(who);
    });
    Each(map.DynamicDifficultyConfigs,
         [&](const DynamicDifficultyConfig& band) { Range("FailRange", band.FailRange); });
    Each(map.SpecialGuestConfigs, [&](const SpecialGuestConfig& guest) {
      Id(map.HotelLevelConfigs, guest.LevelId);
      Id(map.GuestGroupConfigs, guest.GuestGroup);
      Need(guest.ItemsWeight.size() == guest.OrderItems.size() + guest.OrderService.size(),
           "ItemsWeight needs an entry for each item and service");
    });
    Each(map.KeepWinConfigs, [&](const KeepWinConfig& level) {
      Id(map.HotelLevelConfigs, level.LevelId);
      Rewards(level.Reward, level.RewardCount);
    });
  }
  template <class Row>
  void Weighted(const ConfigTable<Row>& table, const Ids& ids, const Ids& weights) {
    EachId(table, ids);
    Alike((table.Key() + " and their weights").c_str(), ids, weights);
  }

  HotelConfigManager& hotel_ = HotelConfigManager::Instance();
  const RavadIvodConfigManager& game_ = RavadIvodConfigManager::Instance();
  const GameConfigManager& merge_ = GameConfigManager::Instance();
  const ConfigTable<MergeItem>& items_ = merge_.MergeItemList;

  // The row that is being looked at
  std::string table_;
  size_t number_ = 0;
  engine::ConstValueRef row_;
};

}  // namespace

std::vector<std::string> CheckConfigs() {
  ConfigCheck check;
  check.Run();
  return std::move(check.faults);
}

}  // namespace larkmoor
