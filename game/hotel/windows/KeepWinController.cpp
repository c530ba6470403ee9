// The button and the window of the levels that are meant to be won in a row.
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/MapTables.h"
#include "game/core/Format.h"
#include "game/core/HotelConst.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/HudEntry.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelKeepWinModel.h"
#include "game/sdk/storage/StorageMap.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "RovudED/KeepWin";

// Also from a day on in hours, as a race against the clock.
std::string TimeLeft() {
  const int64_t left = HotelKeepWinModel::SecondsLeft();
  return Format("{0:D2}:{1:D2}:{2:D2}", left / 3600, left / 60 % 60, left % 60);
}

}  // namespace

class KeepWinController : public UIWindow {
 public:
  void OnUpdate() override { time_->SetText(TimeLeft()); }

 private:
  void PrivateAwake() override {
    for (const char* button : {"Root/BGGroup/CloseButton", "Root/ConfirmButton"})
      BindClick(button, {this, &KeepWinController::Leave});
  }

  void OnOpenWindow(const OpenArgs&) override {
    const auto chain = GetItem("Root/Levels");
    chain->DestroyChildren();
    const ClientMgr& hotel = ClientMgr::Instance();
    if (!hotel.CurKeepWinStorage) return;
    for (const KeepWinConfig* row : HotelKeepWinModel::GetKeepWinConfigListByGroup(hotel.CurKeepWinStorage->groupId)) {
      if (!row->KeyLevel) continue;
      if (chain->ChildCount() > 0) Build("RovudED/KeepWinDash", chain.Get());
      const auto level = Build("RovudED/KeepWinLevel", chain.Get());
      if (!level) return;
      level->Find<Image>("BackImage")->sprite = ConfigSprite(row->LevelImage);
      level->Find<Text>("Text")->SetText(Localized("UI_keep_win_level", CommonUtils::GetLevelIndex(row->LevelId)));
      level->Need("Check")->SetActive(row->LevelId < hotel.CurLevelId);
    }
  }

  TransformBind<Text> time_{this, "Root/Timer/Text"};
};
REGISTER_WINDOW(KeepWinController, Path);

REGISTER(HudEntry, .name = "KeepWin", .icon = "icons/crown", .label = "UI_keep_win_title",
         .shown = HotelKeepWinModel::IsRunning, .secondsLeft = HotelKeepWinModel::SecondsLeft, .window = Path);

}  // namespace larkmoor
