#include "game/hotel/upgrades/UpgradeWindow.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/ads/AdLogicManager.h"
#include "game/ads/AdPlacementMonitor.h"
#include "game/config/ConfigSprite.h"
#include "game/config/MapTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/HotelEvents.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/hotel/upgrades/UpgradeAndLevelController.h"
#include "game/hotel/upgrades/UpgradeAttributes.h"
#include "game/hotel/windows/LevelPopup.h"
#include "game/hotel/windows/ResourcesNotEnoughUIController.h"
#include "game/ui/HomeHud.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/HotelCoinModel.h"

namespace larkmoor {
namespace {

constexpr float SecondsToOpen = 0.25f, SecondsToScroll = 0.5f, SecondsBetweenLooks = 0.5f;
constexpr int CellsInSight = 5;

void ShowCell(SceneObject& cell, const HotelUpgradeModel& model, int id) {
  const auto item = model.GetUpgradeItemByID(id);
  const HotelUpgradeConfig& row = *model.GetConfigByID(id);
  cell.Find<Text>("Name")->SetTerm(row.Name);
  cell.Find<Image>("Icon")->sprite = ConfigSprite(row.Demonstration);
  cell.Find<Image>("Icon")->material = item ? Material::Normal : Material::Grey;
  cell.Find("LockGroup")->SetActive(!item);
  cell.Find("Driving")->SetActive(item && item->IsUpgrading());
  cell.Find("RecommendGroup")->SetActive(model.GetRecommendID() == id);
  for (const auto& pip : cell.Find("Levels")->Children()) {
    pip->SetActive(pip->SiblingIndex() < model.GetMaxConfig(id)->Level);
    pip->Find("On")->SetActive(pip->SiblingIndex() < model.LevelOf(id));
  }
}

void ShowAttribute(SceneObject& line, const UpgradeAttribute& attribute, bool withNext) {
  const auto words = [&](float value) {
    return Format("{0:0.##}{1}", value, attribute.seconds ? Localized("UI_common_time_second") : "");
  };
  line.SetName(attribute.name);
  line.Find<Image>("ItemImage")->sprite = ConfigSprite(attribute.icon);
  line.Find<Text>("ItemName")->SetTerm(attribute.name);
  line.Find<Image>("Bar/Current")->fillAmount = attribute.nowFill;
  line.Find<Image>("Bar/Next")->fillAmount = withNext ? attribute.nextFill : 0;
  line.Find<Text>("ValueGroup/Value1")->SetText(words(attribute.now));
  line.Find<Text>("ValueGroup/Value2")->SetText(words(attribute.next));
  for (const char* part : {"ValueGroup/ArrowIcon", "ValueGroup/Value2"}) line.Find(part)->SetActive(withNext);
}

}  // namespace

// The path alone means the first of them.
REGISTER_WINDOW(UpgradeWindow, UINameConst::UpgradeUI);
REGISTER_WINDOW(UpgradeAndLevelController, UINameConst::UpgradeAndLevel);

void UpgradeWindow::PrivateAwake() {
  BindClick(upgrade_.Get(), {this, &UpgradeWindow::OnClickUpgrade});
  BindClick("SpeedUpButton", {this, &UpgradeWindow::OnClickSpeedUp}, delivering_);
  const auto video = BindClick("AdsButton", {this, &UpgradeWindow::OnClickVideo}, delivering_);
  AdRewardedVideoPlacementMonitor::Bind(*video, eAdReward::SpeedUp);
  Repeat("delivery", SecondsBetweenLooks, SecondsBetweenLooks, [this] { ShowDelivery(); });

  ClientMgr::Instance().PrepareMap();
  model_ = ClientMgr::Instance().UpgradeModel;
  if (model_) ids_ = ListedFacilities(*model_);
  for (const int id : ids_) {
    const auto cell = Build("VexloUI/UpgradeUp/HotelUpgradeItemButton", cells_.Get());
    cell->SetName(std::to_string(id));
    cell->Get<Toggle>()->onChange.Set(this, [this, id](bool on) {
      if (!on) return;
      curId_ = id;
      Refresh();
      PunchScale(GetItem("Root/Content/Picture/ItemImage"), 0.06f, 0.3f, 2);
    });
  }
}

void UpgradeWindow::AddEventListener() {
  EventDispatcher::Instance().AddEventListener(Events::HOTELCOMPONENT_UPGRADE, this, [this](int id) {
    if (id != curId_) SelectItem(id);
    Refresh();
  });
}

void UpgradeWindow::OnOpenWindow(const OpenArgs& args) {
  if (ids_.empty()) return CloseWindowWithinUIMgr();
  HomeHud::StepAside();
  model_->CanShowArrive = true;
  const int wanted = args.Get<int>(0, model_->GetRecommendID());
  SelectItem(CellOf(wanted) ? wanted : ids_.front());
  After(SecondsToOpen, [] { HotelWorldGuideManager::Instance().CheckContinue(); });
}

void UpgradeWindow::OnCloseWindow(bool) { HomeHud::ComeBack(this); }

Ref<SceneObject> UpgradeWindow::CellOf(int id) const { return cells_->Find(std::to_string(id)); }

void UpgradeWindow::SelectItem(int id) {
  const auto cell = CellOf(id);
  if (!cell) return;
  cell->Get<Toggle>()->SetOn(true);
  const int index = cell->SiblingIndex(), last = cells_->ChildCount() - 1;
  const float height = index < CellsInSight ? 1 : float(last - index) / float(last);
  const auto list = GetItem<ScrollView>("Root/List");
  KillTweens(list);
  ScrollTo(list, {0, height}, SecondsToScroll);
}

// --- What it shows

void UpgradeWindow::Refresh() {
  if (!model_ || !CellOf(curId_)) return;
  for (const int id : ids_) ShowCell(*CellOf(id), *model_, id);

  const HotelUpgradeConfig& row = *model_->GetConfigByID(curId_);
  const auto item = model_->GetUpgradeItemByID(curId_);
  GetItem<Text>("Root/Content/NameText")->SetTerm(row.Name);
  GetItem<Text>("Root/Content/DescriptionText")->SetTerm(row.Desc);
  GetItem<Image>("Root/Content/Picture/ItemImage")->sprite = ConfigSprite(row.Demonstration);
  GetItem("Root/Content/Locked")->SetActive(!item);
  GetItem("Root/Content/Finished")->SetActive(item && item->IsMax());
  idle_->SetActive(item && !item->IsMax() && !item->IsUpgrading());
  delivering_->SetActive(item && !item->IsMax() && item->IsUpgrading());
  attributes_->DestroyChildren();
  ShowAttributes(item && !item->IsMax());
  if (!item) {
    return GetItem<Text>("Root/Content/Locked/LockText")
        ->SetText(Localized("UI_common_unlock_level", CommonUtils::GetLevelIndex(row.UnlockLevelId)));
  }
  ShowPrice(*item);
  ShowDelivery();
}

void UpgradeWindow::ShowAttributes(bool withNext) {
  const HotelWorldConfig* world = HotelUtils::GetWorldCfg(ClientMgr::Instance().CurWorldId());
  if (!world) return;
  for (const UpgradeAttribute& attribute : AttributesOf(*model_, curId_, *world))
    ShowAttribute(*Build("VexloUI/UpgradeUp/Attribute", attributes_.Get()), attribute,
                  withNext && attribute.next != attribute.now);
}

void UpgradeWindow::ShowPrice(const HotelUpgradeItem& item) {
  const HotelUpgradeConfig& row = item.Config();
  idle_->Find<Text>("DeliveryNote/TimeText")
      ->SetText(row.DeliveryTime > 0 ? HotelUtils::GetFormatTimeString(int64_t(row.DeliveryTime))
                                     : Localized("UI_upgrade_delivery_instant"));
  upgrade_->Find<Image>("Price/CoinsImage")->sprite = HotelUtils::GetCurCoinSprite();
  const auto price = [this](const char* icon, const char* value, int amount) {
    upgrade_->Find(icon)->SetActive(amount != 0);
    upgrade_->Find(value)->SetActive(amount != 0);
    upgrade_->Find<Text>(value)->SetText(Format("{0:N0}", amount));
  };
  price("Price/CoinsImage", "Price/CoinsValue", row.Coins);
  price("Price/DiamondImage", "Price/DiamondValue", row.Diamond);
}

void UpgradeWindow::ShowDelivery() {
  const auto item = model_ ? model_->GetUpgradeItemByID(curId_) : std::nullopt;
  if (!item || !item->IsUpgrading()) return;
  const float left = item->SecondsLeft();
  delivering_->Find<Slider>("Progressbar")->SetValue(1 - left / std::max(item->Config().DeliveryTime, 1.f));
  delivering_->Find<Text>("Progressbar/ProgressText")->SetText(HotelUtils::GetFormatTimeString(int64_t(left)));
  delivering_->Find<Text>("SpeedUpButton/Price/DiamondValue")->SetText(std::to_string(model_->SpeedUpPrice(curId_)));
  const bool video = AdLogicManager::Instance().ShouldShowRV(eAdReward::SpeedUp, false);
  delivering_->Find("AdsButton")->SetActive(video);
  delivering_->Find("AdsDisableButton")->SetActive(!video);
}

// --- Its buttons

void UpgradeWindow::OnClickUpgrade() {
  const auto item = model_ ? model_->GetUpgradeItemByID(curId_) : std::nullopt;
  if (!item || item->IsMax() || item->IsUpgrading()) return;
  const HotelUpgradeConfig& price = item->Config();
  if (model_->StartUpgrade(curId_)) return Refresh();
  if (HotelCoinModel::Instance().CoinNumber() < price.Coins) {
    ResourcesNotEnoughUIController::OpenWindow(price.Coins);
  } else {
    OfferDiamonds();
  }
}

void UpgradeWindow::OnClickSpeedUp() {
  if (model_ && model_->SpeedUpPrice(curId_) > 0 && !model_->BuySpeedUp(curId_)) OfferDiamonds();
}

// The video counts also if this window has gone by its end.
void UpgradeWindow::OnClickVideo() {
  AdLogicManager::Instance().TryShowRewardedVideo(eAdReward::SpeedUp, [model = model_, id = curId_](bool watched) {
    if (watched && model) model->AfterWatchVideo(id);
  });
}

}  // namespace larkmoor
