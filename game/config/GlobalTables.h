#pragma once
#include <string>

#include "engine/types/Record.h"

namespace larkmoor {

// What the home needs besides its rooms: a table each, read by TableManager. We ship only those that have rows.

struct TableGlobal_Config_Number {
  RECORD(TableGlobal_Config_Number)
  FIELD(id, int) = 0;
  FIELD(key, std::string);
  FIELD(value, int) = 0;
};

struct TableGlobal_Config_String {
  RECORD(TableGlobal_Config_String)
  FIELD(id, int) = 0;
  FIELD(key, std::string);
  FIELD(value, std::string);
};

struct TableGlobal_Item {
  RECORD(TableGlobal_Item)
  FIELD(id, int) = 0;
  FIELD(name, std::string);
  FIELD(pic_res, std::string);
  FIELD(pic_res_big, std::string);
  FIELD(pic_res_extra, std::string);
  FIELD(type, int) = 0;
};

// A window that may open by itself.
struct TableGlobal_Popup {
  RECORD(TableGlobal_Popup)
  FIELD(id, int) = 0;
  FIELD(priority, int) = 0;  // the lowest comes first
  FIELD(type, std::string);  // "like_us", "rate_us" or "fb_reward"
  FIELD(first_show_level, int) = 0;
  FIELD(show_every_level, int) = 0;  // of a day, after that
};

// Parts of an item, as they come out of a box.
struct TableFragment {
  RECORD(TableFragment)
  FIELD(id, int) = 0;
  FIELD(weight, int) = 0;   // its chance in the draw
  FIELD(compose, int) = 0;  // so many make one item
};

struct TableCooking_Room {
  RECORD(TableCooking_Room)
  FIELD(id, int) = 0;
  FIELD(BgPic, std::string);
  FIELD(IconPic, std::string);
  FIELD(MapNameKey, std::string);
  FIELD(IsOpen, bool) = false;
};

// What a turn of the wheel costs; a row for each turn.
struct TableWheel_Expend {
  RECORD(TableWheel_Expend)
  FIELD(id, int) = 0;
  FIELD(Expend_Item_ID, int) = 0;
  FIELD(Expend_Item_num, int) = 0;
};

// The price of time: from minTime to below maxTime it is basePrice, and price for each minute above minTime.
struct TableTransport {
  RECORD(TableTransport)
  FIELD(id, int) = 0;
  FIELD(minTime, int) = 0;  // minutes
  FIELD(maxTime, int) = 0;
  FIELD(resourceId, int) = 0;  // paid in these
  FIELD(price, float) = 0;
  FIELD(basePrice, float) = 0;
};

struct TableSound {
  RECORD(TableSound)
  FIELD(id, int) = 0;
  FIELD(sound_name, std::string);
};

// One line of a story that is told at home.
struct TableStory {
  RECORD(TableStory)
  FIELD(id, int) = 0;
  FIELD(next_id, int) = 0;
  FIELD(story_type, int) = 0;
  FIELD(triggerPosition, int) = 0;
  FIELD(triggerParam, std::string);
  FIELD(bi, std::string);
  FIELD(role_id, int) = 0;  // of TableStory_Role
  FIELD(position, int) = 0;
  FIELD(skip, bool) = false;
  FIELD(bgImage, std::string);
  FIELD(en, std::string);
};

struct TableStory_Role {
  RECORD(TableStory_Role)
  FIELD(id, int) = 0;
  FIELD(resource_name, std::string);
  FIELD(role_name, std::string);
};

}  // namespace larkmoor
