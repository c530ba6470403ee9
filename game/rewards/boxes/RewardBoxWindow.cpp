/*
 * Plays a chest or gift box from its drop to the flight of its rewards. OnOpenWindow makes one
 * card per item and starts Play, a routine that bursts the box, deals the cards and at last sets
 * ready_. From then on OnClickClose collects: it hands the cards to the flights and closes the
 * window a little later. underway_ covers the rewards until the flights begin. Derived windows
 * choose the look in Dress and join in through OnReady and OnCollect.
 */
#include "game/rewards/boxes/RewardBoxWindow.h"

#include <algorithm>

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/rewards/RewardHooks.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr Vec2 CardStep{184, 204};
constexpr int MostInARow = 6;

bool IsPortrait(int itemId) { return HotelItemModel::Instance().GetItemTypeById(itemId) == eBoosterType::Portrait; }

struct CardPlace {
  Vec2 position;
  float scale;
};

// Rows of about equal length, the more the smaller. A single row bends like a hand of cards.
CardPlace PlaceOf(int index, int count) {
  const int rows = count <= MostInARow ? 1 : int(std::ceil(std::sqrt(float(count) / 4)));
  const int columns = (count + rows - 1) / rows, row = index / columns;
  const float scale = rows == 1 ? 1 : 1.4f / float(rows);
  const float across = float(index % columns) - float(std::min(columns, count - row * columns) - 1) / 2;
  const float up = rows == 1 ? -across * across * 0.045f : float(rows - 1) / 2 - float(row);
  return {Vec2{across, up} * CardStep * scale, scale};
}

void ShowAmount(const SceneObject& card, const ItemData& item) {
  if (!IsPortrait(item.id)) PartOf<Text>(card, "Root/ItemBase/CountText")->SetText(Rewards::AmountText(item));
}

}  // namespace

// A type without a case of its own gets the blue chest; for gift boxes it is the red one.
RewardBoxWindow::Look RewardBoxWindow::LookOf(ChestType chest) {
  switch (chest) {
    case ChestType::Purple:
      return {"chest", "purple", Color::Hex(0xf0b8ffff)};
    case ChestType::Golden:
      return {"chest", "gold", Color::Hex(0xffd870ff)};
    default:
      return {"chest", "blue", Color::Hex(0xa8e4ffff)};
  }
}

RewardBoxWindow::Look RewardBoxWindow::LookOf(GiftBoxType box) {
  switch (box) {
    case GiftBoxType::Green:
      return {"gift", "green", Color::Hex(0xd8f8a0ff)};
    case GiftBoxType::Blue:
      return {"gift", "blue", Color::Hex(0xa8e4ffff)};
    case GiftBoxType::Purple:
      return {"gift", "purple", Color::Hex(0xf0b8ffff)};
    default:
      return {"gift", "red", Color::Hex(0xffd870ff)};
  }
}

void RewardBoxWindow::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick("Dim", {this, &RewardBoxWindow::OnClickClose}, {}, false);
}

void RewardBoxWindow::OnOpenWindow(const OpenArgs& args) {
  // cards_ is never emptied, so a window instance can show one box only.
  if (!cards_.empty()) return Log::Error("a box was opened past RewardBoxQueue while another is shown");
  for (const ItemData& item : args.Get<Rewards::Items>(0)) {
    cards_.push_back({item, {}});
    underway_.emplace_back(item);
  }
  if (cards_.empty()) return CloseWindowWithinUIMgr();
  // Not on this window, which somebody may hide for a while: it must get to where it can be closed.
  World::Current().Start(Play(Dress(args.Get<int>(1))));
}

Routine RewardBoxWindow::Play(Look look) {
  constexpr float DealPause = 0.16f;
  // The routine belongs to the world and can outlive the window, so self is checked after a wait
  // before members are used again.
  const Ref<RewardBoxWindow> self = this;
  const auto box = GetItem("Stage/Box/" + std::string(look.shape));
  for (const auto& part : box->GetAll<Image>(true)) {
    part->sprite = Assets::Get<Sprite>(Format("chests/{0}_{1}_{2}", look.shape, look.color, part->Object().Name()));
  }
  box->SetActive(true);
  for (const auto& light : GetItem("Stage/Light")->GetAll<Image>(true)) light->color = look.light;

  const auto animator = Get<Animator>();
  AudioManager::Instance().PlaySound("sfx_chest_drop");
  animator->Play("appear");
  co_await Seconds{animator->Length("appear")};
  if (!self) co_return;
  AudioManager::Instance().PlaySound("sfx_ui_Common_Open_Box");
  animator->Play("burst");
  box->Get<Animator>()->Play(look.shape);
  co_await Seconds{0.3};

  for (size_t i = 0; self && i < cards_.size(); ++i) {
    Deal(cards_[i], int(i));
    // Up to 6 cards come 0.16 seconds apart. From 7 on the pause is 1 / count, so dealing takes
    // about one second however many there are.
    co_await Seconds{std::min(DealPause, 1.f / float(cards_.size()))};
  }
  co_await Seconds{0.35};
  if (!self) co_return;
  title_->SetActive(std::ranges::all_of(cards_, [](const Card& card) { return IsPortrait(card.item.id); }));
  prompt_->SetActive(true);
  // Set before OnReady, so that an override already finds the window ready to collect.
  ready_ = true;
  OnReady();
  RewardHooks::OfferBoosterGuides();
}

void RewardBoxWindow::Deal(Card& card, int index) {
  constexpr float Time = 0.45f;
  card.object = Build(
      IsPortrait(card.item.id) ? "VexloUI/ClaimReward/ClaimRewardItemHead" : "VexloUI/ClaimReward/ClaimRewardItem",
      cardsPlace_);
  card.object->SetName(std::to_string(card.item.id));
  PartOf<Image>(*card.object, "Root/ItemImage")->sprite = Rewards::Icon(card.item.id);
  ShowAmount(*card.object, card.item);

  const auto [position, scale] = PlaceOf(index, int(cards_.size()));
  // The card starts small and tilted at the mouth of the box, and the three tweens below bring it
  // to its place together.
  card.object->SetWorldPosition(mouth_->WorldPosition());
  card.object->SetScale(0.15f);
  card.object->SetRotation(position.x > 0 ? -50 : 50);
  Move(card.object, position, Time).Ease(Ease::OutBack, 1.1f);
  Scale(card.object, scale, Time).Ease(Ease::OutBack);
  // Only a single row, at scale 1, is fanned: a card at x = 184 ends at a tilt of -2.3. Several
  // rows lie straight.
  Rotate(card.object, scale < 1 ? 0 : -position.x / 80, Time).Ease(Ease::OutBack);
  AudioManager::Instance().PlaySound("sfx_chest_card");
}

// The items must come in the order of the cards, since each search starts behind the last match.
// With cards 102, 601 and 10103, the items 102 and 10103 find the first and the third. Equal ids
// go to successive cards in the same way. The cards must have been dealt, as their objects are
// used.
void RewardBoxWindow::AddToCards(const Rewards::Items& more) {
  auto card = cards_.begin();
  for (const ItemData& item : more) {
    card = std::find_if(card, cards_.end(), [&](const Card& each) { return each.item.id == item.id; });
    if (card == cards_.end()) return;
    underway_.emplace_back(item);
    card->item.count += item.count;
    ShowAmount(*card->object, card->item);
    PunchScale(card->object, 0.25f, 0.5f);
    EffectManager::Instance().PlayEffectAt("vfx_Feedback_001", card->object->WorldPosition());
    ++card;
  }
}

Ref<SceneObject> RewardBoxWindow::GetRectByItemID(int itemId) const {
  const auto card = std::ranges::find_if(cards_, [&](const Card& each) { return each.item.id == itemId; });
  return card == cards_.end() ? nullptr : card->object;
}

void RewardBoxWindow::OnClickClose() {
  // Clearing ready_ here lets a second tap, the back button or a delayed call pass without
  // collecting twice.
  if (!std::exchange(ready_, false)) return;
  OnCollect();
  title_->SetActive(false);
  prompt_->SetActive(false);
  Get<Animator>()->Play("leave");
  underway_.clear();  // the flights take over
  float delay = 0;
  for (const Card& card : cards_) {
    const Vec2 from = card.object->Need("Root/ItemImage")->WorldPosition();
    EffectManager::Instance().FlyRewards(card.item.id, card.item.count,
                                         {.srcPos = from, .delay = delay, .board = board});
    Scale(card.object, 0, 0.25f).Ease(Ease::InBack);
    // The starts are spread over less than 0.3 seconds: 3 cards leave at 0, 0.1 and 0.2.
    delay += 0.3f / float(cards_.size());
  }
  After(1.1, [this] { CloseWindowWithinUIMgr(); });
}

}  // namespace larkmoor
