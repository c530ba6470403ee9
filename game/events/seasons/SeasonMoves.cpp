// How the testing players play a season: on a visit they buy the places that they can pay for. Those who are after the
// season also win levels for the rest, and then take better furniture until the pass is full.
#include <algorithm>

#include "engine/ui/Pointer.h"
#include "engine/ui/Screen.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassMainUIController.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/flow/SensibleMove.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/decorating/UISelectableItem.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomItem.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/ui/UIManager.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

using Touch = SensibleMove::Touch;

constexpr std::string_view TheSeason = "season";

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }
Room& SeasonsRoom() { return *RoomManager::Instance().GetRoom(Pass().carrier().RoomId()); }
Ref<SceneObject> PartOf(std::string_view window, const char* part) {
  const auto open = UIManager::Instance().GetOpenedWindowByPath(window);
  return open ? open->Object().Find(part) : nullptr;
}
Touch Press(const char* hudButton) { return {PartOf(SeasonRoom::Path, hudButton)}; }

bool HasRisen() { return Pass().standing().level > Pass().Seen().level; }
bool IsFinished() { return SeasonsRoom().IsComplete() && Pass().standing().level > Pass().maxLevel(); }

// Of the furniture that raises the pass, the first piece that can be paid for; none: beyond the last one.
size_t NextPiece(RoomNode& place) {
  return size_t(std::ranges::find_if(place.Items(),
                                     [&](const RoomItem& piece) {
                                       return !piece.IsPurchased() && SeasonRoom::RaisesPass(piece) &&
                                              UserData::Instance().CanAfford(piece.Price());
                                     }) -
                place.Items().begin());
}

bool IsOnHud(Vec2 point) {
  const auto hud = PartOf(SeasonRoom::Path, "Root");
  return std::ranges::any_of(Pointer::HitsAt(point), [&](const auto& hit) { return hit->Object().Under(hud.Get()); });
}

// Where a tap reaches what stands in that place.
std::optional<Vec2> PointOn(const RoomNode& place) {
  constexpr float Step = 30;
  for (float y = Step; y < CanvasArea.Top(); y += Step) {
    for (float x = Step; x < CanvasArea.Right(); x += Step) {
      const PointerEvent tap{.position = {x, y}};
      if (SeasonsRoom().TapTest(tap.WorldPosition()) == &place && !IsOnHud(tap.position)) return tap.position;
    }
  }
  return {};
}

Ref<SceneObject> AffordablePlace(UIDecorationMainController& screen) {
  for (RoomNode& place : SeasonsRoom().Nodes()) {
    const auto bubble = screen.GetBubble(place.Id());
    if (!place.SelectedItem() && bubble && Decorating::CanAffordNode(place)) return bubble->Find("PlaceBg_Rectangle");
  }
  return {};
}

Touch Visit() {
  const auto screen = UIDecorationMainController::I();
  if (!screen) return {};
  if (screen->Status() == DecoStatus::Decorating) return {screen->SelectPanel()->ConfirmSelectBtn()};
  if (const auto place = AffordablePlace(*screen)) return {place};
  return Press(HasRisen() ? "Root/BottomGroup/BattlePassButton" : "Root/BottomGroup/Return");
}

Touch ChoosePiece(const UIItemGroup& strip) {
  RoomNode& place = strip.CellAt(0)->Get<UISelectableItem>()->Item().Node();
  const size_t next = NextPiece(place);
  if (next == place.Items().size()) return {};
  return {place.CurrentItem() == &place.Items()[next] ? strip.ConfirmSelectBtn() : strip.CellAt(next)};
}

Touch FurnishAll() {
  const auto screen = UIDecorationMainController::I();
  if (!screen) return {};
  if (screen->Status() == DecoStatus::Decorating) return ChoosePiece(*screen->SelectPanel());
  if (HasRisen() || IsFinished()) return Visit();
  if (const auto place = AffordablePlace(*screen)) return {place};
  for (RoomNode& place : SeasonsRoom().Nodes()) {
    const bool better = SeasonsRoom().IsComplete() && NextPiece(place) < place.Items().size();
    if (const auto point = better ? PointOn(place) : std::nullopt) return {.at = point};
  }
  return Press("Root/BottomGroup/PlayButton");
}

Touch FetchPrizes() {
  const auto part = [](const char* path) { return PartOf(BattlePassMainUIController::Path, path); };
  const auto track = part("Root/Track/Viewport/Content");
  if (!track) return {};
  const auto pass =
      UIManager::Instance().GetOpenedWindowByPath<BattlePassMainUIController>(BattlePassMainUIController::Path);
  if (pass->IsRising()) return {part("Root/Level/Badge")};  // watches
  auto cells = track->Children();
  cells.push_back(part("Root/Preview"));
  for (const auto& cell : cells) {
    const auto free = cell->Find("Free");
    if (free && free->Need("Ready")->Active()) return {free};
  }
  return {part("Root/BGGroup/CloseButton")};
}

REGISTER(SensibleMove, SeasonRoom::Path, Visit);
REGISTER(SensibleMove, SeasonRoom::Path, FurnishAll, TheSeason);
REGISTER(SensibleMove, BattlePassMainUIController::Path, FetchPrizes);
REGISTER(PlayersGoal, TheSeason, "Season", IsFinished);

}  // namespace
}  // namespace larkmoor
