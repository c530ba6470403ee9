#include "game/merge/view/MergeRechargeView.h"

#include "engine/types/Type.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/LocalizationManager.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/windows/MergePopup.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"

namespace larkmoor {
namespace {

using Payment = CellActions::Payment;
constexpr char ForDiamonds[] = "BtnRoot/LeftBtn", ForVideo[] = "BtnRoot/RightBtn";

eAdReward Placement() { return MergeManager::Instance().Kind().SpeedUpVideo(); }

}  // namespace

void MergeRechargeView::OnWake() {
  Find(ForDiamonds)->Find<Button>("Button")->onClick.Set(this, &MergeRechargeView::OnDiamondsSpeedUp);
  Find(ForVideo)->Find<Button>("Button")->onClick.Set(this, &MergeRechargeView::OnWatchRv);
}

bool MergeRechargeView::RefreshView(int index) {
  MergeManager& merge = MergeManager::Instance();
  if (!merge.producers.GetLeftProductTime(index)) return false;
  index_ = index;
  id_ = merge.Cell(index).Id();
  const auto show = [&](const char* part, Payment payment, bool offered) {
    Find(part)->SetActive(offered);
    Find(part)
        ->Find<Text>("CountText")
        ->SetText(Localized("board_charges", merge.actions.SpeedUpCharges(index, payment)));
  };
  const CellActions::Price price = merge.actions.SpeedUpPrice(index);
  const bool video =
      MergeConfigManager::IsOpenRvSpeedUp(id_) && AdLogicManager::Instance().ShouldShowRV(Placement(), true);
  show(ForDiamonds, Payment::Balance, bool(price));
  show(ForVideo, Payment::Video, video);
  Find(ForDiamonds)->Find<Text>("Button/Text")->SetText(std::to_string(price.amount));
  return price || video;
}

void MergeRechargeView::OnUpdate() {
  if (!MergeManager::Instance().producers.GetLeftProductTime(index_)) Object().SetActive(false);
}

void MergeRechargeView::OnDiamondsSpeedUp() {
  const MergeAnswer refilled = MergeManager::Instance().actions.SpeedUp(index_, Payment::Balance);
  if (!refilled) ExplainRefusal(refilled.reason, Find(ForDiamonds));
}

void MergeRechargeView::OnWatchRv() {
  const int charges = MergeManager::Instance().actions.SpeedUpCharges(index_, Payment::Video);
  LarkmoorBiManager::SendGameEvent(GameEventBuildingsCdClickRv, {{"id", id_}, {"count", charges}});
  VideoOffers::Play(Placement(), [index = index_, id = id_](bool watched) {
    MergeManager& merge = MergeManager::Instance();
    if (watched && merge.Cell(index).Id() == id) merge.actions.SpeedUp(index, Payment::Video);
  });
}

REGISTER_COMPONENT(MergeRechargeView);

}  // namespace larkmoor
