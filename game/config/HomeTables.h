#pragma once
#include <string>
#include <vector>

#include "engine/types/Record.h"
#include "game/config/ItemCounts.h"

namespace larkmoor {

// A notice that the device shows while the game is closed.
struct NotificationConfig {
  RECORD(NotificationConfig)
  FIELD(Id, int) = 0;  // NotificationType
  FIELD(Text, std::string);
  FIELD(TimeInSecond, int) = 0;  // after midnight
  FIELD(RegisterDayLimit, std::vector<int>);
};

// How recently, how often and for how much the players of a country buy. "ALL" stands for every other country.
struct CountryRFMConfig {
  RECORD(CountryRFMConfig)
  FIELD(Id, int) = 0;
  FIELD(CountryCode, std::string);
  FIELD(RFMModelRAverage, float) = 0;
  FIELD(RFMModelFAverage, float) = 0;
  FIELD(RFMModelMAverage, float) = 0;
};

// The buttons at the left side of the home screen; those with a higher order come first.
struct MainBtnConfig {
  RECORD(MainBtnConfig)
  FIELD(Id, int) = 0;
  FIELD(Order, int) = 0;
};

// One line of a story.
struct DialogueConfig {
  RECORD(DialogueConfig)
  FIELD(ChapterId, int) = 0;
  FIELD(DialogueId, int) = 0;    // order within the chapter
  FIELD(TriggerType, int) = -1;  // DialogueTriggerType; a chapter's first line has it
  FIELD(TriggerTypeNum, std::string);
  FIELD(EffectType, int) = 0;
  FIELD(Background, std::vector<std::string>);
  FIELD(ModleLeft, std::string);
  FIELD(LeftAnima, std::string);
  FIELD(ModleRight, std::string);
  FIELD(RightAnima, std::string);
  FIELD(SpeakerPosition, int) = 0;  // 0 left, 1 right
  FIELD(ModleName, std::string);
  FIELD(DialogueText, std::string);
  FIELD(Audio, std::string);
  FIELD(Bgm, std::string);
  FIELD(BiType, std::string);
};

// What the guide says at one step.
struct HotelTutorialConfig {
  RECORD(HotelTutorialConfig)
  FIELD(Id, int) = 0;
  FIELD(Tips, std::string);
  FIELD(Character, int) = 0;
  FIELD(AnimaName, std::string);
  FIELD(Voice, std::string);
  FIELD(Pos, std::vector<int>);
  FIELD(Pos2, std::vector<int>);
  FIELD(BiType, std::string);
};

struct CharacterSoundConfig {
  RECORD(CharacterSoundConfig)
  FIELD(Id, int) = 0;
  FIELD(Character, std::string);
  FIELD(HappySound, std::string);
  FIELD(AngrySound, std::string);
};

// A level of a hotel's reputation.
struct HotelReputation {
  RECORD(HotelReputation)
  FIELD(Id, int) = 0;
  FIELD(MapId, int) = 0;
  FIELD(Level, int) = 0;
  FIELD(ExpToNextLv, int) = 0;
  FIELD(RewardIds, std::vector<int>);
  FIELD(RewardNums, std::vector<int>);
  FIELD(VIPNumSum, int) = 0;
  FIELD(HotelImageIcon, std::string);
  FIELD(HotelImage, std::string);
  FIELD(HotelBackImage, std::string);
  FIELD(HotelUpgradeIcon, std::string);
  FIELD(HotelDescription, std::string);
  FIELD(CommentIdList, std::vector<int>);

  ItemCounts RewardInfoMap() const { return PairItemCounts(RewardIds, RewardNums); }
};

// What a guest wrote into the journal.
struct HotelCommentConfig {
  RECORD(HotelCommentConfig)
  FIELD(Id, int) = 0;
  FIELD(CommentImage, std::string);
  FIELD(CommentName, std::string);
  FIELD(CommentMain, std::string);
};

// The chance of VIP guests on a map. It rises from BasePercent at MinVipNum to ExpectVip by ExpectPercent, and from
// Stage2Vip to PerfectVip by PerfectPercent.
struct HotelReputationMapParamConfig {
  RECORD(HotelReputationMapParamConfig)
  FIELD(MapId, int) = 0;
  FIELD(MinVipNum, int) = 0;
  FIELD(ExpectVip, int) = 0;
  FIELD(Stage2Vip, int) = 0;
  FIELD(PerfectVip, int) = 0;
  FIELD(BasePercent, float) = 0;
  FIELD(ExpectPercent, float) = 0;
  FIELD(PerfectPercent, float) = 0;
};

// A room of a past event, to look back at and share.
struct PostcardConfig {
  RECORD(PostcardConfig)
  FIELD(Id, int) = 0;
  FIELD(RoomId, int) = 0;
  FIELD(ActivityType, std::string);
  FIELD(RoomName, std::string);
  FIELD(ActivityTime, std::string);
  FIELD(ActivityDesc, std::string);
  FIELD(TabImage, std::string);
  FIELD(RoomParticles, std::string);  // a template beside the album's, which plays over the page
  FIELD(ShareTitle, std::string);
  FIELD(ShareDesc, std::string);
  FIELD(ShareImage, std::string);
  FIELD(ShareReward, std::vector<int>);  // item and count
};

struct UserPortaitConfig {
  RECORD(UserPortaitConfig)
  FIELD(Id, int) = 0;
  FIELD(ItemId, int) = 0;
  FIELD(Image, std::string);
  FIELD(UnlockTip, std::string);
  FIELD(UnlockType, int) = 0;  // PortraitUnlockType
  FIELD(UnlockBehaviourType, int) = 0;
  FIELD(UnlockParam, int) = 0;
  FIELD(SortOrder, int) = 0;
};

}  // namespace larkmoor
