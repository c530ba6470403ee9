#include "game/shop/offers/HotelSpecialOffer.h"

#include "game/config/RavadIvodConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/WeightedSelection.h"
#include "game/core/events/ShopEvents.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/shop/offers/Offers.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

using enum eSpecialOfferOpenType;

constexpr int LevelsPerMap = 1000;

Moment Now() { return Moment(milliseconds(Utils::TotalMilliseconds())); }

struct Rule {
  eSpecialOfferOpenType type;
  int number;
};

// OpenLevel is a level for the rule that fires once, and a count of decorated places for the others.
std::vector<Rule> RulesInForce(const HotelSpecialOfferConfig* row) {
  std::vector<Rule> rules;
  for (size_t i = 0; row && i < row->OpenType.size(); ++i) {
    const auto type = eSpecialOfferOpenType(row->OpenType[i]);
    if (type == None) {
      rules.push_back({type, row->OpenLevel});
    } else if (i < row->OpenTypeParam.size() && UnlockManager::IsArriveUnlockNode(row->OpenLevel)) {
      rules.push_back({type, row->OpenTypeParam[i]});
    }
  }
  return rules;
}

}  // namespace

StorageSpecialOffer& HotelSpecialOffer::Data() const { return HotelSave().specialOffers.GetOrAdd(type_); }

const HotelSpecialOfferConfig* HotelSpecialOffer::Cfg() const {
  const int level = Data().level;
  const HotelSpecialOfferConfig* lowest = nullptr;
  for (const HotelSpecialOfferConfig& row : RavadIvodConfigManager::Instance().SpecialOfferConfigList) {
    if (row.OfferType == type_ && row.Level >= level && (!lowest || row.Level < lowest->Level)) lowest = &row;
  }
  return lowest;
}

int64_t HotelSpecialOffer::SecondsLeft() const {
  const HotelSpecialOfferConfig* row = Data().beginTime > 0 ? Cfg() : nullptr;
  if (!row) return 0;
  const auto passed = std::chrono::duration_cast<seconds>(Now() - Data().beginTime.When());
  return passed < seconds(0) ? 0 : std::max<int64_t>(row->Duration - passed.count(), 0);
}

bool HotelSpecialOffer::OnLevelPass(int nextLevelId) const {
  auto& lastOnMap = Data().mapOpenRecord;
  const int map = nextLevelId / LevelsPerMap;
  for (const auto [type, number] : RulesInForce(Cfg())) {
    // Whoever found no room at that level gets the series' first row as soon as there is some.
    if (type == None && (nextLevelId == number || (nextLevelId > number && Data().level < 1))) return Begin();
    if (type == ContinuousLevel && (!lastOnMap.Has(map) || nextLevelId - lastOnMap.Get(map) >= number)) {
      if (!Begin()) return false;  // there is no room: the next level asks again
      lastOnMap.Set(map, nextLevelId);
      return true;
    }
  }
  return false;
}

bool HotelSpecialOffer::OnLevelFaild() const {
  for (const auto [type, percent] : RulesInForce(Cfg())) {
    if (type == LevelFaild && GameRandom().Int(0, 100) <= percent) return Begin();
  }
  return false;
}

bool HotelSpecialOffer::Begin() const {
  if (IsWorking()) return true;
  const HotelSpecialOfferConfig* row = Cfg();
  if (!Offers::HasRoom() || !row ||
      !Offers::IsSound(row->ShopItemId, ItemData::Zip(row->RewardItemList, row->RewardItemCountList)))
    return false;
  Data().level = row->Level;
  Data().beginTime = Now();
  EventDispatcher::DispatchEvent(Events::HOTEL_SPECIALOFFER_BEGIN, type_);
  return true;
}

void HotelSpecialOffer::Update() const {
  if (Data().beginTime != 0 && !IsWorking()) End();
}

void HotelSpecialOffer::End() const {
  Data().beginTime = 0;
  EventDispatcher::DispatchEvent(Events::HOTEL_SPECIALOFFER_END, type_);
}

void HotelSpecialOffer::PurchasedSuccessfully(const HotelSpecialOfferConfig& bought) const {
  if (bought.Level < Data().level) return;  // a late receipt leaves the next row alone
  Data().level = bought.Level + 1;
  End();
}

Ref<UIWindow> HotelSpecialOffer::ShowUI() const {
  if (!IsWorking()) return {};
  const char* path = type_ == StarterPack         ? UINameConst::StarterOfferUI
                     : type_ == AsksBeforeClosing ? UINameConst::OtherSpecialOfferUI
                                                  : UINameConst::SpecialOfferUI;
  return UIManager::Instance().OpenWindow(path, {type_});
}

}  // namespace larkmoor
