#include "game/home/story/DialogueController.h"

#include "engine/ui/CanvasGroup.h"
#include "game/config/ConfigSprite.h"
#include "game/config/HomeTables.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/HomeEvents.h"
#include "game/flow/SceneFsm.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/story/DialogueSide.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIClickRelay.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

enum class DialogueEffect { Normal, BlackOut, WhiteIn, Openning };

constexpr int FirstCleaningChapter = 3;
constexpr float SecondsToType = 1, SecondsForBars = 0.5f, SecondsForBox = 0.25f, SecondsOfWhite = 1.5f;
constexpr float TopBarOut = 78, BottomBarOut = -116;
constexpr Color White = Color::Hex(0xffffffff), NoBlack = Color::Hex(0x00000000);

bool IsLoading() {
  const SceneType scene = SceneFsm::Instance().GetCurrSceneType();
  return scene == SceneType::Loading || scene == SceneType::Login;
}

}  // namespace

REGISTER_WINDOW(DialogueController, UINameConst::DialogueUI, [](DialogueController& window) {
  window.Tell(DialogueModel::Instance().GetChapterDialogueList(FirstCleaningChapter), {}, {});
});

void DialogueController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  left_ = GetItem("Root/Character/Left")->Add<DialogueSide>();
  right_ = GetItem("Root/Character/Right")->Add<DialogueSide>();
  UIClickRelay::Get(GetItem("Root/Culling_BG"))->onClick.Set(this, &DialogueController::ClickOnBG);
  BindClick(skip_.Get(), {this, &DialogueController::ClickOnSkip});
  box_->Get<CanvasGroup>()->alpha = 0;
}

void DialogueController::StandIn(int roomId) {
  RoomManager& rooms = RoomManager::Instance();
  Room* room = rooms.GetRoom(roomId);
  const bool isSeen = room == rooms.CurrentInRoom() && SceneFsm::IsInHome();
  if (room && !isSeen) room_ = room->Picture();
}

void DialogueController::Tell(std::vector<const DialogueConfig*> lines, Callback<> onEnd,
                              const DialogueModel::How& how) {
  lines_ = std::move(lines);
  onEnd_ = std::move(onEnd);
  how_ = how;
  GetItem("Root/mask")->SetActive(how.hasMask);
  if (!lines_.front()->Bgm.empty()) AudioManager::Instance().PlayMusic(lines_.front()->Bgm, true);
  playing_ = Start(Play());
}

Routine DialogueController::Play() {
  for (const DialogueConfig* line : lines_) {
    EventDispatcher::DispatchEvent(Events::OnDialogueContext, line->ChapterId, line->DialogueId);
    if (!line->BiType.empty()) HotelBI::SendBIGameEvent(line->BiType);
    ShowBackground(*line);
    cover_->Object().SetActive(false);
    const auto effect = DialogueEffect(line->EffectType);
    if (effect == DialogueEffect::WhiteIn) co_await WhiteIn();
    if (effect == DialogueEffect::Openning) co_await Opening();
    co_await Say(line);
    if (effect == DialogueEffect::BlackOut) co_await BlackOut();
  }
  OnDialogueEnd();
}

// Ends with the tap after its last letter.
Routine DialogueController::Say(const DialogueConfig* line) {
  Appear();
  const bool left = line->SpeakerPosition == 0;
  left_->Show(line->ModleLeft, line->LeftAnima, left);
  right_->Show(line->ModleRight, line->RightAnima, !left);
  box_->Find("Dialog_Left")->SetActive(left);
  box_->Find("Dialog_Right")->SetActive(!left);
  const auto name = box_->Find(left ? "Dialog_Left/Name_BG" : "Dialog_Right/Name_BG");
  name->Find<Text>("Name_Label")->SetTerm(line->ModleName);
  name->SetScale(0.7f);
  Scale(name, 1, SecondsForBox).Ease(Ease::OutBack);
  AudioManager::Instance().PlaySound(line->Audio.empty() ? "sfx_story_line" : line->Audio);

  next_->SetActive(false);
  words_->SetText("");
  typing_ = TypeText(words_, Localized(line->DialogueText), SecondsToType).Ease(Ease::Linear);
  tapped_ = false;
  co_await typing_;
  next_->SetActive(true);
  co_await Until{[this] { return tapped_; }};
}

void DialogueController::ShowBackground(const DialogueConfig& line) {
  backgrounds_->SetScale(1);
  for (int i = 0; i < backgrounds_->ChildCount(); ++i) {
    const auto image = backgrounds_->Child(i)->Get<Image>();
    image->sprite = size_t(i) < line.Background.size() ? ConfigSprite(line.Background[i]) : i == 0 ? room_ : nullptr;
    image->Object().SetActive(bool(image->sprite));
  }
}

void DialogueController::ClickOnBG() {
  if (typing_.Running()) {
    typing_.Complete();
  } else {
    tapped_ = true;
  }
}

// A line at a time: whoever closes windows with Escape must not lose a whole scene by one press too many.
void DialogueController::OnAndroidBackDown() { ClickOnBG(); }

void DialogueController::ClickOnSkip() {
  if (ended_ || lines_.empty()) return;
  LarkmoorBiManager::SendGameEvent(GameEventFteGuideSkip, {{"id", lines_.front()->ChapterId}});
  playing_.Stop();
  OnDialogueEnd();
}

void DialogueController::OnDialogueEnd() {
  ended_ = true;
  skip_->SetActive(false);
  next_->SetActive(false);
  if (lines_.front()->ChapterId == FirstCleaningChapter) DialogueModel::Instance().iscontinuousEnterGame = true;
  if (how_.autoClose) return CloseDialogue();
  std::exchange(onEnd_, {})();
}

void DialogueController::CloseDialogue() {
  if (std::exchange(leaving_, true)) return;
  ended_ = true;
  playing_.Stop();
  Disappear();
  Fade(cover_, 0, SecondsForBars);
  for (const auto& background : backgrounds_->Children()) Fade(background, 0, SecondsForBars);
  Delayed(SecondsForBars, {this, [this] {
                             const Callback<> onEnd = std::exchange(onEnd_, {});
                             CloseWindowWithinUIMgr();
                             onEnd();
                           }});
}

void DialogueController::OnCloseWindow(bool) {
  if (how_.isShowMainUi) EventDispatcher::DispatchEvent(Events::OnDialogueExit);
  // Broken off. Whoever waits goes on once the one who closed this has finished.
  if (onEnd_) {
    Delayed(0, [onEnd = std::exchange(onEnd_, {})] {
      if (!IsLoading()) onEnd();
    });
  }
}

void DialogueController::Appear() {
  skip_->SetActive(!how_.hideSkip);
  MoveY(topBar_, 0, SecondsForBars);
  MoveY(bottomBar_, 0, SecondsForBars);
  Fade(box_, 1, SecondsForBox);
}

void DialogueController::Disappear() {
  skip_->SetActive(false);
  left_->Leave();
  right_->Leave();
  MoveY(topBar_, TopBarOut, SecondsForBars);
  MoveY(bottomBar_, BottomBarOut, SecondsForBars);
  Fade(box_, 0, SecondsForBox);
}

void DialogueController::Cover(const Color& color) {
  Disappear();
  cover_->color = color;
  cover_->Object().SetActive(true);
}

Routine DialogueController::WhiteIn() {
  Cover(White);
  co_await Fade(cover_, 0, SecondsOfWhite);
}

// From the sky down to the whole picture.
Routine DialogueController::Opening() {
  constexpr float Close = 2, Sky = -375, Roofs = -216;
  backgrounds_->SetScale(Close);
  backgrounds_->SetPosition({0, Sky});
  co_await WhiteIn();
  co_await MoveY(backgrounds_, Roofs, 2);
  AudioManager::Instance().PlaySound("sfx_room_decor_selectedwall");
  GetItem("Root/Sunshine")->SetActive(true);
  co_await Seconds{1};
  MoveY(backgrounds_, 0, 3);
  co_await Scale(backgrounds_, 1, 3);
  GetItem("Root/Sunshine")->SetActive(false);
}

Routine DialogueController::BlackOut() {
  Cover(NoBlack);
  Scale(backgrounds_, 1.8f, 1);
  co_await Fade(cover_, 1, 1).Delay(SecondsForBars);
}

}  // namespace larkmoor
