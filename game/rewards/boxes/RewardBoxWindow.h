#pragma once
#include <vector>

#include "game/rewards/Rewards.h"
#include "game/rewards/Underway.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// What all chests and gift boxes do: drop in, shake, burst open in light and deal a card for each reward; at a tap the
// rewards fly off and the window closes. It only shows: see Rewards. A kind of its own says how it looks, and is
// queued:
//
//   RewardBoxQueue::Instance().Add(granted, RewardBoxWindow::OpenerOf<MyBox>(GiftBoxType::Blue), then);
class RewardBoxWindow : public UIWindow {
 public:
  template <class Window, class Type>
  static auto OpenerOf(Type type) {
    return [type](const Rewards::Items& items) -> Ref<RewardBoxWindow> {
      return UIManager::Instance().OpenWindowNew<Window>(UIWindowType::PopupTip, false, {}, {items, type});
    };
  }

  RewardBoard board = RewardBoard::Main;  // that has got the merge items

  Ref<SceneObject> GetRectByItemID(int itemId) const;  // its first card, once that is dealt
  void OnClickClose();                                 // nothing until all cards lie there, and only once

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) override;  // the items, and the type of box
  void OnAndroidBackDown() override { OnClickClose(); }

 protected:
  struct Look {
    std::string_view shape;  // "chest" or "gift": a part of the template's box, and a state of its clip
    std::string_view color;  // of its sprites
    Color light;
  };
  static Look LookOf(ChestType chest);
  static Look LookOf(GiftBoxType box);

  virtual Look Dress(int type) const = 0;
  virtual void OnReady() {}  // a tap would collect now
  virtual void OnCollect() {}

  bool IsReady() const { return ready_; }
  void AddToCards(const Rewards::Items& more);  // that has been granted since

 private:
  struct Card {
    ItemData item;
    Ref<SceneObject> object;
  };
  Routine Play(Look look);
  void Deal(Card& card, int index);

  TransformBind<SceneObject> cardsPlace_{this, "RewardGroup"}, mouth_{this, "Stage/Box/Mouth"};
  TransformBind<SceneObject> title_{this, "TitleGroup"}, prompt_{this, "Prompt"};
  std::vector<Card> cards_;
  std::vector<Underway> underway_;
  bool ready_ = false;
};

}  // namespace larkmoor
