#include "game/merge/view/VideoOfferView.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"

namespace larkmoor {

void VideoOfferView::OnWake() {
  PartOf<Button>(Object(), "GroupBG/GetButton")->onClick.Set(this, &VideoOfferView::OnWatchRv);
}

void VideoOfferView::SetInfo(VideoOffers::Offer offer, int index) {
  const MergeItem& row = *MergeManager::Instance().Cell(index).row;
  offer_ = offer;
  index_ = index;
  id_ = row.Id;
  if (offer == VideoOffers::LevelUp) {
    ShowCard("GroupBG/Item1", id_, Localized("board_offer_level", row.Level));
    ShowCard("GroupBG/Item2", row.Next_level, Localized("board_offer_level", row.Level + 1));
  } else {
    ShowCard("GroupBG/Item1", id_, Format("+{0}", row.Rv_speed_count));
    ShowCard("GroupBG/Item2", id_, Format("+{0}", 2 * row.Rv_speed_count));
  }
  Report(false);
  OnUpdate();
}

void VideoOfferView::ShowCard(std::string_view name, int id, std::string label) {
  const auto card = Object().Need(name);
  card->Find<Image>("Icon")->sprite = MergeConfigManager::GetItemSprite(id);
  card->Find<Text>("Text")->SetText(std::move(label));
}

bool VideoOfferView::Shows(VideoOffers::Offer offer, int index) const {
  return Active() && offer == offer_ && index == index_ && MergeManager::Instance().Cell(index).Id() == id_;
}

void VideoOfferView::OnUpdate() {
  const MergeWait wait = MergeManager::Instance().offers.TimeLeft(offer_, index_);
  if (!wait) return Object().SetActive(false);
  progress_->fillAmount = wait.ShareLeft();
  countdown_->SetText(std::to_string(wait.left));
}

void VideoOfferView::OnWatchRv() {
  Report(true);
  const eAdReward place = offer_ == VideoOffers::LevelUp ? eAdReward::E_UpgradeItem : eAdReward::E_DoubelCharge;
  VideoOffers::Play(place, [offer = offer_, index = index_, id = id_](bool watched) {
    if (watched) MergeManager::Instance().offers.Take(offer, index, id);
  });
}

void VideoOfferView::Report(bool tapped) const {
  if (offer_ == VideoOffers::LevelUp) {
    LarkmoorBiManager::SendGameEvent(tapped ? GameEventRvLevelupTap : GameEventRvLevelupShow, {{"id", id_}});
  } else {
    LarkmoorBiManager::SendGameEvent(
        tapped ? GameEventRvDoubleRechargeTap : GameEventRvDoubleRechargeShow,
        {{"id", id_}, {"count", 2 * MergeConfigManager::GetItemConfig(id_)->Rv_speed_count}});
  }
}

REGISTER_COMPONENT(VideoOfferView);

}  // namespace larkmoor
