/*
 * Shows a speech with its speaker, and a separate tip, both of which appear and vanish by
 * animation. NpcSay sets up the view anew in each call, so the last speaker leaves no trace;
 * ActivityNpcSay builds on it and puts a picture in place of the figures. KeepClearOf has to come
 * after them, since it shifts the speech from the place they gave it.
 */
#include "game/flow/guides/HotelGuideNpcSay.h"

#include "engine/animation/Animator.h"
#include "engine/animation/FigurePlayer.h"
#include "engine/types/Type.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace larkmoor {
namespace {

// Matches neither speaker, so NpcSay hides both figures and both tails.
constexpr int Nobody = -1;
constexpr float Gap = 12;

void Appear(Component& view, std::string_view state) {
  view.Object().SetActive(true);
  view.Get<Animator>()->Play(state);  // which also calls off a hiding that is under way
}

void Disappear(Component& view, std::string_view state) {
  // The object is switched off when the animation has ended; doing it at once would cut that
  // short.
  if (view.Active()) view.Get<Animator>()->Play(state, {&view, [&view] { view.Object().SetActive(false); }});
}

}  // namespace

void HotelGuideNpcSay::NpcSay(const std::string& key, Vec2 point, int whoSay, float scale,
                              const std::string& npcAnimaName, bool showContinueBtn, Cast cast) {
  Object().SetPosition(point);
  Object().SetScale(scale);
  Find<Text>("TextGroup/Text")->SetTerm(key);
  Find("TextGroup/ContinueText")->SetActive(showContinueBtn);
  // This picture belongs to ActivityNpcSay, which turns it on again after the call.
  Find("characterGroup/characterImage3")->SetActive(false);
  Find("TextGroup")->SetPivot({whoSay == 1 ? 0.65f : 0.35f, 0.5f});
  Find("TextGroup/TailLeft")->SetActive(whoSay == 0);
  Find("TextGroup/TailRight")->SetActive(whoSay == 1);
  Find("characterGroup")->SetActive(cast == Cast::Home);
  Find("staffGroup")->SetActive(cast == Cast::Level);
  Show();
  const auto speakers = Find(cast == Cast::Home ? "characterGroup" : "staffGroup");
  for (const int speaker : {0, 1}) {
    // Speakers count from 0 but their objects from 1: speaker 0 is characterImage1.
    const auto figure = speakers->Find<FigurePlayer>("characterImage" + std::to_string(speaker + 1));
    figure->Object().SetActive(speaker == whoSay);
    if (speaker == whoSay) figure->Loop(figure->Has(npcAnimaName) ? npcAnimaName : "guide_normal");
  }
}

void HotelGuideNpcSay::ActivityNpcSay(const std::string& key, Vec2 point, SpritePtr npcSprite, float scale) {
  // The continue text is given its own present state, so it stays as it was.
  NpcSay(key, point, Nobody, scale, {}, Find("TextGroup/ContinueText")->ActiveSelf());
  const auto picture = Find<Image>("characterGroup/characterImage3");
  picture->sprite = std::move(npcSprite);
  picture->Object().SetActive(true);
  Find("TextGroup/TailLeft")->SetActive(true);
}

Rect HotelGuideNpcSay::Bounds() const {
  // In the parent's coordinates, so it can be compared with the parent's rectangle in KeepClearOf.
  return Affine::Of(Object().Position(), 0, Object().Scale()).Bounds(Object().LocalRect());
}

void HotelGuideNpcSay::KeepClearOf(const Rect& area) {
  const Rect now = Bounds(), screen = Object().Parent()->LocalRect();
  if (!now.Overlaps(area)) return;
  // The shortest moves that clear the area upwards, downwards, to the right and to the left. With
  // the area's top at 100 and the speech's bottom at 80, upwards takes 32.
  const Vec2 ways[] = {{0, area.Top() + Gap - now.y},
                       {0, area.y - Gap - now.Top()},
                       {area.Right() + Gap - now.x, 0},
                       {area.x - Gap - now.Right(), 0}};
  std::optional<Vec2> best;
  for (const Vec2 way : ways) {
    const bool fits = screen.Contains(Rect{now.x + way.x, now.y + way.y, now.width, now.height});
    // The shortest move that keeps the speech wholly on the screen wins, the earlier one on a tie.
    // If none fits, it stays where it is.
    if (fits && (!best || way.Length() < best->Length())) best = way;
  }
  if (best) Object().SetPosition(Object().Position() + *best);
}

void HotelGuideNpcSay::Show() { Appear(*this, "GuideNpc_appear"); }
void HotelGuideNpcSay::HideAnim() { Disappear(*this, "GuideNpc_disappear"); }

void HotelGuideTip::Show() { Appear(*this, "GuideMask_BottomGroup_appear"); }

void HotelGuideTip::Hide(bool immediately) {
  immediately ? Object().SetActive(false) : Disappear(*this, "GuideMask_BottomGroup_disappear");
}

REGISTER_COMPONENT(HotelGuideNpcSay);
REGISTER_COMPONENT(HotelGuideTip);

}  // namespace larkmoor
