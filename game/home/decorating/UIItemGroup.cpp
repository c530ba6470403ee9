#include "game/home/decorating/UIItemGroup.h"

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/ads/AdPlacementMonitor.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/HomeEvents.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UISelectableItem.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomItemGraphic.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {
namespace {

constexpr size_t MostCells = 5;
constexpr float AtBottom = -262, AtTop = 178;  // whichever is further from the furniture

}  // namespace

void UIItemGroup::Init(UIDecorationMainController& screen) {
  screen_ = &screen;
  confirm_->Get<Button>()->onClick.Set(this, &UIItemGroup::OnSelectionConfirmClick);
  video_->Get<Button>()->onClick.Set(this, &UIItemGroup::OnWatchAdsClick);
  group_->Find<Button>("CloseButton")->onClick.Set(&screen, &UIDecorationMainController::CancelSelection);
}

bool UIItemGroup::TakesTaps() const { return selected_ && screen_->Status() == DecoStatus::Decorating; }

void UIItemGroup::Show(RoomNode& node, const std::string& itemId, bool onBuy) {
  lightsOff_ = onBuy;
  watching_ = false;
  MakeCells(node);
  ShowGuide = false;
  const float height = Object().Parent()->WorldToLocal(node.WorldPos()).y;
  Object().SetPosition({0, height < (AtBottom + AtTop) / 2 ? AtTop : AtBottom});
  Object().SetActive(true);
  Get<Animator>()->Play("appear");

  RoomItem* first = node.GetItem(itemId);
  if (!first) first = node.SelectedItem();
  if (!first) first = &node.Items().front();
  SelectItem(*first, node.CurrentItem() ? FurnitureMove::Choice : FurnitureMove::FirstShowUp);
}

void UIItemGroup::Hide() {
  if (!std::exchange(selected_, nullptr)) return;
  Get<Animator>()->Play("disappear", {this, [this] { Object().SetActive(false); }});
}

void UIItemGroup::MakeCells(RoomNode& node) {
  cells_.clear();
  cellRow_->DestroyChildren();
  for (RoomItem& item : node.Items()) {
    if (cells_.size() == MostCells) break;
    if (node.GetRoom().IsExhibitionRoom() && !item.Config().isShow) continue;
    const auto cell = Build("Home/FurnitureItem", cellRow_.Get())->Add<UISelectableItem>();
    cell->Object().SetName(Format("FurnitureItem{0}", int(cells_.size())));
    cell->Init(item);
    cell->Find("GuidePoint")->SetActive(ShowGuide);
    cell->Get<Button>()->onClick.Set(this, [this, tapped = &item] {
      if (!TakesTaps()) return;
      SelectItem(*tapped, FurnitureMove::Choice);
      onTap(*tapped);
      if (tapped->Status() == ItemStatus::Lock && !tapped->Node().GetRoom().IsExhibitionRoom())  // whose strip says it
        Global::ShowHint(tapped->Config().unlockDesc);
      EventDispatcher::DispatchEvent(Events::OnDecoSelectChange);
    });
    cells_.push_back(cell);
  }
}

void UIItemGroup::SelectItem(RoomItem& item, std::string_view move) {
  selected_ = &item;
  for (const auto& cell : cells_) cell->SetSelected(&cell->Item() == &item);
  item.Node().SetItem(&item, move);
  if (lightsOff_) item.Node().SwitchLight(false);
  UpdateButtons();
  onSelect(item);
}

Ref<SceneObject> UIItemGroup::CellAt(size_t index) const {
  return index < cells_.size() ? &cells_[index]->Object() : nullptr;
}

void UIItemGroup::UpdateButtons() {
  const bool locked = selected_->Status() == ItemStatus::Lock, forSale = selected_->Status() == ItemStatus::UnBuy;
  const bool priced = forSale && !selected_->Price().empty(), byVideo = forSale && selected_->WatchVideo();
  confirm_->SetActive(priced || !byVideo);
  confirm_->Get<Button>()->SetInteractable(!locked);
  confirm_->Get<Image>()->material = locked ? Material::Grey : Material::Normal;
  confirm_->Find<Text>("Text")->SetText(priced ? UISelectableItem::PriceText(*selected_)
                                               : Localized("UI_POPUP_CONFIRM_Title"));
  video_->SetActive(byVideo);
  if (!byVideo) return;
  AdRewardedVideoPlacementMonitor::Bind(*video_.Get(), eAdReward::RoomItemGet);
  const bool ready = AdLogicManager::Instance().ShouldShowRV(eAdReward::RoomItemGet);
  video_->Get<Image>()->material = ready ? Material::Normal : Material::Grey;
}

void UIItemGroup::OnSelectionConfirmClick() {
  if (TakesTaps() && !watching_) screen_->Take(*selected_, Decorating::Payment::Price);
}

void UIItemGroup::OnWatchAdsClick() {
  if (!TakesTaps() || watching_) return;
  // It pays for what was on trial at the tap, whatever has become of this screen by then.
  const auto onEnd = [self = Ref<UIItemGroup>(this), item = selected_](bool watched) {
    if (self) self->watching_ = false;
    if (!watched) return;
    if (self) return self->screen_->Take(*item, Decorating::Payment::Video);
    Decorating::TakeItem(*item, Decorating::Payment::Video);
  };
  watching_ = true;
  if (AdLogicManager::Instance().TryShowRewardedVideo(eAdReward::RoomItemGet, onEnd)) return;
  watching_ = false;
  CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_decorate_no_video"});
}

}  // namespace larkmoor
