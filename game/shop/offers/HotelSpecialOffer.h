#pragma once
#include <cstdint>

#include "engine/core/Ref.h"

namespace larkmoor {

class UIWindow;
struct HotelSpecialOfferConfig;
struct StorageSpecialOffer;

enum class eSpecialOfferOpenType {
  None = 1,         // once, on reaching the level OpenLevel
  ContinuousLevel,  // at the first win on a map, and then every so many levels
  LevelFaild,       // by chance, after a loss
};

// One type of the offers that the hotel's levels bring up: a series of rows, of which a purchase leads to the next. One
// that runs out may come again. All it knows is in the save, and its time is the device's.
class HotelSpecialOffer {
 public:
  static constexpr int StarterPack = 1, AsksBeforeClosing = 7;  // types with a window of their own

  explicit HotelSpecialOffer(int type) : type_(type) {}

  int Type() const { return type_; }
  const HotelSpecialOfferConfig* Cfg() const;  // none once all are bought
  int64_t SecondsLeft() const;
  bool IsWorking() const { return SecondsLeft() > 0; }

  // Whether a rule has fired. Then it is running; one that ran before keeps its time.
  bool OnLevelPass(int nextLevelId) const;
  bool OnLevelFaild() const;
  bool Begin() const;

  void Update() const;  // ends it when its time is up
  void PurchasedSuccessfully(const HotelSpecialOfferConfig& bought) const;
  engine::Ref<UIWindow> ShowUI() const;  // none unless it is running

 private:
  StorageSpecialOffer& Data() const;
  void End() const;

  int type_;
};

}  // namespace larkmoor
