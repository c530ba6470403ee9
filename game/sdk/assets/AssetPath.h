#pragma once
#include <string>
#include <string_view>

namespace larkmoor {

// The game's code and tables name assets by paths without an ending. They lie in the content as follows:
//
//   a template  "UI/Merge/Item1"                   content/ui/Merge/Item1.ui
//               "RoomRes/Prefabs/Room/Room1"       content/ui/Room/Room1.ui
//   a text      "Configs/home/room"                content/tables/home/room.json, or .txt
//               "RoomRes/Configs/Room/Room1/Base"  content/tables/Room/Room1/Base.json
//   a sound     "Audios/BGM/bg_room1/evening"      content/sounds/evening.sound: only the last name counts
//   an atlas    "SpriteAtlas/Merge/Merge"          content/art/Merge.art, likewise
//   a sprite    "Textures/JournalPage/hotel1"      hotel1 in content/art/JournalPage.art
//               "RoomRes/Textures/Blueprint/Room1" Room1 in content/art/Blueprint.art
//   a clip      "RoomRes/Animations/Room1/door"    content/clips/door.clip: only the last name counts
//   a figure    "DialogueCharacter/lily"           content/figures/lily.figure
//
// Returns the name by which engine::Assets knows it.
std::string AssetPath(std::string_view path);

}  // namespace larkmoor
