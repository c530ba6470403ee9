/*
 * Draws one item card in the many styles that MergePackageUnitType names. The setters for items
 * and rewards lead to SetUp, which turns the type into a set of Look bits and redraws the card
 * from them. Task counts, prices and other texts are laid over that afterwards, so they must be
 * set again after each SetUp. Taps are decided by the same bits: OnClickItem claims a waiting
 * gallery award, may open the information, and then calls onClick.
 */
#include "game/rewards/cards/MergePackageUnit.h"

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/GameConfigManager.h"
#include "game/config/ResourceId.h"
#include "game/core/AppConst.h"
#include "game/core/LocalizationManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

// Bits that LookOf combines for a type. easterTask, for instance, is Listed | Number, so it has
// the "i", its popup steps aside and the level stands in a corner.
enum Look {
  Plain = 0,
  Tips = 1 << 0,        // has the "i"
  StepsAside = 1 << 1,  // its popup does, for the information
  TapTells = 1 << 2,    // the whole card does what the "i" does
  Name = 1 << 3,
  Rank = 1 << 4,    // "Level 3"
  Number = 1 << 5,  // the level as a bare number, in a corner
  Chain = 1 << 6,   // has an arrow to the next level
  Secret = 1 << 7,  // a question mark until the player has seen the item
  Bare = 1 << 8,    // without a ground
  Lock = 1 << 9,    // shows a price instead of an item
  Listed = Tips | StepsAside,
};

int LookOf(MergePackageUnitType type) {
  using enum MergePackageUnitType;
  // clang-format off
  switch (type) {
    case bag: case vipBag: case store: case power_up: case bigShopItem: case buildBundle: case startPack:
    case specialPack: case energyPack: case plumbingBunddle: case plumbingTaskInfo: case plumbingAwardsInfo:
      return Listed;
    case task: case easterTask: case dailyTask:
      return Listed | Number;
    case epicTask: case epicTaskAwards:
      return Listed | TapTells;
    case infoTips: case cleanItem: case easterTaskInfo: case easterProgressAwards: case easterPack: case vipBagFirstNone:
      return Tips;
    case splite: case increasItem: case taskRewards:
      return Rank;
    case product:
      return Rank | Secret;
    case info: case gallery:
      return Number | Chain | Secret;
    case bigInfo: case warning:
      return Name | Rank;
    case levelAwards:
      return Rank | Bare;
    case baglock: case bagMax:
      return Lock;
    case bagUnlock: case vipBagNone: case taskXpRewards: case preTask: case notMergeIcon: case dailyItem:
      return Plain;
  }
  // clang-format on
  return Plain;
}

// An empty text hides the label's whole object, which is how SetUp clears what a style does not
// use.
void ShowText(const Ref<Text>& label, std::string text) {
  label->Object().SetActive(!text.empty());
  label->SetText(std::move(text));
}

}  // namespace

Ref<MergePackageUnit> MergePackageUnit::Create(const Ref<SceneObject>& parent, float size) {
  const Ref<SceneObject> card = Build("Merge/MergePackageUnit", parent);
  card->SetSize({size, size});
  return card->Get<MergePackageUnit>();
}

void MergePackageUnit::OnWake() {
  Get<Button>()->onClick.Set(this, &MergePackageUnit::OnClickItem);
  Find<Button>("State1/TipsBtn")->onClick.Set(this, &MergePackageUnit::OnClickTips);
}

void MergePackageUnit::SetItemInfomation(const MergeItem* row, int choosedIndex, Type type, int parentId) {
  // The other overload leaves index as it was.
  index = choosedIndex;
  SetUp(row ? row->Id : 0, row, type, parentId);
}

void MergePackageUnit::SetItemInfomation(int id, Type type) {
  // Anything but a merge item gets no row, and so no name, level or arrow; its icon still comes
  // from the id.
  SetUp(id, IsMergeItem(id) ? GameConfigManager::Instance().MergeItemList.Find(id) : nullptr, type, 0);
}

void MergePackageUnit::SetReward(const ItemData& item, Type type) {
  SetItemInfomation(item.id, type);
  // Comes second because SetUp writes the same label: the amount takes the place of a level or of
  // nothing.
  SetLevelText(Rewards::AmountText(item));
}

void MergePackageUnit::SetNoneStatus() { SetItemInfomation(nullptr, -1, Type::bagUnlock); }

void MergePackageUnit::SetUp(int id, const MergeItem* row, Type type, int parentId) {
  itemId = id;
  itemCount = 0;
  type_ = type;
  const int look = LookOf(type);
  const bool weeklyCard = type == Type::vipBagFirstNone || type == Type::vipBagNone;
  // The item the card was opened for, parentId, is shown even if it is undiscovered.
  const bool secret = row && (look & Secret) && id != parentId && !CardHooks::IsDiscovered(id);
  const bool empty = type == Type::bagUnlock;
  const bool chosen = type == Type::info && id == parentId;

  ground_->Object().SetActive(!(look & Bare));
  ground_->sprite = ConfigSprite(chosen                          ? "cards/chosen"
                                 : secret || empty || weeklyCard ? "cards/empty"
                                                                 : "cards/plain");
  state1_->SetActive(!(look & Lock) && !empty);
  state2_->SetActive(look & Lock);
  // Shows the "max" text until the caller sets a price above 0.
  if (look & Lock) SetBagCost(0);

  icon_->sprite = secret       ? ConfigSprite("cards/question_mark")
                  : weeklyCard ? ConfigSprite("cards/MergeWeeklyCard_PackageIcon")
                  : id > 0     ? Rewards::Icon(id)
                               : nullptr;
  // Not shown on a secret card, where it would tell something about the hidden item.
  Find("State1/Icon/DirtyNode")->SetActive(row && !secret && CardHooks::IsDirty(id));
  Find("State1/TipsBtn")->SetActive((look & Tips) && (row || weeklyCard));
  SetNameText(row && (look & Name) ? Localized(row->Name_key) : "");
  SetLevelText(row && (look & Rank) ? Localized("card_level", row->Level) : "");
  SetTaskText("");
  ShowText(Find<Text>("State1/Number"), row && (look & Number) ? std::to_string(row->Level) : "");

  const Ref<Image> arrow = Find<Image>("State1/Arrow");
  arrow->Object().SetActive(row && (look & Chain) && row->Next_level > 0);
  // The arrow's colour depends on whether the next level is known, not this one.
  if (row) arrow->sprite = ConfigSprite(CardHooks::IsDiscovered(row->Next_level) ? "cards/arrow" : "cards/arrow_grey");
  ShowGalleryAward();
}

void MergePackageUnit::SetNameText(std::string text) { ShowText(name_, std::move(text)); }

// The two share the card's lower edge.
void MergePackageUnit::SetLevelText(std::string text) {
  task_->Object().SetActive(false);
  ShowText(level_, std::move(text));
}

void MergePackageUnit::SetTaskText(std::string text) {
  // The check for empty text matters to SetUp, which clears the task text right after setting the
  // level and would otherwise hide it.
  if (!text.empty()) level_->Object().SetActive(false);
  ShowText(task_, std::move(text));
  task_->Get<Image>()->sprite = ConfigSprite("cards/tag");
  check_->SetActive(false);
}

void MergePackageUnit::SetTaskStatus(int curCount, int needCount) {
  itemCount = curCount;
  const bool met = curCount >= needCount;
  SetTaskText(Format("{0}/{1}", curCount, needCount));
  // SetTaskText has just reset the tag and the check mark, so the colours for a met task must
  // follow it. 3 of 5 stays plain; 5 of 5 turns green, and so does any count when nothing is
  // needed.
  task_->Get<Image>()->sprite = ConfigSprite(met ? "cards/tag_green" : "cards/tag");
  ground_->sprite = ConfigSprite(met ? "cards/met" : "cards/plain");
  check_->SetActive(met);
}

void MergePackageUnit::SetBagCost(int cost) {
  const Ref<Text> price = Find<Text>("State2/NumText");
  price->SetText(cost > 0 ? Format("{0}{1}", UserData::IconInText(ResourceId::Coin), cost) : Localized("card_max"));
  price->Get<Image>()->sprite = ConfigSprite(cost > 0 ? "cards/tag_green" : "cards/tag");
  Find<Image>("State2/Icon")->sprite = ConfigSprite(cost > 0 ? "ui/plus" : "backpack");
}

void MergePackageUnit::SetState1Status(bool status) { state1_->SetActive(status); }

bool MergePackageUnit::IsCanGetGalleryAwards() const {
  return type_ == Type::gallery && CardHooks::GalleryAward(itemId).count > 0;
}

void MergePackageUnit::ShowGalleryAward() {
  const bool waits = IsCanGetGalleryAwards();
  Find("State1/Award")->SetActive(waits);
  if (waits) Find<Image>("State1/Award/Diamonds")->sprite = Rewards::Icon(CardHooks::GalleryAward(itemId).id);
}

void MergePackageUnit::OnClickItem() {
  if (IsCanGetGalleryAwards()) {
    Rewards::Fly(CardHooks::ClaimGalleryAward(itemId), Object().WorldPosition());
    // Asks CardHooks again, so the award goes away once there is nothing left to claim.
    ShowGalleryAward();
  }
  if (LookOf(type_) & TapTells) OnClickTips();
  // Called on each tap, also after an award was claimed or the information opened.
  onClick();
}

void MergePackageUnit::OnClickTips() {
  UIManager& windows = UIManager::Instance();
  // Comes before the merge item check, because this style offers the weekly card whatever itemId
  // is.
  if (type_ == Type::vipBagFirstNone) {
    AppConst::tempBuyWeeklyCardType = "package";
    windows.OpenWindow("Merge/MergeAdsWeeklyCard");
    return;
  }
  if (!IsMergeItem(itemId)) return;
  const Ref<UIWindow> own = LookOf(type_) & StepsAside ? Object().GetAbove<UIWindow>() : Ref<UIWindow>();
  const bool stepsAside = own && own->WindowType() == UIWindowType::PopupTip;
  // The popup hides only if the information did open; else the player would be left with neither.
  // own is checked again because opening a window may have closed it.
  if (windows.OpenWindow("Merge/MergeInformation", {itemId}) && stepsAside && own) own->HideUI();
}

REGISTER_COMPONENT(MergePackageUnit);

}  // namespace larkmoor
