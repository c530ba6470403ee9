#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/CommonBubbleGroup01Controller.h"
#include "game/ui/FixedColor.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/ScrollRectTable.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIInterface.h"
#include "game/ui/UINumberText.h"
#include "game/ui/UIProgress.h"
#include "game/ui/UIToggleButton.h"
#include "game/ui/input/MBDrag.h"
#include "game/ui/input/UIEventRelay.h"

namespace larkmoor {

// Shows what windows are made of at work: larkmoor --open Widgets
class WidgetsController : public UIWindow {
 public:
  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &WidgetsController::Leave});
    BindClick("Root/Balance/Earn", {this, &WidgetsController::Earn});
    BindClick("Root/Post/Send", {this, &WidgetsController::Write});
    BindClick("Root/Post/Mail", [] { RedPointCenter::Instance().Set("menu.mailbox.friend", 0); });
    BindClick("Root/Post/Chest", {this, &WidgetsController::LookIntoChest});
    BindClick("Root/Post/Hint", {this, &WidgetsController::Explain});
    prize_ = CommonBubbleGroup01Controller::MakeTip("At 40 stars", {-1, -1}, {1, 3}, GetItem("Root/Balance/Prize"));
    prize_->Object().SetLocalPosition({0, 50});
    prize_->Object().SetActive(false);
    BindClick("Root/Balance/Prize", {this, [this] { prize_->Show(); }});
    UIEventRelay::Get(GetItem("Root/Balance/Coins"))->onLongTap.Set(this, [](const PointerEvent&) {
      UIInterface::ShowLackResMsgBox(102, {});
    });
    GetItem<UIToggleButton>("Root/Post/Quiet")->onToggle.Set(this, [this](bool quiet) {
      const auto bell = GetItem<FixedColor>("Root/Post/Hint");
      quiet ? bell->SetWeblockSaturation() : bell->RecoverNormal();
    });
    const auto letter = GetItem<MBDrag>("Root/Post/Letter/Paper");
    letter->onEnterExitTarget.Set(this, [this](bool over) { GetItem("Root/Post/Chest")->SetScale(over ? 1.15f : 1); });
    letter->onDragEnd.Set(this, &WidgetsController::Keep);
    places_->onEndDragFront.Set(this, [this] { places_->NearIndex(4); });
    places_->onRender.Set(this, &WidgetsController::ShowPlace);
  }
  void OnOpenWindow(const OpenArgs&) override {
    places_->SetData(1000);
    coins_.SetCurrent(250);
    stars_.SetData(12, 40);
    Write();
  }

 private:
  void ShowPlace(int index, const Ref<SceneObject>& cell) {
    constexpr const char* guests[] = {"lily", "max", "ada", "theo", "mei"};
    constexpr const char* names[] = {"Seaview", "The Anchor", "Rose Cottage", "Grand Larkmoor", "Old Mill"};
    const size_t who = size_t(index * 7 + index / 5) % std::size(guests);
    cell->Find<Text>("Number")->SetText(std::to_string(index + 1));
    cell->Find<Image>("Guest")->sprite = Assets::Get<Sprite>(std::string("faces/") + guests[who]);
    cell->Find<Text>("Name")->SetText(names[size_t(index * 3 + index / 7) % std::size(names)]);
    cell->Find<Text>("Stars")->SetText(Format("{0:N0}", 9000 - index * 8));
  }
  void Earn() {
    coins_.AnimateTo(coins_.Current() + 500, 0.6f);
    stars_.AnimateTo(stars_.Current() + 7, 0.6f);
  }
  void Write() {
    RedPointCenter& points = RedPointCenter::Instance();
    points.Set("menu.mailbox.friend", points.Get("menu.mailbox.friend") + 1);
  }
  void Keep(bool inChest) {
    GetItem("Root/Post/Chest")->SetScale(1);
    if (inChest) RedPointCenter::Instance().Set("menu.mailbox.friend", 0);
  }
  void LookIntoChest() {
    std::vector<TipBoxItemsController::TipBoxItemInfo> items;
    for (int i = 0; i < 14; ++i) items.push_back({.ItemId = i % 2 ? 101 : 102, .ItemCount = 5 * (i + 1)});
    TipBoxItemsController::ShowTip("In this chest", items, GetItem("Root/Post/Chest"),
                                   TipBoxItemsController::TipBoxItemDir::Down, {0, 44});
  }
  void Explain() { TipBoxController::ShowTip("Ring it, and somebody comes.", GetItem("Root/Post/Hint"), 0, 44); }

  Ref<CommonBubbleGroup01Controller> prize_;
  TransformBind<ScrollRectTable> places_{this, "Root/Places"};
  UINumberText coins_{this, "Root/Balance/Coins/CountText", "{0:N0}"};
  UIProgress stars_{this, "Root/Balance/Stars"};
};
REGISTER_WINDOW(WidgetsController, "Widgets");

}  // namespace larkmoor
