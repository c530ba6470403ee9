#include "engine/animation/Animator.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/core/Format.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/RoomResDownloadUtil.h"
#include "game/home/HomeHooks.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/showroom/PostCardModel.h"
#include "game/showroom/RoomShare.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// A page for each season: its room as the player has left it, and the way there.
class UIPostCardController : public UIWindow {
  using State = PostCardModel::RoomOpenState;

  void PrivateAwake() override {
    BindClick("Root/PlayButton", {this, &UIPostCardController::Play});
    BindClick("Root/ShareButton", {this, [this] {
                                     PostCardModel::Instance().ShareRoom(Card());
                                     ShowRoom();
                                   }});
    for (const PostcardConfig& card : RavadIvodConfigManager::Instance().PostcardList) {
      const int index = int(pages_.size());
      const auto tab = Build("VexloUI/Postcards/UIPostcardsItem", GetItem("Root/Tabs"));
      tab->SetName("Tab" + std::to_string(card.Id));
      tab->Find<Image>("Icon")->sprite = ConfigSprite(card.TabImage);
      tab->Find<Text>("Text")->SetTerm(card.RoomName);
      BindClick(tab, {this, [this, index] {
                        PostCardModel::Instance().Choose(index);
                        Show(index);
                      }});
      pages_.push_back({&card, tab});
    }
  }

  void OnOpenWindow(const OpenArgs&) override {
    Show(PostCardModel::Instance().DefaultShowIndex());
    PostCardModel::Instance().Init({this, [this] { Show(shown_); }});
  }

  void Show(int index) {
    shown_ = index;
    for (const Page& page : pages_) page.tab->Need("Select")->SetActive(page.card == &Card());
    const State state = PostCardModel::Instance().GetRoomState(Card());
    GetItem<Text>("Root/Name")->SetTerm(Card().RoomName);
    GetItem<Text>("Root/Description")->SetTerm(Card().ActivityDesc);
    GetItem<Text>("Root/Dates")->SetText(PostCardModel::Instance().GetRoomDates(Card()));
    GetItem<Text>("Root/Picture/State/Text")
        ->SetTerm(state == State::Unopened ? "postcard_coming"
                  : state == State::Active ? "postcard_running"
                                           : "postcard_over");
    GetItem("Root/Effect")->DestroyChildren();
    Build("VexloUI/Postcards/" + Card().RoomParticles, GetItem("Root/Effect"));
    ShowRoom();
  }

  void ShowRoom() {
    Room& room = *RoomManager::Instance().GetRoom(Card().RoomId);
    const bool ready = LevelResVisiter::IsRoomResReady(room.Id());
    picture_->sprite = ready ? room.Picture() : ConfigSprite(Card().TabImage);
    ShowBar(float(room.DecoNodeCount()) / float(room.NodeCount()),
            Format("{0}/{1}", room.DecoNodeCount(), room.NodeCount()));
    const bool running = HomeHooks::IsSeasonOn(room.Id());
    play_->SetTerm(!ready ? "postcard_fetch" : running ? "postcard_enter" : "postcard_look");
    const bool coming = !ready && RoomResDownloadUtil::Instance().IsRoomDownloading(room.Id(), OnProgress(), OnEnd());
    GetItem("Root/PlayButton")->SetActive(!coming);
    GetItem("Root/ShareButton")->SetActive(ready);
    const ShareOffer offer = ShareOffer::Of(room.Id());
    reward_->Object().SetActive(offer.IsRewarded());
    reward_->SetText(offer.RewardText());
  }

  void ShowBar(float part, const std::string& text) {
    bar_->SetValue(part);
    bar_->Object().Find<Text>("ProgressText")->SetText(text);
  }

  void Play() {
    const int room = Card().RoomId;
    if (!LevelResVisiter::IsRoomResReady(room)) {
      GetItem("Root/PlayButton")->SetActive(false);
      RoomResDownloadUtil::Instance().StartDownload(room, OnProgress(), OnEnd());
    } else if (RoomVisit::Instance().RoomId() == room || PostCardModel::Instance().EnterRoom(Card())) {
      Leave();
    }
  }

  // The player may look at another page meanwhile.
  Callback<float> OnProgress() {
    return {this, [this, index = shown_](float part) {
              if (index == shown_) ShowBar(part, Format("{0}%", int(part * 100)));
            }};
  }
  Callback<bool> OnEnd() {
    return {this, [this](bool arrived) {
              if (!arrived) CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_notice_connect_error"});
              Show(shown_);
            }};
  }

  struct Page {
    const PostcardConfig* card;
    Ref<SceneObject> tab;
  };
  const PostcardConfig& Card() const { return *pages_[shown_].card; }

  std::vector<Page> pages_;
  int shown_ = 0;
  TransformBind<Image> picture_{this, "Root/Picture/Image"};
  TransformBind<Slider> bar_{this, "Root/Bar"};
  TransformBind<Text> play_{this, "Root/PlayButton/Text"};
  TransformBind<Text> reward_{this, "Root/ShareButton/Reward"};
};
REGISTER_WINDOW(UIPostCardController, PostCardModel::MainUIPath);

// What the album is for. Its argument leads on from there.
class UIPostCardHelpController : public UIWindow {
  void PrivateAwake() override {
    for (const char* part : {"Root/BGGroup/CloseButton", "Root/OkButton"}) {
      BindClick(part, [this] {
        Leave();
        then_();
      });
    }
  }
  void OnOpenWindow(const OpenArgs& args) override { then_ = args.Get<Callback<>>(0); }

  Callback<> then_;
};
REGISTER_WINDOW(UIPostCardHelpController, PostCardModel::HelpUIPath);

// The HUD of a room that is only looked at.
class PostCardRoomMainUIController : public UIWindow, public EventRoomHud {
  void AnimShow(bool show) override { Get<Animator>()->Play(show ? "appear" : "disappear"); }

  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick("Root/BottomGroup/Buttons/BtnPostcards", [] { PostCardModel::Instance().OnClickPostCardEntry(); });
    BindClick("Root/BottomGroup/Buttons/BtnPhoto", [] { RoomManager::Instance().CaptureRoom(); });
    BindClick("Root/BottomGroup/Return", [] { RoomVisit::Instance().Leave(); });
  }
  void OnOpenWindow(const OpenArgs&) override {
    GetItem<Text>("Root/Name")->SetTerm(RoomManager::Instance().CurrentInOrStrorageRoom()->Config().Room_Name);
  }
  void OnAndroidBackDown() override { RoomVisit::Instance().Leave(); }
};
REGISTER_WINDOW(PostCardRoomMainUIController, UINameConst::PostCardMainUI);

}  // namespace larkmoor
