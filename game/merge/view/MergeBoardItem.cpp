#include "game/merge/view/MergeBoardItem.h"

#include "engine/types/Type.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"

namespace larkmoor {
namespace {

constexpr float CarriedScale = 1.22f, FlyingScale = 1.3f;
constexpr float FlightSpeed = 620, ShortestFlight = 0.3f, LongestFlight = 0.6f;

}  // namespace

void MergeBoardItem::Show(int index) {
  using enum MergeItemStatus;
  MergeManager& merge = MergeManager::Instance();
  const MergeCell cell = merge.Cell(index);
  index_ = index;
  id_ = cell.Id();
  state_ = merge.GetMergeItemStatus(index);
  if (!cell) return;

  const bool snack = cell.Type() == MergeItemType::energy, top = MergeConfigManager::IsMaxLevel(cell.row);
  icon_->sprite = MergeConfigManager::GetSprite(snack ? cell.row->Image + "1" : cell.row->Image);
  icon_->material = state_ == locked ? Material::Tint : Material::Normal;
  if (state_ == locked) {
    icon_->material.Set("Color", Color::Hex(0x9c8468ff));
    icon_->material.Set("Amount", 0.3f);
  }
  icon_->Object().SetScale(state_ == bubble ? 0.82f : state_ == locked ? 0.92f : 1);
  icon_->Object().SetActive(state_ != box);
  box_->Object().SetActive(state_ == box);
  // Mixed, yet the same at every visit.
  if (state_ == box)
    box_->sprite = Assets::Get<Sprite>((index * 7 + index / 3) % 3 ? "Merge/LockBox1" : "Merge/LockBox2");

  ShowPart("Dust", state_ == locked);
  ShowPart("Pose/Body/Lock", state_ == locked);
  ShowPart("Pose/Body/bubble", state_ == bubble);
  ShowPart("Pose/Body/DirtyNode", state_ != box && merge.Kind().IsDirtyItem(id_));
  ShowPart("Pose/Closed", state_ == time);
  ShowPart("Pose/vfx_Max", cell.IsOpen() && top && cell.row->Level > 1);
  ShowPart("Power", snack && cell.IsOpen());
  if (snack) Find("Power")->SetScale(std::min(0.6f + 0.1f * float(cell.row->Level), 1.f));
  collectable_ = top && merge.actions.CanUse(index);
  SetMark(TapMe, false);
  RefreshAllStatus();
}

void MergeBoardItem::RefreshAllStatus() {
  if (state_ == MergeItemStatus::box || state_ == MergeItemStatus::locked) return;
  MergeManager& merge = MergeManager::Instance();
  const MergeWait wait =
      state_ == MergeItemStatus::bubble ? merge.bubbles.GetBubbleLeftCdTime(index_) : merge.producers.WaitOf(index_);
  clock_->SetActive(bool(wait));
  if (wait) clockFill_->fillAmount = wait.ShareLeft();

  ready_ = merge.producers.IsReady(index_);
  output_->SetActive(ready_);
  energy_->SetActive(ready_ && MergeConfigManager::IsEnergyProductItem(id_));
  Rest();
}

void MergeBoardItem::ShowPart(std::string_view name, bool shown) { Object().Need(name)->SetActive(shown); }

void MergeBoardItem::SetMark(Mark mark, bool on) {
  constexpr const char* Parts[] = {"Pose/Task",
                                   "Pose/EpicMissionHook",
                                   "Pose/EpicMissionNew",
                                   "Pose/EpicMissionExclamatory",
                                   "Pose/Body/DirtyNode/taskImage",
                                   "Pose/StyleTip"};
  ShowPart(Parts[mark], on || (mark == TapMe && collectable_));
}

void MergeBoardItem::SetHinted(bool hinted) {
  hinted_ = hinted;
  Rest();
}

void MergeBoardItem::SetMergeStatus(bool awaiting) {
  if (std::exchange(awaiting_, awaiting) == awaiting) return;
  acting_ = false;
  Rest();
}

void MergeBoardItem::SetCarried(bool carried) {
  if (std::exchange(carried_, carried) == carried) return;
  Halt();
  acting_ = false;
  ShowPart("Shadow", carried);
  if (carried) way_ = Scale(Object(), CarriedScale, 0.14f).Ease(Ease::OutBack, 3);
  Rest();
}

void MergeBoardItem::Rest() {
  if (acting_ || leaving_) return;
  const char* state = carried_    ? "Normal"
                      : awaiting_ ? "awaiting"
                      : hinted_   ? "hint"
                      : ready_    ? "object_output"
                                  : "Normal";
  if (animator_->State() != state) animator_->Play(state);
}

void MergeBoardItem::PlayAnimator(std::string_view state) {
  if (leaving_) return;
  acting_ = true;
  animator_->Play(state, {this, [this] {
                            acting_ = false;
                            Rest();
                          }});
}

void MergeBoardItem::Halt() {
  way_.Kill();
  Object().SetLastSibling();
}

void MergeBoardItem::GlideTo(Vec2 place, float seconds) {
  SetCarried(false);
  Halt();
  way_ = Sequence()
             .Append(Move(Object(), place, seconds).Ease(Ease::OutCubic))
             .Join(Scale(Object(), 1, seconds))
             .Join(Rotate(Object(), 0, seconds));
}

void MergeBoardItem::DoProductTween(Vec2 from, Vec2 to, Callback<> landed) {
  Halt();
  const float distance = (to - from).Length();
  const float seconds = std::clamp(distance / FlightSpeed, ShortestFlight, LongestFlight);
  const Vec2 up{0, 56 + distance * 0.18f};
  Object().SetPosition(from);
  Object().SetScale(0.45f);
  way_ = Sequence()
             .Append(MoveAlong(Object(), {Lerp(from, to, 0.25f) + up, Lerp(from, to, 0.8f) + up, to}, seconds,
                               Curve::Bezier)
                         .Ease(Ease::Linear))
             .Insert(0, Scale(Object(), FlyingScale, seconds / 2))
             .Insert(seconds / 2, Scale(Object(), 1, seconds / 2).Ease(Ease::InQuad))
             .Then(this, [this, landed] {
               PlayAnimator("object_land");
               landed();
             });
}

void MergeBoardItem::DoTimeSpeedUpTween(Vec2 push, float delay) {
  constexpr float Half = 0.12f;
  Sequence().Wait(delay).Append(Move(animator_->Object(), push, Half)).Append(Move(animator_->Object(), {}, Half));
}

void MergeBoardItem::Vanish() {
  Object().SetName("Leaving");
  output_->SetActive(false);
  for (const char* ground : {"Shadow", "Dust", "Power"}) ShowPart(ground, false);
  PlayAnimator("small");
  leaving_ = true;
  After(animator_->Length("small"), [this] { Object().Destroy(); });
}

REGISTER_COMPONENT(MergeBoardItem);

}  // namespace larkmoor
