#pragma once
#include <array>
#include <vector>

#include "engine/animation/Tween.h"
#include "game/rewards/bar/TopCurrencyType.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class CurrencyCounter;

// The counters along the top of the screen, which slide in and out. CurrencyUtils opens it. A screen may show its own
// set for a while and then give the one before it back.
class UICurrencyGroupController : public UIWindow {
 public:
  void Show(TopCurrencyType set, bool playAnimation = true, bool updateNum = true);  // and forgets all earlier ones
  void Push(TopCurrencyType set, bool playAnimation = true, bool updateNum = true);
  void Append(TopCurrencyType more);  // pushes what is shown, and these
  void Pop();                         // never the last

  // Counters follow the wallet by themselves: this is for changes that told nobody. At once for 0 seconds.
  void UpdateText(TopCurrencyType set, float seconds);
  void PlayEffect(TopCurrencyType set);
  void ChangeWorldCoin(int worldId);  // 0: of wherever the player is

  Ref<SceneObject> GetIconTransform(TopCurrencyType one) const;  // the diamond for Item; none for a set
  void OnStarBtnClick();

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void OnOpenWindow(const OpenArgs&) override;

 private:
  struct Slot {
    TopCurrencyType type;
    const char* name;
    Ref<SceneObject> button = {};
    bool in = false;
    Tween slide = {};
  };
  void Apply(bool playAnimation, bool updateNum);
  void Slide(Slot& slot, bool in);
  std::vector<Ref<CurrencyCounter>> Counters(TopCurrencyType set) const;
  void OnClickShop();

  std::array<Slot, 6> slots_{{{TopCurrencyType::MagicWand, "WandButton"},
                              {TopCurrencyType::Star, "ExperienceButton"},
                              {TopCurrencyType::Energy, "EnergyButton"},
                              {TopCurrencyType::Coin, "CoinButton"},
                              {TopCurrencyType::Diamond, "DiamondButton"},
                              {TopCurrencyType::Star, "StarButton"}}};
  std::vector<TopCurrencyType> sets_{TopCurrencyType::None};
};

}  // namespace larkmoor
