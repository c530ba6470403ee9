/*
 * Builds a bubble from a template, fills in its title and one cell for each reward, and attaches
 * the component that can show it again for a moment. MakeTip starts no countdown; only Show does.
 */
#include "game/ui/CommonBubbleGroup01Controller.h"

#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/TransformBind.h"
#include "game/ui/ItemText.h"

namespace larkmoor {

Ref<CommonBubbleGroup01Controller> CommonBubbleGroup01Controller::MakeTip(std::string title,
                                                                          const std::vector<int>& ids,
                                                                          const std::vector<int>& counts,
                                                                          const Ref<SceneObject>& parent) {
  const auto bubble = Build("VexloUI/TipBox/CommonBubbleGroup01", parent.Get());
  if (!bubble) return {};
  PartOf<Text>(*bubble, "TitleText")->SetTerm(std::move(title));
  const auto cell = bubble->Need("Rewards/RewardCell");
  // The shorter list sets the number of cells: three ids with two counts give two. The template's
  // own cell takes the first reward, and the others are copies of it.
  for (size_t i = 0; i < std::min(ids.size(), counts.size()); ++i) {
    const auto reward = i == 0 ? cell : Copy(*cell, cell->Parent().Get());
    CommonUtils::SetRewardIconAndCountAuto(PartOf<Image>(*reward, "IconImage"), ids[i], counts[i],
                                           PartOf<Text>(*reward, "CountText"));
    // Replaces the text just set, so that items that last show count times duration. Ids below 0
    // have no item and keep the first text.
    if (ids[i] >= 0) PartOf<Text>(*reward, "CountText")->SetText(CommonUtils::GetItemText(ids[i], counts[i]));
  }
  if (ids.empty() || counts.empty()) cell->SetActive(false);
  return bubble->Add<CommonBubbleGroup01Controller>();
}

void CommonBubbleGroup01Controller::Show() {
  Object().SetActive(true);
  // A repeated call starts the 1.5 seconds anew; otherwise the earlier countdown would hide the
  // bubble too soon.
  Cancel("hide");
  Repeat("hide", 1.5, 0, [this] { Object().SetActive(false); });
}

}  // namespace larkmoor
