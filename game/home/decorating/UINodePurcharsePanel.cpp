#include "game/home/decorating/UINodePurcharsePanel.h"

#include <cmath>

#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/home/rooms/RoomNode.h"
#include "game/ui/UIRoot.h"
#include "game/wallet/UserData.h"

namespace larkmoor {

BubbleLabelInfo::BubbleLabelInfo(Vec2 point, Vec2 areaSize) {
  const bool onAxis = point.x == 0 || point.y == 0;
  const bool left = !onAxis && point.x < 0, top = !onAxis && point.y > 0;
  BubbleArea = top ? (left ? Area::LeftTop : Area::RightTop) : (left ? Area::LeftBottom : Area::RightBottom);
  CornerPos = areaSize * Vec2{left ? -0.5f : 0.5f, top ? 0.5f : -0.5f};
  const Vec2 away = point == CornerPos ? CornerPos * -1 : point - CornerPos;
  LabelPos = away * (L / away.Length());
  Angle = std::fmod(std::atan2(away.x, -away.y) * 180 / Pi + 360, 360.f);
}

Ref<UINodePurcharsePanel> UINodePurcharsePanel::Show(SceneObject& area, RoomNode& node, Callback<> onBuy) {
  const auto root = Build("Home/UINodePurchase", &area);
  if (!root) return {};
  const auto panel = root->Add<UINodePurcharsePanel>();
  root->SetWorldPosition(node.WorldPos());

  const auto buy = root->Find("BuyButton");
  buy->Find<Image>("Icon")->sprite = UserData::GetResourceIcon(node.Price().id);
  buy->Find<Text>("Text")->SetText(std::to_string(node.Price().count));
  buy->SetPosition(BubbleLabelInfo(root->LocalPosition(), area.Size()).LabelPos);
  UIRoot::Instance().FitUIPos(buy);

  root->Find<Button>("TargetFrame")->onClick.Set(panel.Get(), [root] { root->Destroy(); });
  buy->Get<Button>()->onClick.Set(panel.Get(), [root, onBuy] {
    root->Destroy();
    onBuy();
  });
  return panel;
}

Vec2 UINodePurcharsePanel::GetSelectUIFlagPos() const {
  constexpr float NearLeftEdge = 0.2f;
  constexpr Vec2 Aside{215, 220}, Straight{0, 250};
  const Vec2 at = Object().LocalPosition();
  const float across = at.x / Object().Parent()->Size().x + 0.5f;
  const Vec2 way = across < NearLeftEdge || at.x > 0 ? Aside : Straight;
  return Object().ToWorld().Apply(way * Vec2{at.x > 0 ? -1.f : 1.f, at.y > 0 ? -1.f : 1.f});
}

}  // namespace larkmoor
