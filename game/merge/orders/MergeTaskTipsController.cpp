#include "game/merge/orders/MergeTaskTipsController.h"

#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "game/config/TaskTables.h"
#include "game/core/HotelConst.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/UnlockManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeEvent.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/orders/MergeDailyTaskManager.h"
#include "game/merge/orders/MergeNoTaskItem.h"
#include "game/merge/orders/OrderLooks.h"
#include "game/merge/orders/OrderRules.h"
#include "game/merge/orders/TaskManager.h"
#include "game/merge/orders/TaskSource.h"
#include "game/merge/windows/MergeMainController.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

constexpr float RowHeight = 176, NoticeHeight = 250, SlideSeconds = 0.4f;
constexpr int Daily = MergeTaskTipsItem::DailyTaskId;

Ref<MergeTaskTipsController> shown;

bool OnMainBoard() { return MergeManager::Instance().boardType() == BoardType::defaultBoard; }

std::string BadgeOf(int taskId) {
  const TaskManager& tasks = TaskManager::Instance();
  const Task* row = OnMainBoard() ? tasks.GetTaskById(taskId) : nullptr;
  if (!row) return {};
  return row->Design_point > 0 ? "sofa" : taskId == tasks.GetFirstNodeTaskId() ? "broom" : "";
}

}  // namespace

REGISTER_COMPONENT(MergeTaskTipsController);

Ref<MergeTaskTipsController> MergeTaskTipsController::Instance() { return shown; }

void MergeTaskTipsController::OnWake() {
  GameEventDispatcher& events = GameEventDispatcher::Instance();
  events.AddListener(TaskEvent::TASK_REFRESH, this, [this] { stale_ = true; });
  events.AddListener(MergeEvent::MERGE_BOARD_REFRESH, this, [this] { stale_ = true; });
}

// The window may yet choose another board or room in this frame, so the strip is filled at its end.
void MergeTaskTipsController::OnEnable() {
  shown = this;
  fresh_ = true;
}

void MergeTaskTipsController::OnDisable() {
  if (shown.Get() == this) shown = {};
  Cancel("guide");
}

void MergeTaskTipsController::OnLateUpdate() {
  if (fresh_) {
    InitOrRefresh();
  } else if (stale_) {
    Refresh(true);
  }
}

void MergeTaskTipsController::InitOrRefresh() {
  fresh_ = false;
  OrderRules::CatchUp();
  Refresh(false);
  MoveToTop(0);
  RefreshDailyTask();
}

std::vector<MergeTaskTipsItem::Content> MergeTaskTipsController::Gather() const {
  std::vector<Content> contents;
  if (const TaskSource* source = TaskSource::Current()) {
    for (const TaskItemConfig& order : source->current()) {
      contents.push_back({order.taskId, Localized(order.taskName), OrderLooks::GuestOf(order), order.Demands,
                          order.Rewards, BadgeOf(order.taskId)});
    }
  }
  if (const MergeDailyTaskManager& daily = MergeDailyTaskManager::Instance(); !daily.IsCompleteTask()) {
    const Favor* favor = FavorMeter::Row();
    const bool first = daily.IsCanCompleteTask() ||
                       !HotelWorldGuideManager::Instance().IsFinished(HotelWorldGuideStepEnum::MergeDailyTask);
    contents.insert(first ? contents.begin() : contents.end(), {Daily,
                                                                Localized("UI_titile_dailytask"),
                                                                favor ? favor->Model : "",
                                                                {daily.Demand()},
                                                                {daily.Award()},
                                                                "heart"});
  }
  for (Content& content : contents) content.ready = MergeManager::Instance().IsEnoughCount(content.demands);
  std::ranges::stable_partition(contents, &Content::ready);
  return contents;
}

void MergeTaskTipsController::Refresh(bool animate) {
  stale_ = false;
  const std::vector<Content> contents = Gather();
  const std::map<int, int> onBoard = MergeManager::Instance().GetMergeItemCounts();
  std::vector<int> order;
  for (const Content& content : contents) order.push_back(content.taskId);
  std::erase_if(hints_, [&](const auto& hint) {
    if (std::ranges::count(order, hint.first)) return false;
    hint.second->Object().Destroy();
    return true;
  });

  const bool notice = OnMainBoard() && std::ranges::all_of(order, [](int id) { return id == Daily; });
  notice_->SetActive(notice);
  if (notice) notice_->Get<MergeNoTaskItem>()->Refresh();

  const bool moves = std::exchange(order_, order) != order;
  bool becameReady = false;
  float top = 0;
  for (const Content& content : contents) {
    const bool isNew = !hints_.contains(content.taskId);
    const Ref<MergeTaskTipsItem> hint = isNew ? MakeHint(content.taskId) : hints_[content.taskId];
    becameReady |= hint->Refresh(content, onBoard);
    SceneObject& card = hint->Object();
    if (moves || !animate) {
      KillTweens(card);
      if (isNew || !animate) card.SetPosition({animate ? -card.Size().x : 0, -top});
      if (animate) Move(card, {0, -top}, SlideSeconds).Ease(Ease::OutCubic);
    }
    top += RowHeight;
  }
  notice_->SetPosition({0, -top});
  content_->SetSizeDelta({0, top + (notice ? NoticeHeight : 0)});

  const bool anyReady = !contents.empty() && contents.front().ready;
  arrow_->SetActive(anyReady && UnlockManager::IsUnlockSoftGuide());
  arrow_->SetLastSibling();
  if (!animate || !becameReady) return;
  AudioManager::Instance().PlaySound("rva_task_done");
  MoveToTop(SlideSeconds);
}

Ref<MergeTaskTipsItem> MergeTaskTipsController::MakeHint(int taskId) {
  const auto card = Build("Merge/Orders/Hint", content_.Get());
  card->SetName(taskId == Daily ? "MergeDailyTaskItem" : "Task" + std::to_string(taskId));
  card->Find<Button>("Root")->onClick.Set(this, [this, taskId] { OnClickHint(taskId); });
  return hints_[taskId] = card->Get<MergeTaskTipsItem>();
}

Ref<MergeTaskTipsItem> MergeTaskTipsController::HintOf(int taskId) const {
  return hints_.contains(taskId) ? hints_.at(taskId) : nullptr;
}

float MergeTaskTipsController::FreeHeight() const { return Object().Size().y - content_->Size().y; }

void MergeTaskTipsController::OnClickHint(int taskId) {
  const TaskSource* source = TaskSource::Current();
  if (source && !HotelWorldGuideManager::Instance().IsInForceGuideDuration()) source->open(taskId);
}

void MergeTaskTipsController::MoveToTop(float seconds) {
  KillTweens(content_);
  Get<ScrollView>()->StopMovement();
  if (seconds > 0) {
    MoveY(content_, 0, seconds);
  } else {
    content_->SetPosition({});
  }
}

void MergeTaskTipsController::RefreshDailyTask() {
  Cancel("guide");
  Repeat("guide", MergeMainController::animationTime + 0.1, 0, [this] {
    HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
    const auto window = MergeMainController::Instance();
    if (!HintOf(Daily) || guides.IsFinished(HotelWorldGuideStepEnum::MergeDailyTask)) return;
    if (!window || window->uiAnimateType() != MergeMainController::AnimateType::show) return;
    MoveToTop(0);
    guides.CheckGuide(HotelWorldGuideStepEnum::MergeDailyTask, HotelConst::MinLevelId, true);
  });
}

}  // namespace larkmoor
