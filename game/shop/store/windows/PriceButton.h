#pragma once
#include <optional>

#include "game/core/Manager.h"
#include "game/shop/store/Ware.h"

namespace larkmoor {

// Shows what a ware costs, in whatever way it is paid, and buys it at a tap. It is the piece VexloUI/Shop/PriceButton.
class PriceButton : public Component {
 public:
  RECORD(PriceButton)

  // Is asked at the tap: the ware as it is then, and where its goods shall fly from.
  std::function<Ware()> chosen;
  Ref<SceneObject> origin;

  void Show(const Ware& ware);
  void Buy();

  void OnWake() override;

 private:
  void BindVideo(eAdReward placement);

  std::optional<eAdReward> placement_;
};

}  // namespace larkmoor
