#pragma once
#include "engine/ui/Image.h"
#include "game/rewards/bar/TopCurrencyType.h"
#include "game/ui/UINumberText.h"

namespace larkmoor {

// One balance on a bar. It follows the wallet by itself, but for what is still underway to it.
class CurrencyCounter : public Component {
 public:
  RECORD(CurrencyCounter)
  FIELD(resource, int) = 0;  // see ResourceId

  virtual int Balance() const;          // without what is underway
  void Refresh(float seconds = 0.5f);   // counts to the balance; at once for 0
  int Number() const { return goal_; }  // that it shows, or is counting to
  bool IsCounting() const { return number_.IsAnimating(); }
  void SetWorld(int worldId);  // whose coins it shows; 0: where the player is
  void PlayEffect();

  const Ref<Image>& Icon() const { return icon_; }
  const Ref<Text>& Label() const { return number_.GetText(); }

  void OnWake() override;
  void OnEnable() override;
  void OnUpdate() override;

 protected:
  UINumberText number_{this, "Root/CountText", "{0:N0}"};

 private:
  void OnChange();
  int CoinWorld() const;
  int ItemId() const;

  TransformBind<Image> icon_{this, "Root/Image"};
  int goal_ = 0, underway_ = 0, world_ = 0;
};

// Also tells when more energy comes, or how long it is endless.
class EnergyCounter : public CurrencyCounter {
 public:
  RECORD(EnergyCounter, CurrencyCounter)

  // For a tap: offers more energy, or says in a bubble why none is needed. Whether it has offered.
  bool OfferMore();

  int Balance() const override;
  void OnWake() override;
  void OnEnable() override;
  void OnUpdate() override;

 private:
  void ShowTimes();

  TransformBind<SceneObject> plus_{this, "Root/Plus"}, endless_{this, "Root/Infinite"}, refill_{this, "Root/TimeBG"};
  TransformBind<Text> endlessTime_{this, "Root/Infinite/CountText"}, refillTime_{this, "Root/TimeBG/CountText"};
  TransformBind<Text> bubble_{this, "Root/Bubble"};
  int most_ = 0;
};

// Says that the store has a sale, unless it stands in the store.
class DiscountBadge : public Component {
 public:
  RECORD(DiscountBadge)
  void OnWake() override;
  void OnStart() override;

 private:
  void Refresh();
};

}  // namespace larkmoor
