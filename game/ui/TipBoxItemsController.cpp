/*
 * Shows a titled box with a grid of items and their amounts beside the part it explains. ShowTip
 * opens the window and Init fills it. Init works in a fixed order: it turns the box to its side,
 * builds the cells, measures them, limits the list's height and places the tip last, when its size
 * is known. The window leaves through its UIBlockTarget or once the explained window is gone.
 */
#include "game/ui/TipBoxItemsController.h"

#include "engine/assets/Template.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/ui/ItemText.h"
#include "game/ui/UIBlockTarget.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "VexloUI/TipBox/TipBoxItems";
constexpr int MostInRow = 5;
constexpr float TallestList = 270;  // two rows and a half, so that one sees that there is more

void Sample(TipBoxItemsController& tip) {
  std::vector<TipBoxItemsController::TipBoxItemInfo> items;
  for (const char* sprite : {"coin", "gem", "energy", "towels"}) {
    items.push_back({0, int(items.size()) * 5 + 5, Assets::Get<Sprite>(std::string("icons/") + sprite)});
  }
  tip.Init("UI_decorate_next_star", items, {}, TipBoxItemsController::TipBoxItemDir::Down, {});
}

}  // namespace

REGISTER_WINDOW(TipBoxItemsController, Path, Sample);

void TipBoxItemsController::ShowTip(std::string title, const std::vector<TipBoxItemInfo>& items,
                                    const Ref<SceneObject>& part, TipBoxItemDir dir, Vec2 offset) {
  const auto tip =
      UIManager::Instance().OpenWindow<TipBoxItemsController>(Path, UIWindowType::SystemPopupTip, {}, LayerAbove(part));
  if (tip) tip->Init(std::move(title), items, part, dir, offset);
}

void TipBoxItemsController::PrivateAwake() { UIBlockTarget::Create(box_, {this, &TipBoxItemsController::Leave}); }

void TipBoxItemsController::OnUpdate() {
  // The explained window stays gone while this one closes, so without the second check Leave would
  // be called again in each frame.
  if (explained_.IsGone() && !IsClosing()) Leave();
}

void TipBoxItemsController::Init(std::string title, const std::vector<TipBoxItemInfo>& items,
                                 const Ref<SceneObject>& part, TipBoxItemDir dir, Vec2 offset) {
  GetItem<Text>("Root/Image/TextTitle")->SetTerm(std::move(title));
  explained_ = ExplainedWindow(part);
  const bool right = dir == TipBoxItemDir::Right;
  arrowDown_->SetActive(dir == TipBoxItemDir::Down);
  arrowRight_->SetActive(right);
  // With the arrow to the right, the box hangs by the middle of its right edge, 26 to the left;
  // otherwise by the middle of its lower edge, 26 up.
  box_->SetPivot(right ? Vec2{1, 0.5f} : Vec2{0.5f, 0});
  box_->SetPosition(right ? Vec2{-26, 0} : Vec2{0, 26});

  // Init can fill the same window again, so the cells of the last time go first.
  items_->DestroyChildren();
  const int count = int(items.size()), rows = (count + MostInRow - 1) / MostInRow;
  // Spreads the items evenly over the fewest rows: 7 need two rows and get 4 columns, so 4 and 3
  // instead of 5 and 2. No items means no rows, and one column avoids dividing by zero.
  items_->Get<GridLayout>()->SetColumns(rows == 0 ? 1 : (count + rows - 1) / rows);
  for (const TipBoxItemInfo& item : items) {
    const auto cell = Build("VexloUI/TipBox/TipBoxItem", items_.Get().Get());
    if (!cell) return;
    PartOf<Image>(*cell, "Icon")->sprite =
        item.ItemSprite ? item.ItemSprite : HotelItemModel::Instance().GetItemSprite(item.ItemId);
    std::string count = CommonUtils::GetItemText(item.ItemId, item.ItemCount);
    // A range such as 5 to 10 shows both amounts; an ItemMost that isn't higher adds nothing.
    if (item.ItemMost > item.ItemCount) count += "-" + CommonUtils::GetItemText(item.ItemId, item.ItemMost);
    PartOf<Text>(*cell, "Text")->SetText(count);
  }
  // The size is read right below, so the layout can't wait for its next turn.
  Layout::Rebuild(items_);
  const Vec2 all = items_->Size(), seen{all.x, std::min(all.y, TallestList)};
  list_->Get<LayoutElement>()->SetPreferred(seen);
  list_->SetSize(seen);
  // Cells 400 high are cut to 270 and scroll; 180 fit and stay still.
  list_->Get<ScrollView>()->vertical = all.y > seen.y;
  PlaceTip(root_, box_, right ? arrowRight_.Get() : arrowDown_.Get(), part, offset);
}

}  // namespace larkmoor
