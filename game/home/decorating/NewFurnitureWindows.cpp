/*
 * Lists new furniture as icons in a row and sends them flying to their places when the player
 * collects them. Opening turns the ids into pairs of icon and place in shown_, Collect starts the
 * flights from these and leaves, and closing brings the main screen's controls back and passes on
 * the caller's callback. The back key collects as well, so it doesn't skip the flights.
 */
#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/rewards/flights/EffectManager.h"

namespace larkmoor {

// Shows furniture that has come for the player; when it closes, each piece flies to its place. Its arguments are the
// pieces' ids (std::vector<int>) and a callback for then. One template says "delivered", the other "unlocked".
class NewFurnitureController : public UIWindow {
  void PrivateAwake() override { BindClick("Root/CollectButton", {this, &NewFurnitureController::Collect}); }

  void OnOpenWindow(const OpenArgs& args) override {
    onClosed_ = args.Get<Callback<>>(1);
    UIMainGroupController::HideOtherUIForPopPanel(false);
    shown_.clear();
    row_->DestroyChildren();
    for (const int id : args.Get<std::vector<int>>(0)) {
      const TableRoom_Item* row = DataVisiter::Instance().GetItemConfig(id);
      // The id given is that of a table row; the row's itemId in turn leads to the place. A piece
      // without a row or a place is left out, and the others still show.
      RoomNode* node = row ? RoomManager::Instance().GetNode(DataVisiter::NodeIdOf(row->itemId)) : nullptr;
      if (!node) continue;
      const auto icon = Build("Home/UIDeliveryCell", row_.Get())->Find<Image>("Icon");
      icon->sprite = node->GetItem(row->itemId)->Icon();
      shown_.emplace_back(icon, node);
    }
  }

  void Collect() {
    // Looks the decorating screen up when a flight calls it, for the screen may be gone or not
    // there at all.
    const auto showBubbles = [] {
      if (const auto screen = UIDecorationMainController::I()) screen->UpdateBubbles();
    };
    for (const auto& [icon, node] : shown_) {
      if (!node->GetPlace()) continue;
      EffectManager::Instance().FlyObject(
          &icon->Object(),
          {.srcPos = icon->Object().WorldPosition(), .destPos = node->WorldPos(), .action = showBubbles});
    }
    Leave();
  }

  void OnCloseWindow(bool) override {
    UIMainGroupController::TryAnimShow(this);
    // The exchange takes the callback out of the window, so a later close can't run it a second
    // time.
    RoomManager::Instance().After(0, [then = std::exchange(onClosed_, {})] { then(); });
  }

  void OnAndroidBackDown() override { Collect(); }

  TransformBind<SceneObject> row_{this, "Root/Items"};
  std::vector<std::pair<Ref<Image>, RoomNode*>> shown_;
  Callback<> onClosed_;
};
REGISTER_WINDOW(NewFurnitureController, "Home/UIDeliveryPanel", std::vector{90001012, 90001033});
REGISTER_WINDOW(NewFurnitureController, "Home/UIUnlockPanel", std::vector{90001013});

}  // namespace larkmoor
