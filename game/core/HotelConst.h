#pragma once

namespace larkmoor {

// A level's id tells where it is: 23015 is level 15 of map 23, which is the third map of world 2.
namespace HotelConst {

inline constexpr int WorldGrade = 10000, MapGrade = 1000;
inline constexpr int InitWorldId = 1, MinLevelId = 11001;
inline constexpr int ComingSoonId = 999999;  // a world or room that is announced, but can't be entered yet

// How fast people walk in a level.
inline constexpr float MoveStandardRate = 85, GuestMoveStandardRate = 80, EmployeeMoveStandardRate = 200;

}  // namespace HotelConst

namespace CommonUtils {

constexpr int GetWorldIdByLevelId(int levelId) { return levelId / HotelConst::WorldGrade; }
constexpr int GetMapIdByLevelId(int levelId) { return levelId / HotelConst::MapGrade; }
constexpr int GetLevelIndex(int levelId) { return levelId % HotelConst::MapGrade; }

}  // namespace CommonUtils

}  // namespace larkmoor
