#include "game/hotel/windows/UILoveProgressbarController.h"

#include <numeric>

#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "game/config/MapTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/events/LevelEvents.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/windows/LevelGoals.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

using Bar = UILoveProgressbarController;
constexpr float SecondsToFill = 3, GlitterSeconds = 2, IconSpacing = 0.05f, IconScale = 0.45f;
constexpr int MostIcons = 5;

}  // namespace

Ref<Bar> Bar::Create(const Ref<SceneObject>& parent, const HotelLevelConfig& level) {
  const auto object = Build("RovudED/RavadIvodLoveProgressbar", parent);
  if (!object) return {};
  const auto bar = object->Add<Bar>();
  bar->Init(level);
  return bar;
}

void Bar::Init(const HotelLevelConfig& level) {
  EventDispatcher::Instance().AddEventListener(Events::ADD_LOVE_VALUE, this, &Bar::AddLoveValue);
  most_ = std::accumulate(level.LoveProcessValue.begin(), level.LoveProcessValue.end(), 0);
  if (level.LoveProcessValue.size() != level.LoveProcessReward.size())
    return Log::Error(Format("level {0} hasn't one reward for each step of love", level.LevelId));
  const auto marks = Find("Marks");
  int need = 0;
  for (size_t i = 0; most_ > 0 && i < level.LoveProcessValue.size(); ++i) {
    need += level.LoveProcessValue[i];
    const auto mark = Build("RovudED/LoveAwardPoint", marks);
    mark->SetPosition({marks->Size().x * float(need) / float(most_), 0});
    mark->Find<Image>("Icon")->sprite = HotelUtils::GetMainObjectiveSprite(LevelGoals::Now().goal);
    unpaid_.push_back({need, level.LoveProcessReward[i], mark});
  }
}

// Awards count at once, so a level that ends while the bar still moves has them.
void Bar::AddLoveValue(int value) {
  const auto level = RunningLevel();
  if (value < 1 || most_ <= 0 || !level || !level->IsStart) return;
  love_ += value;
  const auto slider = Find<Slider>("MainProgressbar");
  const float part = std::min(float(love_) / float(most_), 1.f), seconds = (part - slider->value) * SecondsToFill;
  if (seconds > 0) AudioManager::Instance().PlaySound("sfx_ui_Common_Item");
  filling_.Kill();
  filling_ = SlideTo(slider, part, seconds).Ease(Ease::Linear).Then(this, [shine = slider->Find("Way/Tip/Shine")] {
    shine->SetActive(false);
    shine->SetActive(true);
  });
  while (!unpaid_.empty() && unpaid_.front().need <= love_) {
    const AwardData paid = unpaid_.front();
    unpaid_.erase(unpaid_.begin());
    level->AddCurrentMainObject(paid.award);
    Delayed(seconds, {this, [paid] { ShowAward(paid); }});
  }
}

void Bar::ShowAward(const AwardData& paid) {
  paid.mark->Need("Icon")->SetActive(false);
  paid.mark->Need("Fill")->SetActive(true);
  EffectManager::Instance().PlayEffect("vfx_glitter", paid.mark, GlitterSeconds);
  const auto& hud = ClientMgr::Instance().RavadIvodUIController;
  const int icons = std::min(paid.award, MostIcons);
  if (!hud || icons < 1) return;
  const auto landed = AfterAll(icons, [] { EventDispatcher::DispatchEvent(Events::GAMEDATA_CHANGE); });
  for (int i = 0; i < icons; ++i) {
    EffectManager::Instance().FlySprite({.sprite = hud->ObjectiveIcon->sprite,
                                         .srcPos = paid.mark->WorldPosition(),
                                         .endTrans = &hud->ObjectiveIcon->Object(),
                                         .action = landed,
                                         .scale = IconScale,
                                         .delay = float(i) * IconSpacing,
                                         .playFeedback = i == icons - 1,
                                         .playEndScale = false});
  }
}

}  // namespace larkmoor
