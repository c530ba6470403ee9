#include "game/events/seasons/SeasonRoom.h"

#include "engine/animation/Animator.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "game/core/EventDispatcher.h"
#include "game/core/GameStaticMemberManager.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/LiveEvents.h"
#include "game/core/events/WalletEvents.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassMainUIController.h"
#include "game/events/battle_pass/BattlePassSales.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/RoomItem.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/home/story/DialogueModel.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/showroom/PostCardModel.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UINumberText.h"

namespace larkmoor {
namespace {

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }

void RaisePass(RoomItem& item) {
  Pass().AddCoin(item.Exp());
  item.Node().SetCurrentEarnedExp(item.Exp());
}

}  // namespace

bool SeasonRoom::RaisesPass(const RoomItem& piece) { return piece.Node().CurrentEarnedExp() < piece.Exp(); }

void SeasonRoom::Adjust(MethodInjector& steps) {
  constexpr int SpecialPlace = 100299;
  steps.ExShouldAddExp.Inject(RaisesPass);
  steps.ExAddExp.Inject(RaisePass);
  steps.ExRoomItemExpEffectPath.Inject([] { return std::string("vfx_Trail_SeasonPoints"); });
  steps.ExCantShowSpecialBubbles.Inject([](int nodeId) { return nodeId == SpecialPlace; });
  steps.ExBuyNodeLackRes.Inject([](const Callback<>&, int price, const Callback<>& pay) {
    UIManager::Instance().OpenWindow(NotEnough, {price, pay});
  });
}

// The HUD of a season's room: its currency, its pass, and the ways to the next level and home.
class SeasonMainUIController : public UIWindow, public EventRoomHud {
 public:
  void AnimShow(bool show) override {
    Get<Animator>()->Play(show ? "appear" : "disappear");
    GetItem("Root/TopGroup/Buttons")->SetActive(show);
  }
  Ref<SceneObject> GetCurrencyTransform() override { return icon_.Get(); }
  Ref<SceneObject> GetBattlePassTransform() override { return passIcon_.Get(); }

  void StepAside() { Get<Animator>()->Play("away"); }  // for a window that needs the whole screen

  void OnUpdate() override {
    timer_->SetText(Pass().carrier().GetStateLastTimeString());
    reminder_->SetActive(Pass().hasUnclaimedReward());
    play_->SetActive(Pass().state() == Activity::State::Open);
    ticket_->SetActive(BattlePassSales::IsTicketOnOffer());
  }

 private:
  static void OpenPass() {
    HotelBI::SendGameEvent(HotelEventType::GameEventBattlepassEntranceIneaster);
    BattlePassMainUIController::OpenAuto(false);
  }

  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Root/BottomGroup/BattlePassButton", OpenPass);
    next_->GetOrAdd<BattlePassCell>()->onTap.Set(this, [](auto&&...) { OpenPass(); });
    BindClick("Root/BottomGroup/PlayButton", SeasonRoom::Play);
    BindClick(ticket_.Get(), [] {
      OpenPass();
      UIManager::Instance().OpenWindow(BattlePassSales::Ticket);
    });
    BindClick("Root/BottomGroup/Return", [] { RoomVisit::Instance().Leave(); });
    BindClick("Root/TopGroup/Buttons/BtnPostcards", [] { PostCardModel::Instance().OnClickPostCardEntry(); });
    BindClick("Root/TopGroup/Buttons/BtnPhoto", [] { RoomManager::Instance().CaptureRoom(); });
    BindClick("Root/TopGroup/Currency", [] { UIManager::Instance().OpenWindow(SeasonRoom::Exchange); });
  }

  void AddEventListener() override {
    EventDispatcher& events = EventDispatcher::Instance();
    events.AddEventListener(Events::OnUpdateCurrency, this, &SeasonMainUIController::UpdateCurrency);
    events.AddEventListener(Events::CHANGE_ITEM, this, [this] {
      UpdateCurrency();
      EventDispatcher::DispatchEvent(Events::OnShowBubbleEvent);  // which places can be paid for now
    });
    events.AddEventListener(Events::OnBattlePassProgressChange, this, &SeasonMainUIController::ShowPass);
    events.AddEventListener(Events::EventBattlePassBuyGoldenTicket, this, &SeasonMainUIController::ShowPass);
    events.AddEventListener(Events::OnBattlePassMainUIShow, this, &SeasonMainUIController::StepAside);
    events.AddEventListener(Events::OnBattlePassMainUIHide, this, &SeasonMainUIController::ComeBack);
    events.AddEventListener(Events::OnActivityLevelObjClose, this, &SeasonMainUIController::ComeBack);
    events.AddEventListener(Events::OnBluePrintShow, this, &SeasonMainUIController::StepAside);
    events.AddEventListener(Events::OnBluePrintShowOver, this, &SeasonMainUIController::ComeBack);
    events.AddEventListener(Events::OnDialogueEnter, this, &SeasonMainUIController::StepAside);
    events.AddEventListener(Events::OnDialogueExit, this, &SeasonMainUIController::ComeBack);
    events.AddEventListener(Events::OnRewardDecoEffect, this, &SeasonMainUIController::ShowShower);
    events.AddEventListener(Events::OnCompleteRoom, this, &SeasonMainUIController::Celebrate);
  }

  void OnOpenWindow(const OpenArgs&) override {
    Pass().carrier().EnterHotel();
    play_->Find<Text>("Text")->SetText(Localized("UI_level_level", ClientMgr::Instance().CurLevel()));
    count_.SetCurrent(Pass().carrier().Balance());
    ShowShower();
    ShowPass();
    if (GameStaticMemberManager::Instance().IsRetryUINow) After(1, SeasonRoom::Play);
  }

  void OnAndroidBackDown() override {
    const auto screen = UIDecorationMainController::I();
    if (screen && screen->Status() == DecoStatus::Decorating) return screen->CancelSelection();
    RoomVisit::Instance().Leave();
  }

  void UpdateCurrency() {
    constexpr float Seconds = 0.5f;
    count_.AnimateTo(Pass().carrier().Balance(), Seconds, {},
                     {this, [](int shown) {
                        if (shown % 4 == 0) AudioManager::Instance().PlaySound("sfx_Easterday_count");
                      }});
  }

  void ShowShower() { GetItem("Shower")->SetActive(Pass().carrier().HasShower()); }

  void ShowPass() {
    const auto now = Pass().standing();
    level_->SetText(std::to_string(std::min(now.level, Pass().maxLevel())));
    next_->GetOrAdd<BattlePassCell>()->Show(Pass().NextReward(), now);
    SlideTo(bar_.Get(), float(now.coins) / float(Pass().GetLevelUpCoins(now.level)), 0.5f);
  }

  // First the photo, then somebody has the last word.
  void Celebrate(int roomId) {
    const auto tell = [roomId](bool) {
      DialogueModel::Instance().TryShowDialogue(DialogueTriggerType::OnRoomComplete, std::to_string(roomId), {}, {});
    };
    RoomManager::Instance().CaptureRoom({this, tell});
  }

  // One such window may have led to another.
  void ComeBack() {
    for (const char* path : {BattlePassMainUIController::Path, UINameConst::LevelObjUI}) {
      const auto window = UIManager::Instance().GetOpenedWindowByPath(path);
      if (window && !window->IsClosing()) return;
    }
    ShowPass();
    AnimShow(true);
  }

  TransformBind<SceneObject> icon_{this, "Root/TopGroup/Currency/Icon"};
  UINumberText count_{this, "Root/TopGroup/Currency/CountText"};
  TransformBind<Text> timer_{this, "Root/TopGroup/Timer/Text"};
  TransformBind<SceneObject> next_{this, "Root/BottomGroup/Next"};
  TransformBind<SceneObject> passIcon_{this, "Root/BottomGroup/BattlePassButton/Badge"};
  TransformBind<Text> level_{this, "Root/BottomGroup/BattlePassButton/Badge/Text"};
  TransformBind<Slider> bar_{this, "Root/BottomGroup/BattlePassButton/Bar"};
  TransformBind<SceneObject> play_{this, "Root/BottomGroup/PlayButton"};
  TransformBind<SceneObject> reminder_{this, "Root/BottomGroup/BattlePassButton/Reminder"};
  TransformBind<SceneObject> ticket_{this, "Root/TopGroup/Buttons/BtnTicket"};
};
REGISTER_WINDOW(SeasonMainUIController, SeasonRoom::Path);

// The level's window leaves the home's HUD where it is.
void SeasonRoom::Play() {
  const auto hud = UIManager::Instance().GetOpenedWindowByPath<SeasonMainUIController>(Path);
  if (hud) hud->StepAside();
  UIManager::Instance().OpenWindow<LevelObjWindow>(UINameConst::LevelObjUI, UIWindowType::PopupTip, {false});
}

// In the season's own hotel there is time for a look at the pass, but not within a level.
void SeasonRoom::OnTapProgress(const Ref<SceneObject>& widget) {
  const ClientMgr& hotel = ClientMgr::Instance();
  if (hotel.IsInTheGame || hotel.CurActivityMapType() != ActivityMapType::Sakura)
    return TipBoxController::ShowTipTop(Pass().carrier().WayToRise("season_presents"), widget);
  UIManager::Instance().CloseWindow(UINameConst::LevelObjUI);
  BattlePassMainUIController::OpenAuto(false, true);
}

}  // namespace larkmoor
