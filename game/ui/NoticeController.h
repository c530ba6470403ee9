#pragma once
#include "engine/types/Record.h"
#include "engine/ui/Button.h"
#include "game/core/LocalizeTextLabel.h"
#include "game/core/TransformBind.h"
#include "game/ui/NoticeUIData.h"

namespace larkmoor {

// The common dialog: a sentence and one or two buttons. Open it by CommonUtils::OpenCommonConfirmWindow.
class NoticeController : public Component {
 public:
  RECORD(NoticeController)

  void SetData(NoticeUIData data);

  void OnWake() override;

 private:
  void Answer(Callback<> NoticeUIData::*callback);
  void Close();

  TransformBind<LocalizeTextLabel> desc_{this, "Root/MiddleGroup/Title"};
  TransformBind<Button> ok_{this, "Root/MiddleGroup/ButtonGroup/YesButton"};
  TransformBind<LocalizeTextLabel> okText_{this, "Root/MiddleGroup/ButtonGroup/YesButton/Text"};
  TransformBind<Button> cancel_{this, "Root/MiddleGroup/ButtonGroup/NoButton"};
  TransformBind<LocalizeTextLabel> cancelText_{this, "Root/MiddleGroup/ButtonGroup/NoButton/Text"};
  TransformBind<SceneObject> close_{this, "Root/BGGroup/CloseButton"};
  NoticeUIData data_;
  bool answered_ = false;
};

}  // namespace larkmoor
