// The two windows that tell of delivered upgrades.
#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/MapTables.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {

// At home: what has come since the player was last told. A light flies to the play button, for it stands in the next
// level. An argument may name other facilities.
class HotelDeliveryController : public UIWindow {
 public:
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Root/OKButton", {this, &HotelDeliveryController::Continue});
  }
  void OnAndroidBackDown() override { Continue(); }

  void OnOpenWindow(const OpenArgs& args) override {
    ClientMgr::Instance().PrepareMap();
    model_ = ClientMgr::Instance().UpgradeModel;
    // A copy, so later deliveries don't change what is shown. Without a model it is empty, and the
    // window closes at once.
    const auto delivered = model_ ? args.Get(0, model_->LstUpgradeOK) : std::vector<int>{};
    if (delivered.empty()) return CloseWindowWithinUIMgr();
    for (const int id : delivered) {
      // A facility delivered twice since the last telling stands twice in the list: {5, 7, 5}
      // makes two cells, and 5 shows the level it has now.
      if (!std::count(ids_.begin(), ids_.end(), id)) AddCell(id);
    }
    AudioManager::Instance().PlaySound("sfx_ui_Upgrade_Delivery");
    After(SecondsUntilLight, [this] {
      OnShowFlyObj();
      HotelWorldGuideManager::Instance().CheckContinue();
    });
  }

 private:
  static constexpr float SecondsUntilLight = 0.8f;

  void AddCell(int id) {
    // Noted even if no item is found below, so that Continue takes the id off the model's list;
    // otherwise it would stay there and have the window opened again.
    ids_.push_back(id);
    auto item = model_->GetUpgradeItemByID(id);
    if (!item) return;
    // Marks this delivery in the save as shown; StartUpgrade clears the mark for the next one.
    item->SetPlaydAnim();
    const auto cell = Build("VexloUI/UpgradeUp/GoodsCell", goods_.Get());
    cell->SetName(std::to_string(id));
    cell->Find<Image>("IconImage")->sprite = ConfigSprite(item->Config().Demonstration);
    cell->Find<Text>("TitleText")->SetTerm(item->Config().Name);
    // Level 2 lights the stars at places 0 and 1, and level 0 lights none.
    for (const auto& star : cell->Find("Levels")->Children()) star->SetActive(star->SiblingIndex() < item->Level());
  }

  // One light stands for the whole list, however many cells it has. It sets off 0.8 s after the
  // window opens and flies for 0.6 s, so it lands after about 1.4 s.
  void OnShowFlyObj() {
    EffectManager::Instance().FlyObject(EffectManager::LightTrail, {.srcPos = goods_->Parent()->WorldPosition(),
                                                                    .destPos = UIMainGroupController::GoToGamePos(),
                                                                    .time = 0.6f,
                                                                    .action = UIMainGroupController::RefreshUI,
                                                                    .delayDestory = 0.5f,
                                                                    .soundFlying = "sfx_ui_Upgrade_Deliveryfly"});
  }

  void Continue() {
    // Only what was shown is dropped, with its repeats: after cells for 5 and 7, a list {5, 7, 5,
    // 9} keeps 9, which came meanwhile and is still to be told.
    if (model_) std::erase_if(model_->LstUpgradeOK, [this](int id) { return std::ranges::count(ids_, id) > 0; });
    Leave();
  }

  TransformBind<SceneObject> goods_{this, "Root/Goods/Content"};
  Ref<HotelUpgradeModel> model_;
  std::vector<int> ids_;
};
REGISTER_WINDOW(HotelDeliveryController, UINameConst::DeliveryUI, std::vector{1111, 1121});

// As a level begins: the parcel from which the upgrades fly to their places. Its argument, a
// Callback<Ref<SceneObject>>, is handed the box as that opens.
class LevelDeliveryController : public UIWindow {
 public:
  void PrivateAwake() override { isPlayDefaultOpenAudio = false; }
  // The callback is passed by value, so the routine has its own while it waits.
  void OnOpenWindow(const OpenArgs& args) override { Start(Unpack(args.Get<Callback<Ref<SceneObject>>>(0))); }

 private:
  Routine Unpack(Callback<Ref<SceneObject>> onFlyObj) {
    const auto animator = Get<Animator>();
    AudioManager::Instance().PlaySound("sfx_ui_Upgrade_Open_Box");
    animator->Play("DeliverUI_appear");
    co_await Seconds{animator->Length("DeliverUI_appear")};
    // Handed over once the box has finished appearing, so its position is the final one. HotelNews
    // waits for this call and launches its lights while the opening animation plays.
    onFlyObj(box_.Get());
    animator->Play("DeliverUI_open");
    co_await Seconds{animator->Length("DeliverUI_open")};
    CloseWindowWithinUIMgr();
  }

  TransformBind<SceneObject> box_{this, "Root/Box"};
};
REGISTER_WINDOW(LevelDeliveryController, UINameConst::LevelDeliveryUI);

}  // namespace larkmoor
