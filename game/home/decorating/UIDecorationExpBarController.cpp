#include "game/home/decorating/UIDecorationExpBarController.h"

#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/reputation/HotelReputationModel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

constexpr float SecondsToMove = 0.5f;

}  // namespace

REGISTER_WINDOW(UIDecorationExpBarController, UINameConst::UIDecorationExpBar);

Ref<UIDecorationExpBarController> UIDecorationExpBarController::PopUp() {
  return UIManager::Instance().OpenWindowNew<UIDecorationExpBarController>(UIWindowType::Fixed, false);
}

Ref<UIDecorationExpBarController> UIDecorationExpBarController::GetInstance() {
  return UIManager::Instance().GetOpenedWindowByPath<UIDecorationExpBarController>(UINameConst::UIDecorationExpBar);
}

void UIDecorationExpBarController::UpdateExp(bool animate, Callback<> onAnimEnd) {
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
