/*
 * Keeps a row of cards in a scrolling strip and sizes them by their distance from its middle.
 * Waking lets the derived class name the strip, then InitData makes the pool and listens for
 * scrolling. RefreshOrInitData matches the row to totalCount, pads its ends, scales the cards and
 * lets the derived class fill them. Without a strip there is no pool, and nothing is added or
 * refreshed.
 */
#include "game/ui/BaseSnapScrollView.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/ui/LineLayout.h"

namespace larkmoor {
namespace {

constexpr float Smallest = 0.4f;

}  // namespace

void BaseSnapScrollView::PrivateAwake() {
  OnPrivateAwake();
  InitData();
}

void BaseSnapScrollView::OnPointerClick(const PointerEvent& event) {
  if (IsClosing()) return;
  // The tap may hit a picture or text deep inside a card, so the search climbs through the parents
  // until one of them is a card.
  for (auto part = event.Under(); part; part = part->Parent()) {
    const auto card = std::ranges::find(itemLists, part);
    if (card != itemLists.end()) return GlideTo(int(card - itemLists.begin()));
  }
  OnClickBgMask();
}

void BaseSnapScrollView::InitData() {
  // The pool marks that this is done, so repeated calls don't add a second scroll listener.
  if (pool_) return;
  if (!scrollRect || !scrollRect->content) return Log::Warning("the window " + TypeName() + " has no strip");
  pool_.emplace(SceneObject::Create("Spare", &Object(), false));
  scrollRect->onScroll.Add(this, [this](Vec2) { ScaleItems(); });
}

void BaseSnapScrollView::RefreshOrInitData() {
  InitData();
  if (!pool_) return;
  // Cards put in through AddGameItem count here too, so totalCount must include them.
  while (int(itemLists.size()) < totalCount) {
    if (!AddGameItem(itemPath, int(itemLists.size()))) break;
  }
  while (int(itemLists.size()) > totalCount) {
    pool_->Release(itemLists.back());
    itemLists.pop_back();
  }
  MakeRoomAtEnds();
  ScaleItems();
  OnRefreshData();
}

Ref<SceneObject> BaseSnapScrollView::AddGameItem(const std::string& path, int order) {
  InitData();
  if (!pool_) return {};
  const auto item = pool_->Create(path);
  order = std::clamp(order, 0, int(itemLists.size()));
  item->SetParent(scrollRect->content);
  item->SetSiblingIndex(order);
  itemLists.insert(itemLists.begin() + order, item);
  return item;
}

// So much that the first card and the last can come to the middle, too.
void BaseSnapScrollView::MakeRoomAtEnds() {
  const auto row = scrollRect->content->Get<HorizontalLayout>();
  if (!row || itemLists.empty()) return;
  const float view = scrollRect->content->Parent()->Size().x;
  Border padding = row->Padding();
  // In a view 1000 wide, a first card of 200 gets 400 on its left, which puts its centre at 500. A
  // card wider than the view gets 0.
  padding.left = std::max(0.f, (view - itemLists.front()->Size().x) / 2);
  padding.right = std::max(0.f, (view - itemLists.back()->Size().x) / 2);
  row->SetPadding(padding);
  // Rebuilt at once because ScaleItems reads the cards' positions right afterwards.
  Layout::Rebuild(scrollRect->content);
}

void BaseSnapScrollView::ScaleItems() {
  const SceneObject &content = *scrollRect->content, &view = *content.Parent();
  const float middle = view.LocalRect().Centre().x - content.LocalPosition().x;
  for (const auto& item : itemLists) {
    // The distance is capped at the card's own width. In a view of 1000, a card of 200 has scale
    // 0.9 when 100 away and 0.8 from 200 on; Smallest only matters for cards wider than 0.6 of the
    // view.
    const float width = item->Size().x, away = std::min(std::abs(item->LocalPosition().x - middle), width);
    item->SetScale(std::max(Smallest, 1 - away / view.Size().x));
  }
}

void BaseSnapScrollView::MoveToIndex(int index) {
  const auto item = GetSceneObjectByIndex(index);
  const float hidden = item ? scrollRect->Hidden().x : 0;
  if (hidden <= 0) return;
  const float from = itemLists.front()->LocalPosition().x;
  // If 800 of the strip is hidden and the card lies 400 beyond the first one, the strip goes to
  // 0.5.
  scrollRect->SetHorizontal(std::clamp((item->LocalPosition().x - from) / hidden, 0.f, 1.f));
  ScaleItems();
}

void BaseSnapScrollView::GlideTo(int index) {
  scrollRect->StopMovement();
  // The target counts cards: index 2 of 5 gives 2 / 4 = 0.5. A single card has nowhere to go and
  // would divide by zero.
  if (itemLists.size() > 1) ScrollTo(scrollRect, {float(index) / float(itemLists.size() - 1), 0}, 0.3f);
}

Ref<SceneObject> BaseSnapScrollView::GetSceneObjectByIndex(int index) const {
  return index >= 0 && index < int(itemLists.size()) ? itemLists[size_t(index)] : nullptr;
}

}  // namespace larkmoor
