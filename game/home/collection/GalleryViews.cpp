/*
 * Fills the four gallery pages, claims the prizes that wait there, and leads on to buying
 * furniture or watching a scene again. Open gives a page's list its data, and a render or refresh
 * method dresses each cell by what the gallery's manager says at that moment. For furniture,
 * people and scenes a claim goes to that manager first, then Claimed lets the prize fly and raises
 * onClaim; the board's cards pay by themselves.
 */
#include "game/home/collection/GalleryViews.h"

#include <algorithm>
#include <map>

#include "engine/animation/FigurePlayer.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "game/config/ConfigSprite.h"
#include "game/config/GalleryTables.h"
#include "game/core/LocalizationManager.h"
#include "game/core/TextParse.h"
#include "game/flow/LevelResVisiter.h"
#include "game/flow/RoomResDownloadUtil.h"
#include "game/home/collection/MergeCollectionManger.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomPicture.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/rewards/cards/MergePackageUnit.h"
#include "game/sdk/assets/ResourcesManager.h"

namespace larkmoor {
namespace {

constexpr Color Stranger = Color::Hex(0x6fb0b2ff);
constexpr float LockedAlpha = 0.5f;

GalleryFurnitureManager& Furniture() { return GalleryFurnitureManager::Instance(); }
GalleryCharactorModule& People() { return GalleryCharactorModule::Instance(); }
GalleryDialogueModule& Scenes() { return GalleryDialogueModule::Instance(); }
const auto& PeopleRows() { return GalleryConfigManager::Instance().CharactorInfoList; }

void ShowPrize(const Ref<SceneObject>& badge, const ItemData& prize) {
  badge->SetActive(prize.count > 0);
  if (prize.count > 0) badge->Find<Image>("Icon")->sprite = Rewards::Icon(prize.id);
}

// The division drops the remainder, so the table goes to the first cell of the row: with 4 cells
// in a row, index 10 gives 10 / 4 * 4 = 8. The -1 of a search that found nothing becomes 0.
void ScrollToRowOf(ScrollRectTable& table, int index) {
  table.SetIndex(float(std::max(index, 0) / table.unit * table.unit));
}

// Null means that the cell isn't built, as when it is scrolled out of view. Searches also pass on
// their -1, so CellAt has to answer null for that too.
Ref<SceneObject> PartOfCell(const ScrollRectTable& table, int index, std::string_view part) {
  const auto cell = table.CellAt(index);
  return cell ? cell->Find(part) : nullptr;
}

std::string OneOf(const std::string& names) {
  const auto all = CommonUtils::Split(names, ',');
  return all.empty() ? "" : all[GameRandom().Int(0, std::ssize(all))];
}

}  // namespace

// A claim that paid nothing ends here, so nothing flies and the window doesn't count again. The
// position is read at once, so the caller may hide the badge afterwards.
void GalleryBaseView::Claimed(const std::vector<ItemData>& got, const SceneObject& where) {
  if (got.empty()) return;
  Rewards::Fly(got, where.WorldPosition());
  onClaim();
}

// --- The board's things

void GalleryLineRewards::Open(int) {
  ids_.clear();
  for (const int id : MergeCollectionManger::Instance().InitMergeLineDataSource()) {
    // A new line shows by a level that doesn't rise above that of the id before. With 4 cells in a
    // row and levels 1, 2, 3, 1, one NoItem fills index 3 and the last id gets index 4. The id
    // before is read ahead of the padding, so it is never NoItem.
    const bool newLine =
        !ids_.empty() && MergeConfigManager::GetItemLevel(id) <= MergeConfigManager::GetItemLevel(ids_.back());
    while (newLine && std::ssize(ids_) % list_->unit != 0) ids_.push_back(NoItem);  // each begins a row
    ids_.push_back(id);
  }
  list_->onRender.Set(this, &GalleryLineRewards::ShowThing);
  list_->SetData(int(ids_.size()));
  ScrollToRowOf(*list_.Get(), FindFirstAwardsIndex());
}

void GalleryLineRewards::ShowThing(int index, const Ref<SceneObject>& cell) {
  cell->SetName(std::to_string(ids_[index]));
  const auto card = cell->Find<MergePackageUnit>("Card");
  card->Object().SetActive(ids_[index] != NoItem);
  if (ids_[index] == NoItem) return;
  card->SetItemInfomation(ids_[index], MergePackageUnitType::gallery);
  card->onClick.Set(this, [this] { onClaim(); });  // the card pays by itself
}

// Padding is passed over but still counted, so the answer is also the cell's index in the list.
int GalleryLineRewards::FindFirstAwardsIndex() const {
  const MergeGallery& gallery = MergeManager::Instance().gallery;
  const auto first = std::ranges::find_if(ids_, [&](int id) { return id != NoItem && gallery.AwardOf(id).count > 0; });
  return first == ids_.end() ? -1 : int(first - ids_.begin());
}

Ref<SceneObject> GalleryLineRewards::FindFirstAwardsItem() const {
  return PartOfCell(*list_.Get(), FindFirstAwardsIndex(), "Card");
}

// --- Furniture

void GalleryFurnitureView::Open(int roomId) {
  rooms_->onRender.Set(this, &GalleryFurnitureView::ShowRoom);
  grid_->onRender.Set(this, &GalleryFurnitureView::ShowFurniture);
  Find<Button>("Download/UnlockBtn")->onClick.Set(this, &GalleryFurnitureView::OnDownLoadButtonClick);
  const std::vector<Room*> rooms = Furniture().Rooms();
  // While a download runs the page stays as it is, since the download's callback comes back to
  // room_.
  if (rooms.empty() || page_ == PageState::DownLoading) return;
  const auto wanted = std::ranges::find_if(
      rooms, [&](Room* room) { return roomId ? room->Id() == roomId : Furniture().IsRoomHaveAwardItem(*room); });
  // Without a match the page keeps the room shown last, or takes the first one if none was shown
  // yet.
  OnSelectRoom(wanted != rooms.end() ? **wanted : room_ ? *room_ : *rooms.front());
}

void GalleryFurnitureView::ShowPage(PageState page) {
  page_ = page;
  grid_->Object().SetActive(page == PageState::Chapter);
  Find("Download")->SetActive(page == PageState::DownLoad);
  Find("Downloading")->SetActive(page == PageState::DownLoading);
}

void GalleryFurnitureView::OnSelectRoom(Room& room) {
  // Set before the room list is filled, because ShowRoom compares each room with room_ to mark the
  // chosen one.
  room_ = &room;
  rooms_->SetData(int(Furniture().Rooms().size()));
  const bool missing = LevelResVisiter::TryShowHomeLackRes(room.Id());
  grid_->SetData(missing ? 0 : int(Furniture().GetRoomConfigData(room).size()));
  ShowPage(missing ? PageState::DownLoad : PageState::Chapter);
  ScrollToRowOf(*grid_.Get(), Furniture().FindFirstAwardsIndex(room));
}

void GalleryFurnitureView::OnDownLoadButtonClick() {
  const auto showProgress = [this](float part) { Find<Slider>("Downloading/Slider")->SetValue(part); };
  showProgress(0);
  ShowPage(PageState::DownLoading);
  // The flag given at the end is ignored: OnSelectRoom checks the files again and shows either the
  // grid or, if they are still missing, the download button.
  RoomResDownloadUtil::Instance().StartDownload(room_->Id(), {this, showProgress},
                                                {this, [this](bool) { OnSelectRoom(*room_); }});
}

void GalleryFurnitureView::ShowRoom(int index, const Ref<SceneObject>& cell) {
  Room* room = Furniture().Rooms()[index];
  cell->SetName(std::to_string(room->Id()));
  cell->Find("ButtonSelect")->SetActive(room == room_);
  cell->Find<Text>("ChapterText")->SetText(Localized("UI_collection_room", room->Id()));
  cell->Find<Text>("LevelText")->SetTerm(room->Config().Room_Name);
  cell->Find("RedPoint")->SetActive(Furniture().IsRoomHaveAwardItem(*room));
  cell->Get<Button>()->onClick.Set(this, [this, room] {
    if (room != room_ && page_ != PageState::DownLoading) OnSelectRoom(*room);
  });
}

void GalleryFurnitureView::ShowFurniture(int index, const Ref<SceneObject>& cell) {
  using State = GalleryFurnitureManager::FurnitureItemState;
  RoomItem* item = Furniture().GetRoomConfigData(*room_)[index];
  const State state = Furniture().StateOf(*item);
  cell->SetName(item->GraphicId());
  const auto icon = cell->Find<Image>("Icon");
  // An unknown item has a mark and no icon, a Locked one a half-transparent icon and the button
  // that leads to its purchase. The alpha is set in each case, as the cell may have been dimmed
  // before.
  icon->sprite = state == State::unknown ? nullptr : item->Icon();
  icon->color.a = state == State::Locked ? LockedAlpha : 1;
  cell->Find("Unknown")->SetActive(state == State::unknown);
  cell->Find("UnlockBtn")->SetActive(state == State::Locked);
  ShowPrize(cell->Find("Award"), Furniture().AwardOf(*item));

  cell->Find<Button>("UnlockBtn")->onClick.Set(this, [item] { MergeCollectionManger::Instance().GotoRoomNode(*item); });
  cell->Find<Button>("BG")->onClick.Set(this, [this, item, cell] {
    Claimed(Furniture().GetItemAwards(*item), *cell->Find("Award"));
    ShowPrize(cell->Find("Award"), Furniture().AwardOf(*item));
    // Setting the same count again redraws the rooms, since this claim may have taken the room's
    // last prize and so its red point.
    rooms_->SetData(rooms_->Count());
  });
}

Ref<SceneObject> GalleryFurnitureView::FindFirstAwardsItem() const {
  return room_ ? PartOfCell(*grid_.Get(), Furniture().FindFirstAwardsIndex(*room_), "BG") : nullptr;
}

// --- People

void GalleryCharacterView::Open(int) {
  // Going back is a fresh Open, so the list is filled again and a prize claimed on the way to the
  // card is no longer shown.
  card_->Find<Button>("BackBtn")->onClick.Set(this, [this] { Open(0); });
  card_->SetActive(false);
  list_->Object().SetActive(true);
  list_->onRender.Set(this, &GalleryCharacterView::ShowPerson);
  // ShowPerson uses the cell's index on CharactorInfoList without a check, so this total must not
  // exceed the list's length.
  list_->SetData(People().Count().total);
}

void GalleryCharacterView::ShowPerson(int index, const Ref<SceneObject>& cell) {
  const CharactorInfo* person = &PeopleRows()[index];
  const bool known = People().IsUnlock(*person);
  cell->SetName(person->Model);
  const auto figure = cell->Find<FigurePlayer>("HeadInfo/Window/Figure");
  figure->figure = ResourcesManager::Instance().LoadResource<Figure>(person->Model);
  figure->material = known ? Material::Normal : Material::Tint;
  if (!known) figure->material.Set("Color", Stranger);
  cell->Find<Text>("HeadInfo/Name")->SetText(known ? Localized(person->Name) : "?");
  ShowPrize(cell->Find("HeadInfo/Award"), People().AwardOf(*person));
  cell->Find<Button>("HeadInfo")->onClick.Set(this, [this, person, cell] {
    if (!People().IsUnlock(*person)) return;
    // Claimed while the cell that the prize flies from is still shown, as ShowCharactorInfo hides
    // the list. Without a waiting prize the click just opens the card.
    Claimed(People().GetItem(*person), *cell);
    ShowCharactorInfo(*person);
    LarkmoorBiManager::SendGameEvent(GameEventGalleryCharacterInfoShow);
  });
}

void GalleryCharacterView::ShowCharactorInfo(const CharactorInfo& person) {
  list_->Object().SetActive(false);
  card_->SetActive(true);
  card_->Find<Text>("TitleText")->SetTerm(person.Name);
  card_->Find<Text>("ContentText")->SetTerm(person.Des);
  card_->Find<Image>("Keepsake")->sprite = ConfigSprite(person.Image);
  const Room* room = RoomManager::Instance().GetRoom(person.RoomId);
  // The background needs a room that exists and has its files; otherwise the card opens without
  // one.
  const bool drawn = room && !LevelResVisiter::TryShowHomeLackRes(room->Id());
  card_->Find<Image>("Frame/Window/BG")->sprite = drawn ? RoomPicture::Finished(room->ResId()) : nullptr;

  const auto figure = card_->Find<FigurePlayer>("Frame/Window/Figure");
  figure->figure = ResourcesManager::Instance().LoadResource<Figure>(person.Model);
  // Picked once and used twice, so the same greeting is played two times before idle goes on in a
  // loop.
  const std::string greeting = OneOf(person.Anima);
  figure->Play(greeting);
  figure->Then(greeting);
  figure->Then("idle", {.loop = true});
}

Ref<SceneObject> GalleryCharacterView::ButtonOf(int personId) const {
  for (const int index : list_->ShownIndices()) {
    if (PeopleRows()[index].Id == personId) return PartOfCell(*list_.Get(), index, "HeadInfo");
  }
  return nullptr;
}

// --- Scenes of the story

void GalleryDialogue::Open(int chapterId) {
  // Rows are built once and kept; later openings only choose where to scroll.
  if (entries_.empty()) BuildList();
  const auto wanted = std::ranges::find_if(entries_, [&](const Entry& entry) {
    return chapterId ? entry.scene->ChapterId == chapterId : Scenes().AwardOf(*entry.scene).count > 0;
  });
  if (wanted != entries_.end()) Start(ScrollTo(wanted->row));
}

void GalleryDialogue::BuildList() {
  // Finds the heading already built for a RoomName. Headings are built as their first scene comes,
  // so they follow the scenes' order and not the map's: scenes of rooms B, A, B give B with two
  // rows, then A with one.
  std::map<std::string, Ref<SceneObject>> rooms;
  for (const DialogueInfo* scene : Scenes().GalleryDialogueList()) {
    Ref<SceneObject>& room = rooms[scene->RoomName];
    if (!room) {
      room = Build("Merge/Collection/Chapter", list_->content);
      room->SetName(scene->RoomName);
      room->Find<Text>("Title")->SetTerm(scene->RoomName);
    }
    const Entry entry{scene, Build("Merge/Collection/Scene", room->Find("MainGroup"))};
    entry.row->SetName(std::to_string(scene->ChapterId));
    entry.row->Find<Text>("Text")->SetTerm(scene->DialogueName);
    // The handler holds its own copy of entry, as a reference into entries_ would break when the
    // vector grows.
    for (const auto& part : {entry.row, entry.row->Find("ClickButton"), entry.row->Find("SpiritIcon")}) {
      part->Get<Button>()->onClick.Set(this, [this, entry] { Press(entry); });
    }
    RefreshUI(entry);
    entries_.push_back(entry);
  }
}

// The whole row does what its button shows: first it pays, then it plays the scene again.
void GalleryDialogue::Press(const Entry& entry) {
  if (Scenes().AwardOf(*entry.scene).count > 0) {
    // Once the claim is noted AwardOf gives 0, so RefreshUI swaps the prize for the play button
    // and the next press replays the scene.
    Claimed(Scenes().Claim(*entry.scene), *entry.row->Find("SpiritIcon"));
    RefreshUI(entry);
  } else {
    MergeCollectionManger::Instance().Replay(*entry.scene);
  }
}

void GalleryDialogue::RefreshUI(const Entry& entry) {
  const bool open = Scenes().IsTrigegeredDialoge(*entry.scene);
  const ItemData prize = Scenes().AwardOf(*entry.scene);
  entry.row->Get<CanvasGroup>()->alpha = open ? 1 : LockedAlpha;
  entry.row->Get<Button>()->SetInteractable(open);
  entry.row->Find<Image>("Icon")->sprite = ConfigSprite(open ? "chat" : "lock");
  entry.row->Find("ClickButton")->SetActive(open && prize.count <= 0);
  entry.row->Find("SpiritIcon")->SetActive(prize.count > 0);
  if (prize.count > 0) entry.row->Find<Image>("SpiritIcon/Prize")->sprite = Rewards::Icon(prize.id);
}

// To the middle of the view, as far as the list's ends allow.
Routine GalleryDialogue::ScrollTo(Ref<SceneObject> row) {
  co_await Frames{2};  // each row has its place, and the whole list its length
  const float seen = list_->Object().Size().y, hidden = list_->content->Size().y - seen;
  // y grows upwards, so the negated value is how far the row lies below the content's origin.
  const float depth = -list_->content->WorldToLocal(row->WorldPosition()).y;
  // 1 is the top and 0 the end. With 600 seen of 1600, 1000 are hidden: a row at depth 800 gives 1
  // - (800 - 300) / 1000 = 0.5, one at 200 is clamped to the top, one at 1500 to the end. A list
  // that fits its view is left alone, which also avoids dividing by 0.
  if (hidden > 0) list_->SetVertical(1 - std::clamp((depth - seen / 2) / hidden, 0.f, 1.f));
}

}  // namespace larkmoor
