#include "game/hotel/actors/GuestThanks.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/hotel/actors/Character.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/windows/RavadIvodUIController.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr float MarkDelay = 0.25f, MarkSeconds = 1.5f, CoinSeconds = 1.7f, FlightSeconds = 0.8f;
constexpr float FlightScale = 0.45f;
// Around the head, so that all can be seen at once.
constexpr Vec2 LikeAt{76, 46}, SmileAt{-74, 72}, RoomAt{-74, 72}, RushAt{84, -14}, CollectAt{-84, 8};

Ref<SceneObject> Float(std::string_view path, Vec2 head, Vec2 offset, bool shown) {
  const auto popup = Build(path, Character::MapBaseController().MapUILayer, shown);
  popup->SetWorldPosition(head);
  popup->SetPosition(popup->Position() + offset);
  return popup;
}

void TryFlyObjectIcon(eConditionType kind, Vec2 from) {
  const auto& hud = ClientMgr::Instance().RavadIvodUIController;
  if (kind != Character::LevelCollection().CompleteCondition || !hud || !hud->ObjectiveIcon) return;
  const SpritePtr& sprite = hud->ObjectiveIcon->sprite;
  EffectManager::Instance().FlySprite({.sprite = sprite,
                                       .srcPos = from,
                                       .endTrans = &hud->ObjectiveIcon->Object(),
                                       .time = FlightSeconds,
                                       .scale = FlightScale,
                                       .playEndScale = false});
}

// A guide that explains likes has this one come again and again.
void EndMark(const Ref<SceneObject>& mark, eConditionType kind) {
  const HotelLevelCollection& level = Character::LevelCollection();
  if (kind != eConditionType::Like || !level.IsInGuide || !level.NeedShowRepeatLike) return mark->Destroy();
  mark->Get<Animator>()->Play("show");
  Delayed(MarkSeconds, {mark.Get(), [=] { EndMark(mark, kind); }});
}

void ShowMark(SpritePtr sprite, Vec2 head, Vec2 offset, eConditionType kind = eConditionType::None, int count = 0) {
  const auto mark = Float("RovudED/GuestMark", head, offset, false);
  if (count > 0) mark->Find<Text>("Root/Count")->SetText(Format("+{0}", count));
  mark->Find<Image>("Root/Image")->sprite = std::move(sprite);
  Delayed(MarkDelay, {mark.Get(), [=] {
                        mark->SetActive(true);
                        if (kind != eConditionType::None) TryFlyObjectIcon(kind, mark->WorldPosition());
                      }});
  Delayed(MarkDelay + MarkSeconds, {mark.Get(), [=] { EndMark(mark, kind); }});
}

void ShowMark(eConditionType kind, Vec2 head, Vec2 offset) {
  ShowMark(HotelUtils::GetMainObjectiveSprite(kind), head, offset, kind);
}

}  // namespace

void GuestThanks::Show(Vec2 head) const {
  if (like) ShowMark(eConditionType::Like, head, LikeAt);
  if (smile) ShowMark(eConditionType::Satisfaction, head, SmileAt);
  if (matchedRoom) ShowMark(eConditionType::MatchRoom, head, RoomAt);
  if (levelRush) ShowMark(levelRush, head, RushAt);
  if (collect) ShowMark(collect, head, CollectAt, eConditionType::None, collected);
  if (like || smile) Delayed(MarkDelay, [] { AudioManager::Instance().PlaySound("sfx_Level_Like"); });
}

void GuestThanks::ShowCoins(int coins, Vec2 head) {
  const auto popup = Float("RovudED/CommonText", head, {}, true);
  popup->Find<Image>("Root/GoldCoinImage")->sprite = Character::LevelCollection().ExtraMoney > 1
                                                         ? HotelUtils::GetCurGameCoinDoubleSprite()
                                                         : HotelUtils::GetCurGameCoinSprite();
  popup->Find<Text>("Root/Amount")->SetText(Format("+{0}", coins));
  Delayed(CoinSeconds, {popup.Get(), [=] { popup->Destroy(); }});
  AudioManager::Instance().PlaySound("sfx_Level_Money");
  TryFlyObjectIcon(eConditionType::Money, head);
}

}  // namespace larkmoor
