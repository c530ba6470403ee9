#pragma once
#include <string>
#include <vector>

// For whom something is open. Tables give two lists side by side: the conditions, and a number for each. All must hold;
// one that is unknown does, and one without its number doesn't.
namespace larkmoor::Activity {

enum class OpenType {
  RoomDecoUnlockCount = 1,  // at least so many places are decorated
  FinishTask,               // this order is done
  PlayerType,               // 1: has paid, 2: never has
  GreaterThanRegisterTime,  // seconds since the game was installed
  LessThanRegisterTime,
  LessThanLevel,
  SinceLastLogin,  // seconds away before this visit
};

namespace UtilsCustom {
bool CheckOpenType(const std::vector<int>& types, const std::vector<int>& params);
}

}  // namespace larkmoor::Activity

// The same conditions as sales and the welcome back number them: 1 is a passed level, and from 2 on each is the next
// of the list above.
namespace larkmoor::ActivityModel {

bool CheckOpenType(const std::vector<int>& types, const std::vector<int>& params);
bool CheckOpenType(const std::string& types, const std::string& params);  // as "2,3"; open to all if either is empty

}  // namespace larkmoor::ActivityModel
