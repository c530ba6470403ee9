#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ItemTables.h"
#include "game/core/LocalizationManager.h"
#include "game/events/egg_hunt/EasterModel.h"
#include "game/events/egg_hunt/EasterTaskManager.h"
#include "game/events/egg_hunt/EggHuntTables.h"
#include "game/events/frame/RunWindow.h"
#include "game/flow/SceneFsm.h"
#include "game/flow/SensibleMove.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/ui/Dialogs.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr char MainWindow[] = "EventApeilEaster2022/EasterInformation";
constexpr char PieceWindow[] = "EventApeilEaster2022/EasterRecharge";

EasterModel& Hunt() { return EasterModel::Instance(); }
EasterTaskManager& Orders() { return EasterTaskManager::Instance(); }
const MergeEasterConfigManager& Tables() { return MergeEasterConfigManager::Instance(); }

// Or else over the home, or the world map.
bool IsOverBoard() { return SceneFsm::Instance().GetCurrSceneType() == SceneType::Merge; }

void EnterBoard() {
  if (!ClientMgr::Instance().IsStartPlay && MergeManager::Instance().RefreshBoard(BoardType::easter))
    UIMainGroupController::OnClickPlay();
}

// Its windows are dark behind, and leave by a tap beside them.
class EggHuntWindow : public RunWindow {
  const Activity::CurrentRun& Event() const override { return Hunt(); }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void OnClickBgMask() override { Leave(); }
};

// The hunt at a glance: the gift boxes that orders open, and what the eggs buy.
class MergeEasterInfomationController : public EggHuntWindow {
 public:
  // After a purchase the eggs are counted down.
  void RefreshEggCount(int paid) {
    constexpr float Seconds = 0.5f;
    const int eggs = Hunt().GetEasterEggCount();
    ShowEggs(eggs + paid);
    if (paid > 0) Count(eggs + paid, eggs, Seconds, {this, &MergeEasterInfomationController::ShowEggs});
  }
  Ref<SceneObject> Eggs() const { return eggs_->Find("Icon"); }

  // --- For testing players
  Ref<SceneObject> OpenBox() const {
    for (const auto& box : boxes_->Children()) {
      if (box->ActiveSelf() && box->Find("RedPoint")->ActiveSelf()) return box;
    }
    return {};
  }
  Ref<SceneObject> AffordablePiece() const {
    for (const MergeEaster::Collection& piece : Tables().CollectionList) {
      if (!Hunt().IsBuyEasterCollection(piece.Item) && piece.Price <= Hunt().GetEasterEggCount())
        return pieces_->Find(std::to_string(piece.Item));
    }
    return {};
  }

 private:
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Root/PlayButton", {this, &MergeEasterInfomationController::Play}, {}, false);
    BindClick("Root/RewardButton", [] { UIManager::Instance().OpenWindow("EventApeilEaster2022/MergeEasterPack"); });
  }

  void OnOpenWindow(const OpenArgs&) override {
    AudioManager::Instance().PlaySound("sfx_egg_hunt");
    RefreshEggCount(0);
    ShowBoxes();
    ShowPieces();
    const bool allFilled = Orders().AreAllFilled();
    GetItem<Text>("Root/Hint")->SetTerm(allFilled ? "egg_hunt_all_filled" : "egg_hunt_hint");
    GetItem("Root/RewardButton")->SetActive(!allFilled);
    if (const auto play = GetItem("Root/PlayButton"); allFilled) play->SetPosition({0, play->Position().y});
    const bool isOn = Hunt().IsActivityOpened();
    GetItem("Root/GuideArrow")->SetActive(isOn && Hunt().GetShowEasterGuideCount() == 0);
    if (isOn) Hunt().AddShowEasterGuideCount();
    Repeat("time", 0, 1, [this] { GetItem<Text>("Root/Timer/Text")->SetText(Hunt().GetActivityLeftTimeString()); });
  }
  void OnReloadWindow() override {
    ShowBoxes();
    ShowPieces();
  }

  void ShowEggs(int64_t eggs) { eggs_->Find<Text>("CountText")->SetText(std::to_string(eggs)); }

  // Over the board, that one's window says that the hunt is over.
  void OnRunOver(const std::string& id) override {
    if (!IsOverBoard()) {
      CommonUtils::OpenCommonConfirmWindow({.DescString = "Easter_EventEnd", .HasCloseButton = false});
      BIManager::SendCommonOpsEvent(EasterModel::Type, id, CommonOpsEventAction::Finish);
    }
    Leave();
  }

  void Play() {
    if (IsOverBoard()) return Leave();
    CloseWindowWithinUIMgrNew(true, true, EnterBoard);
  }

  // They stand along the bar where their number of orders is.
  void ShowBoxes() {
    const EasterTaskManager::Stage stage = Orders().CurrentStage();
    const int filled = Hunt().GetFinishEasterTaskCount(), last = stage.boxes.empty() ? 1 : stage.boxes.back()->Id;
    const auto part = [&](int orders) { return float(orders - stage.from) / float(std::max(last - stage.from, 1)); };
    bar_->SetValue(std::clamp(part(filled), 0.f, 1.f));
    GetItem<Text>("Root/Orders")->SetText(Localized("egg_hunt_orders", filled));
    const auto boxes = OrderLooks::Provide(boxes_, "EventApeilEaster2022/GiftBox", stage.boxes.size());
    for (size_t i = 0; i < boxes.size(); ++i) {
      const MergeEaster::TaskAwards& box = *stage.boxes[i];
      const bool waits = Orders().IsCanGetTaskProgressAwards(box.Id),
                 opened = Orders().IsAlreadyGetTaskProgress(box.Id);
      boxes[i]->SetPosition({(part(box.Id) - 0.5f) * boxes_->Size().x, 0});
      boxes[i]->Find<Image>("Image")->sprite = ConfigSprite(box.Image);
      boxes[i]->Find("RedPoint")->SetActive(waits);
      boxes[i]->Find("Rays")->SetActive(waits);
      boxes[i]->Find("YesIcon")->SetActive(opened);
      boxes[i]->Find<Text>("Number")->SetText(std::to_string(box.Id));
      boxes[i]->Get<Button>()->onClick.Set(this, [this, part = boxes[i], id = box.Id] { OnTapBox(part, id); });
    }
  }

  // One that isn't due yet shows what is in it. After the last one the bar empties, for those that come next.
  void OnTapBox(const Ref<SceneObject>& part, int id) {
    const int stage = Orders().CurrentStage().from;
    if (const auto paid = Orders().GetTaskProgressAwards(id)) {
      AudioManager::Instance().PlaySound("sfx_reward");
      Rewards::Fly(*paid, part->WorldPosition(), {}, RewardBoard::Easter);
      PunchScale(part, 0.2f, 0.4f);
      if (Orders().CurrentStage().from == stage) return ShowBoxes();
      constexpr float SecondsToEmpty = 0.4f;
      SlideTo(bar_, 0, SecondsToEmpty).Then(this, &MergeEasterInfomationController::ShowBoxes);
      return;
    }
    constexpr float Seconds = 1.5f, Above = 60;
    const auto* box = Tables().TaskAwardsList.Find(id);
    const Rewards::Items prizes = ItemData::Zip(box->Awards, box->AwardsCount);
    const auto cards = OrderLooks::Provide(tips_->Find("BG"), "Merge/Orders/Reward", prizes.size());
    for (size_t i = 0; i < cards.size(); ++i)
      cards[i]->Get<MergePackageUnit>()->SetReward(prizes[i], MergePackageUnitType::notMergeIcon);
    tips_->SetActive(false);  // it pops up anew
    tips_->SetActive(true);
    tips_->SetPosition(boxes_->Position() + part->Position() + Vec2{0, Above});
    Cancel("tips");
    Repeat("tips", Seconds, 0, [this] { tips_->SetActive(false); });
  }

  void ShowPieces() {
    const auto& rows = Tables().CollectionList;
    const auto cards = OrderLooks::Provide(pieces_, "EventApeilEaster2022/Piece", rows.size());
    for (size_t i = 0; i < cards.size(); ++i) {
      const auto [item, price] = std::pair(rows[i].Item, rows[i].Price);
      const bool owned = Hunt().IsBuyEasterCollection(item), affordable = price <= Hunt().GetEasterEggCount();
      cards[i]->SetName(std::to_string(item));
      cards[i]->Find<Image>("Ground")->sprite = ConfigSprite(!owned && affordable ? "ui/card_gold" : "ui/card");
      cards[i]->Find<Image>("Image")->sprite = Rewards::Icon(item);
      cards[i]->Find<Text>("Diamond/Count")->SetText(std::to_string(price));
      cards[i]->Find("Diamond")->SetActive(!owned);
      cards[i]->Find("YesIcon")->SetActive(owned);
      cards[i]->Get<Button>()->onClick.Set([=] { UIManager::Instance().OpenWindow(PieceWindow, {item, price}); });
    }
  }

  TransformBind<SceneObject> eggs_{this, "Root/Eggs"};
  TransformBind<Slider> bar_{this, "Root/Slider"};
  TransformBind<SceneObject> boxes_{this, "Root/GiftRoot"};
  TransformBind<SceneObject> tips_{this, "Root/RewardList"};
  TransformBind<SceneObject> pieces_{this, "Root/Pieces/Viewport/Content"};
};
REGISTER_WINDOW(MergeEasterInfomationController, MainWindow);
REGISTER(SensibleMove, MainWindow, [] {
  const auto window = UIManager::Instance().GetOpenedWindowByPath<MergeEasterInfomationController>(MainWindow);
  if (!window) return SensibleMove::Touch();
  for (const auto& part : {window->OpenBox(), window->AffordablePiece()}) {
    if (part) return SensibleMove::Touch{part};
  }
  return SensibleMove::Touch{window->GetItem("Root/PlayButton")};
});

// One piece for the showroom, and its price. Opened with both.
class MergeEasterGetController : public EggHuntWindow {
  void PrivateAwake() override {
    BindClick("Root/BuyButton", {this, &MergeEasterGetController::Buy});
    BindClick("Root/SeeButton", {this, &MergeEasterGetController::OnSee});
  }

  void OnOpenWindow(const OpenArgs& args) override {
    item_ = args.Get<int>(0);
    price_ = args.Get<int>(1);
    const HotelItemConfig* row = HotelItemModel::Instance().GetItemConfigByID(item_);
    if (!row) return CloseWindowWithinUIMgr();
    GetItem<Image>("Root/Stage/ItemIcon")->sprite = Rewards::Icon(item_);
    GetItem<Text>("Root/Name")->SetTerm(row->Name);
    GetItem<Text>("Root/ItemText")->SetTerm(row->Desc);
    GetItem<Text>("Root/BuyButton/Text")->SetText(std::to_string(price_));
    const bool owned = Hunt().IsBuyEasterCollection(item_);
    buy_->SetActive(!owned);
    GetItem("Root/Owned")->SetActive(owned);
  }

  // It is the player's at once. Then an egg flies to the button, and the way leads to the piece.
  void Buy() {
    if (IsClosing()) return;
    if (!Hunt().IsBuyEasterCollection(item_) && Hunt().GetEasterEggCount() < price_)
      return TipBoxController::ShowTip("Easter_lackeggs", buy_.Get(), 0, 60);
    if (!Hunt().BuyEasterCollection(item_)) return Leave();
    const auto hunt = UIManager::Instance().GetOpenedWindowByPath<MergeEasterInfomationController>(MainWindow);
    if (!hunt) return OnSee();
    hunt->RefreshEggCount(price_);
    EffectManager::Instance().FlySprite({.sprite = Rewards::Icon(EasterModel::Egg),
                                         .srcPos = hunt->Eggs()->WorldPosition(),
                                         .endTrans = buy_.Get(),
                                         .action = BeginClosing({this,
                                                                 [this] {
                                                                   ShowInRoom();
                                                                   CloseWindowWithinUIMgr();
                                                                 }}),
                                         .soundAttach = "sfx_reward"});
  }

  void OnSee() {
    if (IsClosing()) return;
    ShowInRoom();
    Leave();
  }

  void ShowInRoom() {
    if (Exhibition::Model::Instance().OpenRoomNodeByItemId(item_)) UIManager::Instance().CloseWindow(MainWindow);
  }

  int item_ = 0, price_ = 0;
  TransformBind<SceneObject> buy_{this, "Root/BuyButton"};
};
REGISTER_WINDOW(MergeEasterGetController, PieceWindow, 2013, 90);
REGISTER(SensibleMove, PieceWindow, [] {
  const auto window = UIManager::Instance().GetOpenedWindowByPath<UIWindow>(PieceWindow);
  return SensibleMove::Touch{window ? window->GetItem("Root/BuyButton") : nullptr};
});

// How a bare egg becomes one of two lines.
class MergeEasterInfoTipsController : public EggHuntWindow {
  void PrivateAwake() override {
    constexpr int Shown[] = {35105, 35403, 35503, 35601, 35403, 35601, 35611, 35631, 35503, 35601, 35621, 35641};
    int cell = 0;
    for (const int item : Shown)
      GetItem<MergePackageUnit>(Format("Root/ItemGroup/MergePackageUnit{0}", ++cell))
          ->SetItemInfomation(item, MergePackageUnitType::task);
  }
};
REGISTER_WINDOW(MergeEasterInfoTipsController, "EventApeilEaster2022/EasterInformationTips");

}  // namespace
}  // namespace larkmoor
