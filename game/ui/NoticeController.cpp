/*
 * Shows questions to the player one after another in a single kind of window. Ask puts a question
 * into the queue, whose OnUpdate opens the window as soon as no other notice is up and hands it
 * the data. A button goes through Answer, which tells the queue, closes the window and then calls
 * back. The queue switches its updates off when nothing is left.
 */
#include "game/ui/NoticeController.h"

#include <algorithm>
#include <deque>
#include <optional>

#include "game/core/EventDispatcher.h"
#include "game/core/events/UIEvents.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

const NoticeUIData Sample{
    .DescString = "UI_quit_game_tips_text", .OKButtonText = "UI_button_yes", .HasCancelButton = true};

Ref<NoticeController> Shown() {
  const auto notice = UIManager::Instance().GetOpenedWindowByPath<NoticeController>(NoticeController::Path);
  // A notice that is already closing doesn't count, so the next question needn't wait for it to
  // disappear.
  return notice && !notice->IsClosing() ? notice : nullptr;
}

// Lambdas never equal each other, so the words decide, and who is waiting for the answer.
bool SameQuestion(const NoticeUIData& a, const NoticeUIData& b) {
  const auto traits = [](const NoticeUIData& data) {
    return std::tie(data.DescString, data.OKButtonText, data.HasCancelButton, data.OKCallback.Owner());
  };
  // CancelCallback and the window type aren't compared: questions that differ only there count as
  // the same.
  return traits(a) == traits(b) && bool(a.OKCallback) == bool(b.OKCallback);
}

// With the back key locked and no close button, the player can only leave by answering.
bool MustBeAnswered(const NoticeUIData& data) { return data.IsLockSystemBack && !data.HasCloseButton; }

// Questions that wait for the one before them; urgent ones go first, and none is asked twice. One that the player can't
// dismiss comes back if another window has pushed it aside.
class NoticeQueue : public Manager<NoticeQueue> {
 public:
  void Add(NoticeUIData data, UIWindowType type) {
    const auto shown = Shown();
    if (shown && SameQuestion(shown->Data(), data)) return;
    if (unanswered_ && SameQuestion(unanswered_->data, data)) return;
    if (std::ranges::any_of(waiting_, [&](const Question& other) { return SameQuestion(other.data, data); })) return;
    const auto isUsual = [](const Question& other) { return !other.data.IsHighSortingOrder; };
    // An urgent question goes behind the urgent ones already waiting and before the first usual
    // one, so urgent ones keep their order.
    const auto place = data.IsHighSortingOrder ? std::ranges::find_if(waiting_, isUsual) : waiting_.end();
    waiting_.insert(place, {std::move(data), type});
    SetEnabled(true);
    // Tries at once, so that with no notice up the question doesn't wait for the next frame.
    OnUpdate();
  }
  void Answered() { unanswered_.reset(); }
  void OnWake() override { EventDispatcher::Instance().AddEventListener(Events::OnResetUI, this, &NoticeQueue::Clear); }
  void OnUpdate() override {
    if (waiting_.empty() && !unanswered_) return SetEnabled(false);
    if (Shown()) return;
    // No notice is up, yet Answered was never called, so the window went away without an answer.
    // The question returns to the very front, even before urgent ones.
    if (unanswered_) waiting_.push_front(*std::exchange(unanswered_, std::nullopt));
    const auto [data, type] = std::move(waiting_.front());
    waiting_.pop_front();
    const auto notice = UIManager::Instance().OpenWindow<NoticeController>(NoticeController::Path, type);
    if (!notice) return;
    notice->SetData(data);
    if (MustBeAnswered(data)) unanswered_ = {data, type};
  }

 private:
  // A reset of the UI drops the questions that may be dismissed. Those that must be answered stay,
  // and so does unanswered_, which OnUpdate then asks again.
  void Clear() {
    std::erase_if(waiting_, [](const Question& question) { return !MustBeAnswered(question.data); });
  }

  struct Question {
    NoticeUIData data;
    UIWindowType type;
  };
  std::deque<Question> waiting_;
  std::optional<Question> unanswered_;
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
  // Remembers that there was a callback to begin with. OnUpdate closes the window once that
  // callback is empty, but must not close a notice that never had one.
  awaited_ = data_.HasCancelButton && !data_.IsLockSystemBack && data_.OKCallback;
  if (data_.IsHighSortingOrder) UIRoot::Instance().SetCanvasOrder(*this, UIWindowLayer::HighDialog);
  Dress(*this);
  desc_->SetTerm(data_.DescString);
  okText_->SetTerm(data_.OKButtonText);
  cancelText_->SetTerm(data_.CancelButtonText);
  cancel_->Object().SetActive(data_.HasCancelButton);
  close_->Object().SetActive(data_.HasCloseButton);
}

void NoticeController::OnUpdate() {
  if (awaited_ && !data_.OKCallback && !IsClosing()) Leave();
}

// Leaving by the back key calls neither callback, not even the one for cancel.
void NoticeController::OnAndroidBackDown() {
  if (data_.IsLockSystemBack) return;
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  Leave();
}

// The answer may ask the next question.
void NoticeController::Answer(Callback<> NoticeUIData::*callback) {
  if (IsClosing()) return;
  // Copied, because the window that holds data_ is closed before the call.
  const Callback<> answer = data_.*callback;
  // Must come before closing, or the queue would take the question for one pushed aside and ask it
  // again.
  NoticeQueue::Instance().Answered();
  CloseWindowWithinUIMgrNew(true, !data_.NoTweenClose);
  answer();
}

}  // namespace larkmoor
