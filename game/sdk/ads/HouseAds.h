#pragma once
#include <set>

#include "game/core/Manager.h"
#include "game/core/Registry.h"
#include "game/sdk/ads/IAdsProvider.h"

namespace larkmoor {

// The advert network of this game: cards of our own about the hotel. It behaves as a network out there would, and
// misbehaves on demand ("debug adverts empty").
class HouseAds : public Manager<HouseAds> {
 public:
  enum class Notice { Loaded, LoadFailed, Expired, Displayed, DisplayFailed, Clicked, Rewarded, Closed };
  enum class Mood {
    Fine,
    Empty,    // has nothing to show
    Failing,  // seems ready, and then can't display it
    Late      // tells of an advert's end only after `LateSeconds`
  };
  static constexpr double LateSeconds = 5;

  struct Card {
    int number;  // counts up, so that the cards take turns
    bool rewarded, muted;
    Callback<> clicked;
    Callback<bool /*to its end*/> closed;
  };
  // The pictures are a floor higher.
  static inline constinit Hook<bool(const Card& card)> ShowCard;
  static inline constinit Hook<void(AD_Type type, const AdView& view)> ShowView;

  void Load(AD_Type type);
  bool IsReady(AD_Type type) const { return loaded_.contains(type); }
  void Show(AD_Type type);
  void SetMood(Mood mood);

  Signal<AD_Type, Notice> notices;  // each in a later frame than what has caused it
  bool muted = false;
  std::string userId, testDevice;

 private:
  void Tell(AD_Type type, Notice notice);

  std::set<AD_Type> loaded_;
  Mood mood_ = Mood::Fine;
  int shown_ = 0;
};

}  // namespace larkmoor
