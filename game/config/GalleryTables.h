#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ConfigModule.h"

namespace larkmoor {

// A scene of the story, as the collection lists it.
struct DialogueInfo {
  RECORD(DialogueInfo)
  FIELD(ChapterId, int) = 0;
  FIELD(RoomID, int) = 0;
  FIELD(RoomName, std::string);      // text key
  FIELD(DialogueName, std::string);  // text key
  FIELD(TriggerType, int) = -1;      // DialogueTriggerType: opens it also for those who never saw it
  FIELD(TriggerTypeNum, std::string);
  FIELD(GalleryAward, std::vector<int>);  // item and count
  FIELD(OutOfGallery, bool) = false;
};

// Somebody of the story.
struct CharactorInfo {
  RECORD(CharactorInfo)
  FIELD(Id, int) = 0;
  FIELD(Name, std::string);         // text key
  FIELD(Des, std::string);          // text key
  FIELD(RoomId, int) = 0;           // known once this room is open
  FIELD(Model, std::string);        // figure
  FIELD(Anima, std::string);        // how it may greet: "signal,bravo"
  FIELD(Image, std::string);        // what stands beside the name
  FIELD(Awards, std::vector<int>);  // item and count
};

class GalleryConfigManager : public ConfigManager<GalleryConfigManager> {
 public:
  GalleryConfigManager() : ConfigManager("Configs/Module/gallery") {}

  ConfigTable<DialogueInfo> DialogueInfoList{*this, "dialogueinfo"};
  ConfigTable<CharactorInfo> CharactorInfoList{*this, "charactorinfo"};
};

}  // namespace larkmoor
