/*
 * Draws one card of the strip and touches only what differs from the last time. Refresh counts
 * what the board has towards the demands, compares that and the content with had_ and shown_, and
 * returns early if both are the same. Otherwise ShowOrder redraws the card if its content differs,
 * and ShowDemand fills the slots. ShowOrder has to come first, since ShowDemand reads shown_.
 */
#include "game/merge/orders/MergeTaskTipsItem.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/rewards/Rewards.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

void ShowTips(int itemId) {
  if (!HotelWorldGuideManager::Instance().IsInForceGuideDuration())
    UIManager::Instance().OpenWindow("Merge/MergeInformation", {itemId});
}

}  // namespace

REGISTER_COMPONENT(MergeTaskTipsItem);

bool MergeTaskTipsItem::Refresh(const Content& content, const std::map<int, int>& onBoard) {
  // Capped at the demand: with 5 on the board and 3 asked for, 3 is noted, so a change in the
  // surplus redraws nothing.
  std::vector<int> have;
  for (const auto [id, count] : content.demands)
    have.push_back(onBoard.contains(id) ? std::min(onBoard.at(id), count) : 0);
  if (shown_ == content && have == had_) return false;

  // Both are worked out before ShowOrder overwrites shown_. A ready card that is new, or whose
  // demands are others now, counts as having become ready too.
  const bool sameDemands = shown_ && shown_->demands == content.demands;
  const bool becameReady = content.ready && !(sameDemands && shown_->ready);
  if (shown_ != content) ShowOrder(content);
  const auto slots = OrderLooks::Provide(demands_, "Merge/Orders/Slot", have.size());
  for (size_t i = 0; i < slots.size(); ++i) {
    ShowDemand(slots[i], content.demands[i], have[i]);
    // had_ matches the demands shown last, so it may be read at i only while these are the same.
    if (sameDemands && have[i] > had_[i]) PunchScale(slots[i], 0.25f, 0.4f);
  }
  had_ = have;
  return becameReady;
}

void MergeTaskTipsItem::ShowOrder(const Content& content) {
  shown_ = content;
  const bool daily = content.taskId == DailyTaskId;
  Find<Image>("Root")->sprite = ConfigSprite(content.ready ? "ui/card_green" : daily ? "ui/card_gold" : "ui/card");
  Find<Text>("Root/ContentText")->SetText(content.title);
  OrderLooks::ShowGuest(*Find("Root/Guest"), content.figure, content.ready);
  Find("Root/Badge")->SetActive(!content.badge.empty());
  if (!content.badge.empty()) Find<Image>("Root/Badge/Icon")->sprite = ConfigSprite(content.badge);
  complete_->SetActive(content.ready);
  OrderLooks::ShowChips(pay_, content.pay);
}

void MergeTaskTipsItem::ShowDemand(const Ref<SceneObject>& slot, const ItemData& demand, int have) {
  const bool done = have >= demand.count;
  slot->Find<Image>("Icon")->sprite = Rewards::Icon(demand.id);
  slot->Find("Done")->SetActive(done);
  slot->Find("Num")->SetActive(!done);
  slot->Find<Text>("Num")->SetText(Format("{0}/{1}", have, demand.count));
  slot->Get<Image>()->touchable = !shown_->ready;  // all of a ready card leads to its guest
  slot->Get<Button>()->onClick.Set(this, [id = demand.id] { ShowTips(id); });
}

}  // namespace larkmoor
