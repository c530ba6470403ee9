#include "game/hotel/facilities/FacilityArt.h"

#include "engine/animation/Animator.h"
#include "game/ui/PopupTweens.h"

namespace larkmoor {
namespace {

// Of the children "Level0", "Level1" and so on, only this one may be seen.
Ref<SceneObject> Choose(const Ref<SceneObject>& parent, int level, bool shown) {
  if (!parent) return {};
  const auto chosen = parent->Find("Level" + std::to_string(level));
  for (const auto& child : parent->Children()) {
    if (child->Name().starts_with("Level")) child->SetActive(shown && child == chosen);
  }
  return chosen;
}

bool PlayOn(const Ref<SceneObject>& object, std::string_view state) {
  const auto animator = object ? object->Get<Animator>() : nullptr;
  if (!animator || !animator->Has(state)) return false;
  animator->Play(state);
  return true;
}

}  // namespace

void FacilityArt::SetLayers(Ref<SceneObject> front, Ref<SceneObject> back, Ref<SceneObject> ui) {
  front_ = std::move(front);
  back_ = std::move(back);
  ui_ = std::move(ui);
}

void FacilityArt::Show(int level, bool unlocked) {
  level_ = level;
  unlocked_ = unlocked;
  frontLevel_ = Choose(front_, level, unlocked);
  backLevel_ = Choose(back_, level, unlocked);
  if (!frontLevel_) Log::Error("'" + front_->Path() + "' has no drawing for level " + std::to_string(level));
  if (const auto lock = front_->Find("Lock")) lock->SetActive(!unlocked);
}

void FacilityArt::ShowStock(int itemLevel, const std::function<bool(size_t)>& filled) {
  const auto items = FindObject("Items");
  auto shelf = Choose(items, itemLevel, true);
  if (!shelf) shelf = Choose(items, level_, true);  // while better things wait for their new place to be shown
  if (!shelf) return;
  for (int i = 0; i < shelf->ChildCount(); ++i) shelf->Child(i)->SetActive(filled(size_t(i)));
}

void FacilityArt::Play(std::string_view state) {
  if (!PlayOn(frontLevel_, state)) PlayOn(backLevel_, state);
}

void FacilityArt::Bounce() {
  if (!PlayOn(front_, "tap")) CommonUtils::DoScale(front_);
}

void FacilityArt::Pop() {
  if (!PlayOn(front_, "upgrade") && !PlayOn(back_, "upgrade")) Bounce();
}

Ref<SceneObject> FacilityArt::FindObject(std::string_view path) const {
  for (const Ref<SceneObject>* place : {&frontLevel_, &back_, &backLevel_, &ui_}) {
    if (auto found = *place ? (*place)->Find(path) : nullptr) return found;
  }
  return {};
}

void FacilityArt::SetShown(std::string_view path, bool shown) const {
  if (const auto part = FindObject(path)) part->SetActive(shown);
}

}  // namespace larkmoor
