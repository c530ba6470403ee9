#pragma once
#include <vector>

#include "game/core/Manager.h"
#include "game/shop/offers/HotelSpecialOffer.h"

namespace larkmoor {

// Tells the hotel's offers how levels end, and keeps those in line that wait for the player to come home.
class HotelSpecialOfferModel : public Manager<HotelSpecialOfferModel> {
 public:
  static constexpr size_t MostTypes = 8;  // the HUD has a button for each

  void Init();  // for the tables and the save as they are now

  const std::vector<HotelSpecialOffer>& All() const { return offers_; }  // in the order of the table
  static const HotelSpecialOfferConfig* GetConfigByShopID(int shopId);

  std::vector<int> WillOpenList;  // types, the oldest first
  void SetPopOffer(int type);
  Ref<UIWindow> PopUI();  // the first one's window, if it is still running

  void OnWake() override;

 private:
  void OnLevelPass(int nextLevelId);
  void OnLevelFaild();

  std::vector<HotelSpecialOffer> offers_;
};

}  // namespace larkmoor
