// What the game's own advert network shows: postcards from the hotel.
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/sdk/ads/HouseAds.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Covers the whole game for three seconds, unless the player closes it sooner. It waits while a question covers it.
class AdvertCardController : public UIWindow {
 public:
  static constexpr char Path[] = "Ads/AdvertCard";

  // Has to follow the opening, since it stores the callback that OnDestroyWindow calls.
  void SetData(const HouseAds::Card& card) {
    closed_ = card.closed;
    BindClick("Root/Postcard", card.clicked);
    const auto scenes = GetItem("Root/Postcard/Scenes")->Children();
    // The number wraps around the scenes, and picture and words share the result: with four
    // scenes, number 5 shows the second with ads_card_2 and ads_card_2_line. At least one scene
    // must exist, or the remainder divides by zero.
    const size_t turn = card.number % scenes.size();
    for (size_t i = 0; i < scenes.size(); ++i) scenes[i]->SetActive(i == turn);
    const std::string words = "ads_card_" + std::to_string(turn + 1);
    GetItem<Text>("Root/Postcard/Headline")->SetText(Localized(words));
    GetItem<Text>("Root/Postcard/Line")->SetText(Localized(words + "_line"));
    GetItem("Root/Hint")->SetActive(card.rewarded);
    GetItem("Root/Gift")->SetActive(card.rewarded);
    if (!card.muted) AudioManager::Instance().PlaySound("sfx_advert");
  }

  void OnUpdate() override {
    // Time is added only while this window has the focus, and a closing window stops here so that
    // Leave isn't called again frame after frame.
    if (IsClosing() || UIManager::Instance().GetCurrentFocusWindow().Get() != this) return;
    seen_ += GameClock().RealDelta();
    progress_->SetValue(seen_ / Length);
    if (seen_ >= Length) Leave();
  }

 private:
  static constexpr float Length = 3;

  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Advert; }
  void OnAndroidBackDown() override { Leave(); }
  // The answer is given on destruction, whichever way the window was closed: true after three
  // seconds of seen time, false if a back press ended it after two.
  void OnDestroyWindow() override { closed_(seen_ >= Length); }

  TransformBind<Slider> progress_{this, "Root/Progress"};
  Callback<bool> closed_;
  float seen_ = 0;
};
REGISTER_WINDOW(AdvertCardController, AdvertCardController::Path,
                [](AdvertCardController& window) { window.SetData({.number = 0, .rewarded = true}); });

// If no window opened, SetData isn't reached and this hook doesn't call card.closed, so the caller
// has just the false to go by.
FILL_HOOK(HouseAds::ShowCard, [](const HouseAds::Card& card) {
  const auto window =
      UIManager::Instance().OpenWindow<AdvertCardController>(AdvertCardController::Path, UIWindowType::SystemPopupTip);
  if (window) window->SetData(card);
  return bool(window);
});

// A banner or a medium rectangle, beside which the game goes on.
class AdvertViewController : public UIWindow {
 public:
  static constexpr char Banner[] = "Ads/Banner", Rectangle[] = "Ads/Rectangle";

  // A position or width that isn't given leaves the present one, and the height is kept in either
  // case.
  void Place(const AdView& view) {
    if (view.position) root_->SetPosition(*view.position);
    if (view.width) root_->SetSize({*view.width, root_->Size().y});
  }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }

  TransformBind<SceneObject> root_{this, "Root"};
};
REGISTER_WINDOW(AdvertViewController, AdvertViewController::Banner);
REGISTER_WINDOW(AdvertViewController, AdvertViewController::Rectangle);

// Any type but Banner takes the rectangle. The two have separate paths, so hiding one leaves the
// other open.
FILL_HOOK(HouseAds::ShowView, [](AD_Type type, const AdView& view) {
  const char* path = type == AD_Type::Banner ? AdvertViewController::Banner : AdvertViewController::Rectangle;
  UIManager& windows = UIManager::Instance();
  if (!view.shown) {
    windows.CloseWindow(path);
  } else if (const auto window = windows.OpenWindow<AdvertViewController>(path, UIWindowType::SystemPopupTip)) {
    window->Place(view);
  }
});

}  // namespace larkmoor
