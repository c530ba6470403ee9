/*
 * Shows four fixed kinds of fragment, each in a cell with either its progress towards a booster
 * or, once there are enough, a button that makes one. Init ties a cell to an id, and Refresh reads
 * the amounts to choose between the two. A tap runs Compose, which makes the booster, lets it fly
 * from the cell and refreshes. In between, a cell doesn't update itself.
 */
#include "engine/ui/Button.h"
#include "game/rewards/Rewards.h"
#include "game/ui/UIItemData.h"
#include "game/ui/UIProgress.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/ItemFragmentSubSystem.h"
#include "game/wallet/UserData.h"

namespace larkmoor {

// One kind of fragment: how far it is to its booster, and a button once there are enough.
class UIFragmentBoostCell : public Component {
 public:
  void Init(int id) {
    id_ = id;
    UIItemData(Object(), "Root/Icon", "Root/Board/NameText").SetData(id, 0);
    Find<Text>("Root/Board/DescText")->SetText(UserData::GetResourceDesc(id));
    compose_->onClick.Set(this, &UIFragmentBoostCell::Compose);
    Refresh();
  }

 private:
  void Refresh() {
    const auto& fragments = ItemFragmentSubSystem::Instance();
    bar_.SetData(UserData::Instance().GetRes(id_), fragments.GetFragment2ItemCost(id_));
    const bool enough = fragments.CosumeFragment2Item(id_);
    compose_->Object().SetActive(enough);
    Object().Need("Root/Board/Slider")->SetActive(!enough);
  }

  void Compose() {
    // The result can be empty, and then nothing flies. Refresh has to come after this call, as it
    // reads the amounts anew.
    const auto made = ItemFragmentSubSystem::Instance().Compose(id_, BiEventBellcrest::ItemChangeReason::BuyBoost);
    if (made) Rewards::Fly({*made}, Object().Need("Root/Icon")->WorldPosition());
    Refresh();
  }

  int id_ = 0;
  UIProgress bar_{this, "Root/Board/Slider"};
  TransformBind<Button> compose_{this, "Root/Compose"};
};

// All fragments that the player has. A tap anywhere else than on a button closes it.
class UIFragmentCollectBubbleController : public UIWindow {
  void PrivateAwake() override {
    using namespace ResourceId;
    int cell = 0;
    // Cells are numbered from 0 in the order of this list, so a fifth id would look for
    // UIFragmentBoostCell4.
    for (int id : {fragment_double_price, fragment_combo_twister, fragment_instant_cook, fragment_super_serve})
      GetItem(Format("Root/BoostContent/UIFragmentBoostCell{0}", cell++))->Add<UIFragmentBoostCell>()->Init(id);
    for (const char* part : {"Dim", "Root", "Root/BGGroup/CloseButton"}) BindClick(part, {this, &UIWindow::Leave});
  }
  void OnAndroidBackDown() override { Leave(); }
};
REGISTER_WINDOW(UIFragmentCollectBubbleController, "Home/UIFragmentCollectBubble");

}  // namespace larkmoor
