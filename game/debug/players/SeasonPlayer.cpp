#include "game/debug/players/SeasonPlayer.h"

#include <algorithm>
#include <optional>

#include "engine/ui/Pointer.h"
#include "game/debug/players/Hand.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"
#include "game/events/battle_pass/BattlePassMainUIController.h"
#include "game/events/seasons/SeasonRoom.h"
#include "game/home/decorating/UIBubble.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/decorating/UISelectableItem.h"
#include "game/home/hud/UIMainGroupController.h"
#include "game/home/rooms/Decorating.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomItem.h"
#include "game/home/rooms/RoomManager.h"
#include "game/home/rooms/RoomNode.h"
#include "game/wallet/UserData.h"

namespace larkmoor::SeasonPlayer {
namespace {

BattlePassActivityModel& Pass() { return BattlePassActivityModel::Instance(); }
Room& SeasonsRoom() { return *RoomManager::Instance().GetRoom(Pass().carrier().RoomId()); }
Ref<SceneObject> HudPart(const char* name) { return Hand::PartOf(SeasonRoom::Path, name); }

// Of the furniture that raises the pass, the first piece that can be paid for; none: beyond the last one.
size_t NextPiece(RoomNode& place) {
  return size_t(std::ranges::find_if(place.Items(),
                                     [&](const RoomItem& piece) {
                                       return piece.Exp() > place.CurrentEarnedExp() &&
                                              UserData::Instance().CanAfford(piece.Price());
                                     }) -
                place.Items().begin());
}

bool IsOnHud(Vec2 point) {
  const auto hud = HudPart("Root");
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

Routine Choose(const UIItemGroup& strip) {
  RoomNode& place = strip.CellAt(0)->Get<UISelectableItem>()->Item().Node();
  const size_t next = NextPiece(place);
  if (next == place.Items().size()) return Hand::PressEscape();
  return Hand::Touch(place.CurrentItem() == &place.Items()[next] ? strip.ConfirmSelectBtn() : strip.CellAt(next));
}

// In a season's first year there are places to buy; later, better furniture for them.
Routine Decorate(UIDecorationMainController& screen) {
  for (RoomNode& place : SeasonsRoom().Nodes()) {
    const auto bubble = screen.GetBubble(place.Id());
    if (!place.SelectedItem() && bubble && Decorating::CanAffordNode(place))
      return Hand::Touch(bubble->Find("PlaceBg_Rectangle"));
    const bool better = SeasonsRoom().IsComplete() && NextPiece(place) < place.Items().size();
    if (const auto point = better ? PointOn(place) : std::nullopt) return Hand::Tap(*point);
  }
  return Hand::Touch(HudPart("Root/BottomGroup/PlayButton"));
}

}  // namespace

bool IsFinished() { return SeasonsRoom().IsComplete() && Pass().standing().level > Pass().maxLevel(); }

Routine AtHome() { return Hand::Touch(UIMainGroupController::Instance()->GetButton("Season")); }

Routine InTheRoom() {
  const auto screen = UIDecorationMainController::I();
  if (!screen) return Hand::PressEscape();
  if (screen->Status() == DecoStatus::Decorating) return Choose(*screen->SelectPanel());
  if (Pass().standing().level > Pass().Seen().level) return Hand::Touch(HudPart("Root/BottomGroup/BattlePassButton"));
  return IsFinished() ? Hand::Touch(HudPart("Root/BottomGroup/Return")) : Decorate(*screen);
}

Routine FetchPrizes() {
  const auto part = [](const char* path) { return Hand::PartOf(BattlePassMainUIController::Path, path); };
  auto cells = part("Root/Track/Viewport/Content")->Children();
  cells.push_back(part("Root/Preview"));
  for (const auto& cell : cells) {
    const auto free = cell->Find("Free");
    if (free && free->Need("Ready")->Active()) return Hand::Touch(free);
  }
  return Hand::Touch(part("Root/BGGroup/CloseButton"));
}

}  // namespace larkmoor::SeasonPlayer
