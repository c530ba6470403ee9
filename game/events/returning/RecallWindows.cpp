#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/EventDispatcher.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TimeText.h"
#include "game/core/events/LiveEvents.h"
#include "game/events/frame/EventWindow.h"
#include "game/events/returning/RecallModel.h"
#include "game/events/returning/RecallTables.h"
#include "game/events/returning/RecallView.h"
#include "game/hotel/windows/LevelObjWindow.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/shop/offers/windows/OfferWindow.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/TipBoxItemsController.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using Status = RecallModel::TaskStatus;

RecallModel& Welcome() { return RecallModel::Instance(); }

// One of the days or gifts in a row, with what it gives; a tap shows that, under a title.
void ShowDay(const Ref<SceneObject>& row, int day, Status status, const Rewards::Items& prize, const std::string& name,
             const std::string& title) {
  const std::string id = Format("Day{0}", day + 1);
  Ref<SceneObject> cell = row->Find(id);
  if (!cell) cell = Build("EventRecall/Day", row.Get());
  if (!cell) return;
  cell->SetName(id);
  cell->Need("Today")->SetActive(status == Status::Doing || status == Status::Reach);
  cell->Need("Done")->SetActive(status == Status::Done);
  cell->Need("Lock")->SetActive(status == Status::Locked);
  cell->Need("Missed")->SetActive(status == Status::Miss);
  cell->Need("Gift")->SetActive(status != Status::Miss);
  cell->Find<Text>("Label")->SetText(name);
  cell->Get<Button>()->onClick.Set([cell, status, prize, title] {
    if (status == Status::Miss) return TipBoxController::ShowTip("UI_event_recall_task_bonus_tips", cell);
    std::vector<TipBoxItemsController::TipBoxItemInfo> items;
    for (const auto [id, count] : prize) items.push_back({id, count});
    TipBoxItemsController::ShowTip(title, items, cell, TipBoxItemsController::TipBoxItemDir::Down, {0, 50});
  });
}

}  // namespace

// The gift that is due. It can't be missed: whatever closes the window takes it. Who skips a day gets the next one
// later, so the gifts have numbers of their own.
class UIRecallLogin : public UIWindow {
  void PrivateAwake() override { BindClick("Root/ClaimButton", {this, &UIRecallLogin::OnAndroidBackDown}); }

  void OnOpenWindow(const OpenArgs&) override {
    const auto& gifts = RecallConfigManager::Instance().RecallLoginList;
    const int due = Welcome().LoginBonusTimes();
    const auto days = GetItem("Root/Days"), items = GetItem("Root/Tray/Items");
    for (int i = 0; i < std::ssize(gifts); ++i) {
      const std::string name = Localized("UI_event_recall_gift", i + 1);
      ShowDay(days, i,
              i < due    ? Status::Done
              : i == due ? Status::Reach
                         : Status::Locked,
              ItemData::Zip(gifts[i].ItemId, gifts[i].ItemCount), name, name);
    }
    items->DestroyChildren();
    if (const Recall::RecallLogin* gift = Welcome().GetConfigLogin()) {
      for (const ItemData& item : ItemData::Zip(gift->ItemId, gift->ItemCount)) {
        const auto card = Build("EventRecall/Item", items.Get());
        if (!card) return;
        card->Find<Image>("Icon")->sprite = Rewards::Icon(item.id);
        card->Find<Text>("CountText")->SetText(Rewards::AmountText(item));
      }
    }
    AudioManager::Instance().PlaySound("sfx_ui_Common_Open_Box");
  }

  void OnAndroidBackDown() override {
    if (IsClosing()) return;
    Welcome().LoginGetReward(GetItem("Root/Tray")->WorldPosition());
    Leave();
  }
};
REGISTER_WINDOW(UIRecallLogin, RecallWindows::Login);

// Today's task, and the days around it. Once the task is done, the window gives its prize by itself.
class UIRecallTask : public EventWindow {
 public:
  void OnUpdate() override {
    EventWindow::OnUpdate();
    bundle_->Find<Text>("Timer/Text")->SetText(CommonUtils::FormatLongToTimeStr(TimeLeft()));
  }

 private:
  int64_t TimeLeft() const override { return Welcome().GetEventLeftTime(); }

  void PrivateAwake() override {
    BindClick("Root/BGGroup/CloseButton", {this, &UIRecallTask::OnAndroidBackDown});
    BindClick("Root/ConfirmButton", [this] {
      if (busy_) return;
      LevelObjWindow::TryOpen(UIWindowType::Fixed);
      Leave();
    });
    BindClick(bundle_.Get(), [this] {
      if (busy_) return;
      UIManager::Instance().OpenWindow(RecallWindows::Bundle);
      Leave();
    });
  }

  void AddEventListener() override {
    EventDispatcher::Instance().AddEventListener(Events::HOTEL_PurchaseSuccess_Recall, this, [this] { Refresh(); });
  }

  void OnOpenWindow(const OpenArgs&) override {
    constexpr float SecondsToFill = 1.2f;
    Refresh();
    const Recall::RecallTask* task = Welcome().GetConfigTask(Welcome().GetDay());
    if (!task) return;
    const int seen = Welcome().TaskViewed(), done = Welcome().TaskProgress(Welcome().GetDay());
    Welcome().SetTaskViewed();
    busy_ = Welcome().TaskGetStatus(Welcome().GetDay()) == Status::Reach;
    ShowProgress(seen, task->ObjectiveValue);
    if (seen == done) return busy_ ? GivePrize() : void();
    AudioManager::Instance().PlaySound("sfx_boost_hourglass");
    Count(seen, done, SecondsToFill, {this, [this, total = task->ObjectiveValue](int64_t now) {
                                        amount_->SetText(Format("{0}/{1}", now, total));
                                      }});
    SlideTo(bar_, float(done) / float(task->ObjectiveValue), SecondsToFill).Then(this, [this] {
      if (busy_) GivePrize();
    });
  }

  void Refresh() {
    const int today = Welcome().GetDay();
    const Recall::RecallTask* task = Welcome().GetConfigTask(today);
    GetItem("Root/ProgressGroup")->SetActive(task);
    if (task) {
      icon_->sprite = RecallView::Icon(*task);
      GetItem<Text>("Root/ProgressGroup/Task")->SetText(RecallView::Words(*task));
      ShowProgress(Welcome().TaskProgress(today), task->ObjectiveValue);
    }
    GetItem<Text>("Root/Rules")
        ->SetTerm(Welcome().TaskGetStatus(today) == Status::Done ? "UI_event_recall_done" : "UI_event_recall_rules");
    const auto& tasks = RecallConfigManager::Instance().RecallTaskList;
    for (int day = 0; day < std::ssize(tasks); ++day)
      ShowDay(GetItem("Root/Days"), day, Welcome().TaskGetStatus(day),
              ItemData::Zip(tasks[day].ItemId, tasks[day].ItemCount), Localized("UI_event_recall_day", day + 1),
              Localized("UI_event_recall_task_bonus", day + 1));
    bundle_->SetActive(Welcome().BundleCanBuy());
  }

  void ShowProgress(int done, int total) {
    bar_->SetValue(float(done) / float(total));
    amount_->SetText(Format("{0}/{1}", done, total));
  }

  void GivePrize() {
    constexpr float SecondsToShake = 0.8f;
    if (const auto cell = GetItem("Root/Days")->Find(Format("Day{0}", Welcome().GetDay() + 1)))
      Shake(cell->Need("Gift"), SecondsToShake);
    AudioManager::Instance().PlaySound("sfx_recall_boxshake_big");
    After(SecondsToShake, [this] {
      busy_ = false;
      if (Welcome().TaskGetStatus(Welcome().GetDay()) != Status::Reach) return Refresh();  // the day has just ended
      HideUI();
      Welcome().TaskGetReward({this, [this] {
                                 ShowUI();
                                 Refresh();
                               }});
    });
  }

  void OnAndroidBackDown() override {
    if (!busy_) Leave();
  }

  TransformBind<Slider> bar_{this, "Root/ProgressGroup/Bar"};
  TransformBind<Text> amount_{this, "Root/ProgressGroup/Bar/ProgressText"};
  TransformBind<Image> icon_{this, "Root/ProgressGroup/TaskIcon"};
  TransformBind<SceneObject> bundle_{this, "Root/UIRecallBundleButton"};
  bool busy_ = false;
};
REGISTER_WINDOW(UIRecallTask, RecallWindows::Task);

// What is only sold to those who return. It stays for as long as there is another one.
class UIRecallBundle : public OfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    needsNetwork_ = true;
    const auto bundle = Welcome().GetBundleConfig();
    auto view = bundle ? OfferView::OfRow(bundle->ShopItemId) : std::nullopt;
    if (!view) return {};
    view->goods = ItemData::Zip(bundle->ItemId, bundle->ItemCount);
    view->secondsLeft = [] { return Welcome().GetEventLeftTime() / 1000; };
    view->StopClockAt(args.Get<int>(0));
    return view;
  }
  void OnBought() override {
    if (!Welcome().BundleCanBuy()) Finish();
  }
};
REGISTER_WINDOW(UIRecallBundle, RecallWindows::Bundle, OfferWindow::SampleSeconds);

}  // namespace larkmoor
