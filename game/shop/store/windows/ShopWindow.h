#pragma once
#include "engine/animation/Tween.h"
#include "engine/ui/ScrollView.h"
#include "game/shop/store/Shelves.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class ShopCell;

// What the shop's windows share: shelves side by side that scroll, with cells that follow the model by themselves. So
// nobody has to tell an open shop of a purchase, a new day or the end of a sale.
class ShopWindow : public UIWindow {
 public:
  Ref<ShopCell> FindCell(std::string_view name) const;  // by its place's name; none unless it is shown
  void Refresh();

  void EnterAnimation(Callback<> then) override;
  void ExitAnimation(Callback<> then) override;
  void OnAndroidBackDown() override;
  void OnUpdate() override;

 protected:
  void Stock(const std::vector<Shelf>& shelves);
  void Reveal();  // the cells pop up one after the other
  void ScrollToShelf(size_t shelf, float seconds);
  void ScrollToEnd(float seconds);
  bool IsScrolling() const { return scrolling_.Running(); }
  float ScrollPosition() const;  // 0 to 1
  size_t ShelfInView() const;

 private:
  float LeftOf(size_t shelf) const;
  void ScrollToPart(float part, float seconds);

  TransformBind<ScrollView> scroll_{this, "Shop/Shelves"};
  std::vector<Ref<SceneObject>> shelves_;
  std::vector<Ref<ShopCell>> cells_;
  Tween scrolling_;
  uint64_t seenVersion_ = 0;
  double seenAt_ = 0;
};

}  // namespace larkmoor
