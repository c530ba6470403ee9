#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/ads/UIAdRewardButton.h"
#include "game/core/TimeText.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/MergeClickTips.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/network/ServerClock.h"
#include "game/shop/weekly_card/PrivilegeCardModel.h"
#include "game/ui/TipBoxController.h"

namespace larkmoor {
namespace {

MergeBag& TheBag() { return MergeManager::Instance().bag; }

}  // namespace

// The bag: its items, the slot for coins, the slot for videos, and the pockets of the weekly card.
class MergePackageController : public MergePopup {
  using Type = MergePackageUnitType;
  static constexpr float CardSize = 104;
  static constexpr eAdReward Video = eAdReward::E_UnlockBag;

  void Prepare() override {
    buy_->onClick.Set(this, &MergePackageController::AddBagUnit);
    const auto count = [](bool watched) {
      if (watched) TheBag().CountVideo();
    };
    const auto isOpen = [] {
      const auto slot = TheBag().NextVideoSlot();
      return slot && !slot->waitsForTomorrow;
    };
    UIAdRewardButton::Create(Video, UIAdRewardButton::ButtonStyle::Disable, videoSlot_, count, isOpen);
    GameEventDispatcher::Instance().AddListener(MergeEvent::MERGE_BAG_REFRESH, this,
                                                &MergePackageController::RefreshBag);
    Repeat("clocks", 1, 1, [this] { RefreshBag(); });  // also notices a weekly card that was bought meanwhile
    RefreshBag();
  }

  void RefreshBag() {
    ShowPocket(MergeBag::Ordinary, std::max(TheBag().GetBagCapacity(), TheBag().GetBagCount()));
    ShowPocket(MergeBag::Vip, MergeBag::VipCapacity);
    const std::optional<int> price = TheBag().SlotPrice();
    buy_->SetItemInfomation(nullptr, -1, price ? Type::baglock : Type::bagMax);
    buy_->SetBagCost(price.value_or(0));
    ShowVideoSlot();
  }

  void ShowPocket(MergeBag::Pocket pocket, int slots) {
    const bool vip = pocket == MergeBag::Vip;
    std::vector<Ref<MergePackageUnit>>& cards = cards_[pocket];
    for (int slot = int(cards.size()); slot < slots; ++slot) {
      cards.push_back(MergePackageUnit::Create(vip ? vipRoot_.Get() : normalRoot_.Get(), CardSize));
      cards[slot]->Object().SetName(std::to_string(slot));
      if (!vip) cards[slot]->Object().SetSiblingIndex(buy_->Object().SiblingIndex());
      cards[slot]->onClick.Set(this, [=, this] { TakeOut(pocket, slot); });
      cards[slot]->Get<Button>()->pause = 0;  // the next item moves up, so one spot empties the bag
    }
    const std::vector<int> items = TheBag().Items(pocket);
    for (int slot = 0; slot < int(cards.size()); ++slot) {
      if (vip && !HasWeeklyCard()) {
        cards[slot]->SetItemInfomation(nullptr, -1, slot == 0 ? Type::vipBagFirstNone : Type::vipBagNone);
      } else if (slot < int(items.size())) {
        cards[slot]->SetItemInfomation(MergeConfigManager::GetItemConfig(items[slot]), slot,
                                       vip ? Type::vipBag : Type::bag);
      } else {
        cards[slot]->SetNoneStatus();
      }
    }
  }

  void ShowVideoSlot() {
    const std::optional<MergeBag::VideoSlot> slot = TheBag().NextVideoSlot();
    videoSlot_->SetActive(slot.has_value());
    if (!slot) return;
    AdLogicManager& ads = AdLogicManager::Instance();
    videoText_->SetText(slot->waitsForTomorrow
                            ? CommonUtils::FormatUlongToTimeStr(SecondsUntil(MidnightAfter(ServerNow()), ServerNow()))
                        : ads.GetRewardedVideoCDLeft(Video) > 0 ? ads.GetRewardedVideoCDLeftString(Video)
                                                                : Format("{0}/{1}", slot->watched, slot->needed));
    videoProgress_->SetValue(float(slot->watched) / float(std::max(slot->needed, 1)));
    if (std::exchange(reportedSlot_, slot->number) == slot->number) return;
    LarkmoorBiManager::SendGameEvent(GameEventRvUnlockBagShow,
                                     {{"data1", TheBag().GetBagCount()}, {"data2", TheBag().GetBagCapacity()}});
  }

  void TakeOut(MergeBag::Pocket pocket, int slot) {
    const Ref<SceneObject> card = &cards_[pocket][slot]->Object();
    if (pocket == MergeBag::Vip && !HasWeeklyCard()) return cards_[pocket].front()->OnClickTips();
    MergeBoard::bagItemPostion = card->WorldPosition();
    if (const MergeAnswer taken = TheBag().UseBgItem(slot, pocket); !taken) return ExplainRefusal(taken.reason, card);
    if (const auto bar = MergeClickTips::Instance()) bar->SetNoFoucsStatus();
  }

  void AddBagUnit() {
    if (!TheBag().SlotPrice()) return TipBoxController::ShowTip("UI_info_text16", &buy_->Object());
    if (const MergeAnswer bought = TheBag().BuySlot(); !bought) return ExplainRefusal(bought.reason, &buy_->Object());
    AudioManager::Instance().PlaySound("sfx_room_decor_appear");
    PunchScale(cards_[MergeBag::Ordinary].back()->Find("BG"), 0.25f, 0.4f, 3);
  }

  static bool HasWeeklyCard() { return PrivilegeCardModel::Instance().WeeklyCardIsActive(); }

  TransformBind<SceneObject> normalRoot_{this, "Root/UnitList/Viewport/Content/normalRoot"};
  TransformBind<MergePackageUnit> buy_{this, "Root/UnitList/Viewport/Content/normalRoot/Buy"};
  TransformBind<SceneObject> videoSlot_{this, "Root/UnitList/Viewport/Content/normalRoot/Video"};
  TransformBind<Slider> videoProgress_{this, "Root/UnitList/Viewport/Content/normalRoot/Video/Slider"};
  TransformBind<Text> videoText_{this, "Root/UnitList/Viewport/Content/normalRoot/Video/Slider/ProgressText"};
  TransformBind<SceneObject> vipRoot_{this, "Root/VIP/ItemGroup"};
  std::vector<Ref<MergePackageUnit>> cards_[2];  // by pocket
  int reportedSlot_ = 0;
};
REGISTER_WINDOW(MergePackageController, "Merge/MergePackage");

}  // namespace larkmoor
