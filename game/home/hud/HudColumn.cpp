#include "game/home/hud/HudColumn.h"

#include <algorithm>

#include "engine/types/Type.h"
#include "engine/ui/ScrollView.h"

namespace larkmoor {

REGISTER_COMPONENT(HudColumn);

void HudColumn::OnLateUpdate() {
  const auto view = Get<ScrollView>();
  const bool scrolls = view->Hidden().y > 1;
  ShowArrow("UpImage", scrolls && view->Position().y < 0.99f, true);
  ShowArrow("DownImage", scrolls && view->Position().y > 0.01f, false);
}

// A button is seen for as long as its middle is.
void HudColumn::ShowArrow(const char* name, bool further, bool above) {
  const auto arrow = Find(name);
  arrow->SetActive(further);
  if (!further) return;
  const Rect seen = Object().LocalRect();
  const auto waitsThere = [&](const Ref<SceneObject>& button) {
    const float middle = Object().WorldToLocal(button->WorldPosition()).y;
    return button->Need("Root/Badge")->Active() && (above ? middle > seen.Top() : middle < seen.y);
  };
  arrow->Need("Badge")->SetActive(std::ranges::any_of(Find("Viewport/Content")->Children(), waitsThere));
}

}  // namespace larkmoor
