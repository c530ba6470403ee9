#pragma once
#include "engine/ui/Button.h"
#include "game/core/LocalizeTextLabel.h"
#include "game/core/Registry.h"
#include "game/ui/NoticeUIData.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The common dialog: a sentence and one or two buttons. Ask by CommonUtils::OpenCommonConfirmWindow.
class NoticeController : public UIWindow {
 public:
  static constexpr char Path[] = "VexloUI/Common/Notice";
  // Shows the question, after those that haven't been answered yet.
  static void Ask(NoticeUIData data, UIWindowType type);
  static bool IsLockSystemBack();
  static inline constinit Hook<void(const UIWindow&)> Dress;  // for the season of the map where the player is

  void SetData(NoticeUIData data);
  const NoticeUIData& Data() const { return data_; }

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Dialog; }
  void OnAndroidBackDown() override;
  void OnUpdate() override;

 private:
  void Answer(Callback<> NoticeUIData::*callback);

  TransformBind<LocalizeTextLabel> desc_{this, "Root/MiddleGroup/Title"};
  TransformBind<Button> ok_{this, "Root/MiddleGroup/ButtonGroup/YesButton"};
  TransformBind<LocalizeTextLabel> okText_{this, "Root/MiddleGroup/ButtonGroup/YesButton/Text"};
  TransformBind<Button> cancel_{this, "Root/MiddleGroup/ButtonGroup/NoButton"};
  TransformBind<LocalizeTextLabel> cancelText_{this, "Root/MiddleGroup/ButtonGroup/NoButton/Text"};
  TransformBind<Button> close_{this, "Root/BGGroup/CloseButton"};
  NoticeUIData data_;
  bool awaited_ = false;  // by somebody who may go meanwhile, and the question with them
};

}  // namespace larkmoor
