#pragma once
#include <string>

#include "game/core/TransformBind.h"

namespace larkmoor {

class RoomNode;

// The round button over a place. It shows what the place is for and what it waits for: an order, its price, or the
// player's choice. In the preview of the whole room it shows how far the place has come.
class UIBubble : public Component {
 public:
  static constexpr Color StarTextColor_On = Color::Hex(0x5a3426ff), StarTextColor_Off = Color::Hex(0xd8402fff);
  static constexpr float Diameter = 124;  // with its marks

  void Init(RoomNode& node, Callback<RoomNode&, const std::string& /*itemId*/> onTap);
  RoomNode& Node() const { return *node_; }
  void UpdateStatus(bool preview);

  void onClick() { onClickItem({}); }
  void onClickItem(const std::string& itemId) { onTap_(*node_, itemId); }  // opens the place with that choice on trial

  void SetGuideRootStatus(bool on) { arrow_->SetActive(on); }
  bool IsShowingGuide() const { return arrow_->ActiveSelf(); }
  Ref<SceneObject> StarTransform() const { return Find("PlaceBg_Rectangle/BorderBG/Star"); }  // events replace it

 private:
  TransformBind<SceneObject> face_{this, "PlaceBg_Rectangle"}, arrow_{this, "PlaceBg_Rectangle/MergeGuideArrow"};
  RoomNode* node_ = nullptr;
  Callback<RoomNode&, const std::string&> onTap_;
};

}  // namespace larkmoor
