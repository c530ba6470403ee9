/*
 * Draws the bubble of one place: its icon, its price and the marks for its state. Init ties it to
 * the place and sets what stays the same, and UpdateStatus switches the rest, so it has to be
 * called again when the place, the orders or the wallet change.
 */
#include "game/home/decorating/UIBubble.h"

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/Room.h"
#include "game/merge/orders/TaskManager.h"
#include "game/wallet/UserData.h"

namespace larkmoor {

void UIBubble::Init(RoomNode& node, Callback<RoomNode&, const std::string&> onTap) {
  node_ = &node;
  onTap_ = std::move(onTap);
  // The id is added to the name that the object already has, so a second Init would add it twice.
  Object().SetName(Format("{0}_{1}", Object().Name(), node.Id()));
  face_->Get<Button>()->onClick.Set(this, &UIBubble::onClick);
  if (const auto* type = DataVisiter::Instance().GetTableItemType(node.Config().Nod_Type_ItemType)) {
    face_->Find<Image>("PlaceIcon")->sprite = ConfigSprite(type->Item_RoomRes);
  } else {
    // The bubble still works then, with the icon from its template.
    Log::Warning(Format("place {0} is of a kind that has no row", node.Id()));
  }
  if (const SpritePtr currency = UserData::GetResourceIcon(node.Price().id))
    StarTransform()->Get<Image>()->sprite = currency;
  MethodInjector::I().ExReplaceBoardStar([](Ref<SceneObject>) {}, StarTransform());
}

void UIBubble::UpdateStatus(bool preview) {
  const NodeStatus status = node_->Status();
  const Room& room = node_->GetRoom();
  // The comparisons here and for finished rely on the order of NodeStatus, where what comes before
  // Own isn't the player's yet. A room that needs cleaning locks all its places in a preview.
  const bool locked = preview && (status < NodeStatus::Own || room.NeedClean());
  const bool waits = !preview && status == NodeStatus::Unlock;
  const bool byOrder = Decorating::IsEarnedByOrder(*node_), affordable = Decorating::CanAffordNode(*node_);
  const bool finished = preview && status > NodeStatus::Own && node_->PreviewGreen();
  const bool special = MethodInjector::I().ExCantShowSpecialBubbles([](int) { return false; }, node_->Id());

  // Each part is set on or off every time, so nothing lingers from the state before. A place that
  // waits shows either its order or its price, and Order/Ready only when that order can be
  // completed. Unfinished is what a preview shows when neither of the other two marks applies.
  const std::pair<const char*, bool> parts[] = {
      {"Background_Sakura", special},
      {"Background_True", node_->Config().isExhibitionCup},
      {"UnSelect", !preview && status == NodeStatus::Own && !room.IsExhibitionRoom()},
      {"Order", waits && byOrder},
      {"Order/Ready", waits && byOrder && TaskManager::Instance().IsCanCompleteByNode(node_->Id())},
      {"BorderBG", waits && !byOrder},
      {"Locked", locked},
      {"Finished", finished},
      {"Unfinished", preview && !locked && !finished},
      {"RedPoint", node_->HaveRedPointItem()},
  };
  for (const auto& [path, shown] : parts) face_->Find(path)->SetActive(shown);
  face_->Find<Image>("PlaceIcon")->material = locked ? Material::Grey : Material::Normal;
  // A locked bubble takes no taps, which happens in a preview alone.
  face_->Get<Button>()->SetInteractable(!locked);
  // Written even while BorderBG is hidden; the colour tells whether the player can pay.
  const auto price = face_->Find<Text>("BorderBG/Text");
  price->SetText(std::to_string(node_->Price().count));
  price->color = affordable ? StarTextColor_On : StarTextColor_Off;
}

}  // namespace larkmoor
