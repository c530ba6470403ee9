#include "game/home/hud/HudGroup.h"

#include <algorithm>
#include <limits>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/core/TimeText.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageHotelActivity.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/RedPointController.h"
#include "game/ui/UIManager.h"
#include "game/ui/WindowClass.h"

namespace larkmoor {
namespace {

constexpr float SecondsToAppear = 0.35f;

auto& MetEvents() { return HotelSave().hotelActivityData->metEvents; }

bool IsDue(const HudEntry& entry, bool onMap) {
  if (onMap && entry.homeOnly) return false;
  if (!entry.window.empty() && !WindowClass::Find(entry.window)) return false;
  return !entry.shown || entry.shown();
}

bool Scrolls(HudSide side) { return side == HudSide::Left || side == HudSide::Right; }

int CountOf(const HudEntry& entry) {
  return entry.badge ? entry.badge() : RedPointCenter::Instance().Get(entry.redPoint);
}

void ShowCaption(SceneObject& button, const HudEntry& entry) {
  const int64_t seconds = entry.secondsLeft ? entry.secondsLeft() : 0;
  button.Need("Root/Timer")->SetActive(seconds > 0);
  if (seconds > 0) button.Find<Text>("Root/Timer/Text")->SetText(CommonUtils::FormatLongToTimeStr(seconds * 1000));
}

}  // namespace

// To players who have met no event yet, the first may come together: their game may be of a version that noted none.
void HudGroup::OnEnable() { newEvents_ = MetEvents().Empty() ? std::numeric_limits<int>::max() : 1; }

void HudGroup::Refresh(bool onMap, bool seen) {
  waiting_ = 0;
  std::vector<const HudEntry*> entries = HudEntriesOf(side);
  for (const HudEntry* entry : entries) Guarded(entry->name, [&] { Refresh(*entry, onMap); });
  if (!seen && Scrolls(side)) {
    first_.clear();
    for (const auto& [name, button] : buttons_) {
      if (button && button->Need("Root/Badge")->Active()) first_.insert(name);
    }
  }
  std::ranges::stable_partition(entries, [&](auto entry) { return entry->order < 0 || first_.contains(entry->name); });
  int place = 0;
  bool reordered = false;
  for (const HudEntry* entry : entries) {
    const Ref<SceneObject>& button = buttons_[entry->name];
    if (!button) continue;
    if (button->SiblingIndex() != place) {
      button->SetSiblingIndex(place);
      reordered = true;
    }
    ++place;
  }
  const auto column = Object().GetAbove<ScrollView>();
  if (column && reordered && !seen) column->SetVertical(1);  // what comes first is seen first
  if (newcomer_) ScrollView::Reveal(newcomer_);
  newcomer_ = {};
}

void HudGroup::Refresh(const HudEntry& entry, bool onMap) {
  Ref<SceneObject>& button = buttons_[entry.name];
  const bool isNew = IsNew(entry);
  if (!IsDue(entry, onMap) || (isNew && !Introduce(entry, onMap))) {
    if (button) button->SetActive(false);
    return;
  }
  if (!button && !(button = MakeButton(entry))) return;
  if (!button->ActiveSelf()) {
    button->SetActive(true);
    button->Need("Root")->SetScale(0);
    Scale(button->Need("Root"), 1, SecondsToAppear).Ease(Ease::OutBack);
    if (isNew && newEvents_ == 0) newcomer_ = button;
  }
  const int count = CountOf(entry);
  waiting_ += count;
  ShowCount(*button->Need("Root/Badge"), count);
  ShowCaption(*button, entry);
  if (entry.refresh) entry.refresh(*button);
}

// An event that the player has never seen.
bool HudGroup::IsNew(const HudEntry& entry) const {
  return side == HudSide::Left && entry.type != ButtonType::None && !MetEvents().Has(std::string(entry.name));
}

// Events may begin in the same midnight. A new one waits for a homecoming of its own.
bool HudGroup::Introduce(const HudEntry& entry, bool onMap) {
  if (onMap || newEvents_ == 0) return false;
  --newEvents_;
  MetEvents().Add(std::string(entry.name));
  return true;
}

Ref<SceneObject> HudGroup::MakeButton(const HudEntry& entry) {
  const auto button = Build(entry.look, &Object(), false);
  if (!button) return {};
  button->SetName(std::string(entry.name));
  if (!entry.icon.empty()) button->Find<Image>("Root/Icon")->sprite = Assets::Get<Sprite>(std::string(entry.icon));
  if (!entry.label.empty()) button->Find<Text>("Root/Label")->SetTerm(std::string(entry.label));
  button->Get<Button>()->onClick.Set(this, [entry] {
    if (entry.shown && !entry.shown()) return;  // it has ended within this second
    if (entry.tap) return entry.tap();
    UIManager::Instance().OpenWindow(entry.window);
  });
  return button;
}

Ref<SceneObject> HudGroup::ButtonOf(ButtonType type) const {
  for (const HudEntry* entry : HudEntriesOf(side)) {
    const auto button = entry->type == type ? Object().Find(entry->name) : nullptr;
    if (button && button->ActiveSelf()) return button;
  }
  return {};
}

}  // namespace larkmoor
