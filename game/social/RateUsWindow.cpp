#include "game/ads/AdLogicManager.h"
#include "game/core/TimeText.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/core/GooglePlayReviewManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/social/contact/ContactUsModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// Asks for a rating, or on one of our servers for what should be better. Either is an answer for good; who closes it is
// asked another day.
class RateUsController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/ButtonGroup/FirstButton", {this, &RateUsController::Rate});
    BindClick("Root/ButtonGroup/LaterButton", {this, &RateUsController::Write});
    // Nobody reads letters there.
    GetItem("Root/ButtonGroup/LaterButton")->SetActive(!AccountManager::Instance().UsesOwnServer());
    BindClick("Root/BGGroup/CloseButton", {this, [this] {
                                             Leave();
                                             LarkmoorBiManager::SendGameEvent(GameEventRateUsClose);
                                           }});
  }

  void OnOpenWindow(const OpenArgs&) override {
    HotelSave().rateUsData.lastPopUpTime = DeviceNow();
    LarkmoorBiManager::SendGameEvent(GameEventRateUsPop);
    GooglePlayReviewManager::Instance().Prepare();
  }

  void Rate() {
    HotelSave().rateUsData.finished = true;
    AdLogicManager::Instance().specialOrder = true;
    GooglePlayReviewManager::Instance().OpenReview();
    LarkmoorBiManager::SendGameEvent(GameEventRateUs5);
    Global::ShowHint("UI_rate_thanks");
    CloseWindowWithinUIMgr();
  }

  void Write() {
    HotelSave().rateUsData.finished = true;
    LarkmoorBiManager::SendGameEvent(GameEventRateUs4);
    HotelBI::SendGameEvent(HotelEventType::GameEventContactUs, {"rate_us"});
    UIManager::Instance().OpenWindow(ContactUsModel::Window);
    CloseWindowWithinUIMgr();
  }
};
REGISTER_WINDOW(RateUsController, "VexloUI/RateUs/RateUs");

}  // namespace larkmoor
