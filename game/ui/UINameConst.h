/*
 * Gives shared names to the path strings of windows, so that callers in different places needn't
 * repeat them. A class can register itself under such a constant, as UIWaitingController does with
 * UIWaiting. Constants and paths don't always resemble each other, so a window is best traced by
 * its path string. The arrays are inline, so the sources that include them share one definition.
 */
#pragma once

// Paths of windows that are opened from many places. Others are known by their classes.
namespace larkmoor::UINameConst {

// UIWaitingController is registered under this constant, so a new path here changes its
// registration, too, and needs a template to match.
inline constexpr char UIWaiting[] = "Common/Waiting";
inline constexpr char SpeedRaceRewardUI[] = "EventLevelRace/EventRaceRank";
inline constexpr char UIDecorationMain[] = "Home/UIDecorationMain";
inline constexpr char MergeMain[] = "Merge/MergeMain";
inline constexpr char WorldMap[] = "VexloMaps/WorldCommon/WorldMap";
inline constexpr char UIRoomSelect[] = "VexloMaps/WorldCommon/RoomSelect";
inline constexpr char ClubPromptUI[] = "VexloUI/FBLoginFirst/FBLoginFirst";
inline constexpr char DeliveryUI[] = "VexloUI/MainUI/Delivery";
inline constexpr char DialogueUI[] = "VexloUI/Dialogues/Dialogues";
inline constexpr char GamePause[] = "VexloUI/PauseUI/Pause";
inline constexpr char GiftBagWindow[] = "VexloUI/ClaimReward/ClaimReward";
inline constexpr char InviteBackroundUI[] = "VexloUI/Invite/InviteBackground";
inline constexpr char JournalUI[] = "VexloUI/JournalUI/HotelJournalUI";
inline constexpr char JournalUpgradeUI[] = "VexloUI/JournalUI/JournalUIUpgrade";
inline constexpr char LevelChanceUI[] = "VexloUI/Level/LevelChance";
inline constexpr char LevelChanceVideoUI[] = "VexloUI/Level/LevelChanceVideo";
inline constexpr char LevelDeliveryUI[] = "VexloUI/MainUI/DeliveryArrive";
inline constexpr char LevelFail[] = "VexloUI/Level/LevelFailed";
inline constexpr char LevelObjUI[] = "VexloUI/UpgradeUp/LevelObjective";
inline constexpr char LevelResult[] = "VexloUI/Level/LevelResult";
inline constexpr char NewEventUI[] = "VexloUI/Common/NewEvent";
// Differs from SpecialOfferUI only by the 1 at its end.
inline constexpr char OtherSpecialOfferUI[] = "VexloUI/SpecialOffers/HotelSpecialOffer1";
inline constexpr char PostCardMainUI[] = "VexloUI/Postcards/UIPostcardsRoomUI";
inline constexpr char ShopUI[] = "VexloUI/Shop/ShopNew";
inline constexpr char SpecialOfferUI[] = "VexloUI/SpecialOffers/HotelSpecialOffer";
inline constexpr char StarterOfferUI[] = "VexloUI/SpecialOffers/HotelStarterPack";
inline constexpr char UICurrencyGroup[] = "VexloUI/Common/UICurrencyGroup";
inline constexpr char UIDecorationExpBar[] = "VexloUI/MainUI/UIDecorationExpBar";
// The only path here without a folder.
inline constexpr char UIFinishedRoomSaveShare[] = "UIFinishedRoomSaveShare";
inline constexpr char UIMainGroup[] = "VexloUI/MainUI/UIMainGroup";
inline constexpr char UIRoomCaptureController[] = "Exhibition/ExhibitionShare";
// The same path as UpgradeUI: if the window moves, both constants have to change together.
inline constexpr char UpgradeAndLevel[] = "VexloUI/UpgradeUp/HotelUpgrade";
inline constexpr char UpgradeUI[] = "VexloUI/UpgradeUp/HotelUpgrade";

}  // namespace larkmoor::UINameConst
