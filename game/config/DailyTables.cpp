#include "game/config/DailyTables.h"

#include "game/config/TableCheck.h"

namespace larkmoor {

CHECK_TABLES(DailyRewards) {
  const auto& calendar = DailyBonusConfigManager::Instance();
  Need(calendar.DailyBonusList.size() == 14, "the daily bonus needs two weeks");
  Each(calendar.DailyBonusList, [&](const DailyBonus& day) { Rewards({day.DailyReward}, {day.RewardNum}); });
  Each(calendar.SignBonusList, [&](const SignBonus& gift) {
    Need(gift.BonusOrder >= 1 && gift.BonusOrder <= 30, "BonusOrder must be a day from 1 to 30");
    Rewards(gift.Bonus, gift.BonusNum);
  });
  Each(OnlineRewardConfigManager::Instance().RewardsList, [&](const OnlineReward& parcel) {
    Need(parcel.Id > 0, "Id must be above 0");
    for (const int id : parcel.RewardItem) Goods(id);
    if (parcel.IsRandom) Alike("RewardItem and Power", parcel.RewardItem, parcel.Power);
  });
}

}  // namespace larkmoor
