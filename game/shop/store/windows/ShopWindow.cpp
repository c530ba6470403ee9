#include "game/shop/store/windows/ShopWindow.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/ShopEvents.h"
#include "game/rewards/bar/UICurrencyController.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/StorageBase.h"
#include "game/shop/store/windows/ShopCell.h"
#include "game/ui/UITweenHelper.h"

namespace larkmoor {

void ShopWindow::EnterAnimation(Callback<> then) { UITweenHelper::PopupOpen(Find("Shop"), std::move(then)); }
void ShopWindow::ExitAnimation(Callback<> then) { UITweenHelper::PopupClose(Find("Shop"), std::move(then)); }

void ShopWindow::OnAndroidBackDown() {
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  Leave();
}

void ShopWindow::Stock(const std::vector<Shelf>& shelves) {
  GetItem<UICurrencyController>("Shop/TopGroup/Currencies")->HideShopButton();
  for (const Shelf& shelf : shelves) {
    const Ref<SceneObject> root = shelves_.emplace_back(Build("VexloUI/Shop/ShopRoot", scroll_->content));
    root->SetName(shelf.name);
    root->Find("Header")->SetActive(!shelf.title.empty());
    root->Find<Text>("Header/Title")->SetTerm(shelf.title);
    for (const Shelf::Place& place : shelf.places)
      cells_.push_back(ShopCell::Create(shelf, place, root->Find(place.big ? "Big" : "Small")));
  }
  EventDispatcher::Instance().AddEventListener(Events::HOTEL_PURCHASE_SUCCESS, this, [this](int shopId) {
    constexpr int RowThatEndsTheVisit = 901;
    if (shopId == RowThatEndsTheVisit && Find("Shop")->FindDeep(std::to_string(shopId))) Leave();
  });
  Refresh();
}

void ShopWindow::OnUpdate() {
  if (scroll_->Dragging()) scrolling_.Kill();
  if (StorageChanges::localVersion != seenVersion_ || GameClock().RealTime() - seenAt_ >= 1) Refresh();
}

void ShopWindow::Refresh() {
  for (const Ref<ShopCell>& cell : cells_) Guarded("a cell of the shop", [&] { cell->Refresh(); });
  for (const Ref<SceneObject>& shelf : shelves_) {
    bool any = false;
    for (const Ref<SceneObject>& group : {shelf->Find("Big"), shelf->Find("Small")}) {
      const bool filled = std::ranges::any_of(group->RawChildren(), &SceneObject::ActiveSelf);
      group->SetActive(filled);
      any |= filled;
    }
    shelf->SetActive(any);
  }
  seenVersion_ = StorageChanges::localVersion;
  seenAt_ = GameClock().RealTime();
}

Ref<ShopCell> ShopWindow::FindCell(std::string_view name) const {
  for (const Ref<ShopCell>& cell : cells_) {
    if (cell->Object().Name() == name && cell->Object().ActiveSelf()) return cell;
  }
  return {};
}

void ShopWindow::Reveal() {
  constexpr float Pause = 0.03f, Longest = 0.45f;
  float delay = 0;
  for (const Ref<ShopCell>& cell : cells_) {
    SceneObject& object = cell->Object();
    if (!object.ActiveSelf()) continue;
    KillTweens(object);
    object.SetScale(0);
    delay = std::min(delay + Pause, Longest);
    Scale(object, 1, 0.25f).Ease(Ease::OutBack).Delay(delay).RealTime();
  }
}

// In the content's units, from its left edge.
float ShopWindow::LeftOf(size_t shelf) const {
  return shelves_[shelf]->LocalPosition().x + shelves_[shelf]->LocalRect().x - scroll_->content->LocalRect().x;
}

void ShopWindow::ScrollToShelf(size_t shelf, float seconds) {
  constexpr float Margin = 40;
  while (shelf < shelves_.size() && !shelves_[shelf]->ActiveSelf()) ++shelf;
  if (shelf >= shelves_.size()) return;
  Layout::Rebuild(scroll_->content);
  ScrollToPart((LeftOf(shelf) - Margin) / std::max(scroll_->Hidden().x, 1.f), seconds);
}

void ShopWindow::ScrollToEnd(float seconds) { ScrollToPart(1, seconds); }

void ShopWindow::ScrollToPart(float part, float seconds) {
  scroll_->StopMovement();
  scrolling_.Kill();
  scrolling_ = ScrollTo(scroll_, {std::clamp(part, 0.f, 1.f), 0}, seconds).RealTime();
}

float ShopWindow::ScrollPosition() const { return scroll_->Position().x; }

// The one in the middle; at either end the outermost, which may never get there.
size_t ShopWindow::ShelfInView() const {
  constexpr float NearEnd = 140;
  const float hidden = scroll_->Hidden().x, scrolled = ScrollPosition() * hidden, view = scroll_->Object().Size().x;
  const float eye = scrolled < NearEnd ? 0 : scrolled > hidden - NearEnd ? hidden + view : scrolled + view / 2;
  std::optional<size_t> found;
  for (size_t i = 0; i < shelves_.size(); ++i) {
    if (shelves_[i]->ActiveSelf() && (!found || LeftOf(i) <= eye)) found = i;
  }
  return found.value_or(0);
}

}  // namespace larkmoor
