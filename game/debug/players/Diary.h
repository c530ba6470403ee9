#pragma once
#include <map>
#include <set>
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// What a player has reached when, in minutes of play, and how well a new player's game kept its promises: always
// something to do, furniture within five minutes, a level within ten, no interstitial in the first hour; something new
// every ten minutes of that hour and now and then after it; few windows at a homecoming; three hours in all.
class Diary : public Referable {
 public:
  explicit Diary(double longestWithoutNews);  // after the first hour, in seconds

  void Note(const std::string& what);
  void Look();  // between two moves, at home or on the board
  void Idled(double seconds);
  void WentAway(int seconds);  // for lack of anything to do
  void Finished();

  bool InFirstHour() const;  // of a game that it has seen begin
  double SinceLastChange() const;

  std::string Text() const;
  std::string BrokenPromises() const;  // so far; empty if there are none

 private:
  struct Measure {
    const char* what;
    double seconds, limit;
  };
  std::vector<Measure> Measures() const;
  void News(const std::string& what);  // counts once
  void LookAround();
  void OnCheck(std::string_view outcome);
  void OnLevelEnd(bool won);

  const double longestLater_;
  bool fromTheStart_;
  int away_ = 0;  // seconds in all
  std::string text_;
  std::set<std::string> known_;
  std::vector<std::string> faults_;

  int progress_ = 0, filled_ = 0;
  int supplies_ = 0;  // the most since an order was filled
  std::vector<int> board_;

  // Since the player last came home
  int ownWindows_ = 0;  // that opened by themselves, besides story and prizes
  std::vector<std::string> introduced_;

  // Seconds of play
  std::optional<double> firstFurniture_, firstLevel_, firstInterstitial_;
  double lastChange_, lastLook_ = 0, lastNews_ = 0, idle_ = 0, longestIdle_ = 0;
  double longestWithoutNews_ = 0, longestWithoutNewsLater_ = 0;  // in the first hour, and after it
  double lastOrder_ = 0, longestWithoutOrder_ = 0;               // in a room that isn't finished
};

}  // namespace larkmoor
