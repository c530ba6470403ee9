/*
 * Runs the window in which the player lays pipes into the slots of an order's puzzle. PipeTable
 * passes drags and taps on to the window as Take, Carry, Drop and SendBack. puzzle_ holds what
 * lies where, carried_ and flying_ name the item shown by moving_, and Refresh draws the cells and
 * cards from all three, so it must run after a change to them. When the puzzle is solved, Complete
 * hands the order to MergePlumbingTaskManager and lets the pay fly.
 */
#include "game/events/plumbing/MergePlumbingTaskController.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/HotelConst.h"
#include "game/events/plumbing/PlumbingTables.h"
#include "game/flow/SensibleMove.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using State = PipePuzzle::State;
constexpr float FlightHome = 0.25f, Shadow = 0.35f;  // of what has been taken from a slot

SpritePtr PieceOf(int id) {
  const auto* row = MergePlumbingConfigManager::Instance().PlumbingItemList.Find(id);
  return row ? ConfigSprite(row->Image) : nullptr;
}

void Play(const char* sound) { AudioManager::Instance().PlaySound(sound); }

}  // namespace

// The player's hand over cards and puzzle.
class PipeTable : public Component, public DragHandler, public ClickHandler {
 public:
  RECORD(PipeTable)
  void OnBeginDrag(const PointerEvent& event) override {
    // A drag may begin a little way from the press, so the way covered is taken off again and the
    // pipe under the press is picked, while its image appears at the pointer.
    const Vec2 from = event.WorldPosition() - WorldLength(event.position - event.pressedAt);
    Window().Take(Window().PipeAt(from), event.WorldPosition());
  }
  void OnDrag(const PointerEvent& event) override { Window().Carry(event.WorldPosition()); }
  void OnEndDrag(const PointerEvent& event) override { Window().Drop(event.WorldPosition()); }
  void OnPointerClick(const PointerEvent& event) override { Window().SendBack(event.WorldPosition()); }

 private:
  MergePlumbingTaskController& Window() const { return *Object().GetAbove<MergePlumbingTaskController>(); }
  Vec2 WorldLength(Vec2 onCanvas) const { return Object().ToWorld().Turn(onCanvas); }
};
REGISTER_COMPONENT(PipeTable);

// Points at the button when the order can be completed, otherwise at the next pipe and its goal;
// both are empty if there is no move.
REGISTER(SensibleMove, MergePlumbingTaskController::Path, [] {
  const auto window = MergePlumbingTaskController::Instance();
  if (!window) return SensibleMove::Touch();
  const auto button = window->CompleteButton();
  return button ? SensibleMove::Touch{button} : SensibleMove::Touch{window->NextPipe(), window->NextSlot()};
});
REGISTER_WINDOW(MergePlumbingTaskController, MergePlumbingTaskController::Path, MergePlumbingTaskManager::FirstOrder);

Ref<MergePlumbingTaskController> MergePlumbingTaskController::Instance() {
  return UIManager::Instance().GetOpenedWindowByPath<MergePlumbingTaskController>(Path);
}

void MergePlumbingTaskController::PrivateAwake() {
  BindClick("Root/GoButton", {this, &UIWindow::Leave});
  BindClick("Root/Button", {this, &MergePlumbingTaskController::Complete}, {}, false);
}

void MergePlumbingTaskController::OnOpenWindow(const OpenArgs& args) {
  const auto order = MergePlumbingTaskManager::Instance().GetTaskConfig(args.Get<int>(0));
  // An unknown order closes the window before order_ and the puzzle are set.
  if (!order) return CloseWindowWithinUIMgr();
  order_ = *order;
  puzzle_ = PipePuzzle(order_);
  GetItem<Text>("Root/Words/TitleText")->SetTerm(order_.taskName);
  OrderLooks::ShowChips(GetItem("Root/Pay"), order_.Rewards);
  // Makes the cells that Refresh goes through, so it has to come first.
  ShowPieces();
  Refresh();
  if (puzzle_.Now() == State::Open && !MergePlumbingTaskManager::Instance().IsFinishFirstTask()) {
    HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::MergePlumbingTask, HotelConst::MinLevelId);
  }
}

void MergePlumbingTaskController::ShowPieces() {
  for (const auto& inlet : GetItem("Root/Table/Map/Inlets")->Children())
    inlet->SetActive(inlet->Name() == std::to_string(puzzle_.Inlet()));
  const auto cells = OrderLooks::Provide(pieces_, "MergePlumbing/Piece", PipePuzzle::Places);
  for (int place = 0; place < PipePuzzle::Places; ++place)
    cells[place]->Find<Image>("MapIcon")->sprite = PieceOf(puzzle_.Piece(place));
}

// A pipe that fits brings the hidden piece to light.
void MergePlumbingTaskController::Refresh() {
  const State state = puzzle_.Now();
  for (int place = 0; place < PipePuzzle::Places; ++place) {
    const Ref<SceneObject> cell = pieces_->Child(place);
    const int item = puzzle_.At(place);
    // An item in hand or in flight may still be at its place in the puzzle. Its slot then shows it
    // as a shadow, marked neither right nor wrong.
    const bool filled = item != PipePuzzle::Nothing, laid = filled && item != carried_ && item != flying_,
               fits = laid && puzzle_.Fits(place);
    cell->Find("MapIcon")->SetActive(!puzzle_.IsSlot(place) || fits);
    cell->Find("BG")->SetActive(puzzle_.IsSlot(place) && !fits);
    cell->Find("BG/Question")->SetActive(!filled);
    cell->Find("BG/Item")->SetActive(filled);
    if (filled) cell->Find<Image>("BG/Item")->sprite = Rewards::Icon(item);
    cell->Find<Image>("BG/Item")->color.a = laid ? 1 : Shadow;
    cell->Find("Right")->SetActive(fits && state != State::Solved);
    cell->Find("Error")->SetActive(laid && !fits);
  }

  std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
  const auto cards = OrderLooks::Provide(demands_, "MergePlumbing/Demand", order_.Demands.size());
  for (size_t i = 0; i < cards.size(); ++i) {
    const ItemData& demand = order_.Demands[i];
    const auto card = cards[i]->Get<MergePackageUnit>();
    card->SetItemInfomation(demand.id, MergePackageUnitType::plumbingTaskInfo);
    // An item not on the board gets 0, as the map makes up missing entries.
    card->SetTaskStatus(onBoard[demand.id], demand.count);
    // True only while the pipe is at rest on its card.
    card->SetState1Status(demand.id != carried_ && demand.id != flying_ && puzzle_.PlaceOf(demand.id) < 0);
    cards[i]->Get<Animator>()->speed = state == State::Open ? 0.5f : 0;
  }
  // One of these three at most is shown at a time, as each belongs to another state.
  GetItem("Root/Hint")->SetActive(state == State::Open);
  GetItem("Root/GoButton")->SetActive(state == State::Lacking);
  button_->SetActive(state == State::Solved);
  OrderLooks::ShowGuest(*GetItem("Root/Guest"), OrderLooks::GuestOf(order_), state == State::Solved);
}

Ref<SceneObject> MergePlumbingTaskController::CardOf(int item) const {
  for (const auto& card : demands_->Children()) {
    // Hidden cards are passed over, even if they still carry the item.
    if (card->ActiveSelf() && card->Get<MergePackageUnit>()->itemId == item) return card;
  }
  return {};
}

int MergePlumbingTaskController::PlaceAt(Vec2 world) const {
  for (int place = 0; place < pieces_->ChildCount(); ++place) {
    if (pieces_->Child(place)->WorldBounds().Contains(world)) return place;
  }
  return -1;
}

// A cell decides first, even an empty one. Of the cards, only those whose pipe is not laid can
// answer; each demand has a card because Refresh has made one.
int MergePlumbingTaskController::PipeAt(Vec2 world) const {
  if (const int place = PlaceAt(world); place >= 0) return puzzle_.At(place);
  for (const ItemData& demand : order_.Demands) {
    if (puzzle_.PlaceOf(demand.id) < 0 && CardOf(demand.id)->WorldBounds().Contains(world)) return demand.id;
  }
  return PipePuzzle::Nothing;
}

void MergePlumbingTaskController::Take(int item, Vec2 world) {
  if (item == PipePuzzle::Nothing || puzzle_.Now() != State::Open) return;
  // The puzzle keeps the item until the drop, so a failed one can return it to its slot.
  carried_ = item;
  Show(item, world);
  Play("rva_item_pick");
  Refresh();
}

// In front of all, in place of another one that may still be flying.
void MergePlumbingTaskController::Show(int item, Vec2 world) {
  // Without these two lines the earlier flight would go on moving the same image.
  flying_ = PipePuzzle::Nothing;
  KillTweens(moving_);
  moving_->Get<Image>()->sprite = Rewards::Icon(item);
  moving_->SetActive(true);
  moving_->SetWorldPosition(world);
}

void MergePlumbingTaskController::Carry(Vec2 world) {
  if (carried_ != PipePuzzle::Nothing) moving_->SetWorldPosition(world);
}

// Outside of the free slots it flies back to where it was; over the cards, to its card.
void MergePlumbingTaskController::Drop(Vec2 world) {
  // Emptied first, so that a second drop does nothing and Refresh counts the item as laid.
  const int item = std::exchange(carried_, PipePuzzle::Nothing);
  if (item == PipePuzzle::Nothing) return;
  const int place = PlaceAt(world);
  if (!puzzle_.Lay(item, place)) {
    // Once taken out of the puzzle, its home is its card; otherwise FlyHome finds the slot it came
    // from.
    if (demands_->WorldBounds().Contains(world)) puzzle_.TakeOut(item);
    return FlyHome(item);
  }
  const bool fits = puzzle_.Fits(place);
  Play(fits ? "sfx_Level_Like" : "sfx_Level_Angry");
  PunchScale(pieces_->Child(place), 0.15f, 0.3f);
  if (fits && !MergePlumbingTaskManager::Instance().IsFinishFirstTask())
    HotelWorldGuideManager::Instance().OnEndOneStep();
  moving_->SetActive(false);
  Refresh();
  if (puzzle_.Now() != State::Solved) return;
  Play("rva_task_done");
  // Off and on again, so that it starts anew even if it is active already.
  GetItem("Root/Solved")->SetActive(false);
  GetItem("Root/Solved")->SetActive(true);
}

void MergePlumbingTaskController::SendBack(Vec2 world) {
  const int place = PlaceAt(world), item = place < 0 ? PipePuzzle::Nothing : puzzle_.At(place);
  if (item == PipePuzzle::Nothing || puzzle_.Now() != State::Open) return;
  puzzle_.TakeOut(item);
  // The flight starts at the slot; as the item has been taken out, it ends at the card.
  Show(item, pieces_->Child(place)->WorldPosition());
  FlyHome(item);
}

// From where it is shown.
void MergePlumbingTaskController::FlyHome(int item) {
  Play("rva_item_drop");
  // Set before Refresh, so that the goal does not show the item as arrived while its image is
  // still under way; the landing clears it and draws again.
  flying_ = item;
  Refresh();
  const int place = puzzle_.PlaceOf(item);
  const Ref<SceneObject> home = place < 0 ? CardOf(item) : pieces_->Child(place);
  Move(moving_, home->WorldPosition(), FlightHome, Space::World).Ease(Ease::OutCubic).Then(this, [this] {
    flying_ = PipePuzzle::Nothing;
    moving_->SetActive(false);
    Refresh();
  });
}

void MergePlumbingTaskController::Complete() {
  // The window may still be closing when a second tap comes; this keeps the order from being
  // completed twice.
  if (IsClosing() || puzzle_.Now() != State::Solved) return;
  const auto paid = MergePlumbingTaskManager::Instance().CompeletTask(order_.taskId);
  if (!paid) return Leave();
  Play("rva_task_complete");
  Rewards::Fly(*paid, GetItem("Root/Pay")->WorldPosition());
  Leave();
}

Ref<SceneObject> MergePlumbingTaskController::NextPipe() const {
  const int item = puzzle_.Now() == State::Open ? puzzle_.NextMove().item : PipePuzzle::Nothing;
  if (item == PipePuzzle::Nothing) return {};
  // The pipe to move may lie in a wrong slot, which is then pointed at instead of its card.
  const int lies = puzzle_.PlaceOf(item);
  return lies < 0 ? CardOf(item) : pieces_->Child(lies);
}

Ref<SceneObject> MergePlumbingTaskController::NextSlot() const {
  if (!NextPipe()) return {};
  const auto [item, place] = puzzle_.NextMove();
  // A place below 0 means that the move is to bring the pipe back to its card.
  return place < 0 ? CardOf(item) : pieces_->Child(place);
}

Ref<SceneObject> MergePlumbingTaskController::CompleteButton() const {
  return button_->Active() ? button_.Get() : nullptr;
}

}  // namespace larkmoor
