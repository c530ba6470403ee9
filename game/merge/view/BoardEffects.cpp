/*
 * Turns changes on the board into flights, animator states, particles and sounds. Listen covers
 * selling, using, splitting and speeding up, which come as events with a cell index; Arrive is
 * called with the view of an item that has appeared and picks its show by the source and the
 * earlier state. Both end in the same small helpers, Fly, Burst and Sound. Particles and badges
 * are separate objects under Main/Effects, removed by timers on the board.
 */
#include "game/merge/view/BoardEffects.h"

#include <algorithm>

#include "engine/animation/Particles.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/view/MergeBadge.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/view/MergeBoardItem.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

// The first three are in seconds. EffectLife is also the limit for a particle effect: whatever
// still runs after it is cut off.
constexpr float EffectLife = 1.5f, BadgePause = 0.3f, RingPause = 0.05f, RipplePush = 15;
constexpr int HighestNote = 8;

// Links the type of a used item to the balance its value flies to and the sound. A type that isn't
// listed gets just the pop in Used.
constexpr struct {
  MergeItemType type;
  int balance;
  const char* sound;
} Harvests[] = {
    {MergeItemType::energy, ResourceId::Energy, "rva_gain_energy"},
    {MergeItemType::coin, ResourceId::Coin, "rva_gain_cions"},
    {MergeItemType::diamonds, ResourceId::Diamond, "rva_gain_gems"},
    {MergeItemType::exp, ResourceId::Experience, "rva_gain_xp"},
};

}  // namespace

void BoardEffects::Listen() {
  // The check for a view at the index is what allows the handlers below to use GetGridByIndex
  // without one of their own. The listener copies show, as the lambda outlives this call, and
  // holds this, so the effects must last as long as the board's listeners.
  const auto on = [&](GameEvent<int> event, auto show) {
    GameEventDispatcher::Instance().AddListener(event, &board_, [this, show](int index) {
      if (board_.IsLive() && board_.GetGridByIndex(index)) show(index);
    });
  };
  on(MergeEvent::MERGE_BORAD_SELL_ITEM, [this](int index) { Sold(index); });
  on(MergeEvent::MERGE_BOARD_USE_ITEM, [this](int index) { Used(index); });
  on(MergeEvent::MERGE_BOARD_SPLIT_ITEM, [this](int index) {
    Burst("merge_split", index);
    Sound("rva_slipt");
  });
  on(MergeEvent::MERGE_BOARD_SPEED_UP, [this](int index) {
    board_.GetGridByIndex(index)->PlayAnimator("Lock_Open");
    Burst("merge_speed_up", index);
    Sound("rva_skill_timeskip");
  });
}

// The source decides first; the earlier state matters only for merges, opened webs and the default
// case.
void BoardEffects::Arrive(MergeBoardItem& view, int from, RefreshItemSource source, MergeItemStatus before) {
  using enum RefreshItemSource;
  const int index = view.Index();
  const auto appear = [&](const char* state, const char* particles, const std::string& sound) {
    view.PlayAnimator(state);
    Burst(particles, index);
    if (!sound.empty()) Sound(sound);
  };
  switch (source) {
    case product:
    case timeProduct:
    case newGuide:
    case RefreshItemSource::exp:
    case mergeBubble:
      // Without a cell of origin the flight starts and ends at the item's own cell.
      Fly(view, board_.IndexToPos(from == NoCell ? index : from));
      if (source != RefreshItemSource::exp) Sound(source == mergeBubble ? "rva_bubble_appearance" : "rva_item_spawn");
      return;
    case rewards:
      // If no origin is set, the flight starts from the zero point of the board's coordinates.
      return Fly(view, board_.rewardOrigin ? board_.ToPlace(board_.rewardOrigin->WorldPosition()) : Vec2{});
    case bag:
      return Fly(view, board_.ToPlace(MergeBoard::bagItemPostion));
    case mergeOk:
    case mergeOk_omnipoten:
    case rvLvUp: {
      const int level = MergeConfigManager::GetItemLevel(view.Id());
      if (before == MergeItemStatus::locked) Burst("merge_web", index);
      // Bursts add up: a plain merge out of a web to the highest level shows web, magic and pop. A
      // merge by mergeOk_omnipoten or a step by rvLvUp gets the magic at any level.
      if (source != mergeOk || MergeConfigManager::IsMaxLevel(view.Id())) Burst("merge_magic", index);
      // The sound follows the new level within the notes there are: level 3 plays rva_merge_3_a,
      // and level 11 plays rva_merge_8_a.
      return appear(source == mergeOk_omnipoten ? "finish_0" : "finish", "merge_pop",
                    Format("rva_merge_{0}_a", std::clamp(level, 1, HighestNote)));
    }
    case unlock:
      return appear("object_appear", "merge_box", "rva_boxopen");
    case webUnlock:
      // The same source serves bubbles and webs, so the earlier state tells which of them has
      // opened.
      return before == MergeItemStatus::bubble ? appear("Lock_Open", "merge_bubble", "rva_bubble_open")
                                               : appear("Lock_Open", "merge_web", "rva_net_unlock");
    case bubbleBurst:
      return appear("object_appear", "merge_bubble", "rva_bubble_break");
    case clean:
    case painted:
      return appear("finish", "merge_magic", "sfx_ui_boosts_clock");
    default:
      // An item that was waiting on time opens like a lock, with a click; anything else simply
      // appears, without a sound.
      return before == MergeItemStatus::time ? appear("Lock_Open", "merge_smoke", "rva_common_click")
                                             : appear("object_appear", "merge_smoke", {});
  }
}

void BoardEffects::Fly(MergeBoardItem& view, Vec2 from) {
  const int index = view.Index();
  // The callback keeps the index and not the view, so the smoke doesn't depend on the view still
  // being there.
  view.DoProductTween(from, board_.IndexToPos(index), {&board_, [this, index] { Burst("merge_smoke", index); }});
}

// The price comes from the id in the view, so the view must still hold the sold item when the
// event arrives.
void BoardEffects::Sold(int index) {
  const MergeItem& row = *MergeConfigManager::GetItemConfig(board_.GetGridByIndex(index)->Id());
  Rewards::Fly({{ResourceId::Coin, row.Sold_gold}}, board_.WorldPosition(index));
  Burst("merge_smoke", index);
  Sound("rva_item_sell");
}

void BoardEffects::Used(int index) {
  const MergeItem& row = *MergeConfigManager::GetItemConfig(board_.GetGridByIndex(index)->Id());
  // A time skip has its own burst and sound, so it leaves before the pop.
  if (MergeItemType(row.Type) == MergeItemType::timeSkip) return PlayTimeSpeedAnimation(index);
  for (const auto& harvest : Harvests) {
    if (harvest.type != MergeItemType(row.Type)) continue;
    Rewards::Fly({{harvest.balance, row.Value}}, board_.WorldPosition(index));
    Sound(harvest.sound);
  }
  Burst("merge_pop", index);
}

// A wave runs outwards over the board, ring by ring.
void BoardEffects::PlayTimeSpeedAnimation(int index) {
  for (const auto& view : board_.Grids()) {
    // The used cell must be left out: its distance is 0, and the push below divides by the length.
    if (!view || view->Index() == index || view->State() == MergeItemStatus::box) continue;
    const Vec2 away = board_.IndexToPos(view->Index()) - board_.IndexToPos(index);
    // Rings are square, as the larger of the two distances counts. A cell 2 across and 1 down is
    // in ring 2 and starts after 0.1 s; its push is 15 long and points away from the centre, about
    // 13.4 across and 6.7 down.
    const float ring = std::max(std::abs(away.x), std::abs(away.y)) / MergeBoard::CellSize;
    view->DoTimeSpeedUpTween(away * (RipplePush / away.Length()), ring * RingPause);
  }
  Burst("merge_time_wave", index);
  Sound("rva_skill_timeskip");
}

void BoardEffects::PlayMergeActivityAddAnimation(int index) {
  std::vector<MergeBadge> badges = Registered<MergeBadge>();
  std::ranges::sort(badges, {}, &MergeBadge::order);
  float delay = 0;
  for (const MergeBadge& badge : badges) {
    const int count = badge.count();
    // A badge with nothing to show takes no turn: counts of 2, 0 and 1 give delays of 0 and 0.3 s,
    // with no gap for the middle one.
    if (count < 1) continue;
    ShowBadge(index, badge, count, delay);
    delay += BadgePause;
  }
}

void BoardEffects::ShowBadge(int index, const MergeBadge& badge, int count, float delay) {
  const auto shown = Build("Merge/EventBadge", board_.Find("Main/Effects"), false);
  shown->SetPosition(board_.IndexToPos(index));
  shown->Find<Image>("Rising/Icon")->sprite = ConfigSprite(badge.icon);
  shown->Find<Text>("Rising/Count")->SetText(Format("+{0}", count));
  shown->Find<Text>("Rising/Standing")->SetText(badge.standing ? badge.standing() : "");
  // Everything from the badge has been read by now. The timers hold just the built object, because
  // the badge belongs to the caller's local list, which is gone when they fire.
  board_.After(delay, [shown] { shown->SetActive(true); });
  board_.After(delay + EffectLife, [shown] { SceneObject::Destroy(shown); });
}

void BoardEffects::Burst(std::string_view particles, int index) {
  const auto object = SceneObject::Create(std::string(particles), board_.Find("Main/Effects").Get(), false);
  object->SetPosition(board_.IndexToPos(index));
  const auto sparks = object->Add<Particles>();
  sparks->effect = Assets::Get<ParticleEffect>(std::string(particles));
  // The sparks lie over the cells and must not take touches meant for them.
  sparks->touchable = false;
  // Switched on last, once the place and the effect are set.
  object->SetActive(true);
  board_.After(EffectLife, [object] { SceneObject::Destroy(object); });
}

void BoardEffects::Sound(const std::string& name) {
  // Only the latest name is remembered: A, A in one frame is heard once, but A, B, A plays three
  // sounds. The same name in a later frame plays again.
  if (lastSoundIn_ == GameClock().Frame() && lastSound_ == name) return;
  lastSoundIn_ = GameClock().Frame();
  lastSound_ = name;
  AudioManager::Instance().PlaySound(name);
}

}  // namespace larkmoor
