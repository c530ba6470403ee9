#pragma once
#include "game/core/Manager.h"
#include "game/core/TransformBind.h"
#include "game/shop/store/Shelves.h"
#include "game/shop/store/windows/PriceButton.h"

namespace larkmoor {

// Shows whatever ware stands at one place of a shelf, and is hidden while there is none. Big cells list its contents,
// too.
class ShopCell : public Component {
 public:
  RECORD(ShopCell)
  static constexpr char SmallPath[] = "VexloUI/Shop/ShopItemSmall", BigPath[] = "VexloUI/Shop/ShopItemBig";

  static Ref<ShopCell> Create(const Shelf& shelf, const Shelf::Place& place, const Ref<SceneObject>& parent);
  void Refresh();

  // For guides.
  Ref<SceneObject> BuyBtnTransform() const { return &price_->Object(); }
  void OnBuyEvent() { price_->Buy(); }

 private:
  Ware Chosen();
  void ShowGoods(const Ware& ware);
  void ShowContents(const Ware& ware);
  void ShowWords(std::string_view part, const std::string& words);

  TransformBind<PriceButton> price_{this, "Price"};
  std::function<Ware()> source_;
  Ware shown_;
  bool big_ = false;
};

}  // namespace larkmoor
