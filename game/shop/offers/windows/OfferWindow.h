#pragma once
#include <functional>

#include "game/config/ItemData.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// What the window of an offer shows.
struct OfferView {
  int shopId = 0;
  std::string title, words;  // as players read them
  std::string picture;       // as tables name it
  std::string discount;      // on the seal; none without it
  std::vector<ItemData> goods;
  MergePackageUnitType cards = MergePackageUnitType::notMergeIcon;
  std::function<int64_t()> secondsLeft;  // none for an offer that stays

  // A sample's offer isn't on, and has no time of its own: it stands still at so many seconds. 0 changes nothing.
  void StopClockAt(int seconds);

  static std::optional<OfferView> OfRow(int shopId);
  static std::optional<OfferView> OfBundle(int shopId, MergePackageUnitType cards);
};

// The window of any offer, on the piece VexloUI/SpecialOffers/Offer. It sells one row of the shop, and leaves when that
// is bought or its time is up. The goods are the store's to give.
class OfferWindow : public UIWindow {
 public:
  static constexpr int SampleSeconds = 41'130;

 protected:
  virtual std::optional<OfferView> Present(const OpenArgs& args) = 0;  // with none, it closes at once
  virtual void Buy();
  virtual void OnBought() { Finish(); }
  virtual void OnClickClose() { Finish(); }

  void Finish();
  Callback<> whenFinished_;    // once, after its way out
  bool closesEasily_ = true;   // by the back key, or a tap beside it
  bool needsNetwork_ = false;  // without one it says so, and sells nothing

 private:
  void PrivateAwake() final;
  void OnInitWindowProperty(UIWindowProperty& property) final { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void OnOpenWindow(const OpenArgs& args) final;
  void OnAndroidBackDown() final;
  void OnClickBgMask() override { OnAndroidBackDown(); }

  void ShowGoods();
  void ShowTime();

  OfferView offer_;
};

// One that comes from the right edge of the screen, where the entries of the offers are, and goes back there.
class SlidingOfferWindow : public OfferWindow {
  void EnterAnimation(Callback<> then) final;
  void ExitAnimation(Callback<> then) final;
};

}  // namespace larkmoor
