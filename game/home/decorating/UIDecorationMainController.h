#pragma once
#include <string>

#include "game/config/ResourceId.h"
#include "game/home/rooms/Decorating.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class ChoicePanel;
class NodeBubbles;
class UIBubble;
class UIItemGroup;

// What the screen is busy with. Bubbles show and take taps in Waiting and Preview, furniture is chosen in Decorating.
enum class DecoStatus { Unknown, NeedClean, Waiting, Decorating, ItemAniPlaying, Preview, EffectFlying, OnDialogue };

// Lies over the shown room, from its entry until it is left: the broom, the bubbles, the strip of furniture. The rules
// are in Decorating.h; this shows what they did.
class UIDecorationMainController : public UIWindow {
 public:
  static Ref<UIDecorationMainController> I();  // none unless it is open
  static DecoStatus CurrentStatus();
  DecoStatus Status() const { return status_; }

  // --- Bubbles
  void UpdateBubbles();  // and the broom; does nothing while it is busy, for all that it does ends with this
  void ShowAllBubbles(bool show);
  Ref<UIBubble> GetBubble(int nodeId) const;
  void OnClickBubbleByNode(int nodeId);
  void EnterPreviewMode();  // a bubble on every place
  void ExitPreviewMode();

  // --- The broom
  Ref<SceneObject> CleanBtn() const { return broom_.Get(); }
  void OnClickCleanBtn();  // cleans, or shows the order that has to be done for it
  void ExecuteCleanImmediately();

  // --- Paying for a place. The rooms of events have their own currency, and their own counter for it.
  void ClickToBuyNode(RoomNode& node);
  void SetCurrencyTrans(Ref<SceneObject> icon) { currencyIcon_ = std::move(icon); }
  void SetCurrencyTypeForEffectFly(int resourceId) { currency_ = resourceId; }

  // --- Choosing
  void ToDecorationSelectProcedure(RoomNode& node, const std::string& itemId = {}, bool onBuy = false);
  Ref<UIItemGroup> SelectPanel() const { return strip_; }
  void Take(RoomItem& item, Decorating::Payment payment);  // if it is too dear, the choosing goes on
  void CancelSelection();
  void BackToMainUIState();

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override;
  void AddEventListener() override;
  void OnOpenWindow(const OpenArgs&) override;
  void OnCloseWindow(bool destroy) override;
  void OnAndroidBackDown() override { CancelSelection(); }

 private:
  bool IsIdle() const;
  void BeBusy(DecoStatus status);
  void Settle();
  void OnBubbleClick(RoomNode& node, const std::string& itemId);
  void OnRoomTap(Vec2 worldPoint);
  void OpenOrders(int nodeId, bool withGuide);
  void ShowBroom();
  void OnCleanOver();

  ChoicePanel* Panel() const;
  void ShowBalances();
  void OnBackFromStore();
  void StopChoosing();
  void OfferMore(const RoomItem& item);
  void BuyNode(RoomNode& node);
  void OfferStars(RoomNode& node);
  Routine ShowPaid(RoomNode* node);
  Routine ShowTaken(RoomItem* item, RoomItem* former, Decorating::Taken taken, bool byVideo);
  Routine FlyExperience(int experience, Vec2 from);

  TransformBind<SceneObject> broom_{this, "Root/CleanButton"};
  Ref<NodeBubbles> bubbles_;
  Ref<UIItemGroup> strip_;
  Room* room_ = nullptr;
  RoomNode* selectedNode_ = nullptr;  // while its furniture is being chosen
  DecoStatus status_ = DecoStatus::Unknown;
  Ref<SceneObject> currencyIcon_;
  int currency_ = ResourceId::Star;
};

}  // namespace larkmoor
