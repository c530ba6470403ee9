#include "game/ui/NoticeController.h"

#include "engine/types/Type.h"
#include "game/core/PopupTweens.h"

namespace larkmoor {

REGISTER_COMPONENT(NoticeController);

void NoticeController::OnWake() {
  ok_->onClick.Set(this, [this] { Answer(&NoticeUIData::OKCallback); });
  cancel_->onClick.Set(this, [this] { Answer(&NoticeUIData::CancelCallback); });
  SetData({});
}

void NoticeController::SetData(NoticeUIData data) {
  data_ = std::move(data);
  answered_ = false;
  desc_->SetTerm(data_.DescString);
  okText_->SetTerm(data_.OKButtonText);
  cancelText_->SetTerm(data_.CancelButtonText);
  cancel_->Object().SetActive(data_.HasCancelButton);
  close_->SetActive(data_.HasCloseButton);
}

void NoticeController::Answer(Callback<> NoticeUIData::*callback) {
  if (std::exchange(answered_, true)) return;
  CommonUtils::TweenClose(Find("Root"), {this, &NoticeController::Close}, true);
  (data_.*callback)();
}

// An answer may have asked the next question meanwhile.
void NoticeController::Close() {
  if (answered_) Object().Destroy();
}

}  // namespace larkmoor
