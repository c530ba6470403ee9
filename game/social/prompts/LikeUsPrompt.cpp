/*
 * Offers the player the game's page and gives thanks for a tap on it. The button opens the window
 * by the same path under which the window is registered. The window reports each opening to
 * HotelFBModel and the statistics, then waits for an answer: accepting opens the page and calls
 * LikeUs, while putting off only leaves marks in the model. Both answers close the window.
 */
#include "engine/assets/Template.h"
#include "engine/platform/Browser.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/LocalizationManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/network/OutsideAddress.h"
#include "game/social/friends/HotelFBModel.h"
#include "game/social/prompts/LikeUsButton.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char LikeUsWindow[] = "VexloUI/LikeUS/FBLikeUS";

// Empty without a server.
std::string PageToLike() {
  const std::string& set = ConfigurationController::Instance().SocialPageURL;
  // A configured page is passed on as it stands; only the built-in path has the current locale
  // added.
  return OutsideAddress(
      !set.empty() ? set : "/landing_page/like?map=map1&locale=" + LocalizationManager::Instance().GetCurrentLocale());
}

}  // namespace

// Asks the player to like the game's own page, and thanks them at once: nobody can see whether they do.
class HotelFBLikeController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/ButtonGroup/FirstButton", {this, &HotelFBLikeController::Like});
    BindClick("Root/ButtonGroup/LaterButton", {this, &HotelFBLikeController::PutOff});
    // The number and the sentence below take the same constant, so they can't name different
    // amounts.
    GetItem<Text>("Root/Count")->SetText("+" + std::to_string(HotelFBModel::LikeUsDiamonds));
    GetItem<Text>("Root/Text")->SetText(Localized("UI_like_text", HotelFBModel::LikeUsDiamonds));
  }

  void OnOpenWindow(const OpenArgs&) override {
    HotelFBModel::Instance().RecordLikeUsPopToday();
    LarkmoorBiManager::SendGameEvent(GameEventLikeUsPop);
  }

  void Like() {
    LarkmoorBiManager::SendGameEvent(GameEventLikeUsLike, {}, {}, false);
    AdLogicManager::Instance().specialOrder = true;
    // Without a page the browser is skipped, but the thanks and the closing still follow.
    if (const std::string page = PageToLike(); !page.empty()) Browser::Open(page);
    // This comes before Leave because the position is read from a button of this window.
    HotelFBModel::Instance().LikeUs(GetItem("Root/ButtonGroup/FirstButton")->WorldPosition());
    Leave();
  }

  void PutOff() {
    LarkmoorBiManager::SendGameEvent(GameEventLikeUsLater, {}, {}, false);
    HotelFBModel::Instance().IsClickedLikeUsLater = true;
    HotelFBModel::Instance().MainUiButtonIndex = 1;
    CloseWindowWithinUIMgr();
  }
};
REGISTER_WINDOW(HotelFBLikeController, LikeUsWindow);

Ref<HotelFBLikeButtonController> HotelFBLikeButtonController::CreateButton(const Ref<SceneObject>& parent) {
  return Build("RovudED/FBLikeButton", parent)->Add<HotelFBLikeButtonController>();
}

void HotelFBLikeButtonController::OnWake() {
  Object().Get<Button>()->onClick.Set(this,
                                      [] { UIManager::Instance().OpenWindow(LikeUsWindow, UIWindowType::Normal); });
}

}  // namespace larkmoor
