#include "game/home/decorating/UIDecorationExpBarController.h"

#include "game/config/HomeTables.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/bar/CurrencyUtils.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float SecondsToMove = 0.5f, SecondsOfChest = 3;

}  // namespace

REGISTER_WINDOW(UIDecorationExpBarController, UINameConst::UIDecorationExpBar);

Ref<UIDecorationExpBarController> UIDecorationExpBarController::PopUp() {
  return UIManager::Instance().OpenWindowNew<UIDecorationExpBarController>(UIWindowType::Fixed, false);
}

Ref<UIDecorationExpBarController> UIDecorationExpBarController::GetInstance() {
  return UIManager::Instance().GetOpenedWindowByPath<UIDecorationExpBarController>(UINameConst::UIDecorationExpBar);
}

void UIDecorationExpBarController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick("Root/Reward", {this, &UIDecorationExpBarController::OnRewardClick});
}

void UIDecorationExpBarController::OnRewardClick() {
  const HotelReputationModel& reputation = HotelReputationModel::Instance();
  const int mapId = ClientMgr::Instance().CurMapId();
  const HotelReputation* next = reputation.GetReputationConfig(mapId, reputation.GetCurLv(mapId) + 1);
  if (!next || next->RewardIds.empty()) return;
  std::vector<TipBoxItemsController::TipBoxItemInfo> items;
  for (const auto& [id, count] : next->RewardInfoMap()) items.push_back({id, count, Rewards::Icon(id)});
  TipBoxItemsController::ShowTip("UI_decorate_next_star", items, Find("Root/Reward/PopupNode"),
                                 TipBoxItemsController::TipBoxItemDir::Up);
}

float UIDecorationExpBarController::PlayChestOpenAnimation() {
  CurrencyUtils::Show(TopCurrencyType::None, false);
  light_->SetActive(true);
  Sequence()
      .Append(Scale(chest_.Get(), 1.4f, SecondsToMove).Ease(Ease::OutBack))
      .Append(Scale(chest_.Get(), 0, SecondsToMove).Ease(Ease::InBack))
      .On(this);
  After(SecondsOfChest, [this] { light_->SetActive(false); });
  return SecondsOfChest;
}

void UIDecorationExpBarController::UpdateExp(bool animate, Callback<> onAnimEnd) {
  chest_->SetScale(1);
  HotelReputationModel& reputation = HotelReputationModel::Instance();
  const int mapId = ClientMgr::Instance().CurMapId();
  const int need = reputation.GetToNextLvExp(mapId), have = reputation.GetCurLvExp(mapId);
  level_->SetText(std::to_string(reputation.GetCurLv(mapId)));
  if (need <= 0) {
    bar_.SetData(1, 1, Localized("UI_max"));
  } else if (animate) {
    bar_.SetData(bar_.Current(), need);
    return bar_.AnimateTo(have, SecondsToMove, std::move(onAnimEnd));
  } else {
    bar_.SetData(have, need);
  }
  onAnimEnd();
}

void UIDecorationExpBarController::PlayApearAnimation() { Scale(root_, 1, SecondsToMove); }
void UIDecorationExpBarController::PlayDisapearAnimation() { Scale(root_, 0, SecondsToMove); }

}  // namespace larkmoor
