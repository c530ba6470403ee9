#pragma once
#include "game/config/AdTables.h"
#include "game/config/ConfigModule.h"

// The rows of tables/UserGroupConfig/usergroup.json: what is offered to whom. In all but Common, the column UserGroup
// holds the Id of a row of Common.
namespace larkmoor::UserGroup {

struct Common {
  RECORD(Common)
  FIELD(Id, int) = 0;
  FIELD(UserGroup, int) = 0;  // a PlayerPurchaseType
};

// Of the rows with one BundleId a player is offered one.
struct Offer {
  RECORD(Offer)
  FIELD(Id, int) = 0;
  FIELD(BundleId, int) = 0;
  FIELD(UserGroup, int) = 0;
  FIELD(CountryGroup, int) = 0;  // 0: every country
  FIELD(ShopItemId, int) = 0;
};

// At Christmas.
struct Bundle : Offer {
  RECORD(Bundle, Offer)
  FIELD(ShopItemIdDiscount, int) = 0;
  FIELD(MaxBuyCount, int) = 0;
  FIELD(Title, std::string);
  FIELD(Desc, std::string);
  FIELD(Discount, std::string);
  FIELD(RewardItemList, std::vector<int>);
  FIELD(RewardItemCountList, std::vector<int>);
};

struct BundleValentine2021 : Offer {
  RECORD(BundleValentine2021, Offer)
  FIELD(TokenCount, int) = 0;
  FIELD(BuyTimes, int) = 0;
};

// For a player who returns.
struct BundleRecall : Offer {
  RECORD(BundleRecall, Offer)
  FIELD(ItemId, std::vector<int>);
  FIELD(ItemCount, std::vector<int>);
  FIELD(BuyTimes, int) = 0;  // at most
};

using BundleSakura = Offer;  // the golden ticket

struct CountryGroup {
  RECORD(CountryGroup)
  FIELD(Id, int) = 0;
  FIELD(GroupId, int) = 0;
  FIELD(Code, std::string);
};

// Where no player is put into a group by a prediction.
struct Country {
  RECORD(Country)
  FIELD(Id, int) = 0;
  FIELD(Code, std::string);
};

struct RegistrationTime {
  RECORD(RegistrationTime)
  FIELD(Id, int) = 0;
  FIELD(RegistrationDay, int) = 0;  // days of play before a prediction counts
};

// The game reads none of the following: the advert rules come from AdConfigManager.
struct Game {
  RECORD(Game)
  FIELD(Id, int) = 0;
  FIELD(UserGroup, int) = 0;
  FIELD(ReviveType, int) = 0;
};

struct AdReward {
  RECORD(AdReward)
  FIELD(Id, int) = 0;
  FIELD(PlaceId, int) = 0;
  FIELD(UserGroup, int) = 0;
  FIELD(ShowInterval, int) = 0;
  FIELD(LimitPerDay, int) = 0;
  FIELD(Bonus, std::vector<int>);
  FIELD(BonusWeight, std::vector<int>);
  FIELD(LimitPerDayCoEffect, std::vector<int>);
  FIELD(Arg1, int) = 0;
};

struct ConfigSettingAds : AdReward {
  RECORD(ConfigSettingAds, AdReward)
  FIELD(Desc, std::string);
  FIELD(UnlockLevel, int) = 0;
};

struct Bonus {
  RECORD(Bonus)
  FIELD(Id, int) = 0;
  FIELD(Rewardid, int) = 0;
  FIELD(Type, std::string);
  FIELD(Min, int) = 0;
  FIELD(Max, int) = 0;
  FIELD(Image, std::string);
};

}  // namespace larkmoor::UserGroup

namespace larkmoor {

class UserGroupConfigManager : public ConfigManager<UserGroupConfigManager> {
 public:
  UserGroupConfigManager() : ConfigManager("Configs/UserGroupConfig/usergroup") { GuardBy("UserGroups"); }

  ConfigTable<UserGroup::Common> CommonList{*this, "common"};
  ConfigTable<UserGroup::Game> GameList{*this, "game"};
  ConfigTable<UserGroup::AdReward> AdRewardList{*this, "adreward"};
  ConfigTable<UserGroupAdTask> AdTaskList{*this, "adtask"};
  ConfigTable<UserGroup::Bundle> BundleList{*this, "bundle"};
  ConfigTable<UserGroup::BundleValentine2021> BundleValentine2021List{*this, "bundlevalentine2021"};
  ConfigTable<UserGroup::BundleRecall> BundleRecallList{*this, "bundlerecall"};
  ConfigTable<UserGroup::Bonus> BonusList{*this, "bonus"};
  ConfigTable<UserGroup::CountryGroup> CountryGroupList{*this, "countrygroup"};
  ConfigTable<UserGroup::Country> CountryList{*this, "country"};
  ConfigTable<UserGroup::RegistrationTime> RegistrationTimeList{*this, "registrationtime"};
  ConfigTable<UserGroup::BundleSakura> BundleSakuraList{*this, "bundlesakura"};
  ConfigTable<UserGroup::ConfigSettingAds> SettingConfigAdsList{*this, "configsettingads"};
};

}  // namespace larkmoor
