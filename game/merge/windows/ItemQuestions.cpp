// The popups that ask before something is done to an item on the board.
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/UIAdRewardButton.h"
#include "game/config/MergeTables.h"
#include "game/config/ResourceId.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/cards/MergePackageUnit.h"

namespace larkmoor {

using MergeConfigManager::GetItemConfig;

// Opened with {item id, Callback<> sell}.
class MergeWarningController : public MergePopup {
  void OnOpenWindow(const OpenArgs& args) override {
    const MergeItem* row = GetItemConfig(args.Get<int>(0));
    if (!row) return Leave();
    GetItem<MergePackageUnit>("Root/Stage/MergePackageUnit")->SetItemInfomation(row, -1, MergePackageUnitType::warning);
    GetItem<MergePackageUnit>("Root/Stage/Conversion")->SetReward({ResourceId::Coin, row->Sold_gold});
    GetItem<Text>("Root/Text")->SetTerm(row->Sold_confirm ? "warning_rare" : "warning_wanted");
    GetItem<Button>("Root/KeepButton")->onClick.Set(this, &UIWindow::Leave);
    GetItem<Button>("Root/Button")->onClick.Set(this, [this, sell = args.Get<Callback<>>(1)] {
      Leave();
      sell();
    });
  }
};
REGISTER_WINDOW(MergeWarningController, "Merge/MergeWarning", 31206);

// Opened with {item id, wildcard id, Callback<> confirmed}.
class MergeInCreseLevelController : public MergePopup {
  void OnOpenWindow(const OpenArgs& args) override {
    const MergeItem* row = GetItemConfig(args.Get<int>(0));
    if (!row) return Leave();
    constexpr auto Look = MergePackageUnitType::increasItem;
    GetItem<MergePackageUnit>("Root/Stage/MergePackageUnit1")->SetItemInfomation(row->Id, Look);
    GetItem<MergePackageUnit>("Root/Stage/MergePackageUnit2")->SetItemInfomation(row->Next_level, Look);
    GetItem<Image>("Root/DiamondButton/Icon")->sprite = MergeConfigManager::GetItemSprite(args.Get<int>(1));
    GetItem<Button>("Root/DiamondButton")->onClick.Set(this, [this, confirmed = args.Get<Callback<>>(2)] {
      CloseWindowWithinUIMgrNew(true, true, confirmed);
    });
  }
};
REGISTER_WINDOW(MergeInCreseLevelController, "Merge/MergeIncreaseLevel", 31204, 10401);

// Opened with {item id, its cell}.
class MergeSpliteController : public MergePopup {
  using Payment = CellActions::Payment;

  void OnOpenWindow(const OpenArgs& args) override {
    const int id = args.Get<int>(0), cell = args.Get<int>(1, NoCell);
    const MergeItem* lower = MergeConfigManager::GetLastLevelItemConfig(id);
    if (!lower) return Leave();
    GetItem<MergePackageUnit>("Root/Stage/MergePackageUnit")->SetItemInfomation(id, MergePackageUnitType::splite);
    for (const char* half : {"Root/Stage/MergePackageUnit1", "Root/Stage/MergePackageUnit2"}) {
      GetItem<MergePackageUnit>(half)->SetItemInfomation(lower->Id, MergePackageUnitType::splite);
    }
    diamonds_->Find<Text>("Text")->SetText(std::to_string(GetItemConfig(id)->Gem_split));
    diamonds_->Get<Button>()->onClick.Set(this, [=, this] { Answer(Split(id, cell, Payment::Balance), diamonds_); });

    const auto ended = [=, self = Ref<MergeSpliteController>(this)](bool watched) {
      if (!watched) return;
      const MergeAnswer answer = Split(id, cell, Payment::Video);
      if (self) self->Answer(answer, self->video_);
    };
    const auto hasRoom = [] { return MergeManager::Instance().GetEmptBoardItemCount() > 0; };
    UIAdRewardButton::Create(eAdReward::E_SplitItem, UIAdRewardButton::ButtonStyle::Disable, video_, ended, hasRoom);
  }

  static MergeAnswer Split(int id, int cell, Payment payment) {
    MergeManager& merge = MergeManager::Instance();
    return merge.Cell(cell).Id() == id ? merge.actions.SpliteItem(cell, payment) : MergeAnswer::Impossible;
  }

  void Answer(const MergeAnswer& answer, const Ref<SceneObject>& button) {
    if (answer || answer.reason == MergeAnswer::Impossible) return Leave();
    ExplainRefusal(answer.reason, button);
  }

  TransformBind<SceneObject> diamonds_{this, "Root/DiamondButton"};
  TransformBind<SceneObject> video_{this, "Root/RvButton"};
};
REGISTER_WINDOW(MergeSpliteController, "Merge/MergeSplit", 31205);

}  // namespace larkmoor
