/*
 * Fills the parts that cards of orders share: guest, demands, pay and the celebration. Provide
 * keeps the children of a row in step with the number of entries, and ShowChips and ShowTrade fill
 * what it returns. ShowGuest leaves the figure's name in the tag of the portrait's frame, where
 * Cheer looks it up to find the sound. Celebrate expects a sheet that ShowTrade has filled, as it
 * finds the cards by their item ids; the next ShowTrade brings the button back and hides the
 * thanks.
 */
#include "game/merge/orders/OrderLooks.h"

#include <algorithm>

#include "engine/animation/FigurePlayer.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/merge/board/MergeManager.h"
#include "game/rewards/Underway.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor::OrderLooks {
namespace {

constexpr char Demands[] = "ContentGroup/Demands", Pay[] = "ContentGroup/Pay", Portrait[] = "ContentGroup/Guest";

const auto& Guests() { return RavadIvodConfigManager::Instance().CharacterSoundList; }

// Hidden cards are passed over, since Provide leaves surplus ones in the row with the item they
// last had. Without a match the row itself serves as the place.
Ref<SceneObject> CardOf(const SceneObject& sheet, const char* row, int itemId) {
  for (const auto& card : sheet.Find(row)->Children()) {
    if (card->ActiveSelf() && card->Get<MergePackageUnit>()->itemId == itemId) return card;
  }
  return sheet.Find(row);
}

}  // namespace

std::string GuestOf(const TaskItemConfig& order) {
  // Orders with the same TaskGroup share a guest; one without a group goes by its own id. With 7
  // guests, group 23 gives 23 % 7 = 2, the third in the table.
  const size_t chain = order.TaskGroup > 0 ? order.TaskGroup : order.taskId;
  return Guests().empty() ? "" : Guests()[chain % Guests().size()].Character;
}

void ShowGuest(const SceneObject& portrait, const std::string& figure, bool ready) {
  const auto player = portrait.Find<FigurePlayer>("Frame/Figure");
  if (portrait.Find("Frame")->tag != figure) {
    portrait.Find("Frame")->tag = figure;
    player->figure = Assets::Get<Figure>(figure);
  }
  // Loop is called only for a change of mood, so a refresh doesn't start the running animation
  // over.
  const char* mood = ready ? "signal" : "idle";
  if (player->Current() != mood) player->Loop(mood);
}

void Cheer(const SceneObject& portrait, const std::string& animation) {
  const auto player = portrait.Find<FigurePlayer>("Frame/Figure");
  if (player->Has(animation)) player->Loop(animation);
  portrait.Find("Hearts")->SetActive(false);
  portrait.Find("Hearts")->SetActive(true);
  for (const auto& guest : Guests()) {
    if (guest.Character == portrait.Find("Frame")->tag) return AudioManager::Instance().PlaySound(guest.HappySound);
  }
}

// Surplus children are hidden, not destroyed, and serve again later. With 2 children and a count
// of 3, one is built and named Item2, as ChildCount is read after the build; with 5 children, the
// last 2 are hidden. The result holds just the shown ones, so it can be indexed like the caller's
// list.
std::vector<Ref<SceneObject>> Provide(const Ref<SceneObject>& row, std::string_view path, size_t count) {
  while (size_t(row->ChildCount()) < count) Build(path, row)->SetName("Item" + std::to_string(row->ChildCount() - 1));
  std::vector<Ref<SceneObject>> children = row->Children();
  for (size_t i = 0; i < children.size(); ++i) children[i]->SetActive(i < count);
  children.resize(count);
  return children;
}

void ShowChips(const Ref<SceneObject>& row, const ItemCounts& pay) {
  const auto chips = OrderLooks::Provide(row, "Merge/Orders/Chip", pay.size());
  for (size_t i = 0; i < chips.size(); ++i) {
    const auto [id, count] = pay[i];
    chips[i]->Find<Image>("Icon")->sprite = Rewards::Icon(id);
    // A single merge item gets a blank; anything else shows its number, even 1.
    chips[i]->Get<Text>()->SetText(IsMergeItem(id) && count == 1 ? " " : std::to_string(count));
  }
}

void ShowTrade(const SceneObject& sheet, const ItemCounts& demands, const ItemCounts& pay, bool ready) {
  std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
  auto cards = Provide(sheet.Find(Demands), "Merge/Orders/Demand", demands.size());
  for (size_t i = 0; i < demands.size(); ++i) {
    const auto unit = cards[i]->Get<MergePackageUnit>();
    unit->SetItemInfomation(demands[i].id, MergePackageUnitType::task);
    unit->SetTaskStatus(onBoard[demands[i].id], demands[i].count);
  }
  cards = Provide(sheet.Find(Pay), "Merge/Orders/Reward", pay.size());
  for (size_t i = 0; i < pay.size(); ++i)
    cards[i]->Get<MergePackageUnit>()->SetReward(pay[i], MergePackageUnitType::taskRewards);

  sheet.Find("ContentGroup/Button/BGGreen")->SetActive(ready);
  sheet.Find("ContentGroup/Button/BGGray")->SetActive(!ready);
  sheet.Find("ContentGroup/Button")->SetActive(true);
  sheet.Find("ContentGroup/Thanks")->SetActive(false);
}

void Celebrate(const Ref<SceneObject>& sheet, const ItemCounts& demands,
               const std::vector<MergeFlyItemManager::Passenger>& fromBoard, const ItemCounts& paid) {
  constexpr float Flight = 0.5f, Pause = 0.06f;
  AudioManager::Instance().PlaySound("rva_task_complete");
  sheet->Find("ContentGroup/Button")->SetActive(false);
  sheet->Find("ContentGroup/MergeGuideArrow")->SetActive(false);

  // At home, the board lies behind the play button.
  std::vector<MergeFlyItemManager::Passenger> items = fromBoard;
  if (items.empty()) {
    // One flies for each demand, whatever its count.
    for (const ItemData& demand : demands) items.push_back({demand.id, UIMainGroupController::GoToGamePos()});
  }
  EffectManager& effects = EffectManager::Instance();
  // Each waits 0.06 s longer than the one before. The fifth leaves at 0.3 and lands at 0.8, just
  // when the guest is glad.
  float delay = 0;
  for (const auto& [id, from] : items) {
    effects.FlySprite({.sprite = Rewards::Icon(id),
                       .srcPos = from,
                       .endTrans = CardOf(*sheet, Demands, id),
                       .time = Flight,
                       .scale = 0.85f,
                       .delay = delay += Pause,
                       .hop = {0, 0.2f},
                       .soundAttach = "sfx_pop"});
  }
  Delayed(GladAfter, [sheet] {
    Cheer(*sheet->Find(Portrait));
    sheet->Find("ContentGroup/Thanks")->SetActive(true);
  }).On(sheet);
  // The counters wait for the pay from now on, though it sets out only then.
  delay = GladAfter;
  // The card's position is read now and captured by value, so the pay doesn't need the sheet when
  // it sets out. The first leaves at 0.86, the second at 0.92.
  for (const ItemData& item : paid) {
    const auto held = std::make_shared<Underway>(item);
    Delayed(delay += Pause, [item, held, from = CardOf(*sheet, Pay, item.id)->WorldPosition()] {
      EffectManager::Instance().FlyRewards(item.id, item.count, {.srcPos = from});
      held->Arrive(item.count);
    });
  }
}

}  // namespace larkmoor::OrderLooks
