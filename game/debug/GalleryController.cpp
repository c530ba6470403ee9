/*
 * Gives the gallery's sample pieces something to do: the claim button plays the reward cards and
 * counts the coins up, the slider shows its value in percent, and the name field writes a
 * greeting.
 */
#include <cmath>

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Brings the page of all shared window pieces to life: larkmoor --open Gallery
class GalleryController : public UIWindow {
 public:
  void PrivateAwake() override {
    Find<Button>("Root/Rewards/Claim")->onClick.Add(this, &GalleryController::Claim);
    Find<Slider>("Root/Controls/Settings/Music")->onChange.Add(this, &GalleryController::ShowLoudness);
    Find<InputField>("Root/Controls/Settings/Name")->onEnd.Add(this, &GalleryController::Greet);
  }

 private:
  void Claim() {
    for (const char* card : {"Coins", "Gems", "Towels", "Chest"})
      Find<Animator>(std::string("Root/Rewards/") + card)->Play("claim");
    // The label is checked at each step, since the window may be gone before the count ends.
    Count(1250, 1450, 0.6f, [label = Find<Text>("Coins/CountText")](int64_t coins) {
      if (label) label->SetText(std::to_string(coins));
    });
    // One claim for each opening: nothing here enables the button again.
    Find<Button>("Root/Rewards/Claim")->SetInteractable(false);
  }
  void ShowLoudness(float part) {
    // Rounds to whole percents: 0.256 gives "26 %".
    Find<Text>("Root/Controls/Settings/Music/ProgressText")->SetText(std::to_string(std::lround(part * 100)) + " %");
  }
  void Greet(const std::string& name) { Find<Text>("Root/Rewards/Says")->SetText("Welcome, " + name + "!"); }
};
REGISTER_WINDOW(GalleryController, "Gallery");

}  // namespace larkmoor
