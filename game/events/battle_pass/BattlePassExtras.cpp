// More that the pass can show. So far nothing but the debug menu opens these windows.
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/config/ResourceId.h"
#include "game/core/LocalizationManager.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/TipBoxItemsController.h"

namespace larkmoor {
namespace {

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }

}  // namespace

// Where the pass's points come from.
class BattlePassExpHelpController : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    for (const char* part : {"Root/BGGroup/CloseButton", "Root/OkButton"})
      BindClick(part, {this, &BattlePassExpHelpController::Leave});
  }
  void OnOpenWindow(const OpenArgs&) override { AudioManager::Instance().PlaySound("sfx_bp_topoints"); }
};
REGISTER_WINDOW(BattlePassExpHelpController, "BattlePass/BattlePassExpHelp");

// The points that a level has earned, on its screen. It explains itself once, and then at a tap.
class BattlePassGameUIController : public LevelPopup {
  static constexpr float UntilTip = 0.85f;

  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void PrivateAwake() override { BindClick("Points", {this, &BattlePassGameUIController::ShowTip}); }
  void OnOpenWindow(const OpenArgs& args) override {
    count_ = args.Get<int>(0);
    GetItem<Text>("Points/CountText")->SetText(std::to_string(count_));
    After(UntilTip, [this] { ShowTip(); });
  }
  void ShowTip() { TipBoxController::ShowTip(Localized("pass_level_points", count_), GetItem("Points/Icon")); }

  int count_ = 0;
};
REGISTER_WINDOW(BattlePassGameUIController, "BattlePass/BattlePassGameUI", 12);

// The end of the track: the golden chest, what it holds, and when it opens.
class BattlePassMainUIRearCellController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/OpenButton", {this, &BattlePassMainUIRearCellController::Open});
    BindClick("Root/Chest", [this] {
      TipBoxItemsController::ShowTip("pass_chest_holds", {{ResourceId::Diamond, Pass().GoldenChest()}},
                                     GetItem("Root/Chest"));
    });
    BindClick("Root/HelpButton", [this] {
      const int last = Pass().maxLevel();
      TipBoxController::ShowTip(Localized("pass_chest_help", last, Pass().GetLevelUpCoins(last + 1)),
                                GetItem("Root/HelpButton"));
    });
  }
  void OnOpenWindow(const OpenArgs&) override { Show(); }

  void Show() {
    const bool filling = Pass().standing().level > Pass().maxLevel();
    GetItem<Text>("Root/Text")
        ->SetText(Pass().goldenChestState() ? Localized("pass_chest_opens")
                  : filling                 ? Localized("season_chest_fills", Pass().GoldenChest())
                                            : Localized("pass_chest_waits", Pass().maxLevel()));
    GetItem<Button>("Root/OpenButton")->SetInteractable(Pass().goldenChestState());
  }

  void Open() {
    Rewards::ShowChest(Pass().ClaimGoldenChestReward(), ChestType::Golden);
    Show();
  }
};
REGISTER_WINDOW(BattlePassMainUIRearCellController, "BattlePass/BattlePassMainUIRearCell");

// A tag on the home screen, which tells of the pass when it is tapped.
class BattlePassHangTagController : public UIWindow {
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void PrivateAwake() override {
    BindClick("Tag", [this] { TipBoxController::ShowTip("pass_tag", GetItem("Tag")); });
  }
};
REGISTER_WINDOW(BattlePassHangTagController, "BattlePass/BattlePassHangTag");

// Another way into the season's room: an egg with the time that is left.
class EasterEggButtonController : public UIWindow {
 public:
  void OnUpdate() override {
    GetItem<Text>("Egg/Timer/Text")->SetText(Pass().carrier().GetStateLastTimeString());
    GetItem("Egg/Reminder")->SetActive(Pass().hasUnclaimedReward());
  }

 private:
  void OnInitWindowProperty(UIWindowProperty& property) override { property.allowBecomeTopWindow = false; }
  void PrivateAwake() override {
    BindClick("Egg", [this] {
      if (Pass().carrier().Visit()) Leave();
    });
  }
  void OnOpenWindow(const OpenArgs&) override { HotelBI::SendGameEvent(HotelEventType::GameEventEasterdayEntrance); }
};
REGISTER_WINDOW(EasterEggButtonController, "BattlePass/EasterEggButton");

}  // namespace larkmoor
