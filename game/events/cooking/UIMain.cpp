// The kitchen.
#include <algorithm>

#include "engine/animation/FigurePlayer.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/events/cooking/MarchCooking2022Model.h"
#include "game/events/frame/EventWindow.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/rewards/flights/EffectManager.h"
#include "game/sdk/analytics/BIManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/Dialogs.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"

namespace larkmoor::MarchCooking2022 {
namespace {

using enum HotelWorldGuideStepEnum;

Model& Cooking() { return Model::Instance(); }
const auto& Tables() { return MarchCooking2022ConfigManager::Instance(); }
void Sound(const char* name) { AudioManager::Instance().PlaySound(name); }

// The first number above `points`, or 0.
int GoalAbove(const std::vector<int>& goals, int64_t points) {
  const auto next = std::ranges::find_if(goals, [points](int goal) { return goal > points; });
  return next == goals.end() ? 0 : *next;
}

bool IsLessonDue(HotelWorldGuideStepEnum lesson) {
  const HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  return guides.OpenGuide && guides.CanDoGuide(lesson, 0);
}

void Fade(const Ref<SceneObject>& part, bool faded) { part->Get<CanvasGroup>()->alpha = faded ? 0.45f : 1; }

}  // namespace

class UIMain : public EventWindow {
 public:
  void OnUpdate() override {
    const bool open = Cooking().IsActivityOpened();
    if (std::exchange(wasOpen_, open) && !open) CallTime();
    EventWindow::OnUpdate();
  }

 private:
  int64_t TimeLeft() const override { return Cooking().TimeLeft(); }

  void PrivateAwake() override {
    BindClick("Root/HelpButton", [] { UIManager::Instance().OpenWindow(Help); });
    BindClick("Root/FridgeButton", [] { UIManager::Instance().OpenWindow(Fridge); });
    BindClick("Root/RankEntrance", [] { UIManager::Instance().OpenWindow(Ranking); });
    BindClick("Root/Bag", {this, [this] {
                             TipBoxController::ShowTipTop(Localized("cooking_bag_tip", Rules().FoodBagOutput),
                                                          GetItem("Root/Bag"), 0, 90);
                           }});
    cook_->onClick.Set(this, [this] { Start(Cook()); });
  }

  void OnOpenWindow(const OpenArgs&) override {
    BIManager::SendCommonOpsEvent(Cooking().ActivityType(), Cooking().ActivityId(), CommonOpsEventAction::Play);
    wasOpen_ = Cooking().IsActivityOpened();
    ShowGroup(1);
    ShowPoints(Cooking().Points());
    Start(Arrive());
  }

  // The ranking may have opened chests.
  void OnReloadWindow() override {
    if (!cooking_) ShowPoints(Cooking().Points());
  }

  void OnAndroidBackDown() override {
    if (!HotelWorldGuideManager::Instance().IsRunning()) Leave();
  }

  void CallTime() {
    // Nobody can cook that any more, and what was cooked has counted.
    for (const auto window : {BagWindow, DishWindow, Fridge, Help}) UIManager::Instance().CloseWindow(window);
    ShowDish(*dish_);
    ShowPoints(Cooking().Points());
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = "cooking_over", .OKCallback = {this, &UIWindow::Leave}, .HasCloseButton = false});
  }

  // --- Recipes

  void ShowGroup(int group) {
    const auto tabs = GetItem("Root/Book/Tabs"), recipes = GetItem("Root/Book/Recipes");
    tabs->DestroyChildren();
    for (int i = 1; i <= int(Rules().LevelIcon.size()); ++i) {
      const auto tab = Build("EventMarchCooking2022/UIBookItem", tabs);
      tab->SetName(Format("Tab{0}", i));
      tab->Find<Image>("Icon")->sprite = Picture(Rules().LevelIcon[size_t(i) - 1]);
      tab->Need("On")->SetActive(i == group);
      tab->Need("Lock")->SetActive(i > Cooking().NewestGroup());
      Fade(tab->Need("Icon"), i > Cooking().NewestGroup());
      tab->Get<Button>()->onClick.Set(this, [this, i] { ShowGroup(i); });
    }
    recipes->DestroyChildren();
    recipes_.clear();
    auto dishes = Tables().CookBookList.FindAll(&CookBook::Group, group);
    std::ranges::sort(dishes, {}, &CookBook::Points);
    for (const CookBook* dish : dishes) AddRecipe(*dish, recipes);
    if (!dishes.empty()) ShowDish(*dishes.front());
  }

  void AddRecipe(const CookBook& dish, const Ref<SceneObject>& recipes) {
    const bool locked = dish.OpensWith() > Cooking().NewestGroup();
    const auto cell = Build("EventMarchCooking2022/UICookBookCell", recipes);
    cell->SetName(Format("Recipe{0}", dish.Id));
    recipes_.emplace_back(&dish, cell);
    cell->Find<Image>("Dish/Icon")->sprite = Picture(dish.Icon);
    cell->Find<Text>("Dish/Name")->SetTerm(dish.Name);
    cell->Find<Text>("Dish/PointsText")->SetText(Format("+{0}", dish.Points));
    cell->Need("Lock")->SetActive(locked);
    Fade(cell->Need("Dish"), locked);
    cell->Get<Button>()->onClick.Set(this, [this, &dish, cell, locked] {
      if (cooking_) return;
      ShowDish(dish);
      if (!locked) return;
      const int missing = Cooking().PointsFor(dish.OpensWith()) - Cooking().Points();
      const std::string own = Localized(dish.LockTip, missing);
      TipBoxController::ShowTip(own == dish.LockTip ? Localized("cooking_locked", missing) : own, cell);
    });
  }

  void ShowDish(const CookBook& dish) {
    dish_ = &dish;
    for (const auto& [recipe, cell] : recipes_) {
      cell->Need("On")->SetActive(recipe == &dish);
      cell->Need("Ready")->SetActive(Cooking().CanCook(*recipe));
    }
    int group = 0;
    for (const auto& tab : GetItem("Root/Book/Tabs")->Children()) {
      const auto recipes = Tables().CookBookList.FindAll(&CookBook::Group, ++group);
      tab->Need("Ready")->SetActive(
          std::ranges::any_of(recipes, [](const CookBook* recipe) { return Cooking().CanCook(*recipe); }));
    }
    foods_->DestroyChildren();
    for (const auto& [id, count] : dish.Ingredients()) {
      const int owned = Cooking().GetFoodCount(id);
      const auto cell = Build("EventMarchCooking2022/UICookingFoodCell", foods_.Get());
      cell->Find<Image>("Icon")->sprite = Picture(Tables().FoodMaterialList.Find(id)->Icon);
      const auto number = cell->Find<Text>("Num");
      number->SetText(Format("{0}/{1}", owned, count));
      if (owned < count) number->outlineColor = Color::Hex(0xc0322dff);
    }
    cook_->SetInteractable(!cooking_ && Cooking().CanCook(dish));
    cook_->Find<Text>("Text")->SetTerm(Cooking().IsActivityOpened() ? "cooking_cook" : "cooking_closed");
  }

  // --- Bags. What they held is in the fridge before anything moves.

  Routine Arrive() {
    constexpr float SecondsToFill = 0.4f;
    if (IsLessonDue(WorldGuide_MarchCooking2022_2)) Cooking().GiveFirstBag();
    const Model::Filling filling = Cooking().FillBags();
    const std::vector<ItemData> food = Cooking().OpenBags();
    int from = filling.before;
    ShowBag(from);
    for (int bag = 0; bag < filling.bags; ++bag, from = 0) {
      co_await Count(from, Rules().FoodBagOutput, SecondsToFill, {this, &UIMain::ShowBag});
      PunchScale(GetItem("Root/Bag/Icon"), 0.2f, 0.3f);
    }
    ShowBag(from);  // the last one has been emptied
    if (from != filling.after) co_await Count(from, filling.after, SecondsToFill, {this, &UIMain::ShowBag});
    if (!food.empty()) {
      const auto bags = UIManager::Instance().OpenWindow(BagWindow, {food, GetItem("Root/FridgeButton")});
      if (bags) co_await bags->Closed();
      ShowDish(*dish_);
    }
    if (Cooking().WaitingChest()) co_return void(UIManager::Instance().OpenWindow(Ranking));
    HotelWorldGuideManager::Instance().CheckGuide(WorldGuide_MarchCooking2022_2);
  }

  void ShowBag(int64_t merges) {
    GetItem<Slider>("Root/Bag/Bar")->SetValue(float(merges) / float(Rules().FoodBagOutput));
    GetItem<Text>("Root/Bag/Bar/ProgressText")->SetText(Format("{0}/{1}", merges, Rules().FoodBagOutput));
  }

  // --- Cooking. The dish counts at the tap; the rest is the show.

  Routine Cook() {
    constexpr float SecondsToPan = 0.4f, SecondsToCook = 1, SecondsToCount = 0.6f, SecondsToRead = 1.5f;
    const CookBook& dish = *dish_;
    const int before = Cooking().Points(), group = Cooking().NewestGroup();
    if (cooking_ || !Cooking().Cook(dish)) co_return;
    cooking_ = true;
    const auto pan = GetItem("Root/MidGroup/Pan"), steam = GetItem("Root/MidGroup/Steam");
    for (const auto& cell : foods_->Children())
      EffectManager::Instance().FlyObject(cell->Find("Icon"), {.srcPos = cell->WorldPosition(),
                                                               .endTrans = pan,
                                                               .time = SecondsToPan,
                                                               .delayDestory = 0,
                                                               .playFeedback = false,
                                                               .scaleTo = 0.5f});
    Sound("sfx_ui_Common_Item");
    ShowDish(dish);
    co_await Seconds{SecondsToPan};
    steam->SetActive(true);
    bruno_->Loop("work");
    Sound("sfx_ui_Event_Cooking");
    PunchRotation(pan, 7, SecondsToCook);
    co_await Seconds{SecondsToCook};
    steam->SetActive(false);
    bruno_->Loop("idle");
    if (const auto plate = UIManager::Instance().OpenWindow(DishWindow, {dish.Id, GetItem("Root/Level/Icon")}))
      co_await plate->Closed();
    co_await Count(before, Cooking().Points(), SecondsToCount, {this, &UIMain::ShowPoints}).Delay(SecondsToCount);
    cooking_ = false;
    if (Cooking().NewestGroup() > group) {
      Sound("sfx_reward");
      Global::ShowHint("cooking_new_recipes");
      ShowGroup(Cooking().NewestGroup());
      co_await Seconds{SecondsToRead};
    } else {
      ShowDish(*dish_);
    }
    if (Cooking().WaitingChest() || IsLessonDue(WorldGuide_MarchCooking2022_3))
      UIManager::Instance().OpenWindow(Ranking);
  }

  // --- Points: towards the next recipes above, and towards the next chest beside the ranking

  void ShowPoints(int64_t points) {
    const int recipes = GoalAbove(Rules().UpgradeGoals, points);
    const auto level = GetItem("Root/Level");
    level->Need("Next")->SetActive(recipes > 0);
    if (recipes > 0) {
      const auto group = std::ranges::find(Rules().UpgradeGoals, recipes) - Rules().UpgradeGoals.begin();
      level->Find<Image>("Next/Icon")->sprite = Picture(Rules().LevelIcon[size_t(group)]);
    }
    ShowBar(*level, points, recipes);

    const auto ranking = GetItem("Root/RankEntrance");
    const auto chests = Tables().Rank.PrizesForPoints();
    const auto next = std::ranges::find_if(chests, [=](const auto* chest) { return chest->RewardRange[0] > points; });
    ShowBar(*ranking->Need("Chest"), points, next == chests.end() ? 0 : (*next)->RewardRange[0]);
    if (!chests.empty())
      ranking->Find<Image>("Chest/Icon")->sprite =
          Assets::Get<Sprite>(Format("boards/chest{0}", (next == chests.end() ? chests.back() : *next)->BoxType));
    ranking->Find<Text>("Place")->SetText(Cooking().Points() > 0 ? Format("#{0}", Cooking().Board().Place()) : "–");
  }

  static void ShowBar(const SceneObject& parent, int64_t points, int goal) {
    parent.Find<Slider>("Bar")->SetValue(goal > 0 ? float(points) / float(goal) : 1);
    parent.Find<Text>("Bar/ProgressText")->SetText(goal > 0 ? Format("{0}/{1}", points, goal) : Format("{0}", points));
  }

  TransformBind<Button> cook_{this, "Root/MidGroup/CookButton"};
  TransformBind<SceneObject> foods_{this, "Root/MidGroup/FoodGroup"};
  TransformBind<FigurePlayer> bruno_{this, "Root/Bruno"};
  std::vector<std::pair<const CookBook*, Ref<SceneObject>>> recipes_;  // of the chosen group
  const CookBook* dish_ = nullptr;                                     // whose ingredients are shown
  bool cooking_ = false, wasOpen_ = false;
};
REGISTER_WINDOW(UIMain, Kitchen);

}  // namespace larkmoor::MarchCooking2022
