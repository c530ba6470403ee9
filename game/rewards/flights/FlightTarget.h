#pragma once
#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

enum class RewardBoard;

// Where rewards land.
// clang-format off
ENUM(FlightPlace,
  Energy, Coin, Diamond, Star, Experience,  // the counters
  PlayButton,                               // on the home screen: takes whatever finds no place of its own
  RewardList, Bag, MergeDouble,             // beside the merge board
  PlumbingBoard, EasterBoard,               // on the home screen: the way to the board of an event
  SeasonToken, SeasonPass,                  // in the room of a season, and on its pass
  Portrait, Showroom,
  Booster601, Booster602, Booster603, Booster604, Booster605)
// clang-format on

// Makes its object the place where one kind of reward lands, for as long as it is shown. One word in a template:
//
//   RewardButton = ButtonOrange | FlightTarget place=RewardList
//
// Of several for one place, the one in the foremost window gets the flights.
class FlightTarget : public Component {
 public:
  RECORD(FlightTarget)
  FIELD(place, FlightPlace) = FlightPlace::PlayButton;

  static FlightPlace PlaceOf(int itemId, RewardBoard board = {});
  static Ref<SceneObject> Find(FlightPlace place);  // none if none is shown

  void OnEnable() override;
  void OnDisable() override;
};

}  // namespace larkmoor
