/*
 * Builds the progress widget in a slot and plays what was gained. Create fills in icon, badge and
 * gift and shows the count from before the level. If something was gained, the bar then slides to
 * the new value, and the text, shine and sound follow only when it arrives. The reference returned
 * is empty if the piece can't be built.
 */
#include "game/events/frame/EventProgress.h"

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/Manager.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {

Ref<EventProgress> EventProgress::Create(SceneObject& slot, const View& view) {
  constexpr float SecondsToFill = 1.4f;
  const auto object = Build("Events/Progress", &slot);
  if (!object) return {};
  const auto progress = object->GetOrAdd<EventProgress>();
  object->Find<Image>("Icon")->sprite = Assets::Get<Sprite>(std::string(view.icon));
  object->Need("Badge")->SetActive(!view.badge.empty());
  object->Find<Text>("Badge")->SetText(view.badge);
  object->Need("Gift")->SetActive(view.prizes > 0);
  object->Find<Text>("Gift/Count")->SetText(Format("x{0}", view.prizes));
  if (view.tap) {
    const auto button = object->GetOrAdd<Button>();
    button->sound = "sfx_ui_Common_ClickButton";
    button->onClick.Set([object, tap = view.tap] { tap(object); });
  }

  // With 3 of 5 done and 2 gained, the bar starts at 0.2 with "1/5" and slides to 0.6. A total
  // below 1 counts as 1, so the division never meets a zero.
  const int before = view.done - view.gained, total = std::max(view.total, 1);
  const auto bar = object->Find<Slider>("Bar");
  bar->SetValue(float(before) / float(total));
  progress->Show(before, total, view.whenFull);
  if (view.gained <= 0) return progress;
  // The last step keeps its own copy of view, as the caller's may be gone by then. whenFull is
  // copied only as a pointer, so its text must last that long, as a literal does.
  SlideTo(bar, float(view.done) / float(total), SecondsToFill)
      .Delay(view.wait)
      .Then(progress.Get(), [progress, view, total] {
        progress->Show(view.done, total, view.whenFull);
        PunchScale(&progress->Object(), 0.15f, 0.4f);
        AudioManager::Instance().PlaySound(view.done >= total ? "sfx_mysterybox_turn" : "sfx_pop");
      });
  return progress;
}

void EventProgress::Show(int done, int total, const char* whenFull) {
  const bool full = done >= total;
  Object()
      .Find<Text>("Bar/ProgressText")
      ->SetText(full && whenFull ? Localized(whenFull) : Format("{0}/{1}", done, total));
  Object().Need("Shine")->SetActive(full);
}

}  // namespace larkmoor
