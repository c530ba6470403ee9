#include "game/debug/players/RoomPlayer.h"
#include "game/core/HotelConst.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "game/core/Format.h"
#include "game/debug/players/Hand.h"
#include "game/events/daily/OnlineRewardsModel.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/map/WorldMapChapter.h"
#include "game/hotel/map/WorldMapController.h"
#include "game/hotel/map/WorldPlane.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/hotel/upgrades/UpgradeAttributes.h"
#include "game/merge/orders/TaskManager.h"
#include "game/showroom/ExhibitionModel.h"
#include "game/showroom/UIExhibition.h"
#include "game/showroom/UIMainHome.h"
#include "game/ui/UIManager.h"
#include "game/ui/UINameConst.h"
#include "game/wallet/UserData.h"

namespace larkmoor::RoomPlayer {
namespace {

constexpr double Glance = 0.6;  // seconds

Room& Shown() { return *RoomManager::Instance().CurrentInOrStrorageRoom(); }
Room* NextRoom() { return RoomManager::Instance().GetRoom(Shown().Id() + 1); }

// Of those that have their turn: the places before them are decorated.
template <class Which>
RoomNode* FindPlace(Which which) {
  for (RoomNode& node : Shown().Nodes()) {
    const bool early = std::ranges::any_of(Shown().Nodes(), [&](RoomNode& before) {
      return !before.SelectedItem() && std::ranges::count(before.Config().Node_Next, node.Id()) > 0;
    });
    if (!Shown().NeedClean() && !early && !node.SelectedItem() && which(node)) return &node;
  }
  return nullptr;
}

bool IsForStars(const RoomNode& node) {
  return node.Status() == NodeStatus::Unlock && !Decorating::IsEarnedByOrder(node);
}

bool IsReady(const RoomNode& node) {
  return node.Status() == NodeStatus::Own || (IsForStars(node) && Decorating::CanAffordNode(node));
}

bool CanClean() {
  const int order = TaskManager::Instance().GetFirstNodeTaskId();
  return Shown().NeedClean() && (order < 0 || TaskManager::Instance().IsFinishTaskById(order));
}

// Of the facilities that can be paid for, the one that is furthest behind. None before it has seen a level.
std::optional<int> NextUpgrade() {
  if (ClientMgr::Instance().CurLevelId == HotelConst::MinLevelId) return {};
  const auto& upgrades = ClientMgr::Instance().UpgradeModel;
  std::optional<HotelUpgradeItem> lowest;
  for (const int id : ListedFacilities(*upgrades)) {
    const auto item = upgrades->GetUpgradeItemByID(id);
    if (item && item->CanUpgrade() && (!lowest || item->Level() < lowest->Level())) lowest = item;
  }
  return lowest ? std::optional(lowest->Id()) : std::nullopt;
}

bool CanHave(const RoomItem& piece) {
  return piece.IsPurchased() || (piece.Status() == ItemStatus::UnBuy && UserData::Instance().CanAfford(piece.Price()));
}

bool HasParcel() { return OnlineRewardsModel::Instance().HaveRewards(); }

Ref<SceneObject> HudButton(const char* name) { return UIMainGroupController::Instance()->GetButton(name); }

// The bar of an event beside the play button is full.
Ref<SceneObject> FullBar() {
  const auto mark = Hand::PartOf(UINameConst::UIMainGroup, "Root/Bottom/EventProgress/ProgressGroup/TipsBtn/RedPoint");
  return mark && mark->Active() ? &*mark->Parent() : nullptr;
}

// A button with a badge: bags for the cook-off, or letters.
Ref<SceneObject> Waiting(const char* name) {
  const auto button = HudButton(name);
  return button && button->Need("Root/Badge")->ActiveSelf() ? button : nullptr;
}

Ref<SceneObject> TargetAtHome(bool forStars) {
  const auto screen = UIDecorationMainController::I();
  if (!screen) return {};
  if (screen->Status() == DecoStatus::Decorating) return screen->SelectPanel()->ConfirmSelectBtn();
  if (HasParcel() && Hand::Reaches(HudButton("FreeExpress"))) return HudButton("FreeExpress");
  const auto showroom = HudButton(Exhibition::Model::HudButton);
  if (Exhibition::Model::Instance().HaveRedPoint() && Hand::Reaches(showroom)) return showroom;
  if (Hand::Reaches(FullBar())) return FullBar();
  for (const char* name : {"MarchCooking2022", "LetterButton"}) {
    if (Hand::Reaches(Waiting(name))) return Waiting(name);
  }
  if (CanClean()) return screen->CleanBtn()->Find("PlaceBg");
  if (Shown().IsComplete() && !IsAllFinished()) return HudButton("BtnWorldMap");
  const RoomNode* place = FindPlace(IsReady);
  if (!place && forStars) {
    if (NextUpgrade() && Hand::Reaches(HudButton("BtnUpgrade"))) return HudButton("BtnUpgrade");
    if (IsAllFinished()) return HudButton("BtnGuests");
    place = FindPlace(IsForStars);
  }
  if (place) return screen->GetBubble(place->Id())->Find("PlaceBg_Rectangle");
  return Hand::PartOf(UINameConst::UIMainGroup, "Root/Bottom/BtnNextGo");
}

}  // namespace

bool HasWork() { return CanClean() || FindPlace(IsReady); }
bool WantsLevel() { return FindPlace(IsForStars) || IsAllFinished(); }
bool IsAllFinished() {
  return !RoomVisit::Instance().IsAway() && Shown().IsComplete() &&
         (!NextRoom() || NextRoom()->IsToBeContinuedRoomLevel());
}

Routine AtHome(bool forStars) { return Hand::Touch(TargetAtHome(forStars)); }

Routine OnTheMap() {
  for (const auto& button : Hand::Tappables()) {
    if (button->Name() == "DownloadBtn" && Hand::Reaches(button)) return Hand::Touch(button);
  }
  const int room = Shown().Id() + Shown().IsComplete();
  const auto door = Hand::PartOf(UINameConst::UIRoomSelect, Format("RoomList/Room{0}", room));
  const auto world = UIManager::Instance().GetOpenedWindowByPath<WorldMapController>(UINameConst::WorldMap);
  if (door || !world || !world->Map || !world->Map->NextWorldController) return Hand::Touch(door);
  return Hand::Touch(world->Map->NextWorldController->Body());
}

Routine BuyAnUpgrade() {
  const auto part = [](std::string_view path) { return Hand::PartOf(UINameConst::UpgradeUI, path); };
  const auto id = NextUpgrade();
  const auto cell = id ? part(Format("Root/List/Viewport/Content/{0}", *id)) : part("Root/BGGroup/CloseButton");
  const bool selects = id && Hand::Reaches(cell);
  co_await Hand::Touch(cell);
  co_await RealSeconds{Glance};
  if (selects) co_await Hand::Touch(part("Root/Content/Idle/UpgradeButton"));
}

Routine CookADish() {
  const auto part = [](std::string_view path) { return Hand::PartOf("EventMarchCooking2022/UIMain", path); };
  const auto cook = part("Root/MidGroup/CookButton");
  if (cook && cook->Get<Button>()->interactable) return Hand::Touch(cook);
  for (const char* list : {"Root/Book/Recipes", "Root/Book/Tabs"}) {
    for (const auto& entry : part(list)->Children()) {
      if (entry->Need("Ready")->ActiveSelf() && !entry->Need("On")->ActiveSelf()) return Hand::Touch(entry);
    }
  }
  return Hand::Touch(part("Root/CloseButton"));
}

Routine OpenTheParcel() {
  if (!HasParcel()) return Hand::PressEscape();
  return Hand::Touch(Hand::PartOf(OnlineRewardsModel::Window, "Root/ContentGroup/Button"));
}

Routine ReadALetter() {
  constexpr char Letters[] = "VexloUI/Mail/FBMailBox";
  for (const auto& letter : Hand::PartOf(Letters, "Root/Letters/Viewport/Content")->Children()) {
    if (letter->Need("New")->ActiveSelf()) return Hand::Touch(letter->Find("Button"));
  }
  return Hand::Touch(Hand::PartOf(Letters, "Root/BGGroup/CloseButton"));
}

// A piece for each empty place, and what was won; then home.
Routine InTheShowroom() {
  const auto screen = UIDecorationMainController::I();
  const auto choices = Exhibition::UIExhibition::I();
  auto& places = Shown().Nodes();
  if (screen->Status() == DecoStatus::Decorating) {
    const auto trial =
        std::ranges::find_if(places, [](auto& place) { return place.CurrentItem() != place.SelectedItem(); });
    if (trial == places.end()) return Hand::PressEscape();
    if (CanHave(*trial->CurrentItem())) return Hand::Touch(choices->ConfirmBtn());
    const auto piece = std::ranges::find_if(trial->Items(), CanHave);
    return Hand::Touch(choices->GetExhibitionItemObject(size_t(piece - trial->Items().begin())));
  }
  for (RoomNode& place : places) {
    const auto bubble = screen->GetBubble(place.Id());
    if (bubble && (!place.SelectedItem() || place.HaveRedPointItem()))
      return Hand::Touch(bubble->Find("PlaceBg_Rectangle"));
  }
  return Hand::Touch(Exhibition::UIMainHome::I()->GetBackBtnTransfrom());
}

}  // namespace larkmoor::RoomPlayer
