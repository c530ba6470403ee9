/*
 * Shows a row of day cells and a progress bar for today's dish, and hands out its prize. Opening
 * builds the cells, then ShowDays sets their state and ShowProgress fills the bar from the amount
 * last seen. If a prize is due, Serve plays the dish's entrance and then claims it. While that
 * goes on, serving_ blocks closing, starting a level and the redraw each second, so that nothing
 * cuts the sequence short.
 */
#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/frame/EventWindow.h"
#include "game/events/level_rush/LevelRushActivityModel.h"
#include "game/events/level_rush/LevelRushTables.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

LevelRushActivityModel& Rush() { return LevelRushActivityModel::Instance(); }

enum class Look { Locked, Today, Done, Missed };

// The order of the tests decides. With today = 2, day 3 is Locked; day 1 is Done if it was paid,
// else Missed; day 2 is Today until it is paid or its time runs out unfilled.
Look LookOf(const LevelRushTask& task, int today) {
  if (task.Day() > today) return Look::Locked;
  if (task.IsGetReward()) return Look::Done;
  return task.Day() < today || task.TimeOut() ? Look::Missed : Look::Today;
}

void ShowPrize(const LevelRushTask& task, const Ref<SceneObject>& box) {
  std::vector<TipBoxItemsController::TipBoxItemInfo> items;
  for (const auto [id, count] : task.Prize()) items.push_back({id, count});
  TipBoxItemsController::ShowTip("UI_event_LevelRush_taskbonus", items, box);
}

// A day's dish, as it stands.
void ShowDay(SceneObject& cell, const LevelRushTask& task, int today) {
  const Look look = LookOf(task, today);
  cell.Need("Today")->SetActive(task.Day() == today);
  cell.Need("Lock")->SetActive(look == Look::Locked);
  cell.Need("Done")->SetActive(look == Look::Done);
  cell.Need("Dish")->SetActive(look == Look::Done);
  cell.Need("RewardBox")->SetActive(look == Look::Locked || look == Look::Today);
  cell.Find<Text>("Name")->SetText(look == Look::Missed ? Localized("UI_button_undone")
                                                        : Localized(task.row->FlowerName));
  // Only an unfilled dish of today shows its time left. Once it is full, or on another day, the
  // cell shows the day's number, counted from 1.
  cell.Find<Text>("Day")->SetText(look == Look::Today && !task.IsFull()
                                      ? CommonUtils::FormatLongToTimeStr(task.TimeLeft())
                                      : Localized("UI_event_LevelRush_taskorder", task.Day() + 1));
}

}  // namespace

// The days with their dishes, and what today's one still takes. One that is ready is served as the window opens.
class LevelRushController : public EventWindow {
 public:
  void OnUpdate() override {
    EventWindow::OnUpdate();
    const int64_t second = Activity::Now() / Activity::Second;
    // Redraws once a second, not once a frame, which is enough for the countdown. second_ is
    // updated even while serving_ holds the redraw back.
    if (std::exchange(second_, second) != second && !serving_) ShowDays();
  }

 private:
  int64_t TimeLeft() const override { return Rush().GetActivityLeftTime(); }

  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &LevelRushController::OnAndroidBackDown});
    BindClick("Root/StartButton", [this] {
      if (serving_) return;
      LevelObjWindow::TryOpen(UIWindowType::Fixed);
      Leave();
    });
  }

  void AddEventListener() override {
    EventDispatcher::Instance().AddEventListener(Events::HOTEL_LEVELRUSH_NEXTDAY, this, [this] {
      ShowDays();
      ShowProgress();
    });
  }

  void OnOpenWindow(const OpenArgs&) override {
    for (int day = 0; const auto task = Rush().GetDataByDay(day); ++day) {
      const auto cell = Build("EventLevelRush/" + task->row->Flower, days_->content);
      // A dish whose template can't be built is left out. The other cells keep their right
      // numbers, because CellOf finds them by name and not by position.
      if (!cell) continue;
      cell->SetName(Format("Day{0}", day + 1));
      const auto lock = cell->Find<Animator>("Lock");
      lock->Get<Button>()->onClick.Set([lock] { lock->Play("shake"); });
      const auto box = cell->Need("RewardBox");
      // A task is good for the moment only, so the handler keeps the day and asks for the task
      // again at each tap.
      box->Get<Button>()->onClick.Set(this, [day, box] { ShowPrize(*Rush().GetDataByDay(day), box); });
    }
    ShowDays();
    ShowProgress();
    // Scrolls to today's share of the way: day index 2 of 5 days gives 2 / 4 = 0.5. The max keeps
    // a single day from dividing by zero.
    if (const auto today = Rush().GetCurTask())  // if there are more than fit in
      days_->SetHorizontal(float(today->Day()) / float(std::max(Rush().ActivityDays() - 1, 1)));
  }

  Ref<SceneObject> CellOf(int day) const { return days_->content->Find(Format("Day{0}", day + 1)); }

  void ShowDays() {
    const auto today = Rush().GetCurTask();
    for (int day = 0; const auto task = Rush().GetDataByDay(day); ++day) {
      // Before the event has begun, -1 makes each day lie ahead, so all cells look locked.
      if (const auto cell = CellOf(day)) ShowDay(*cell, *task, today ? today->Day() : -1);
    }
    // True also while a full dish waits for its prize, so the bar stays visible until that is
    // claimed.
    const bool cooks = today && !today->TimeOut() && !today->IsGetReward();
    GetItem("Root/ProgressGroup")->SetActive(cooks);
    // The button goes away only when today's dish has run out of time. It stays before the event
    // begins and after the prize is paid.
    GetItem("Root/StartButton")->SetActive(!today || !today->TimeOut() || today->IsGetReward());
    text_->SetTerm(cooks || !today    ? "UI_event_LevelRush_task"
                   : today->TimeOut() ? "UI_event_LevelRush_missed"
                                      : "UI_event_LevelRush_tomorrow");
  }

  // From where it was last seen, unless that was another day.
  void ShowProgress() {
    const auto task = Rush().GetCurTask();
    if (!task) return;
    constexpr float SecondsToFill = 1;
    // Both exchanges store the new values at once, so a later call starts from here. If 3 were
    // seen and there are 5 now, the bar runs from 3 to 5; on a new day it starts from 0. The min
    // covers a count that has gone down since.
    const bool sameDay = std::exchange(seenDay_, task->Day()) == task->Day();
    const int seen = std::exchange(seen_, task->GetNum()), from = sameDay ? std::min(seen, task->GetNum()) : 0;
    icon_->sprite = Assets::Get<Sprite>(task->Icon());
    bar_->SetValue(float(from) / float(task->TargetNum()));
    amount_->SetText(Format("{0}/{1}", from, task->TargetNum()));
    // Set before the bar begins to move, so the window is already held while it fills and not just
    // from Serve on.
    serving_ = task->CanClaim();
    // With nothing new there is no sound or movement, and a waiting prize is served straight away.
    if (from == task->GetNum()) return task->CanClaim() ? Serve() : void();
    AudioManager::Instance().PlaySound("sfx_ui_LevelRush_progress");
    Count(from, task->GetNum(), SecondsToFill,
          {this, [this, total = task->TargetNum()](int64_t now) { amount_->SetText(Format("{0}/{1}", now, total)); }});
    SlideTo(bar_, float(task->GetNum()) / float(task->TargetNum()), SecondsToFill).Then(this, [this] {
      // The model is asked again after the animation, as the state may have changed in the
      // meantime.
      if (Rush().CanClaim()) Serve();
    });
  }

  void Serve() {
    constexpr float SecondsToGrow = 0.8f, SecondsToLook = 1.4f;
    const auto task = Rush().GetCurTask();
    if (const auto cell = CellOf(task->Day())) {
      const auto dish = cell->Need("Dish");
      dish->SetActive(true);
      // Starts from nothing, so that the tween can grow the dish to full size.
      dish->SetScale({0, 0});
      Scale(dish, 1, SecondsToGrow).Ease(Ease::OutBack);
      cell->Need("Pop")->SetActive(true);
      AudioManager::Instance().PlaySound("sfx_ui_LevelRush_growing");
    }
    // Leaves time to look at the dish before the window hides for the claim. serving_ is released
    // only in the claim's callback, and before ShowDays, which then draws the cell as paid.
    After(SecondsToLook, [this] {
      HideUI();
      Rush().Claim({this, [this] {
                      ShowUI();
                      serving_ = false;
                      ShowDays();
                    }});
    });
  }

  void OnAndroidBackDown() override {
    if (!serving_) Leave();
  }

  // Static, so they outlast the window: the next opening can fill the bar from where the player
  // last saw it.
  static inline int seenDay_ = -1, seen_ = 0;
  TransformBind<Text> text_{this, "Root/Text"};
  TransformBind<ScrollView> days_{this, "Root/Days"};
  TransformBind<Slider> bar_{this, "Root/ProgressGroup/Bar"};
  TransformBind<Text> amount_{this, "Root/ProgressGroup/Bar/ProgressText"};
  TransformBind<Image> icon_{this, "Root/ProgressGroup/FoodIcon"};
  int64_t second_ = 0;
  bool serving_ = false;
};
REGISTER_WINDOW(LevelRushController, LevelRushWindows::Main);

}  // namespace larkmoor
