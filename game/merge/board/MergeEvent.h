#pragma once
#include "game/core/Event.h"
#include "game/core/GameEventDispatcher.h"
#include "game/merge/board/MergeTypes.h"

// What the board tells its neighbours, at once: a listener already sees the change.
namespace larkmoor::MergeEvent {

// A cell has another item or state. `from` is the cell that the item came out of, or NoCell.
inline constexpr GameEvent<int /*cell*/, int /*from*/, RefreshItemSource> MERGE_BOARD_REFRESH{"MERGE_BOARD_REFRESH"};
// Two cells have changed places, or an item has moved to an empty one.
inline constexpr GameEvent<int /*from*/, int /*to*/> MERGE_BOARD_SWAP{"MERGE_BOARD_SWAP"};
// The charges or clocks of one item have changed, or those of all.
inline constexpr GameEvent<int /*cell*/> MERGE_BORAD_REFRESH_CD{"MERGE_BORAD_REFRESH_CD"};
inline constexpr GameEvent<> MERGE_BORAD_REFRESH_ALL_CD{"MERGE_BORAD_REFRESH_ALL_CD"};
inline constexpr GameEvent<int /*cell*/> MERGE_BOARD_SPEED_UP{"MERGE_BOARD_SPEED_UP"};  // a wait was bought off

// Two items have become one, on whichever board; and an order of the room, or that of the day, has been paid.
inline constexpr GameEvent<int /*newItem*/> MERGED{"MERGED"};
inline constexpr GameEvent<> ORDER_FILLED{"ORDER_FILLED"};

// These come just before the item leaves its cell.
inline constexpr GameEvent<int /*cell*/> MERGE_BORAD_SELL_ITEM{"MERGE_BORAD_SELL_ITEM"};
inline constexpr GameEvent<int /*cell*/> MERGE_BOARD_USE_ITEM{"MERGE_BOARD_USE_ITEM"};
inline constexpr GameEvent<int /*cell*/> MERGE_BOARD_SPLIT_ITEM{"MERGE_BOARD_SPLIT_ITEM"};

inline constexpr GameEvent<> MERGE_BAG_REFRESH{"MERGE_BAG_REFRESH"};
inline constexpr GameEvent<> MERGE_REWARD_REFRESH{"MERGE_REWARD_REFRESH"};

// From the screen. NoCell and NoItem once nothing is selected any more.
inline constexpr GameEvent<int /*cell*/, int /*item*/> MERGE_BORAD_SELECTED_GRID{"MERGE_BORAD_SELECTED_GRID"};
// An item is carried over one of the board's drop areas, or over none; it is let go there.
inline constexpr GameEvent<Ref<SceneObject>> MERGE_BOARD_DRAGIN{"MERGE_BOARD_DRAGIN"};
inline constexpr GameEvent<Ref<SceneObject>> MERGE_BOARD_POINTERUP{"MERGE_BOARD_POINTERUP"};

template <class... T, class... Values>
void Raise(GameEvent<T...> event, Values&&... values) {
  GameEventDispatcher::Instance().Dispatch(event, std::forward<Values>(values)...);
}

}  // namespace larkmoor::MergeEvent
