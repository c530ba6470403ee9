#include "game/home/hud/ReputationButton.h"

#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/UIEvents.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float SecondsForFullBar = 4, SecondsToPop = 0.25f, SecondsToRead = 0.5f, SecondsOfLockTip = 3;

}  // namespace

void ReputationButton::OnWake() {
  root_->Get<Button>()->onClick.Set(this, &ReputationButton::Click);
  EventDispatcher::Instance().AddEventListener(Events::UIPointerUpEvent, this, [this] { lockTip_->SetActive(false); });
}

void ReputationButton::OnDisable() { progress_->SetActive(false); }

void ReputationButton::Refresh() { lock_->SetActive(!HotelReputationModel::Instance().IsUnlockReputation()); }

void ReputationButton::Click() {
  if (HotelReputationModel::Instance().IsUnlockReputation()) {
    UIManager::Instance().OpenWindow(UINameConst::JournalUI);
    return;
  }
  lockTip_->SetActive(true);
  Cancel("tip");
  Repeat("tip", SecondsOfLockTip, 0, [this] { lockTip_->SetActive(false); });
}

void ReputationButton::Hop(float height, float stayTime, float speed) {
  hop_.Kill();
  hop_ = Sequence()
             .Append(MoveY(root_, height, 1 / speed).Ease(Ease::OutCubic))
             .Insert(stayTime, MoveY(root_, 0, 1 / speed).Ease(Ease::InCubic));
}

void ReputationButton::ResetPos() {
  hop_.Kill();
  hop_ = MoveY(root_, 0, 0.3f);
}

void ReputationButton::ShowGain(int added, float delay) {
  counting_.Stop();
  KillTweens(progress_);
  KillTweens(bar_);
  counting_ = Start(CountUp(added, delay));
}

Routine ReputationButton::CountUp(int added, float delay) {
  const Room* room = RoomManager::Instance().CurrentInOrStrorageRoom();
  if (!room) co_return;
  const HotelReputationModel& reputation = HotelReputationModel::Instance();
  const int most = reputation.GetTotalExpToNextLv(room->MapId());
  if (most <= 0) co_return;  // this hotel has no levels
  int value = reputation.GetMapTotalExp(room->MapId()) - added;
  value = std::clamp(value < 0 ? most + value : value, 0, most);

  const auto label = bar_->Find<Text>("ProgressText");
  bar_->onChange.Set(this, [label, most](float now) { label->SetText(Format("{0}/{1}", int(now), most)); });
  bar_->SetRange(0, most);
  bar_->SetValue(value);
  bar_->onChange(value);
  co_await Seconds{delay};
  progress_->SetActive(true);
  progress_->SetScale(0);
  co_await Scale(progress_, 1, SecondsToPop).Ease(Ease::OutBack);
  while (added > 0) {
    const int step = std::min(added, most - value);
    co_await SlideTo(bar_, value + step, SecondsForFullBar * step / most);
    added -= step;
    value = (value + step) % most;
    if (added > 0) bar_->SetValue(value);
  }
  co_await Seconds{SecondsToRead};
  co_await Scale(progress_, 0, SecondsToPop).Ease(Ease::InBack);
  progress_->SetActive(false);
}

}  // namespace larkmoor
