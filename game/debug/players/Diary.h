#pragma once
#include <set>
#include <string>

#include "game/core/Manager.h"

namespace larkmoor {

// What a player has reached when, in minutes of play, and how well a new player's first hour kept its promises: always
// something to do, furniture within five minutes, a level within ten, something new every ten, and no interstitial.
class Diary : public Referable {
 public:
  Diary();

  void Note(const std::string& what);
  void Look();  // between two moves, at home or on the board
  void Idled(double seconds);
  void WasAway(int seconds) { away_ += seconds; }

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
  void OnLevelEnd(bool won);

  bool fromTheStart_;
  int away_ = 0;  // seconds in all
  std::string text_;
  std::set<std::string> known_;

  int progress_ = 0, filled_ = 0;
  int supplies_ = 0;  // the most since an order was filled
  std::vector<int> board_;

  // Seconds of play
  std::optional<double> firstFurniture_, firstLevel_, firstInterstitial_;
  double lastChange_, lastNews_ = 0, longestWithoutNews_ = 0, idle_ = 0, longestIdle_ = 0;
};

}  // namespace larkmoor
