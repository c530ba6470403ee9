#include "game/merge/windows/MergePopup.h"

#include "engine/ui/Button.h"
#include "game/flow/UnlockManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

const char* TextFor(MergeAnswer::Reason reason) {
  // clang-format off
  switch (reason) {
    case MergeAnswer::BoardFull:  return "UI_info_text22";
    case MergeAnswer::BagFull:    return "bag_full";
    case MergeAnswer::ClockTaken: return "UI_info_text32";
    case MergeAnswer::NoCoins:    return "UI_info_text13";
    case MergeAnswer::NoDiamonds: return "UI_info_text14";
    default:                      return nullptr;
  }
  // clang-format on
}

}  // namespace

void MergePopup::PrivateAwake() {
  GetItem<Button>("Root/BGGroup/CloseButton")->onClick.Set(this, &MergePopup::Dismiss);
  Prepare();
}

void ExplainRefusal(MergeAnswer::Reason reason, const Ref<SceneObject>& button) {
  constexpr int DiamondPage = 4;
  if (reason == MergeAnswer::NoDiamonds && OpenStoreAt(DiamondPage, "lack")) return;
  const char* text = TextFor(reason);
  if (!text) return;
  AudioManager::Instance().PlaySound("rva_item_refuse");
  TipBoxController::ShowTip(text, button);
}

bool OpenStoreAt(int page, const char* enter) {
  if (!UnlockManager::IsOpen(UnlockManager::MergeUnlockType::shop)) return false;
  UIManager::Instance().OpenWindow(UINameConst::ShopUI, {page});
  LarkmoorBiManager::SendGameEvent(GameEventShopOpen, {{"enter", enter}, {"page", page}});
  return true;
}

}  // namespace larkmoor
