#pragma once
#include <optional>
#include <string>
#include <vector>

#include "game/events/rivals/RivalTables.h"
#include "game/rewards/OwedPrize.h"
#include "game/sdk/storage/StorageRank.h"

namespace larkmoor {

// The player among computer opponents, who score by themselves while time passes, also while the game is closed. All of
// it stands in the save, so an event makes a board whenever it needs one:
//
//   Leaderboard Board() const {
//     return {.tables = Tables().Rank, .rivals = run.runTimeAIList, .score = run.playerScore, .ends = end};
//   }
//   Board().Invite({.lastPlace = 3});     // as it opens
//   Board().AddScore(9);                  // the rivals see it at once
//   for (const auto& row : Board().Rows()) ...
//   Board().Promise(prize, ...);          // after each change of the score, and once at the start
//
// What rivals do depends on the player's score and on their luck, which is drawn as they are invited. So the place that
// is foreseen is the one that comes.
struct Leaderboard {
  const Rivals::Tables& tables;
  StorageDictionary<int32_t, StorageRankAIRuntime>& rivals;
  Saved<int32_t>& score;  // the player's
  int64_t ends;           // server time at which everybody stops: when the player's time ends, or else the event
  bool newcomer = false;  // rivals are slower in the player's first competition

  // How the player did before, which says who comes.
  struct Past {
    bool first = false;
    int winsInARow = 0;  // after the first of them
    int lastPlace = 0;
  };
  void Invite(const Past& past) const;  // nobody if they are here already

  void AddScore(int points) const;

  struct Row {
    int id = 0;  // 0: the player
    std::string name;
    int portrait = 0;  // a row of userportrait
    int score = 0, place = 0;
    bool IsPlayer() const { return id == 0; }
  };
  // The first place first; as if the player had this score.
  std::vector<Row> Rows(std::optional<int> playersScore = {}) const;
  int Place() const { return PlaceAt(Now()); }
  int FinalPlace() const { return PlaceAt(ends); }  // if the player scores no more

  // What `prize` owes from now on is that of the final place, once the board has ended. A player who comes to fetch it
  // is paid by RewardSendCenter::Pay. It needs a name: by that it is known to be paid, also if the clock goes back.
  void Promise(const OwedPrize& prize, const std::string& textKey, int stage = 0) const;

 private:
  struct Play;
  int64_t Now() const;
  Play PlayUntil(const StorageRankAIRuntime& rival, int64_t time) const;
  void CatchUp() const;
  int PlaceAt(int64_t time) const;
};

}  // namespace larkmoor
