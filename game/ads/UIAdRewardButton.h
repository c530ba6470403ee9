#pragma once

#include <functional>

#include "engine/ui/Button.h"
#include "game/ads/AdLogicManager.h"

namespace larkmoor {

// Not open yet: a button that pays with a video. It only follows the rules for adverts, which never have one.
class UIAdRewardButton : public Component {
 public:
  enum class ButtonStyle { Disable = 1 };

  // May be called again, for another placement. Each `onClick` is followed by exactly one `onResult`.
  static Ref<UIAdRewardButton> Create(eAdReward pos, ButtonStyle, const Ref<SceneObject>& object,
                                      Callback<bool /*watched*/> onResult, std::function<bool()> check = {},
                                      Callback<> onClick = {}) {
    const auto self = object->GetOrAdd<UIAdRewardButton>();
    const auto button = object->Get<Button>();
    const auto mayPlay = [=] { return (!check || check()) && AdLogicManager::Instance().ShouldShowRV(pos, false); };
    button->onClick.Set([=] {
      if (!mayPlay()) return;
      onClick();
      if (!AdLogicManager::Instance().TryShowRewardedVideo(pos, onResult)) onResult(false);
    });
    button->SetInteractable(mayPlay());
    self->Cancel("gate");
    self->Repeat("gate", 1, 1, [=] { button->SetInteractable(mayPlay()); });
    return self;
  }
};

}  // namespace larkmoor
