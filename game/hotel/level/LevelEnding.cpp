#include "game/hotel/level/LevelEnding.h"

#include "engine/animation/Tween.h"
#include "game/config/MapTables.h"
#include "game/config/WorldTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/actors/GuestOrder.h"
#include "game/hotel/actors/Receptionist.h"
#include "game/hotel/actors/Waiter.h"
#include "game/hotel/lessons/RavadIvodGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/GameHelper.h"
#include "game/hotel/level/GuestSpawner.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/LevelBoosters.h"
#include "game/hotel/level/LevelEvent.h"
#include "game/hotel/level/LevelReport.h"
#include "game/hotel/level/LevelWindows.h"
#include "game/hotel/level/RoomServiceGenerator.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelCoinModel.h"
#include "game/wallet/HotelDiamondModel.h"
#include "game/wallet/HotelEnergyModel.h"
#include "game/wallet/StarModel.h"

namespace larkmoor {
namespace {

using Reason = BiEventBellcrest::ItemChangeReason;

constexpr float CheerSeconds = 2.3f, ExtraSeconds = 60;
constexpr int GuestsForDiamonds = 3, GuestsForVideo = 1;
constexpr int PriceStep = 40;       // each chance costs so many diamonds more than the one before
constexpr int ShoesFromChance = 3;  // the third one bought, and all later ones

void EmployeePlayEndAnimation(bool won) {
  const ClientMgr& hotel = ClientMgr::Instance();
  hotel.Waiter->ReSetGameInfo(false);
  hotel.Waiter->ChangeAnimation(won ? "bravo" : "failure", won);
  hotel.Receptionist->ReSetGameInfo(false);
  hotel.Receptionist->ChangeAnimation(won ? "bravo1" : "failure", won);
}

// The window leads home; without it the player goes there at once.
void ShowResult(std::string_view window, const OpenArgs& args = {}) {
  if (!LevelWindows::Open(window, UIWindowType::Fixed, args)) ClientMgr::Instance().QuitLevel();
}

}  // namespace

void LevelEnding::WatchFailConditions() {
  EventDispatcher& bus = EventDispatcher::Instance();
  bus.AddEventListener(Events::THROW_GOODS, this, [this] { Fail(eFaildConditionType::Drop); });
  bus.AddEventListener(Events::MISS_ORDER, this, [this] { Fail(eFaildConditionType::MissOrder); });
  bus.AddEventListener(Events::MISS_GUEST, this, [this] { Fail(eFaildConditionType::MissGuest); });
}

void LevelEnding::Fail(eFaildConditionType condition) {
  if (!level_.IsStart || !level_.HasFailCondition(condition)) return;
  level_.FaildReason.push_back(condition);
  End();
}

void LevelEnding::End() {
  if (!level_.IsStart) return;
  const bool won = level_.IsSuccess();
  if (!won && !level_.GiveUpChance && Offer()) return;

  offered_ = false;
  level_.IsStart = false;
  level_.LevelEndTime = GameClock().DeviceTime();
  level_.Resume();
  level_.RoomService().StopGenerate();
  level_.SceneCtr->SetAllowClickDesk(false);
  ClientMgr& hotel = ClientMgr::Instance();
  if (hotel.RavadIvodUIController) hotel.RavadIvodUIController->ShowMask();
  hotel.SetLastLevelSuccess(won);
  RavadIvodGuideManager::Instance().RollBack(!won);
  LevelEvents::End(level_, won);
  won ? Win() : Lose();

  EmployeePlayEndAnimation(won);
  AudioManager& audio = AudioManager::Instance();
  audio.StopAllSound();
  audio.PauseAllMusic();
  audio.PlaySound(won ? "sfx_Level_Yeah" : "sfx_Level_Failed");
  EventDispatcher::DispatchEvent(Events::HotelLevelEnd, won);
}

// Whether the player is being asked. A guest who gives up breaks two rules at once, yet there is one offer.
bool LevelEnding::Offer() {
  if (offered_) return true;
  offered_ = true;
  level_.Pause();
  AudioManager::Instance().PauseAll();
  AudioManager::Instance().PlaySound("sfx_ui_Failed");
  return bool(LevelWindows::Open(LevelWindows::FailNotice, UIWindowType::Normal));
}

int LevelEnding::ChancePrice() const { return PriceStep * (level_.BuyReviveCnt + 1); }
bool LevelEnding::ChanceBringsShoes() const { return level_.BuyReviveCnt + 1 >= ShoesFromChance; }

bool LevelEnding::TakeChance(LevelChanceType kind) {
  if (!level_.IsStart || !HotelDiamondModel::Instance().CostDiamond(ChancePrice(), Reason::Respawn)) return false;
  bought_.push_back(level_.FaildReason.empty() ? eFaildConditionType::None : level_.FaildReason.front());
  Revive(kind, GuestsForDiamonds);
  if (kind == LevelChanceType::OrderSkipped) boosters_.Give(LevelBoosters::Music);
  if (ChanceBringsShoes()) boosters_.Give(LevelBoosters::FlyShoes);
  ++level_.BuyReviveCnt;
  EventDispatcher::DispatchEvent(Events::BuyReviveChance);
  return true;
}

void LevelEnding::TakeWeakenChance(LevelChanceType kind) {
  if (!level_.IsStart) return;
  Revive(kind, GuestsForVideo);
  ++level_.WatchAdReviveCount;
  EventDispatcher::DispatchEvent(Events::UseFreeReviveChance);
}

void LevelEnding::Revive(LevelChanceType kind, int guests) {
  offered_ = false;
  if (!level_.FaildReason.empty()) {
    level_.FaildReason.clear();
    // Or the next in line, who has waited as long, would end the level again at once.
    for (const auto& guest : level_.CurrentGuestList) {
      if (guest) guest->Order().patience.Breathe();
    }
  }
  if (kind == LevelChanceType::GuestOver) {
    level_.LastTime += ExtraSeconds;
    level_.Spawner().AddGuests(guests);
  }
  level_.Resume();
  AudioManager::Instance().ResumeAll();
  EventDispatcher::DispatchEvent(Events::GAMEDATA_CHANGE);
}

void LevelEnding::Win() {
  ClientMgr& hotel = ClientMgr::Instance();
  const int levelId = level_.HotelLevelConfig->LevelId, number = CommonUtils::GetLevelIndex(levelId);
  const int stars = number <= hotel.CurMap().StarLevel ? 1 : 0, coins = hotel.CalMoney();
  if (!hotel.IsInActivityMap()) hotel.SetShouldShowLevelReward(true);
  HotelEnergyModel::Instance().AddEnergy(1, BiEventLarkmoor::ItemChangeReason::Debug);
  if (stars) StarModel::Instance().AddStar(stars, Reason::PassLevel);
  LevelReport::Won(level_, stars, coins);
  hotel.PassLevel();
  Delayed(CheerSeconds, {this, [=] {
                           EventDispatcher::DispatchEvent(Events::GAME_END, true);
                           ShowResult(UINameConst::LevelResult, {stars, coins, levelId, number});
                         }});
}

void LevelEnding::Lose() {
  const int coins = level_.Money / 2;
  HotelCoinModel::Instance().AddCoin(coins, Reason::FailLevel);
  GameHelper::Instance().AddLevelFailureCount(level_.HotelLevelConfig->LevelId, 1);
  LevelReport::Lost(level_, coins);
  level_.SendLevelInfoBI();
  Delayed(CheerSeconds, {this, [] { ShowResult(UINameConst::LevelFail); }});
}

}  // namespace larkmoor
