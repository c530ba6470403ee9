#pragma once
#include "game/events/frame/ModelBase.h"

namespace larkmoor {

struct HotelShopConfig;
struct ShopOrder;
struct StorageActivityPiggyBank;
struct StorageActivityPiggyBankOneData;
namespace PiggyBankConfig {
struct ActivityConfig;
}

// Play drops diamonds into a piggy bank. From some amount on it can be bought, and then a larger one takes its place.
// Drops wait unseen until the player is back home. A bank lives for some time, and then begins anew.
class PiggyBankActivityModel : public Activity::ModelBase<PiggyBankActivityModel> {
 public:
  using Bank = PiggyBankConfig::ActivityConfig;
  enum Condition { Orders = 1, Decorations = 2, Merges = 3 };

  void OnWake() override;
  bool IsActivityOpened() const override;
  bool IsActivityInReward() const override;  // the event is over, but its bank can still be bought
  bool IsShown() const { return IsActivityOpened() || IsActivityInReward(); }

  // --- The present bank. Without one, amounts and times are 0 and nothing changes.
  const Bank* GetConfig() const;
  int Diamonds() const;  // that the player has seen
  int Pending() const;   // on top of those
  bool CanBeBought() const;
  bool IsFull() const;
  int64_t GetOneDataEndTime() const;  // milliseconds that it has left
  bool IsExpired() const { return GetOneDataEndTime() == 0; }
  std::string GetCurrentPrice() const;

  // --- Filling it
  bool IsArrivedCondition(Condition done) const;       // after each such action: whether a drop is due
  int AddAccumulateRandomDiamondData(int addNum = 0);  // 0: as chance has it; gives what has fitted in
  void ShowPending();
  int TakeLastShown();  // the amount that its button showed last, which is the present one from now on
  bool NeedsIntroduction() const;
  void GiveFreeDiamond();  // once for each bank

  // --- Its end
  void RefreshNowPiggyBank();  // lets an expired one go: it begins anew, or the event ends with it
  void SelectNextConfigId();
  bool Bind(const HotelShopConfig& row, ShopOrder& order) const;
  void OnBought(const ShopOrder& order);

 private:
  StorageActivityPiggyBank& Run() const;
  StorageActivityPiggyBankOneData* Data() const;
  int64_t EndOfLife(const Bank& bank) const;
};

// The paths of its windows.
namespace PiggyBankWindows {
inline constexpr char Main[] = "PiggyBank/PiggyBankMainUI", Lead[] = "PiggyBank/PiggyBankLead",
                      Help[] = "PiggyBank/PiggyBankHelp", Warning[] = "PiggyBank/PiggyBankWarning",
                      Reward[] = "PiggyBank/PiggyBankReward", Gain[] = "PiggyBank/PiggyBankRewardAni";
}

}  // namespace larkmoor
