#pragma once
#include <optional>

#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

ENUM(ClientType, HighValue = 1, HighBack, HighDeep, HighStay, Potential, New, NormalMaintance, Lose)

// What kind of customer the player is: how recently, how often and how much they have bought, each against the average
// of their country.
class RFMModel : public Manager<RFMModel> {
 public:
  ClientType GetClientTypeByRFM() const;

  std::optional<ClientType> DebugClientType;  // answers in its place
};

}  // namespace larkmoor
