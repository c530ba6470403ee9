#pragma once
#include "engine/render/Sprite.h"
#include "game/hotel/actors/Character.h"
#include "game/hotel/actors/StaffTypes.h"
#include "game/hotel/actors/WorkContainer.h"
#include "game/hotel/facilities/HotelComponentData.h"

namespace larkmoor {

// One of the staff, who goes wherever the player has tapped.
class Employee : public Character {
 public:
  const EmployeeType EType;
  larkmoor::WorkContainer WorkContainer{*this};
  bool IsInService = false;  // away with a guest's car: the taps wait
  bool IsUseSpeedBooster = false;

  void Init() override;
  void ReSetGameInfo(bool resetLocalPosition) override;  // as before a level: no work, no boosters, empty hands
  void SetPoint(int point, bool resetLocalPosition = true) override;
  float MoveTimeScale() const override;
  std::string GetRunAniName() const override { return "run"; }
  void ChangeAnimation(const std::string& name, bool loop = true, Callback<> callback = {}, float duration = 0,
                       float timeScale = 1) override;  // "idle" and "run" mean the kind's own

  // A bubble says for a moment what is wrong; `wanted` is the picture of what is needed. `callback` comes once, when
  // they are ready to go on, unless they are reset before.
  void ShowThink(ThinkType type, SpritePtr wanted = {}, Callback<> callback = {});
  void HideThink();
  void ShowEffect(EffectType) { SetAccelerateEffect(true); }
  void HideEffect(EffectType) { SetAccelerateEffect(false); }

  // Only the waiter carries anything.
  virtual HotelItemData GetItem(int /*itemId*/) const { return {}; }
  bool HaveItem(int itemId) const { return bool(GetItem(itemId)); }
  virtual bool UseItem(int /*itemId*/) { return false; }

  void OnUpdate() override;

 protected:
  explicit Employee(EmployeeType type) : EType(type) {}
  virtual float ShowDoubt() { return ThinkSeconds; }  // and for how long
  void OnWalkBegins(Walk& walk) override;
  float EscalatorFactor() const override { return 1.5f; }
  std::string GetEscalatorAniName() const override { return GetRunAniName(); }

  static constexpr float ThinkSeconds = 1;

 private:
  void SetAccelerateEffect(bool shown);

  Tween thought_;
};

}  // namespace larkmoor
