#pragma once
#include <string>
#include <vector>

namespace larkmoor {

struct StorageSpeedRaceActivity;

// Four rivals and the player, each on the way through the same number of hotel levels. All of it stands in the save:
//
//   Race race(run);
//   race.Begin();         // nothing if it has begun
//   race.Play(5);         // for so many seconds
//   race.PassLevel();     // the player
class Race {
 public:
  static constexpr int Opponents = 4, Player = 0;  // rivals are 1 to 4

  enum Boost { InLevel, BeforeLevel, SecondChance, WinsInARow, Boosts };  // of the player; each may slow the rivals

  struct Racer {
    int id = Player;
    std::string name;
    int portrait = 0;  // a row of userportrait
    int done = 0, place = 0;
    bool IsPlayer() const { return id == Player; }
  };

  explicit Race(StorageSpeedRaceActivity& run) : run_(run) {}

  void Begin();
  bool Play(int seconds);  // whether a rival has passed a level
  bool PassLevel();        // false once the player has passed all
  void OnBoost(Boost boost);
  std::vector<Racer> Racers() const;  // rivals first, and then the player

  static int LineUp();  // that the player's earlier races ask for

  void SetDone(int id, int levels);  // for testers

 private:
  int SecondsFor(int kind, int place) const;
  void Rank();

  StorageSpeedRaceActivity& run_;
};

}  // namespace larkmoor
