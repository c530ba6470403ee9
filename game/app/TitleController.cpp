#include "engine/animation/Tween.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Slider.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The first screen. It loads the pictures that every other one needs, a sheet at a time.
class TitleController : public UIWindow {
 public:
  void OnStart() override {
    AudioManager::Instance().PlayMusic("bgm_home", true);
    Start(Load());
  }

 private:
  Routine Load() {
    constexpr std::string_view sheets[] = {"ui", "icons", "people", "lobby", "backdrop"};
    const auto slider = Find<Slider>("Loading/Slider");
    co_await Seconds{0.8};  // the logo's entrance
    for (std::string_view sheet : sheets) {
      loaded_.push_back(Assets::Get<SpriteAtlas>(sheet));
      co_await SlideTo(slider, float(loaded_.size()) / float(std::size(sheets)), 0.4f);
    }
    Fade(Find("Loading"), 0, 0.3f);
    Fade(Find("Welcome"), 1, 0.5f).Delay(0.2f);
  }

  std::vector<std::shared_ptr<const SpriteAtlas>> loaded_;
};
REGISTER_WINDOW(TitleController, "Title");

}  // namespace larkmoor
