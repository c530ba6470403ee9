/*
 * Shows the home's rooms as a strip of cards, from which the player enters a room or downloads
 * what it lacks. Opening the window collects the rooms, sets up the cards and then loads their
 * pictures one after another in a coroutine. A card and its room share an index in itemLists and
 * rooms_, and that index is also what scrolling counts in. Both ways out go through Leave, and
 * then enter a room if need be.
 */
#include "engine/animation/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/RoomResDownloadUtil.h"
#include "game/home/decorating/DecorationProgressAwards.h"
#include "game/home/rooms/DataVisiter.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/ui/BaseSnapScrollView.h"
#include "game/ui/Dialogs.h"

namespace larkmoor {

// A room in the list: how it looks, how far it has come, and the way in.
class MergeChapterItem : public Component {
 public:
  // Sets up everything but the picture, which ShowPicture brings later. It has to run first, since
  // the other methods read room_.
  void InitRoomData(Room& room, Callback<> onEnter) {
    room_ = &room;
    Object().SetName(Format("Room{0}", room.Id()));
    Find<Text>("Root/TitleText")->SetTerm(Format("UI_home_name_{0:D2}", room.Id()));
    Find<Text>("Root/IntroduceText")->SetTerm(Format("UI_home_Introduction_{0:D2}", room.Id()));
    Find<Button>("Root/Open/Button")->onClick.Set(std::move(onEnter));
    Find<Button>("Root/Loading/Button")->onClick.Set(this, &MergeChapterItem::OnDownloadRoom);
    UpdateStageStatus();
  }

  // Takes a while, for it reads the room's drawings.
  void ShowPicture() {
    // Without its drawings the card keeps the picture it has; onFinish calls again once they have
    // been downloaded.
    if (LevelResVisiter::TryShowHomeLackRes(room_->Id())) return;
    picture_->sprite = room_->Picture();
    picture_->material = RoomManager::Instance().IsRoomUnlock(room_->Id()) ? Material::Normal : Material::Grey;
    Fade(picture_, 1, 0.2f);
  }

 private:
  // Of Locked, Loading and Open exactly one is on. A locked room isn't asked for missing drawings,
  // so it never offers a download. Completed is independent of the last two and may lie over
  // either.
  void UpdateStageStatus() {
    const bool locked = !RoomManager::Instance().IsRoomUnlock(room_->Id());
    const bool lacking = !locked && LevelResVisiter::TryShowHomeLackRes(room_->Id());
    Find("Root/Locked")->SetActive(locked);
    Find("Root/Loading")->SetActive(lacking);
    Find("Root/Open")->SetActive(!locked && !lacking);
    Find("Root/Completed")->SetActive(!locked && room_->Data().IsRoomComplete());
    Find<DecorationProgressAwards>("Root/Open/Progress")->Init(room_->Id());
    // Puts the download button back in place of the bar, also after a download that failed.
    ShowDownloading(false);
  }

  void ShowDownloading(bool underWay) {
    download_->Object().SetActive(underWay);
    Find("Root/Loading/Button")->SetActive(!underWay);
  }

  void OnDownloadRoom() {
    // The first report swaps the button for the bar. The percentage is cut, not rounded: 0.456
    // shows as 45 %.
    const auto onDownloading = [this](float part) {
      ShowDownloading(true);
      download_->SetValue(part);
      download_->Find<Text>("ProgressText")->SetText(Format("{0} %", int(part * 100)));
    };
    const auto onFinish = [this](bool success) {
      UpdateStageStatus();
      // After a failure the dialog is handed this same method, so the download can be started
      // again from there.
      success ? ShowPicture() : LevelResVisiter::TipDownLoadError({this, &MergeChapterItem::OnDownloadRoom});
    };
    RoomResDownloadUtil::Instance().StartDownload(room_->Id(), {this, onDownloading}, {this, onFinish});
  }

  TransformBind<Image> picture_{this, "Root/Frame/FG"};
  TransformBind<Slider> download_{this, "Root/Loading/Slider"};
  Room* room_ = nullptr;
};

// The list of the home's rooms, side by side.
class MergeChapterControllerNew : public BaseSnapScrollView {
 public:
  void OnPrivateAwake() override {
    itemPath = "Merge/MergeChapterItem";
    scrollRect = GetItem<ScrollView>("Root/Strip");
    BindClick("Root/CloseBtn", {this, &MergeChapterControllerNew::CloseView});
  }

  void OnOpenWindow(const OpenArgs&) override {
    RoomManager& manager = RoomManager::Instance();
    const Room* here = manager.CurrentInOrStrorageRoom();
    int middle = 0;
    rooms_.clear();
    for (const TableRoom& row : DataVisiter::Instance().GetRooms()) {
      Room* room = manager.GetRoom(row.id);
      if (row.IsActivityRoom || RoomManager::IsEventRoom(row.id) || room->IsToBeContinuedRoomLevel()) continue;
      // Counts the rooms kept so far, not the table's rows. If the second of three rows is skipped
      // and the player is in the third, middle is 1. It stays 0 if the current room isn't in the
      // list.
      if (room == here) middle = int(rooms_.size());
      rooms_.push_back(room);
    }
    totalCount = int(rooms_.size());
    RefreshOrInitData();
    MoveToIndex(middle);
    // Comes after the cards are set up, as it takes the MergeChapterItem that OnRefreshData adds
    // to them.
    Start(ShowPictures(middle));
  }

  void OnRefreshData() override {
    for (size_t i = 0; i < itemLists.size(); ++i) {
      // The button within the card enters the room, while a tap on the card itself just brings it
      // to the middle. The lambdas keep the index and look the room up when tapped.
      itemLists[i]->GetOrAdd<MergeChapterItem>()->InitRoomData(*rooms_[i], {this, [this, i] { Enter(*rooms_[i]); }});
      itemLists[i]->Get<Button>()->onClick.Set(this, [this, i] { GlideTo(int(i)); });
    }
  }

  void OnAndroidBackDown() override { CloseView(); }

  // A drag ends with a card in the middle: the next one in its direction.
  void OnUpdate() override {
    // Turns the scroll position, a share of the way, into cards: with 5 rooms, 0.5 is card 2.
    const float place = scrollRect->Position().x * float(totalCount - 1);
    if (scrollRect->Dragging()) {
      // A glide still under way would pull against the finger.
      KillTweens(scrollRect);
      if (!draggedFrom_) draggedFrom_ = place;
    } else if (const auto from = std::exchange(draggedFrom_, {})) {
      constexpr float Lean = 0.35f;  // a short drag is enough
      // From card 2, a drag to 2.2 gives 2.55 and goes on to 3, one to 1.8 gives 1.45 and goes to
      // 1, and one to 2.1 gives 2.45 and falls back to 2. The clamp holds it at the ends.
      GlideTo(std::clamp(int(std::round(place + std::copysign(Lean, place - *from))), 0, totalCount - 1));
    }
  }

 private:
  // From the middle outwards, and never with more than one room's drawings in memory.
  Routine ShowPictures(int middle) {
    // With 5 rooms and middle 1 the order is 1, 0, 2, 3, 4. The farthest card is at most
    // totalCount - 1 away, so all get their turn.
    for (int away = 0; away < totalCount; ++away) {
      for (int i = 0; i < totalCount; ++i) {
        if (std::abs(i - middle) != away) continue;
        itemLists[size_t(i)]->Get<MergeChapterItem>()->ShowPicture();
        Assets::Unload();
        co_await Seconds{away == 0 ? 0.3 : 0.05};  // the window has come in by then
      }
    }
  }

  void Enter(const Room& room) {
    Leave();
    RoomManager& manager = RoomManager::Instance();
    // Choosing the room that the player is already in merely closes the window.
    if (&room != manager.CurrentInRoom()) manager.EnterNormalRoomFromHomeState(room.Id());
  }

  // Without a room behind it, the newest one lacks its drawings.
  void CloseView() {
    Leave();
    RoomManager& manager = RoomManager::Instance();
    // With room 5 as the newest this enters room 4; the max keeps it at 1 when there is just one.
    if (!manager.CurrentInRoom()) manager.EnterNormalRoomFromHomeState(std::max(1, manager.CurrentMaxUnlockRoom() - 1));
  }

  std::vector<Room*> rooms_;
  std::optional<float> draggedFrom_;  // in cards
};
REGISTER_WINDOW(MergeChapterControllerNew, "Merge/MergeChapter");

}  // namespace larkmoor
