#include "engine/assets/Template.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/feast/FeastView.h"
#include "game/events/feast/SynthesisTaskModel.h"
#include "game/events/frame/RunWindow.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/rewards/Rewards.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/storage/StorageMergeActivities.h"
#include "game/ui/ScrollRectTable.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

using Course = SynthesisTaskModel::Course;

SynthesisTaskModel& Feast() { return SynthesisTaskModel::Instance(); }
const auto& Courses() { return SynthesisTaskConfigManager::Instance().ActivityConfigList; }

class FeastWindow : public RunWindow {
  const Activity::CurrentRun& Event() const override { return Feast(); }
};

}  // namespace

// The guests at their table, which holds a dish for each course that has been served.
class MergeSynthesisTaskController : public FeastWindow {
 public:
  void OnUpdate() override {
    FeastView::ShowTimes(*group_.Get());
    FeastWindow::OnUpdate();
  }

 private:
  void PrivateAwake() override {
    BindClick("Root/ContentGroup/TipsBtn", [] { UIManager::Instance().OpenWindow(FeastWindows::Courses); });
    BindClick("Root/ContentGroup/Button", {this, [this] {
                                             CloseWindowWithinUIMgr();
                                             UIMainGroupController::ClickOnGotoGame();
                                           }});
    BindClick("Root/ContentGroup/ClaimButton", {this, [this] {
                                                  CloseWindowWithinUIMgr();
                                                  Feast().GetCurrentSubActivityReward();
                                                }});
  }

  void OnOpenWindow(const OpenArgs&) override {
    const auto* present = Feast().GetCurrentSubActivityData();
    if (present && Feast().Merged() == present->maxCount) Feast().Serve();  // its chest needn't wait for the show
    const auto dishes = GetItem("Root/ContentGroup/Hall/Dishes");
    dishes->DestroyChildren();
    for (const Course& course : Courses()) {
      const auto* progress = Feast().GetSubActivityDataByID(course.ID);
      if (!progress || !progress->isFinish) break;
      Build("SynthesisTask/Dish", dishes)->Get<Image>()->sprite = ConfigSprite(course.Dish);
    }
    const bool waits = Feast().IsRewardWaiting();
    GetItem("Root/ContentGroup/Button")->SetActive(!waits);
    GetItem("Root/ContentGroup/ClaimButton")->SetActive(waits);
    if (const Course* course = Feast().GetCurrentSubActiveCfg()) {
      group_->Find<Image>("Progress")->sprite = ConfigSprite(course->Dish);
      FeastView::ShowProgress(*group_.Get(), Feast().Merged());
      FeastView::ShowPrize(*group_.Get());
    }
  }

  TransformBind<SceneObject> group_{this, "Root/ContentGroup/MainGroup"};
};
REGISTER_WINDOW(MergeSynthesisTaskController, FeastWindows::Main);

// All courses, with what they take and bring.
class RewardPanelController : public FeastWindow {
  void PrivateAwake() override { table_->onRender.Set(this, &RewardPanelController::ShowCourse); }

  void OnOpenWindow(const OpenArgs&) override {
    table_->SetData(int(Courses().size()));
    if (const Course* present = Feast().GetCurrentSubActiveCfg()) table_->SetIndex(float(present - &Courses()[0]));
  }

  void ShowCourse(int index, const Ref<SceneObject>& row) {
    const Course& course = Courses()[size_t(index)];
    const auto* progress = Feast().GetSubActivityDataByID(course.ID);
    const bool present = &course == Feast().GetCurrentSubActiveCfg(), collected = Feast().IsCollected(course.ID);
    const int served = present ? Feast().Merged() : progress ? *progress->count : 0;
    row->Need("BG")->SetActive(!present);
    row->Need("BGBlue")->SetActive(present);
    row->Need("Check")->SetActive(collected);
    row->Find<Image>("Dish")->sprite = ConfigSprite(course.Dish);
    row->Find<Slider>("Slider")->SetValue(float(served) / float(course.Count));
    row->Find<Text>("Slider/ProgressText")
        ->SetText(collected ? Localized("UI_MergeFever_collected") : Format("{0}/{1}", served, course.Count));
    const auto rewards = row->Find("Rewards");
    rewards->DestroyChildren();
    for (const ItemData& item : Rewards::WithShowroomPrize(course.Rewards(), course.ShowroomPrizes()))
      MergePackageUnit::Create(rewards, 84)->SetReward(item);
  }

  TransformBind<ScrollRectTable> table_{this, "Root/Courses"};
};
REGISTER_WINDOW(RewardPanelController, FeastWindows::Courses);

}  // namespace larkmoor
