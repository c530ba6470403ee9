#include "game/home/hud/UIMainGroupController.h"

#include <algorithm>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputBlock.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/HomeEvents.h"
#include "game/core/events/HotelEvents.h"
#include "game/core/events/LiveEvents.h"
#include "game/core/events/OnlineEvents.h"
#include "game/core/events/ShopEvents.h"
#include "game/core/events/SocialEvents.h"
#include "game/core/events/UIEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/WorldCheckModel.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/AfterMergeSequence.h"
#include "game/home/hud/HudGroup.h"
#include "game/home/hud/ReputationButton.h"
#include "game/home/rooms/DecorationProgressAwardsManager.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/sdk/analytics/BIDataCollectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/HomeHud.h"
#include "game/ui/RedPointController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

using Hud = UIMainGroupController;

constexpr float SecondsToSlide = 0.5f, SecondsToFold = 0.3f, TickInterval = 1, SecondsUntilMissed = 1;
constexpr float Away = 228;

// Each lies at 0,0 while it is in.
constexpr struct {
  const char* path;
  Vec2 out;
} Panels[] = {
    {"Root/Top", {0, Away}}, {"Root/Bottom", {0, -Away}}, {"Root/LeftUI", {-Away, 0}}, {"Root/Delivery", {Away, 0}}};

constexpr std::pair<HudSide, const char*> Groups[] = {{HudSide::Left, "Root/LeftUI/Column/Viewport/Content"},
                                                      {HudSide::Right, "Root/Delivery/Column/Viewport/Content"},
                                                      {HudSide::Bottom, "Root/Bottom/MsgUI/Entries"},
                                                      {HudSide::Menu, "Root/IntegrationUI/Panel"},
                                                      {HudSide::Corner, "Root/Top/Corner"}};

constexpr std::string_view PanelsHideUIMainGroup[] = {"PiggyBank/PiggyBankMainUI", "VexloUI/Mail/FBMailBox",
                                                      UINameConst::LevelObjUI};

SceneType Scene() { return SceneFsm::Instance().GetCurrSceneType(); }

// Furniture is being chosen or put in place, or the room is finished.
bool IsRoomBusy() {
  const DecoStatus status = UIDecorationMainController::CurrentStatus();
  return status == DecoStatus::Decorating || status == DecoStatus::ItemAniPlaying || status == DecoStatus::Preview ||
         status == DecoStatus::EffectFlying || RoomManager::Instance().IsCelebrating();
}

}  // namespace

REGISTER_WINDOW(UIMainGroupController, UINameConst::UIMainGroup, [](Hud& hud) { hud.PlayInAnims(0); });
FILL_HOOK(HomeHud::StepAside, [] { Hud::HideOtherUIForPopPanel(false); });
FILL_HOOK(HomeHud::ComeBack, [](UIWindow* closing) { Hud::TryAnimShow(closing); });

// Nothing pops up over what the player is looking at. A level's reward is the exception: the HUD is out for its check.
REGISTER(HomeCheckPause, [] {
  const auto hud = Hud::Instance();
  return hud && (hud->IsCovered() || (hud->IsOut() && !ClientMgr::Instance().ShouldShowLevelReward()));
});

// Nor in the room of an event: it has a HUD of its own.
REGISTER(HomeCheckPause, [] {
  const Room* room = RoomManager::Instance().CurrentInRoom();
  return room && RoomManager::IsEventRoom(room->Id());
});

Ref<Hud> Hud::Instance() { return UIManager::Instance().GetOpenedWindowByPath<Hud>(UINameConst::UIMainGroup); }

Ref<Hud> Hud::Show() { return UIManager::Instance().OpenWindow<Hud>(UINameConst::UIMainGroup, UIWindowType::Fixed); }

void Hud::PutAway() {
  const auto hud = Instance();
  if (!hud) return;
  hud->SetAllUIToOut();
  hud->CloseWindowWithinUIMgr(false);
}

void Hud::RefreshUI() {
  if (const auto hud = Instance()) hud->Refresh();
}

bool Hud::TryAnimShow(const UIWindow* noCheckWindow, bool currencyUpdate) {
  const ClientMgr& hotel = ClientMgr::Instance();
  if (Scene() != SceneType::Home && Scene() != SceneType::Chapter) return false;
  if (hotel.ShouldShowLevelReward() || hotel.IsStartPlay || (Scene() == SceneType::Home && IsRoomBusy())) return false;
  if (RoomVisit::Instance().RoomId()) return false;
  for (const std::string_view path : PanelsHideUIMainGroup) {
    const auto window = UIManager::Instance().GetOpenedWindowByPath(path);
    if (window && window.Get() != noCheckWindow) return false;
  }
  const auto hud = Instance() ? Instance() : Show();
  if (!hud) return false;
  CurrencyUtils::Show(TopCurrencyType::AllExceptWand, true, currencyUpdate);
  hud->PlayMainUIAnimation(AnimateType::show);
  return true;
}

void Hud::HideOtherUIForPopPanel(bool withoutCurrency) {
  const auto hud = Instance();
  if (!hud) return;
  if (!withoutCurrency) CurrencyUtils::Show(TopCurrencyType::None);
  hud->PlayMainUIAnimation(AnimateType::hide);
}

Vec2 Hud::GoToGamePos() {
  const auto hud = UIManager::Instance().GetUIWindow<Hud>(UINameConst::UIMainGroup);
  if (!hud) return {};
  return hud->GetItem("Root/PlayPlace")->WorldPosition();
}

void Hud::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  for (const auto& [side, path] : Groups) (groups_[side] = GetItem(path)->Add<HudGroup>())->side = side;
  reputation_ = GetItem("Root/Bottom/MsgUI/BtnJournal")->Add<ReputationButton>();
  Object().Add<AfterMergeSequence>();
  BindNavigation();
  BindClick(menuButton_.Get(), {this, [this] { IntegrationShow(!menuOut_); }});
  BindClick("Root/IntegrationUI/Outside", {this, [this] { IntegrationShow(false); }}, {}, false);
  Slide(true, 0);
}

void Hud::AddEventListener() {
  EventDispatcher& events = EventDispatcher::Instance();
  const auto on = [&](auto listener, auto... event) { (events.AddEventListener(event, this, listener), ...); };
  on([] { RefreshUI(); }, Events::ACTIVITY_UPDATE, Events::OnActivityStateChanged, Events::GetRemoteMainBtnConfig,
     Events::REFRESH_MAILBOX_VISIBLE, Events::REDPOINT, Events::OnUnlockReputation, Events::OnEnterRoom);
  on([] { HideOtherUIForPopPanel(false); }, Events::OnLevelRewardShow, Events::OnStartRoomCapture,
     Events::OnDialogueEnter);
  on([] { TryAnimShow(); }, Events::OnOverRoomCapture, Events::OnDialogueExit, Events::OnDecorBackToMainUIState,
     Events::OnCloseShopController);
}

void Hud::OnOpenWindow(const OpenArgs&) {
  BIDataCollectManager::Instance().EnterDecoLobby();
  for (const OnHudOpen& feature : Registered<OnHudOpen>()) Guarded("opening the HUD", feature.run);
  IntegrationShow(false);
  Refresh();
  EventDispatcher::DispatchEvent(Events::OnMainUIOpen);
}

void Hud::Refresh() {
  const bool onMap = Scene() == SceneType::Chapter;
  const bool seen = !out_ && !IsCovered();
  for (const auto& [side, group] : groups_) group->Refresh(onMap, seen);
  for (const char* path :
       {"Root/Delivery", "Root/Bottom/BtnNextGo", "Root/Bottom/MsgUI/BtnRoomList", "Root/Bottom/MsgUI/BtnJournal"})
    GetItem(path)->SetActive(!onMap);
  const Room* room = RoomManager::Instance().CurrentInRoom();
  GetItem("Root/Bottom/MsgUI/BtnDisplayAll")->SetActive(!onMap && room && !room->NeedClean());
  GetItem("Root/Bottom/BtnRoomReturn")->SetActive(onMap);

  const HudGroup& menu = *groups_.at(HudSide::Menu);
  menuButton_->SetActive(menu.Object().ActiveChildCount() > 0);
  ShowCount(*menuButton_->Need("Badge"), menu.Waiting());
  ShowCount(*GetItem("Root/Bottom/MsgUI/BtnRoomList/Root/Badge"),
            DecorationProgressAwardsManager::Instance().IsCanShowRedPoint());
  reputation_->Refresh();

  MarkWayToLevels();
  ShowHudProgress(GetItem("Root/Bottom/EventProgress"));
}

// Levels of an earlier hotel's room don't count for an event: the way then leads over the list of rooms. The button of
// the levels shows it otherwise.
void Hud::MarkWayToLevels() {
  const SpritePtr wanted = WantedFromLevels();
  const auto marker = GetItem("Root/Bottom/MsgUI/BtnRoomList/Root/LevelRushIcon");
  marker->SetActive(wanted && HotelMapModel::Instance().GetLatestLevelId() != ClientMgr::Instance().CurLevelId);
  marker->Find<Image>("Image")->sprite = wanted;
}

void Hud::OnUpdate() {
  const float passed = GameClock().Delta();
  if ((sinceTick_ += passed) >= TickInterval) {
    sinceTick_ = 0;
    Refresh();
  }
  if (menuOut_ && IsCovered()) IntegrationShow(false);
  forgottenFor_ = IsForgotten() ? forgottenFor_ + passed : 0;
  if (forgottenFor_ > SecondsUntilMissed) PlayMainUIAnimation(AnimateType::show);
}

bool Hud::IsCovered() const {
  const UIManager& windows = UIManager::Instance();
  return windows.GetCurrentFocusWindow().Get() != this || !windows.AtRest() ||
         windows.IsWindowOpen(UINameConst::DialogueUI);
}

// It is out, and nothing that could want that is going on.
bool Hud::IsForgotten() const {
  if (!out_ || IsCovered() || SceneFsm::Instance().IsChanging() || ClientMgr::Instance().IsStartPlay) return false;
  if (HotelWorldGuideManager::Instance().IsRunning()) return false;
  if (Scene() == SceneType::Chapter) return !HotelMapModel::Instance().MarkShowMapUnlock && !InputBlock::Any();
  const Room* room = RoomManager::Instance().CurrentInRoom();
  return Scene() == SceneType::Home && room && !RoomManager::IsEventRoom(room->Id()) && !room->IsExhibitionRoom() &&
         !IsRoomBusy();
}

void Hud::PlayMainUIAnimation(AnimateType type) {
  if (type == AnimateType::show) {
    PlayInAnims(SecondsToSlide);
    EventDispatcher::DispatchEvent(Events::OnMainUIShow);
    return;
  }
  previewing_ = type == AnimateType::previewRoom;
  Slide(true, SecondsToSlide);
  CurrencyUtils::Show(TopCurrencyType::None, false);
  if (!previewing_) EventDispatcher::DispatchEvent(Events::OnMainUIHide);
}

void Hud::PlayInAnims(float seconds) {
  previewing_ = false;
  Refresh();
  Slide(false, seconds);
  reputation_->ResetPos();
  CurrencyUtils::Show(TopCurrencyType::AllExceptWand, false);
}

void Hud::SetAllUIToOut() {
  previewing_ = false;
  Slide(true, 0);
  CurrencyUtils::Show(TopCurrencyType::None, false);
}

void Hud::Slide(bool out, float seconds) {
  out_ = out;
  if (out && std::exchange(menuOut_, false)) menu_->SetActive(false);
  for (Tween& slide : std::exchange(slides_, {})) slide.Kill();
  const auto move = [&](const Ref<SceneObject>& panel, bool in, Vec2 away) {
    panel->Get<CanvasGroup>()->blocksTouches = in;
    const Vec2 goal = in ? Vec2{} : away;
    if (seconds <= 0) return panel->SetPosition(goal);
    slides_.push_back(Move(panel, goal, seconds).Ease(in ? Ease::OutCubic : Ease::InCubic));
  };
  for (const auto& [path, away] : Panels) move(GetItem(path), !out && !(menuOut_ && away.x > 0), away);
  move(displayReturn_, previewing_, {0, -Away});
}

// The menu takes the place of the right column.
void Hud::IntegrationShow(bool show) {
  if (out_ || std::exchange(menuOut_, show) == show) return;
  Slide(false, SecondsToFold);
  const auto panel = menu_->Need("Panel");
  KillTweens(panel);
  if (show) {
    menu_->SetActive(true);
    panel->SetScale({1, 0});
    ScaleY(panel, 1, SecondsToFold).Ease(Ease::OutBack);
  } else {
    ScaleY(panel, 0, SecondsToFold / 2).Then(this, [this] { menu_->SetActive(false); });
  }
}

Ref<SceneObject> Hud::GetButton(ButtonType type) const { return groups_.at(HudSide::Left)->ButtonOf(type); }

Ref<SceneObject> Hud::GetButton(std::string_view name) const {
  for (const auto& [side, group] : groups_) {
    if (const auto button = group->Find(name); button && button->ActiveSelf()) return button;
  }
  return {};
}

Ref<SceneObject> Hud::ReputationTrans() const { return reputation_->Target(); }

void Hud::ClickOnReputation() { reputation_->Click(); }

void Hud::AnimShowReputationBtn(float stayTime, float speed) {
  if (out_) reputation_->Hop(Away, stayTime, speed);
}

void Hud::ShowReputationTip(int added, float delay) { reputation_->ShowGain(added, delay); }

void Hud::ShowBtnUnlockAnimation(std::string_view entryName, Callback<> onEnd) {
  Refresh();
  const auto button = GetButton(entryName);
  if (!button) return onEnd();
  const auto show = GetItem("Root/BtnUnlockAnim"), badge = show->Need("BgImage");
  CompleteTweens(badge);
  badge->Find<Image>("Icon")->sprite = button->Find<Image>("Root/Icon")->sprite;
  badge->SetPosition({});
  badge->SetScale(0);
  show->SetActive(true);
  const auto goal = button->Active() ? button : menuButton_.Get();  // what the folded menu holds lies behind "More"
  AudioManager::Instance().PlaySound("sfx_reward");
  Sequence()
      .Insert(0.5f, Scale(badge, 2, 0.4f).Ease(Ease::OutBack))
      .Insert(2, Move(badge, goal->WorldPosition(), 1, Space::World).Ease(Ease::InOutCubic))
      .Join(Scale(badge, 1, 1))
      .On(badge)
      .OnKill([show, goal, onEnd] {
        if (show) show->SetActive(false);
        if (goal) PunchScale(goal, 0.2f, 0.4f);
        onEnd();
      });
}

}  // namespace larkmoor
