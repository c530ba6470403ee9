/*
 * Shows the model's current board as a grid of item views and turns the player's taps and drops
 * into calls on the model. OnEnable lays everything out anew; from then on the model's events
 * reach OnRefresh and OnSwap, which bring grids_, hints, marks and effects up to date. Player
 * actions mostly change just the model and leave the views to those events. IsLive guards both
 * directions, because an index means something only while the board laid out here is the model's
 * current one.
 */
#include "game/merge/view/MergeBoard.h"

#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "game/config/ConfigSprite.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoardItem.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelEnergyModel.h"

namespace larkmoor {
namespace {

constexpr float TickPause = 0.8f, GlideTime = 0.2f, SinkTime = 0.08f;
constexpr float Rim = 22;
constexpr char WildcardWindow[] = "Merge/MergeIncreaseLevel";

Ref<MergeBoard> shown;

MergeManager& Model() { return MergeManager::Instance(); }

// The type is tested first, so row is read only for a box.
bool IsChest(const MergeCell& cell) { return cell.Type() == MergeItemType::box && !cell.row->Active_cost.empty(); }

}  // namespace

// Nothing clears shown when the board is hidden; the test of Active covers that.
Ref<MergeBoard> MergeBoard::Instance() { return shown && shown->Active() ? shown : nullptr; }

bool MergeBoard::IsLive() const { return Active() && type_ == Model().boardType(); }

void MergeBoard::OnWake() {
  // The listeners stay while the board is hidden, so the handlers below check IsLive themselves.
  GameEventDispatcher& bus = GameEventDispatcher::Instance();
  bus.AddListener(MergeEvent::MERGE_BOARD_REFRESH, this, &MergeBoard::OnRefresh);
  bus.AddListener(MergeEvent::MERGE_BOARD_SWAP, this, &MergeBoard::OnSwap);
  bus.AddListener(MergeEvent::MERGE_BORAD_REFRESH_CD, this, &MergeBoard::RefreshOneProduct);
  bus.AddListener(MergeEvent::MERGE_BORAD_REFRESH_ALL_CD, this, &MergeBoard::RefreshAllProductCd);
  marks.Listen();
  effects.Listen();
  popups.Listen();
  Repeat("tick", TickPause, TickPause, [this] { Tick(); });
}

void MergeBoard::OnEnable() {
  shown = this;
  type_ = BoardType::none;  // what the model does now needs no show
  // With type_ at none the board isn't live, so OnRefresh and OnSwap ignore what Tidy raises, and
  // LayOut then draws the tidied state. Focus, hints and marks come after LayOut because they look
  // up views in grids_.
  Model().Tidy();
  LayOut();
  activeIndex = NoCell;
  Focus(NoCell);
  hints.Restart();
  marks.RefreshTask();
  // Otherwise the first tick would come only after TickPause.
  After(0, [this] { Tick(); });
}

void MergeBoard::LayOut() {
  type_ = Model().boardType();
  width_ = Model().GetBoardWidth();
  height_ = Model().GetBoardHeight();
  const Vec2 size = Vec2{float(width_), float(height_)} * CellSize;
  Object().SetSize(size + Vec2{2 * Rim, 2 * Rim});
  main_->SetSize(size);

  tiles_->DestroyChildren();
  content_->DestroyChildren();
  grids_.assign(width_ * height_, nullptr);
  const BoardKind::Scenery looks = Model().Kind().Looks();
  const SpritePtr checks[] = {ConfigSprite(looks.light), ConfigSprite(looks.dark)};
  for (int index = 0; index < int(grids_.size()); ++index) {
    const auto tile = SceneObject::Create(std::to_string(index), tiles_);
    tile->SetPosition(IndexToPos(index));
    tile->SetSize({CellSize, CellSize});
    // Column plus row gives a checkerboard for even widths too, where the index alone would give
    // stripes. With width 7, index 7 is column 0, row 1: the sum is 1, so it is dark.
    tile->Add<Image>()->sprite = checks[(index % width_ + index / width_) % 2];
    MakeView(index);
  }
}

Ref<MergeBoardItem> MergeBoard::MakeView(int index) {
  // An empty cell has a null slot. A view that was there before is not removed here; OnRefresh
  // lets it vanish first.
  if (!Model().Cell(index)) return grids_[index] = nullptr;
  const auto view = Build(MergeBoardItem::Template, content_)->Get<MergeBoardItem>();
  view->Object().SetName(std::to_string(index));
  view->Object().SetPosition(IndexToPos(index));
  view->Show(index);
  return grids_[index] = view;
}

void MergeBoard::Tick() {
  if (!IsLive()) return;
  Model().Tick();
  RefreshAllProductCd();
  hints.Tick();
}

// --- Places

Vec2 MergeBoard::IndexToPos(int index) const {
  // With 7 by 9 cells, index 0 lies at (-3, -4) * 86 = (-258, -344), and index 31, column 3 and
  // row 4, in the middle.
  return Vec2{float(index % width_) - float(width_ - 1) / 2, float(index / width_) - float(height_ - 1) / 2} * CellSize;
}

int MergeBoard::PosToIndex(Vec2 place) const {
  // The floor matters left of and below the board: at width 7, x = -310 gives about -0.1, which
  // must become -1 and not 0. Each axis is checked by itself, or a place past the right side would
  // count as a cell of the next row.
  const int column = int(std::floor(place.x / CellSize + float(width_) / 2));
  const int row = int(std::floor(place.y / CellSize + float(height_) / 2));
  return column < 0 || column >= width_ || row < 0 || row >= height_ ? NoCell : row * width_ + column;
}

Vec2 MergeBoard::WorldPosition(int index) const { return main_->ToWorld().Apply(IndexToPos(index)); }
Vec2 MergeBoard::ToPlace(Vec2 worldPosition) const { return main_->WorldToLocal(worldPosition); }

Ref<MergeBoardItem> MergeBoard::GetGridByIndex(int index) const {
  // As size_t a negative index becomes huge, so this one test covers both ends.
  return size_t(index) < grids_.size() ? grids_[index] : nullptr;
}

Ref<SceneObject> MergeBoard::GetEventObject(Vec2 worldPosition) const {
  // The board itself comes before the added areas, and among those the first added wins.
  if (main_->WorldBounds().Contains(worldPosition)) return main_;
  for (const Ref<SceneObject>& area : areas_) {
    if (area && area->Active() && area->WorldBounds().Contains(worldPosition)) return area;
  }
  return {};
}

int MergeBoard::GetGridById(int id) const {
  return Model().FindCell([&](const MergeCell& cell) { return cell.Is(MergeItemStatus::open) && cell.Id() == id; });
}

int MergeBoard::FindOneProductItem(int id) const {
  return Model().FindCell([&](const MergeCell& cell) {
    return cell.Is(MergeItemStatus::open) && MergeConfigManager::IsCanProductItem(cell.row) &&
           (id == NoItem || cell.Id() == id);
  });
}

int MergeBoard::FindPadItem() const {
  return Model().FindCell([](const MergeCell& cell) { return cell.Type() == MergeItemType::pad; });
}

int MergeBoard::GetOneBoxItem() const {
  return Model().FindCell([](const MergeCell& cell) { return cell.Is(MergeItemStatus::time) && IsChest(cell); });
}

int MergeBoard::GetOneBoxItemActive() const {
  return Model().FindCell([](const MergeCell& cell) { return cell.Is(MergeItemStatus::open) && IsChest(cell); });
}

int MergeBoard::GetOneBoxItemInActive() const {
  return Model().FindCell([](const MergeCell& cell) { return bool(Model().producers.GetLeftActiveTime(cell.index)); });
}

// --- Following the model

void MergeBoard::OnRefresh(int index, int from, RefreshItemSource source) {
  if (!IsLive() || size_t(index) >= grids_.size()) return;
  Ref<MergeBoardItem> view = grids_[index];
  // An unchanged id keeps its view, which only shows the cell again. With another id the old view
  // vanishes and a new one is made, or none for an emptied cell.
  const MergeItemStatus before = view ? view->State() : MergeItemStatus::open;
  const bool same = view && view->Id() == Model().Cell(index).Id();
  if (same) {
    view->Show(index);
  } else {
    if (view) view->Vanish();
    if (activeIndex == index) activeIndex = NoCell;
    view = MakeView(index);
  }
  // These two look up the view by index, so it must be in grids_ by now.
  hints.CellChanged(index);
  marks.CellChanged(index);
  // Only a new item or a changed state counts as an arrival.
  if (view && (!same || before != view->State())) effects.Arrive(*view, from, source, before);
  // Selecting again tells listeners the new id; if the cell is now empty, the selection ends.
  if (index == selectIndex_) Focus(view ? index : NoCell);
}

void MergeBoard::OnSwap(int from, int to) {
  if (!IsLive()) return;
  // Must come before the swap: dropping a pair switches off its hints by index, and afterwards the
  // hinted view would sit in the other slot and stay hinted. Marks need no refresh, as they move
  // with their views.
  hints.CellChanged(from);
  hints.CellChanged(to);
  std::swap(grids_[from], grids_[to]);
  for (int index : {from, to}) {
    // One of the two is empty when an item moves to a free cell.
    if (!grids_[index]) continue;
    grids_[index]->SetIndex(index);
    grids_[index]->Object().SetName(std::to_string(index));
    MoveHome(index);
  }
  // The selection follows its item: if from was selected, to is now.
  if (selectIndex_ == from || selectIndex_ == to) Focus(selectIndex_ == from ? to : from);
}

void MergeBoard::RefreshOneProduct(int index) {
  if (const auto view = GetGridByIndex(index); view && IsLive()) view->RefreshAllStatus();
}

void MergeBoard::RefreshAllProductCd() {
  if (!IsLive()) return;
  for (const auto& view : grids_) {
    if (view) view->RefreshAllStatus();
  }
}

// --- What the player does

void MergeBoard::SelectFocus(int index) {
  if (const auto view = GetGridByIndex(index)) {
    AudioManager::Instance().PlaySound("rva_item_pick");
    const bool stuck = view->State() == MergeItemStatus::box || view->State() == MergeItemStatus::locked;
    view->PlayAnimator(stuck ? "object_shake" : "click");
  }
  Focus(index);
}

void MergeBoard::Focus(int index) {
  const auto view = GetGridByIndex(index);
  // An empty cell selects nothing, and listeners then get NoCell and NoItem.
  selectIndex_ = view ? index : NoCell;
  ShowFocus(true);
  MergeEvent::Raise(MergeEvent::MERGE_BORAD_SELECTED_GRID, selectIndex_, view ? view->Id() : NoItem);
  popups.ShowFor(selectIndex_);
}

void MergeBoard::ShowFocus(bool wanted) {
  focus_->SetActive(false);  // so that it comes in anew
  // Hiding the focus keeps selectIndex_, so it can return after a drag.
  if (!wanted || selectIndex_ == NoCell) return;
  focus_->SetPosition(IndexToPos(selectIndex_));
  focus_->SetActive(true);
}

void MergeBoard::Use(int index) {
  // Taken before DoUseItem, which may change the cell.
  const MergeCell cell = Model().Cell(index);
  if (!IsLive() || !cell) return;
  const MergeAnswer answer = Model().actions.DoUseItem(index);
  if (answer) return;
  if (answer.reason == MergeAnswer::NothingWaits) {
    GetGridByIndex(index)->PlayAnimator("object_shake");
    AudioManager::Instance().PlaySound("rva_item_refuse");
    return TipBoxController::ShowTip("board_nothing_waits", &GetGridByIndex(index)->Object(), 0, 36);
  }
  if (cell.Is(MergeItemStatus::open) && MergeConfigManager::IsCanProductItem(cell.row)) {
    // Comes first, so that ShowRechargeView can see whether an offer is up.
    popups.ShowFor(index);
    return OperateItem(index);
  }
  // The bubble must come after this, since selecting runs ShowFor, which closes it.
  SelectFocus(index);
  if (cell.Type() == MergeItemType::pad && cell.IsOpen()) popups.ShowEpicTaskBubble(index);
}

void MergeBoard::OperateItem(int index, RefreshItemSource source) {
  const auto view = GetGridByIndex(index);
  if (!IsLive() || !view) return;
  // Both are read beforehand: operating uses up a charge and may remove the producer. A count of 1
  // now means this is the last charge.
  const int id = view->Id();
  const bool last = Model().producers.GetLeftProductCount(index) == 1;
  const MergeAnswer answer = Model().outputs.OperateItem(index, source);
  if (answer) {
    // The producer may have been replaced meanwhile; then its old view plays nothing.
    if (view == grids_[index]) view->PlayAnimator("produce");
    if (last) popups.ShowBuildingBundle(index, id);
  } else if (answer.reason == MergeAnswer::NoEnergy) {
    HotelEnergyModel::Instance().ShowReChargeEnergyView();
    LarkmoorBiManager::SendGameEvent(GameEventLackEnergyPop, {{"type", "auto"}});
  } else if (answer.reason != MergeAnswer::Impossible) {
    // Every refusal but lack of energy and Impossible shakes the item; Impossible passes without a
    // sign.
    view->PlayAnimator("object_shake");
    AudioManager::Instance().PlaySound("rva_item_refuse");
    if (answer.reason == MergeAnswer::Waiting) popups.ShowRechargeView(index);
    if (answer.reason == MergeAnswer::BoardFull) TipBoxController::ShowTip("UI_info_text22", &view->Object(), 0, 36);
  }
}

void MergeBoard::Drop(int from, int to) {
  const MergeMoves::Drop drop = Model().moves.Judge(from, to);
  if (drop == MergeMoves::Drop::Merge || drop == MergeMoves::Drop::Deliver) return Combine(from, to);
  AudioManager::Instance().PlaySound("rva_item_drop");
  if (drop == MergeMoves::Drop::Swap) {
    // The views aren't moved here; OnSwap does that and carries the selection along.
    Model().moves.Make(from, to);
    return;
  }
  // A wildcard goes home, too, and waits there for the answer.
  MoveHome(from);
  Focus(from);
  if (drop == MergeMoves::Drop::Wildcard) AskForWildcard(from, to);
}

void MergeBoard::Combine(int from, int to) {
  // Read before Make, because the hints compare the id that was merged, not the result. The glide
  // also starts first, while the view is still in its slot. Both cells must hold items, which the
  // callers ensure through Judge.
  const int merged = grids_[to]->Id();
  grids_[from]->GlideTo(IndexToPos(to), SinkTime);
  const MergeMoves::Drop made = Model().moves.Make(from, to);
  Focus(to);
  // A delivery is no merge, so it ends no guide step and counts for no event.
  if (made == MergeMoves::Drop::Deliver) return;
  hints.Merged(merged);
  effects.PlayMergeActivityAddAnimation(to);
}

// The board goes on behind the question, so the answer counts only if both items are still where they were.
void MergeBoard::AskForWildcard(int from, int to) {
  const int wildcard = grids_[from]->Id(), item = grids_[to]->Id();
  const Callback<> confirmed(this, [=, this] {
    // IsLive comes first, as the indices may belong to another board by now. Judge is asked again
    // because equal ids don't prove that the cells are still in a state that allows it.
    if (IsLive() && Model().Cell(from).Id() == wildcard && Model().Cell(to).Id() == item &&
        Model().moves.Judge(from, to) == MergeMoves::Drop::Wildcard) {
      Combine(from, to);
    }
  });
  UIManager::Instance().OpenWindow(WildcardWindow, {item, wildcard, confirmed});
}

void MergeBoard::MoveHome(int index) {
  if (const auto view = GetGridByIndex(index)) view->GlideTo(IndexToPos(index), GlideTime);
}

REGISTER_COMPONENT(MergeBoard);

}  // namespace larkmoor
