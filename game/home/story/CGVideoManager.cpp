#include "game/home/story/CGVideoManager.h"

#include "engine/animation/Animator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/CGSubtitleParser.h"
#include "game/home/story/DialogueModel.h"
#include "game/sdk/assets/ResourcesManager.h"
#include "game/sdk/assets/TextAsset.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char FilmWindow[] = "Video/UICGVideo";
constexpr float FadeTime = 0.3f, SecondsBeforeSkip = 3;

std::string SubtitleFile() {
  const auto file = ResourcesManager::Instance().LoadResource<TextAsset>("Configs/CG/CGSubtitle");
  return file ? file->text : "";
}

// Two labels take turns, so that one subtitle fades into the next.
class CGSubtitleDisplayer {
 public:
  CGSubtitleDisplayer(Ref<Text> first, Ref<Text> second) : label_(std::move(first)), spare_(std::move(second)) {}

  void ShowAt(double time) {
    const SubtitleBlock* due = parser_.GetForTime(time);
    if (std::exchange(shown_, due) == due) return;
    std::swap(label_, spare_);
    Fade(spare_, 0, FadeTime).Ease(Ease::OutSine);
    label_->SetText(due && !due->Text.empty() ? Localized(due->Text) : "");
    label_->color.a = 0;
    Fade(label_, 1, FadeTime).Delay(FadeTime / 3).Ease(Ease::InSine);
  }

 private:
  CGSubtitleParser parser_{SubtitleFile()};
  Ref<Text> label_, spare_;
  const SubtitleBlock* shown_ = nullptr;
};

class UICGVideoController : public UIWindow {
 public:
  Callback<> onEnd;

 private:
  void PrivateAwake() override {
    isPlayDefaultOpenAudio = false;
    BindClick(skip_.Get(), {this, [this] { CloseWindowWithinUIMgr(); }});
    subtitles_.emplace(GetItem<Text>("Text1"), GetItem<Text>("Text2"));
  }
  void OnInitWindowProperty(UIWindowProperty& property) override { property.layer = UIWindowLayer::Max; }
  void OnAndroidBackDown() override {
    if (skip_->Active()) CloseWindowWithinUIMgr();
  }

  void OnOpenWindow(const OpenArgs&) override {
    AudioManager::Instance().PlayMusic("bgm_story", true);
    Delayed(SecondsBeforeSkip, {this, [this] { skip_->SetActive(true); }});
    const float length = film_->Length("play");
    Change(0, length, length, {this, [this](float time) { subtitles_->ShowAt(time); }})
        .Ease(Ease::Linear)
        .Then(this, [this] { CloseWindowWithinUIMgr(); });
  }

  void OnCloseWindow(bool) override {
    AudioManager::Instance().StopAllMusic();
    RoomManager::Instance().PlayRoomMusic();
    std::exchange(onEnd, {})();
  }

  TransformBind<Animator> film_{this, "Film"};
  TransformBind<SceneObject> skip_{this, "SkipButton"};
  std::optional<CGSubtitleDisplayer> subtitles_;
};
REGISTER_WINDOW(UICGVideoController, FilmWindow);

}  // namespace

void CGVideoManager::TryStartCG(Callback<> startCallBack, Callback<> endCallBack) {
  if (HotelSave().playCG || IsVideoPlaying() || !DialogueModel::Instance().hasAudience) return endCallBack();
  const auto film = UIManager::Instance().OpenWindow<UICGVideoController>(FilmWindow, UIWindowType::SystemPopupTip);
  if (!film) return endCallBack();
  film->onEnd = [endCallBack = std::move(endCallBack)] {
    HotelSave().playCG = true;  // only now: whoever closes the game during the film sees it at the next start
    endCallBack();
  };
  startCallBack();
}

void CGVideoManager::StopVideo() { UIManager::Instance().CloseWindow(FilmWindow); }
bool CGVideoManager::IsVideoPlaying() const { return UIManager::Instance().IsWindowOpen(FilmWindow); }

}  // namespace larkmoor
