#include "game/home/decorating/BubbleNotes.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/MethodInjector.h"
#include "game/home/rooms/RoomNode.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

struct LackLook {
  ActivityStatus style;
  Color paper;
};
constexpr LackLook LackLooks[] = {
    {ActivityStatus::SummerActivity, Color::Hex(0xffffffff)},
    {ActivityStatus::Valentine2022Activity, Color::Hex(0xffd6e2ff)},
};

Ref<SceneObject> lackPanel, tip;

// On that side of the bubble which faces the middle of the screen, and in front of all other bubbles.
Ref<SceneObject> Hang(std::string_view note, SceneObject& bubble) {
  const auto hung = Build(note, &bubble);
  if (!hung) return {};
  const Vec2 at = bubble.LocalPosition(), reach = (hung->Size() + Vec2{0, UIBubble::Diameter}) / 2;
  hung->SetPosition({at.x > 0 ? -reach.x / 2 : reach.x / 2, at.y > 0 ? -reach.y : reach.y});
  bubble.SetLastSibling();
  return hung;
}

Lack UsualLack(const ItemData& price) { return {price.count - UserData::Instance().GetRes(price.id)}; }

}  // namespace

bool LackBuyPanel::TryShow(UIBubble& bubble, Callback<> onBuy) {
  Hide();
  const MethodInjector& steps = MethodInjector::I();
  const auto look = std::ranges::find(LackLooks, steps.CurActivityStatus, &LackLook::style);
  if (look == std::end(LackLooks) || Decorating::CanAffordNode(bubble.Node())) return false;
  lackPanel = Hang("Home/UIRoomBubble", bubble.Object());
  if (!lackPanel) return false;

  const Lack lack = steps.ExLackCoinAmount(UsualLack, bubble.Node().Price());
  lackPanel->Get<Image>()->color = look->paper;
  lackPanel->Find<Image>("Content/Icon")->sprite = bubble.StarTransform()->Get<Image>()->sprite;
  lackPanel->Find<Text>("Content/Count")->SetText(std::to_string(lack.amount));
  lackPanel->Find<Text>("Button/Text")
      ->SetText(lack.diamonds > 0 ? Format("{0} {1}", UserData::IconInText(ResourceId::Diamond), lack.diamonds)
                                  : Localized("UI_decorate_get_more"));
  lackPanel->Find<Button>("Button")->onClick.Set(&bubble, [onBuy] {
    Hide();
    onBuy();
  });
  return true;
}

void LackBuyPanel::Hide() { SceneObject::Destroy(std::exchange(lackPanel, {})); }

void LackBuyPanel::HideIfAffordable() {
  if (lackPanel && Decorating::CanAffordNode(lackPanel->Parent()->Get<UIBubble>()->Node())) Hide();
}

void DecorationTip::PutAt(const Ref<UIBubble>& bubble) {
  const bool wanted = ShouldShowDecoTip && bubble;
  if (wanted && tip && tip->Parent()->Get<UIBubble>() == bubble) return;
  SceneObject::Destroy(std::exchange(tip, {}));
  if (wanted) tip = Hang("Home/DecorateTip", bubble->Object());
}

}  // namespace larkmoor
