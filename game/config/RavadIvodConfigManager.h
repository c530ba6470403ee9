#pragma once
#include "game/config/ConfigModule.h"
#include "game/config/GlobalTable.h"
#include "game/config/HomeTables.h"
#include "game/config/ItemTables.h"

namespace larkmoor {

// Everything that belongs to no map, board or event.
class RavadIvodConfigManager : public ConfigManager<RavadIvodConfigManager> {
 public:
  RavadIvodConfigManager();
  ~RavadIvodConfigManager();

  ConfigTable<HotelGlobalConfig> GlobalList{*this, "global"};

  ConfigTable<HotelItemConfig> ItemsList{*this, "items"};
  ConfigTable<HotelShopConfig> ShopList{*this, "shop"};
  ConfigTable<HotelBundleConfig> BundleList{*this, "bundle"};
  ConfigTable<HotelSpecialOfferConfig> SpecialOfferConfigList{*this, "specialofferconfig"};
  ConfigTable<DailyShop> DailyShopList{*this, "dailyshop"};
  ConfigTable<ShopDailyGiftConfig> ShopDailyGiftList{*this, "shopdailygift"};
  ConfigTable<GemForEnergy> GemForEnergyList{*this, "gemforenergy"};
  ConfigTable<NewVersionRewardConfig> NewVersionRewardList{*this, "newversionreward"};

  ConfigTable<DialogueConfig> DialogueList{*this, "dialogue"};
  ConfigTable<HotelTutorialConfig> TutorialList{*this, "tutorial"};
  ConfigTable<CharacterSoundConfig> CharacterSoundList{*this, "charactersound"};
  ConfigTable<HotelReputation> HotelReputationList{*this, "hotelreputation"};
  ConfigTable<HotelCommentConfig> HotelCommentList{*this, "hotelcomment"};
  ConfigTable<HotelReputationMapParamConfig> HotelReputationMapParamList{*this, "hotelreputationmapparam"};
  ConfigTable<PostcardConfig> PostcardList{*this, "postcard"};
  ConfigTable<UserPortaitConfig> UserPortraitList{*this, "userportrait"};

  ConfigTable<NotificationConfig> PushNotificationList{*this, "pushnotification"};
  ConfigTable<CountryRFMConfig> CountryRFMList{*this, "countryrfm"};
  ConfigTable<MainBtnConfig> MainBtnConfigList{*this, "mainbtnconfig"};
};

}  // namespace larkmoor
