#include "game/ui/NoticeController.h"

#include <algorithm>
#include <deque>

#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

const NoticeUIData Sample{.DescString = "UI_quit_game_tips_text", .HasCancelButton = true};

Ref<NoticeController> Shown() {
  const auto notice = UIManager::Instance().GetOpenedWindowByPath<NoticeController>(NoticeController::Path);
  return notice && !notice->IsClosing() ? notice : nullptr;
}

// Lambdas never equal each other, so the words decide, and who is waiting for the answer.
bool SameQuestion(const NoticeUIData& a, const NoticeUIData& b) {
  const auto traits = [](const NoticeUIData& data) {
    return std::tie(data.DescString, data.OKButtonText, data.HasCancelButton, data.OKCallback.Owner());
  };
  return traits(a) == traits(b) && bool(a.OKCallback) == bool(b.OKCallback);
}

// Questions that wait for the one before them; urgent ones go first, and none is asked twice.
class NoticeQueue : public Manager<NoticeQueue> {
 public:
  void Add(NoticeUIData data, UIWindowType type) {
    const auto shown = Shown();
    if (shown && SameQuestion(shown->Data(), data)) return;
    if (std::ranges::any_of(waiting_, [&](const Question& other) { return SameQuestion(other.data, data); })) return;
    const auto isUsual = [](const Question& other) { return !other.data.IsHighSortingOrder; };
    const auto place = data.IsHighSortingOrder ? std::ranges::find_if(waiting_, isUsual) : waiting_.end();
    waiting_.insert(place, {std::move(data), type});
    SetEnabled(true);
    OnUpdate();
  }
  void OnWake() override { EventDispatcher::Instance().AddEventListener(Events::OnResetUI, this, &NoticeQueue::Clear); }
  void OnUpdate() override {
    if (waiting_.empty()) return SetEnabled(false);
    if (Shown()) return;
    const auto [data, type] = std::move(waiting_.front());
    waiting_.pop_front();
    const auto notice = UIManager::Instance().OpenWindow<NoticeController>(NoticeController::Path, type);
    if (notice) notice->SetData(data);
  }

 private:
  void Clear() { waiting_.clear(); }

  struct Question {
    NoticeUIData data;
    UIWindowType type;
  };
  std::deque<Question> waiting_;
};

}  // namespace

REGISTER_WINDOW(NoticeController, NoticeController::Path, [](NoticeController& notice) { notice.SetData(Sample); });

void NoticeController::Ask(NoticeUIData data, UIWindowType type) { NoticeQueue::Instance().Add(std::move(data), type); }

bool NoticeController::IsLockSystemBack() {
  const auto notice = Shown();
  return notice && notice->data_.IsLockSystemBack;
}

void NoticeController::PrivateAwake() {
  ok_->onClick.Set(this, [this] { Answer(&NoticeUIData::OKCallback); });
  cancel_->onClick.Set(this, [this] { Answer(&NoticeUIData::CancelCallback); });
  close_->onClick.Set(this, &NoticeController::Leave);
}

void NoticeController::SetData(NoticeUIData data) {
  data_ = std::move(data);
  if (data_.IsHighSortingOrder) UIRoot::Instance().SetCanvasOrder(*this, UIWindowLayer::HighDialog);
  Dress(*this);
  desc_->SetTerm(data_.DescString);
  okText_->SetTerm(data_.OKButtonText);
  cancelText_->SetTerm(data_.CancelButtonText);
  cancel_->Object().SetActive(data_.HasCancelButton);
  close_->Object().SetActive(data_.HasCloseButton);
}

void NoticeController::OnAndroidBackDown() {
  if (!data_.IsLockSystemBack) Leave();
}

// The answer may ask the next question.
void NoticeController::Answer(Callback<> NoticeUIData::*callback) {
  if (IsClosing()) return;
  const Callback<> answer = data_.*callback;
  CloseWindowWithinUIMgrNew(true, !data_.NoTweenClose);
  answer();
}

}  // namespace larkmoor
