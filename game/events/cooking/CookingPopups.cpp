// The small windows of the cook-off.
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/events/frame/RunWindow.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor::MarchCooking2022 {
namespace {

const auto& Tables() { return MarchCooking2022ConfigManager::Instance(); }
void Sound(const char* name) { AudioManager::Instance().PlaySound(name); }

Ref<SceneObject> AddFood(const FoodMaterial& food, int count, const Ref<SceneObject>& parent) {
  const auto cell = Build("EventMarchCooking2022/UIFoodItem", parent);
  cell->Find<Image>("Food/Icon")->sprite = Picture(food.Icon);
  cell->Find<Text>("Num")->SetText(std::to_string(count));
  return cell;
}

}  // namespace

// What the bags held. It is in the fridge already; a tap sends its pictures there.
class UIClaimFoodMaterial : public UIWindow {
  static constexpr float Pause = 0.05f;

  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Dim", {this, &UIClaimFoodMaterial::OnAndroidBackDown}, {}, false);
  }

  void OnOpenWindow(const OpenArgs& args) override {
    fridge_ = args.Get<Ref<SceneObject>>(1);
    for (const auto& [id, count] : args.Get<std::vector<ItemData>>(0)) {
      if (const FoodMaterial* food = Tables().FoodMaterialList.Find(id)) AddFood(*food, count, group_.Get());
    }
    float delay = 0.2f;
    for (const auto& cell : group_->Children()) {
      cell->SetScale(0);
      Scale(cell, 1, 0.3f).Ease(Ease::OutBack).Delay(delay += Pause);
    }
    Sound("sfx_ui_Event_Openfoodbag");
  }

  void OnAndroidBackDown() override {
    if (IsClosing()) return;
    float delay = 0;
    for (const auto& cell : group_->Children()) {
      EffectManager::Instance().FlyObject(cell->Find("Food"), {.srcPos = cell->WorldPosition(),
                                                               .endTrans = fridge_,
                                                               .time = 0.6f,
                                                               .delay = delay += Pause,
                                                               .delayDestory = 0,
                                                               .playFeedback = false,
                                                               .hop = {0, 0.1f},
                                                               .scaleTo = 0.3f,
                                                               .soundAttach = "sfx_ui_Common_Item_down"});
      cell->SetActive(false);
    }
    Sound("sfx_ui_Common_Item");
    Leave();
  }

  TransformBind<SceneObject> group_{this, "Root/Group"};
  Ref<SceneObject> fridge_;
};
REGISTER_WINDOW(UIClaimFoodMaterial, BagWindow, std::vector<ItemData>{{1, 3}, {2, 1}, {5, 2}, {9, 1}, {11, 4}});

// A dish that has just been cooked. Its points fly to the player's.
class UIClaimFood : public UIWindow {
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Dim", {this, &UIClaimFood::OnAndroidBackDown}, {}, false);
  }

  void OnOpenWindow(const OpenArgs& args) override {
    counter_ = args.Get<Ref<SceneObject>>(1);
    const CookBook* dish = Tables().CookBookList.Find(args.Get<int>(0));
    if (!dish) return;
    GetItem<Image>("Root/Food/Icon")->sprite = Picture(dish->Icon);
    GetItem<Text>("Root/Name")->SetTerm(dish->Name);
    GetItem<Text>("Root/Points/Text")->SetText(Format("+{0}", dish->Points));
    Sound("sfx_reward");
  }

  void OnAndroidBackDown() override {
    if (IsClosing()) return;
    const auto points = GetItem("Root/Points/Icon");
    EffectManager::Instance().FlyObject(points, {.srcPos = points->WorldPosition(),
                                                 .endTrans = counter_,
                                                 .time = 0.6f,
                                                 .delayDestory = 0,
                                                 .soundFlying = "sfx_ui_Common_Score",
                                                 .soundAttach = "sfx_ui_Common_Score_down"});
    Leave();
  }

  Ref<SceneObject> counter_;
};
REGISTER_WINDOW(UIClaimFood, DishWindow, 12);

// All ingredients there are; those that no open recipe takes are locked.
class UIFridge : public UIWindow {
  void OnOpenWindow(const OpenArgs&) override {
    for (const FoodMaterial& food : Tables().FoodMaterialList) {
      const bool unlocked = Model::Instance().IsUnlockFood(food.Id);
      const auto cell = AddFood(food, Model::Instance().GetFoodCount(food.Id), GetItem("Root/Foods"));
      cell->SetName(Format("Food{0}", food.Id));
      cell->Need("Num")->SetActive(unlocked);
      cell->Need("Lock")->SetActive(!unlocked);
      cell->Find<CanvasGroup>("Food")->alpha = unlocked ? 1 : 0.4f;
    }
  }
};
REGISTER_WINDOW(UIFridge, Fridge);

class UIHelp : public UIWindow {
  void PrivateAwake() override { BindClick(&Object(), {this, &UIWindow::Leave}); }
};
REGISTER_WINDOW(UIHelp, Help);

// Announces the event, and then shows the way. Nothing opens it by itself.
class UINotice : public RunWindow {
  const Activity::CurrentRun& Event() const override { return Model::Instance(); }

  void OnCloseWindow(bool) override {
    HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::WorldGuide_MarchCooking2022_1);
  }

  void PrivateAwake() override {
    BindClick("Root/BtOk", {this, [this] {
                              CloseWindowWithinUIMgr();
                              UIManager::Instance().OpenWindow(Kitchen);
                            }});
  }
};
REGISTER_WINDOW(UINotice, Notice);

}  // namespace larkmoor::MarchCooking2022
