#include "game/merge/windows/MergeClickTips.h"

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ads/UIAdRewardButton.h"
#include "game/config/ConfigSprite.h"
#include "game/config/MergeTables.h"
#include "game/config/ResourceId.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/BoardKind.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/windows/CellSummary.h"
#include "game/merge/windows/MergePopup.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

using Payment = CellActions::Payment;

Ref<MergeClickTips> shown;

MergeManager& Model() { return MergeManager::Instance(); }
bool IsGuideInCharge() { return HotelWorldGuideManager::Instance().IsInForceGuideDuration(); }

void Label(const Ref<SceneObject>& button, std::string caption, std::string amount) {
  button->Find<Text>("Caption")->SetText(std::move(caption));
  button->Find<Text>("Text")->SetText(std::move(amount));
}

void ReportVideoTap(eAdReward place, const MergeItem& row) {
  if (place == eAdReward::E_SpeedUpBubble) LarkmoorBiManager::SendGameEvent(GameEventBubbleClickRv);
  if (place == eAdReward::E_ActiveItem) LarkmoorBiManager::SendGameEvent(GameEventChestClickRv);
  if (place == eAdReward::E_SpeedUpProduct) {
    LarkmoorBiManager::SendGameEvent(GameEventBuildingsCdClickRv, {{"id", row.Id}, {"count", row.Rv_speed_count}});
  }
}

}  // namespace

Ref<MergeClickTips> MergeClickTips::Instance() { return shown; }

void MergeClickTips::OnWake() {
  const auto bind = [this](const Ref<SceneObject>& part, auto action) {
    part->Get<Button>()->onClick.Set(this, action);
  };
  bind(portrait_, &MergeClickTips::OnClickTipsBtn);
  bind(sell_, &MergeClickTips::OnClickSell);
  bind(undo_, &MergeClickTips::UndoOperate);
  bind(time_, &MergeClickTips::OnClickTime);
  bind(split_, &MergeClickTips::DecomposItem);
  bind(speed_, [this] {
    if (!IsGuideInCharge()) OnSpeedUp(false, false);
  });
  bind(epic_, [] {
    if (const auto board = MergeBoard::Instance()) board->popups.OnShowEpicTaskBubbleClick();
  });
  GameEventDispatcher::Instance().AddListener(MergeEvent::MERGE_BORAD_SELECTED_GRID, this, &MergeClickTips::OnSelected);
}

void MergeClickTips::OnEnable() {
  shown = this;
  OnSelected(NoCell, NoItem);
  Start(Follow());
}

void MergeClickTips::OnDisable() { shown = {}; }

// Clocks run and charges come back without an event for each second.
Routine MergeClickTips::Follow() {
  for (;;) {
    co_await Seconds{0.2};
    OnSelectGrid();
  }
}

void MergeClickTips::OnSelected(int index, int) {
  const bool another = std::exchange(index_, index) != index;
  guided_ = {};
  Model().actions.ForgetSale();
  OnSelectGrid();
  if (!another) return;
  CompleteTweens(portrait_->Find("Icon"));
  PunchScale(portrait_->Find("Icon"), 0.18f, 0.25f, 2);
  if (Model().Cell(index).Is(MergeItemStatus::bubble)) LarkmoorBiManager::SendGameEvent(GameEventBubbleView);
}

void MergeClickTips::SetNoFoucsStatus() {
  if (const auto board = MergeBoard::Instance()) board->Focus(NoCell);
  OnSelected(NoCell, NoItem);
}

void MergeClickTips::OnSelectGrid() {
  const CellSummary cell(index_);
  ShowItem(cell);
  ShowButtons(cell);
  ShowNeeds();
}

void MergeClickTips::ShowItem(const CellSummary& cell) {
  const bool sold = Model().actions.CanUndo();
  portrait_->Find<Image>("Icon")->sprite = cell.row ? MergeConfigManager::GetItemSprite(cell.row->Id)
                                           : sold   ? UserData::GetResourceIcon(ResourceId::Coin)
                                                    : ConfigSprite("bell");
  portrait_->Find("TipBtn")->SetActive(cell.row);
  title_->Object().SetActive(cell.row);
  if (cell.row) title_->SetText(Localized("bar_title", Localized(cell.row->Name_key), cell.row->Level));
  content_->SetText(sold ? Localized("UI_info_text2") : cell.description);
  countdown_->Object().SetActive(cell.secondsLeft > 0);
  countdown_->SetText(CellSummary::ConvertTime(cell.secondsLeft));
}

void MergeClickTips::ShowButtons(const CellSummary& cell) {
  undo_->SetActive(Model().actions.CanUndo());
  split_->SetActive(cell.splits);
  epic_->SetActive(cell.leadsToEpicTasks);

  const std::string coin = UserData::IconInText(ResourceId::Coin);
  sell_->SetActive(cell.sellFor > 0);
  Label(sell_, Localized("button_sell"), Format("{0}{1}", coin, cell.sellFor));

  time_->SetActive(cell.clockMinutes > 0);
  Label(time_, Localized("bar_start"), Localized("bar_minutes", cell.clockMinutes));

  const std::string currency = cell.speedUp.currency == CellActions::Price::Coins ? coin : "<sprite=gem>";
  speed_->SetActive(guided_.speedButton.value_or(bool(cell.speedUp)));
  const int price = guided_.price.value_or(cell.speedUp.amount);
  Label(speed_, cell.speedUpCaption, price > 0 ? Format("{0}{1}", currency, price) : Localized("button_free"));

  video_->SetActive(cell.video && guided_.videoButton.value_or(cell.offersVideo));
  if (!video_->ActiveSelf()) return;
  if (videoPlace_ != cell.video) OfferVideo(*cell.video);
  Label(video_, cell.videoCaption, "<sprite=video> " + AdLogicManager::Instance().GetRVString(*cell.video));
}

// What a dirty item or a bare egg still wants dropped on it.
void MergeClickTips::ShowNeeds() {
  const MergeCell cell = Model().Cell(index_);
  const auto needs = cell.IsOpen() ? Model().Kind().NeedsOf(cell) : std::vector<BoardKind::Need>();
  needs_->SetActive(!needs.empty());
  if (needs.empty()) return;
  if (Model().Kind().IsDirtyItem(cell.Id())) content_->SetText(Localized("note_plumb_dirty"));
  while (needs_->ChildCount() < int(needs.size())) MergePackageUnit::Create(needs_, 70);
  for (int i = 0; i < needs_->ChildCount(); ++i) {
    needs_->Child(i)->SetActive(i < int(needs.size()));
    if (i >= int(needs.size())) continue;
    const auto card = needs_->Child(i)->Get<MergePackageUnit>();
    card->SetItemInfomation(needs[i].id, MergePackageUnitType::cleanItem);
    card->SetTaskStatus(needs[i].has, needs[i].wants);
  }
}

// The video pays for the item that was selected when it began, and only if that is still there.
void MergeClickTips::OfferVideo(eAdReward place) {
  videoPlace_ = place;
  const auto asked = std::make_shared<std::pair<int, int>>(NoCell, NoItem);
  const Callback<> begins(this, [=, this] {
    const MergeCell cell = Model().Cell(index_);
    *asked = {index_, cell.Id()};
    if (cell) ReportVideoTap(place, *cell.row);
    Model().bubbles.PauseAllCdTime();
  });
  const auto ended = [asked](bool watched) {
    const auto [index, id] = *asked;
    if (watched && Model().Cell(index).Id() == id) Model().actions.SpeedUp(index, Payment::Video);
    Model().bubbles.ResumAllCdTime();
    if (const auto board = MergeBoard::Instance(); board && watched) board->popups.Hide();
  };
  UIAdRewardButton::Create(place, UIAdRewardButton::ButtonStyle::Disable, video_, ended, {}, begins);
}

bool MergeClickTips::Done(const MergeAnswer& answer, const Ref<SceneObject>& button) {
  if (!answer) ExplainRefusal(answer.reason, button);
  OnSelectGrid();
  return bool(answer);
}

void MergeClickTips::OnClickSell() {
  if (IsGuideInCharge() || !Model().actions.IsCanSold(index_)) return;
  const MergeItem& row = *Model().Cell(index_).row;
  const Callback<> sell(this, [this, index = index_, id = row.Id] { SellItem(index, id); });
  if (row.Sold_confirm || TaskManager::Instance().IsTaskUseMergeItem(row.Id)) {
    UIManager::Instance().OpenWindow("Merge/MergeWarning", {row.Id, sell});
  } else {
    sell();
  }
}

void MergeClickTips::SellItem(int index, int id) {
  if (Model().Cell(index).Id() == id) Done(Model().actions.Sell(index), sell_);
}

void MergeClickTips::UndoOperate() {
  const MergeAnswer back = Model().actions.Undo();
  if (!Done(back, undo_)) return;
  AudioManager::Instance().PlaySound("rva_item-undo");
  if (const auto board = MergeBoard::Instance()) board->SelectFocus(back.cell);
}

bool MergeClickTips::OnSpeedUp(bool useRv, bool isGuide) {
  const Payment payment = useRv ? Payment::Video : isGuide ? Payment::Guide : Payment::Balance;
  const MergeAnswer answer = Model().actions.SpeedUp(index_, payment);
  if (answer) guided_ = {};
  if (const auto board = MergeBoard::Instance(); board && answer) board->popups.Hide();
  return Done(answer, speed_);
}

void MergeClickTips::OnClickTime() { Done(Model().actions.StartClock(index_), time_); }

void MergeClickTips::DecomposItem() {
  if (!Model().actions.IsCanDecompos(index_)) return;
  if (Model().FindEmptyGrid(index_) == NoCell) return ExplainRefusal(MergeAnswer::BoardFull, split_);
  UIManager::Instance().OpenWindow("Merge/MergeSplit", {Model().Cell(index_).Id(), index_});
}

void MergeClickTips::OnClickTipsBtn() {
  const MergeItem* row = CellSummary(index_).row;
  if (row && row->In_ine != -1 && !IsGuideInCharge())
    UIManager::Instance().OpenWindow("Merge/MergeInformation", {row->Id});
}

void MergeClickTips::SetDiamondsText(int count) {
  guided_.price = count;
  OnSelectGrid();
}

void MergeClickTips::SetDiamondsStatus(bool visible) {
  guided_.speedButton = visible;
  OnSelectGrid();
}

void MergeClickTips::SetRvBtnStatus(bool visible) {
  guided_.videoButton = visible;
  OnSelectGrid();
}

REGISTER_COMPONENT(MergeClickTips);

}  // namespace larkmoor
