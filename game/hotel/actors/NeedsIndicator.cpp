/*
 * Draws a guest's order and patience without keeping any time itself. ShowOrder sets up a fresh
 * bubble, ShowPatience then repaints it from the Patience it is given, and Served or Missed plays
 * it out and hides it. mood_ and alarmed_ remember what was last shown, so that repeated calls
 * don't start the same animation over. Heat and requests use parts of their own and leave the
 * order alone.
 */
#include "game/hotel/actors/NeedsIndicator.h"

#include <cmath>

#include "engine/animation/Tween.h"
#include "game/hotel/actors/Patience.h"

namespace larkmoor {
namespace {

constexpr Color Green{0.36f, 0.76f, 0.18f, 1}, Yellow{1, 0.78f, 0.14f, 1}, Red{0.93f, 0.24f, 0.2f, 1};
constexpr Color Spent{0.87f, 0.81f, 0.73f, 1}, Gold{1, 0.69f, 0.1f, 1};

// By mood. What runs down uncovers the colour that comes next.
constexpr struct {
  // Indexed by Patience::Mood, from Gone at 0 to Green at 3, so the rows must keep the order of
  // that enum.
  Color ring, behind, face;
  std::string_view state;
} Looks[] = {
    {Spent, Spent, {0.92f, 0.9f, 0.88f, 1}, "NeedsIndicator_Gray_appear"},
    {Red, Spent, {1, 0.84f, 0.8f, 1}, "urgent"},
    {Yellow, Red, {1, 0.96f, 0.78f, 1}, "nudge"},
    {Green, Yellow, {1, 1, 1, 1}, "appear"},
};

constexpr float MiniScale = 0.62f, ResizeSeconds = 0.2f;
constexpr float RingSteps = 120;  // finer ones aren't seen, yet would have it drawn anew in every frame

// Rounded up: 0.501 becomes 61/120, and the ring is empty only at 0.
float Stepped(float part) { return std::ceil(part * RingSteps) / RingSteps; }

void SetBadge(const Ref<Image>& badge, const SpritePtr& sprite) {
  badge->sprite = sprite;
  badge->Object().SetActive(bool(sprite));
}

}  // namespace

void NeedsIndicator::ShowOrder(SpritePtr icon, const Badges& badges) {
  timer_->Find<Image>("ItemImage")->sprite = std::move(icon);
  SetBadge(timer_->Find<Image>("MoreCoin"), badges.moreCoin);
  SetBadge(timer_->Find<Image>("LevelRush"), badges.levelRush);
  SetBadge(timer_->Find<Image>("CollectShow"), badges.collect);
  timer_->Find("Love")->SetActive(badges.love);
  timer_->Find("GoldOrder")->SetActive(badges.gold);
  ShowSmile(badges.smile);
  ring_->fillAmount = 1;
  ring_->color = badges.gold ? Gold : Green;
  behind_->color = Looks[Patience::Green].behind;
  face_->color = Looks[badges.gold ? Patience::Yellow : Patience::Green].face;
  // Counts as green even for gold, so the gold ring stays until the mood really changes; an order
  // that begins in a worse mood is repainted at the first ShowPatience.
  mood_ = Patience::Green;
  alarmed_ = false;
  Play("appear");
}

void NeedsIndicator::ShowPatience(const Patience& patience) {
  ring_->fillAmount = Stepped(patience.Left());
  if (patience.AlmostGone() && !std::exchange(alarmed_, true)) Play("alarm");
  if (std::exchange(mood_, patience.Current()) == patience.Current()) return;
  const auto& look = Looks[mood_];
  ring_->color = look.ring;
  behind_->color = look.behind;
  face_->color = look.face;
  // After a refill the next red phase may alarm again.
  alarmed_ = false;
  Play(look.state);
}

void NeedsIndicator::ShowSmile(bool possible) { timer_->Find("Happy")->SetActive(possible); }

void NeedsIndicator::SetMini(bool mini) {
  if (std::exchange(mini_, mini) == mini) return;
  KillTweens(size_);
  // A hidden bubble takes its new size at once.
  Scale(size_, mini ? MiniScale : 1, timer_->Object().ActiveSelf() ? ResizeSeconds : 0).Ease(Ease::OutBack);
  mini ? Object().SetFirstSibling() : Object().SetLastSibling();
}

void NeedsIndicator::Served() { timer_->Play("NeedsIndicator_disappear", {this, &NeedsIndicator::Hide}); }

// Looks like the mood Gone, but hides the bubble at the end.
void NeedsIndicator::Missed() { timer_->Play("NeedsIndicator_Gray_appear", {this, &NeedsIndicator::Hide}); }

void NeedsIndicator::Hide() { timer_->Object().SetActive(false); }

void NeedsIndicator::ShowHeat(float left) {
  Find("FireGroup")->SetActive(left > 0);
  Find<Image>("FireGroup/FillArea")->fillAmount = Stepped(left);
}

void NeedsIndicator::ShowRequest(SpritePtr picture) {
  const auto bubble = Find("Singer");
  bubble->Find<Image>("ItemImage")->sprite = std::move(picture);
  bubble->SetActive(true);
  bubble->Get<Animator>()->Play("request", {this, [bubble] { bubble->SetActive(false); }});
}

void NeedsIndicator::OnLateUpdate() {
  if (anchor) Object().SetWorldPosition(anchor->WorldPosition());
}

void NeedsIndicator::Play(std::string_view state) {
  // Hide may have switched the object off, so it must be on before the state plays.
  timer_->Object().SetActive(true);
  timer_->Play(state);
}

}  // namespace larkmoor
