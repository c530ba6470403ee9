#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct LeaderboardEntry : Message {
  RECORD(LeaderboardEntry, Message)
  WIRE(1, LeaderboardEntryId, std::string);
  WIRE(2, Score, uint64_t) = 0;
  WIRE(3, Rank, uint64_t) = 0;
  WIRE(4, Extra, std::string);
  WIRE(5, UpdatedAt, uint64_t) = 0;
};

struct CListLeaderboard : Message {
  RECORD(CListLeaderboard, Message)
  using Reply = struct SListLeaderboard;
  WIRE(1, LeaderboardId, std::string);
  WIRE(2, Offset, uint32_t) = 0;
  WIRE(3, Count, uint32_t) = 0;
  WIRE(4, Desc, bool) = false;
};
struct SListLeaderboard : Message {
  RECORD(SListLeaderboard, Message)
  WIRE(1, LeaderboardEntries, std::vector<LeaderboardEntry>);
  WIRE(2, Me, std::optional<LeaderboardEntry>);
  WIRE(3, LeaderboardInfo, std::string);
};

struct CListLeaderboardFriends : Message {
  RECORD(CListLeaderboardFriends, Message)
  using Reply = struct SListLeaderboardFriends;
  WIRE(1, LeaderboardId, std::string);
  WIRE(2, Offset, uint32_t) = 0;
  WIRE(3, Count, uint32_t) = 0;
  WIRE(4, Desc, bool) = false;
};
struct SListLeaderboardFriends : Message {
  RECORD(SListLeaderboardFriends, Message)
  WIRE(1, LeaderboardEntries, std::vector<LeaderboardEntry>);
};

struct CUpdateLeaderboard : Message {
  RECORD(CUpdateLeaderboard, Message)
  using Reply = struct SUpdateLeaderboard;
  WIRE(1, LeaderboardId, std::string);
  WIRE(2, Score, std::string);
  WIRE(3, Extra, std::string);
};
struct SUpdateLeaderboard : Message {
  RECORD(SUpdateLeaderboard, Message)
  WIRE(1, Me, std::optional<LeaderboardEntry>);
  WIRE(2, LeaderboardInfo, std::string);
};

}  // namespace larkmoor
