/*
 * Works out the scroll position at which an item lies in the middle of the view, and jumps or
 * glides there. Both first kill the glide under way, which would otherwise pull the view off
 * again.
 */
#include "game/ui/lists/ScrollRectNavigation.h"

#include "engine/types/Type.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"

namespace larkmoor {

REGISTER_COMPONENT(ScrollRectNavigation);

Vec2 ScrollRectNavigation::PositionFor(const SceneObject& item) const {
  const auto view = Get<ScrollView>();
  const auto port = view->content->Parent();
  const Vec2 away = port->WorldToLocal(item.WorldBounds().Centre()) - port->LocalRect().Centre();
  Vec2 position = view->Position();
  for (const Axis axis : {Axis::X, Axis::Y}) {
    // Position runs from 0 to 1 over the hidden length: with 400 hidden, an item 100 from the
    // middle changes it by 0.25. With nothing hidden there is nowhere to go, and no division by
    // zero.
    const float hidden = Along(view->Hidden(), axis);
    if (hidden > 0) Along(position, axis) = std::clamp(Along(position, axis) + Along(away, axis) / hidden, 0.f, 1.f);
  }
  return position;
}

void ScrollRectNavigation::FocusOnItem(const SceneObject& item) {
  move_.Kill();
  Get<ScrollView>()->SetPosition(PositionFor(item));
}

void ScrollRectNavigation::ScrollToItem(const SceneObject& item, float seconds) {
  move_.Kill();
  move_ = ScrollTo(Get<ScrollView>(), PositionFor(item), seconds);
}

}  // namespace larkmoor
