/*
 * Holds the three profile windows: choosing a portrait, changing the name, and the animation that
 * introduces the profile. They keep just what is being edited and leave the save to
 * UserProfileModel. The portrait window holds its pick until Confirm, while the name window checks
 * the text before SetNickName. That call raises ChangeNickName, through which the portrait window
 * beneath refreshes its name. The new marks on portraits live in RedPointCenter, set by the model
 * and cleared here.
 */
#include <algorithm>

#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Text.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TextParse.h"
#include "game/core/events/SocialEvents.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/core/Utils.h"
#include "game/social/profile/ProfileWindows.h"
#include "game/social/profile/UserProfileModel.h"
#include "game/ui/RedPointCenter.h"
#include "game/ui/ScrollRectTable.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

UserProfileModel& Player() { return UserProfileModel::Instance(); }
// Has to give the same key as UserProfileModel::UnlockPortrait, which sets the mark, or new
// portraits would show none.
std::string NewMarkOf(int portraitId) { return Format("menu.set.profile.head{0}", portraitId); }

}  // namespace

// Name and portrait. A portrait that was picked is taken with the button at the bottom.
class UIUserProfileController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/ConfirmButton", {this, &UIUserProfileController::Confirm});
    BindClick("Root/ChangeNameBtn", [] { UIManager::Instance().OpenWindow(ProfileWindows::ChangeName); });
    portraits_->onRender.Set(this, &UIUserProfileController::ShowPortrait);
    EventDispatcher::Instance().AddEventListener(Events::ChangeNickName, this, &UIUserProfileController::ShowName);
  }

  void OnOpenWindow(const OpenArgs&) override {
    picked_ = Player().GetCurPortraitId();
    for (const UserPortaitConfig& portrait : RavadIvodConfigManager::Instance().UserPortraitList)
      rows_.push_back(&portrait);
    // False sorts before true, so unlocked portraits come first and SortOrder decides within each
    // group: an unlocked one with order 5 stands before a locked one with order 1. Equal keys keep
    // the order of the config.
    std::ranges::stable_sort(rows_, {}, [](const UserPortaitConfig* portrait) {
      return std::pair(!Player().IsPortraitUnlocked(portrait->Id), portrait->SortOrder);
    });
    portraits_->SetData(int(rows_.size()));
    ShowName();
  }

  // Having had the window open counts as having seen the portraits, so the marks go even for those
  // that weren't tapped. They are cleared this late so that they stay visible until then.
  void OnDestroyWindow() override {
    for (const UserPortaitConfig* portrait : rows_) RedPointCenter::Instance().Set(NewMarkOf(portrait->Id), 0);
  }

  void ShowName() { GetItem<Text>("Root/Name")->SetText(UserProfileModel::GetNickName()); }

  void ShowPortrait(int index, const Ref<SceneObject>& cell) {
    const UserPortaitConfig& portrait = *rows_[size_t(index)];
    cell->SetName(std::to_string(portrait.Id));
    cell->Find<Image>("Icon")->sprite = Rewards::Icon(portrait.ItemId);
    cell->Need("Lock")->SetActive(!Player().IsPortraitUnlocked(portrait.Id));
    // Marks the pick, which may differ from the portrait in the save until Confirm.
    cell->Need("Use")->SetActive(portrait.Id == picked_);
    cell->Need("NewGet")->SetActive(RedPointCenter::Instance().Get(NewMarkOf(portrait.Id)) > 0);
    BindClick(cell, {this, [this, cell, &portrait] { Pick(portrait, cell); }});
  }

  // Without a change nothing is reported or stored, and the window simply closes.
  void Confirm() {
    if (picked_ != Player().GetCurPortraitId()) {
      HotelBI::SendGameEvent(HotelEventType::GameEventPortraitChoose, {picked_});
      Player().SetCurPortrait(picked_);
    }
    Leave();
  }

  // A locked portrait only explains how to earn it, and the earlier pick stays. Otherwise all
  // cells are drawn again, since the "Use" sign has to leave the old cell too.
  void Pick(const UserPortaitConfig& portrait, const Ref<SceneObject>& cell) {
    if (!Player().IsPortraitUnlocked(portrait.Id))
      return TipBoxController::ShowTip(UserProfileModel::TipOf(portrait), cell);
    RedPointCenter::Instance().Set(NewMarkOf(portrait.Id), 0);
    picked_ = portrait.Id;
    portraits_->SetData(int(rows_.size()));
  }

  TransformBind<ScrollRectTable> portraits_{this, "Root/Portraits"};
  std::vector<const UserPortaitConfig*> rows_;
  int picked_ = 0;
};
REGISTER_WINDOW(UIUserProfileController, ProfileWindows::Main);

// Lets the player type a name, and closes once it is accepted or left unchanged.
class UIChangeNameController : public UIWindow {
  void PrivateAwake() override {
    BindClick("Root/ConfirmButton", {this, &UIChangeNameController::Confirm});
    field_->allows = Utils::IsVisible;
    field_->onEnter.Set(this, &UIChangeNameController::Confirm);
  }

  void OnOpenWindow(const OpenArgs&) override {
    // Empty while the player has just the name that the game made up, so they needn't delete that
    // first.
    field_->SetText(UserProfileModel::OwnName());
    Pointer::Current().Select(&field_->Object());  // there is nothing else to do here than to type
  }

  void Confirm() {
    const std::string name(CommonUtils::Trimmed(field_->GetText()));
    // Compared after trimming, so added spaces at the ends are no change. An empty field also
    // closes quietly if there was no own name; if there was one, it goes on and fails as too
    // short.
    if (name == UserProfileModel::OwnName()) return Leave();
    const auto fault = UserProfileModel::FaultOf(name);
    // Sent for refused names too, with the second value telling whether the name was accepted.
    HotelBI::SendGameEvent(HotelEventType::GameEventProfileNameChange,
                           {name, fault == UserProfileModel::NameFault::None});
    if (fault != UserProfileModel::NameFault::None) {
      const char* why = fault == UserProfileModel::NameFault::Word ? "UI_Pet_Name_003" : "UI_Pet_InvalidName";
      // The window stays open, so the player can correct the text.
      return TipBoxController::ShowTip(Localized(why), GetItem("Root/InputField"));
    }
    Player().SetNickName(name);
    Leave();
  }

  TransformBind<InputField> field_{this, "Root/InputField"};
};
REGISTER_WINDOW(UIChangeNameController, ProfileWindows::ChangeName);

// Tells that there is a profile now, and shows where: the portrait flies to the settings.
class UIProfileUnlockController : public UIWindow {
  void PrivateAwake() override {
    head_->Get<Image>()->sprite = Player().GetCurPortraitSprite();
    BindClick("Root/OKButton", {this, &UIProfileUnlockController::FlyToSettings});
  }
  // Back takes the same way as the button, so the portrait flies then too.
  void OnAndroidBackDown() override { FlyToSettings(); }

  void FlyToSettings() {
    constexpr float Seconds = 0.8f;
    const auto hud = UIMainGroupController::Instance();
    const auto settings = hud ? hud->GetButton("Set") : Ref<SceneObject>();
    // Without the home HUD there is nowhere to fly to. A second press during the flight closes the
    // window instead of starting another flight.
    if (!settings || IsClosing() || flying_) return Leave();
    flying_ = true;
    // The portrait sits under Root, which is hidden next. It has to move out first to stay
    // visible, and keeping its world placement prevents a jump.
    head_->SetParent(Object(), SceneObject::Keep::World);
    GetItem("Root")->SetActive(false);
    Scale(head_.Get(), 0.3f, Seconds);
    // Moves as long as the shrinking takes, so both end together before the window closes.
    Move(head_.Get(), settings->WorldPosition(), Seconds, Space::World).Ease(Ease::InOutCubic).Then(this, [this] {
      CloseWindowWithinUIMgr();
    });
  }

  TransformBind<SceneObject> head_{this, "Root/BgImage"};
  bool flying_ = false;
};
REGISTER_WINDOW(UIProfileUnlockController, ProfileWindows::Unlock);

}  // namespace larkmoor
