#pragma once
#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "game/core/Manager.h"

namespace larkmoor {

// How many things wait behind each button, by dotted keys: "menu.mailbox" has what "menu.mailbox.system" and
// "menu.mailbox.friend" have together. RedPointController shows it. All begin with none.
class RedPointCenter : public Manager<RedPointCenter> {
 public:
  // Only keys with nothing below them can be set.
  void Set(std::string_view key, int value);
  int Get(std::string_view key) const;
  bool Has(std::string_view key) const;

  void InitImmediately() override;

 private:
  struct Point {
    int value = 0;
    bool leaf = true;
    Point* parent = nullptr;
    std::string key;
  };
  Point* Find(std::string_view key);
  Point& Add(std::string_view key);

  std::map<std::string, Point, std::less<>> points_;
};

}  // namespace larkmoor
