#pragma once
#include "game/shop/offers/windows/OfferWindow.h"

namespace larkmoor {

// The offer to do away with the adverts that nobody has asked for.
class MergeRemoveAdsController : public SlidingOfferWindow {
 public:
  // An advert has ended during a story or guide: the offer waits for the home.
  static inline bool IsShowingInter = false;

  static bool GetOpenStatus();
  static Ref<UIWindow> AutoShowRemoveAds();  // once a day at most

 private:
  std::optional<OfferView> Present(const OpenArgs&) override;
  void OnBought() override;
  void AllowClosing(bool allowed);
};

}  // namespace larkmoor
