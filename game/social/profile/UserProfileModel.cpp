/*
 * Manages the player's name and portraits in the save, and announces changes through events. Init
 * runs first for a save: it supplies a default name and resumes counting if the profile is
 * unlocked. TryUnlockPortraitModel later opens the profile at its level, grants the free portraits
 * and starts the counting. From then on TryUnlockPortrait compares the config's conditions with
 * the progress and grants what has been earned. Each grant passes through UnlockPortrait, which
 * keeps it from happening twice.
 */
#include "game/social/profile/UserProfileModel.h"

#include "game/config/HotelConfigManager.h"
#include "game/config/RavadIvodConfigManager.h"
#include "game/config/WorldConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/SocialEvents.h"
#include "game/home/rooms/RoomManager.h"
#include "game/hotel/level/HotelUtils.h"
#include "game/hotel/map/HotelMapModel.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/core/MaskWord.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/RedPointCenter.h"
#include "game/wallet/WalletHooks.h"

namespace larkmoor {
namespace {

// The config's UnlockType holds these numbers, so their order must not change.
enum PortraitUnlockType { Free, ByBehaviour, ByPlace, ByMap, ByLevel };

StorageGameProfile& Profile() { return HotelSave().gameProfileData; }
const auto& Portraits() { return RavadIvodConfigManager::Instance().UserPortraitList; }

// UnlockParam means something else for each type: a total to reach, a room node, a map or a level.
// An unknown type counts as not earned.
bool IsEarned(const UserPortaitConfig& portrait) {
  const int needed = portrait.UnlockParam;
  switch (portrait.UnlockType) {
    case Free:
      return true;
    case ByBehaviour:
      return UserBehaviourModel::GetBehaciourCnt(UserBehaviourType(portrait.UnlockBehaviourType)) >= needed;
    case ByPlace:
      return RoomManager::Instance().IsNodeUnlock(needed);
    case ByMap:
      return HotelMapModel::Instance().IsUnlock(needed);
    case ByLevel:
      return HotelUtils::IsPassLevel(needed);
    default:
      return false;
  }
}

std::string NameOfMap(int mapId) {
  const auto* map = WorldConfigManager::Instance().MapsList.Find(mapId);
  return map ? Localized(map->MapName) : "";
}

}  // namespace

void UserProfileModel::Init() {
  // Ends any listening left from before, as the present save may have its profile still locked.
  behaviour_.StopListenBehaviour();
  // The number has five digits, from 10000 to 99999. A DeviceTime of 123,456,789 gives 123,456,
  // the remainder by 90,000 is 33,456, and the name gets 43456.
  if (Profile().nickName->empty())
    Profile().nickName = Localized("UI_profile_default_name", 10000 + GameClock().DeviceTime() / 1000 % 90000);
  if (IsProfileUnlocked()) behaviour_.StartListenBehaviour();
}

std::string UserProfileModel::GetNickName() {
  const std::string own = OwnName();
  return own.empty() ? std::string(Profile().nickName) : own;
}

// Who has chosen none goes by their name in the Club, if it fits.
std::string UserProfileModel::OwnName() {
  const std::string &chosen = HotelSave().rankListShareData.name, &inClub = CommonSave().facebookName;
  // If nothing was chosen and the Club name doesn't fit either, chosen is returned empty, which
  // tells callers that there is no own name.
  return !chosen.empty() || FaultOf(inClub) != NameFault::None ? chosen : inClub;
}

// Letters are counted as UTF-8 bytes that don't continue a character. Both limits apply: 12 Latin
// letters pass and 13 don't, while five characters of three bytes fill the 15 bytes and a sixth is
// too much. An empty name is a fault of length.
UserProfileModel::NameFault UserProfileModel::FaultOf(const std::string& name) {
  constexpr size_t MostBytes = 15, MostLetters = 12;
  const auto letters = std::ranges::count_if(name, [](char byte) { return (byte & 0xc0) != 0x80; });
  if (name.empty() || name.size() > MostBytes || size_t(letters) > MostLetters) return NameFault::Length;
  return MaskWord::Check(name) ? NameFault::None : NameFault::Word;
}

// Doesn't test the name, so call FaultOf before. Both copies are written before the event, because
// listeners read the name back through GetNickName, which prefers the one in rankListShareData.
void UserProfileModel::SetNickName(const std::string& name) {
  if (name.empty()) return;
  Profile().nickName = name;
  HotelSave().rankListShareData.name = name;
  EventDispatcher::DispatchEvent(Events::ChangeNickName, name);
}

bool UserProfileModel::IsProfileUnlocked() const { return Profile().portraitUnlock; }
bool UserProfileModel::IsPortraitUnlocked(int portraitId) const { return Profile().unlockIconMap.Has(portraitId); }
int UserProfileModel::GetCurPortraitId() const { return Profile().curIconId; }

// Doesn't check that the portrait is unlocked; that is up to the caller, as in the portrait
// window's Pick.
void UserProfileModel::SetCurPortrait(int portraitId) {
  Profile().curIconId = portraitId;
  EventDispatcher::DispatchEvent(Events::ChangePortrait, portraitId);
}

// Null also when the config no longer has the saved id.
SpritePtr UserProfileModel::GetCurPortraitSprite() const {
  const UserPortaitConfig* portrait = Portraits().Find(GetCurPortraitId());
  return portrait ? Rewards::Icon(portrait->ItemId) : nullptr;
}

// The texts take different values: progress and goal for a behaviour, names and numbers for maps
// and levels, none for the rest.
std::string UserProfileModel::TipOf(const UserPortaitConfig& portrait) {
  const int needed = portrait.UnlockParam;
  switch (portrait.UnlockType) {
    case ByBehaviour:
      return Localized(portrait.UnlockTip,
                       UserBehaviourModel::GetBehaciourCnt(UserBehaviourType(portrait.UnlockBehaviourType)), needed);
    case ByMap:
      return Localized(portrait.UnlockTip, NameOfMap(needed));
    case ByLevel:
      // A level id holds the map in its thousands: 3012 is level 12 of map 3.
      return Localized(portrait.UnlockTip, NameOfMap(needed / 1000), needed % 1000);
    default:
      return Localized(portrait.UnlockTip);
  }
}

void UserProfileModel::UnlockPortrait(int portraitId) {
  // Keeps a portrait that is already there from getting a new mark and a second event.
  if (IsPortraitUnlocked(portraitId)) return;
  Profile().unlockIconMap.Set(portraitId, true);
  RedPointCenter::Instance().Set(Format("menu.set.profile.head{0}", portraitId), 1);
  EventDispatcher::DispatchEvent(Events::UnlockPortrait, portraitId);
}

bool UserProfileModel::TryUnlockPortraitModel() {
  if (IsProfileUnlocked() || !HotelUtils::IsArrivedLevel(HotelConfigManager::Instance().Global().PortraitUnlockLevel))
    return false;
  DebugUnlockPortraitModel();
  HotelBI::SendGameEvent(HotelEventType::GameEventProfileUnlock);
  return true;
}

// Can be repeated without harm: listening starts once, and portraits already unlocked are skipped.
void UserProfileModel::DebugUnlockPortraitModel() {
  behaviour_.StartListenBehaviour();
  // Set before the loop, so that those who hear its events find the profile unlocked.
  Profile().portraitUnlock = true;
  for (const UserPortaitConfig& portrait : Portraits()) {
    if (portrait.UnlockType != Free) continue;
    UnlockPortrait(portrait.Id);
    // An id of 0 means that none is chosen. The first free portrait in the config fills the gap,
    // and an existing choice stays.
    if (!GetCurPortraitId()) SetCurPortrait(portrait.Id);
  }
}

// Portraits earned since the last call share one box. They are unlocked before it opens, so the
// next call doesn't find them again.
bool UserProfileModel::TryUnlockPortrait() {
  if (!IsProfileUnlocked()) return false;
  Rewards::Items earned;
  for (const UserPortaitConfig& portrait : Portraits()) {
    if (IsPortraitUnlocked(portrait.Id) || !IsEarned(portrait)) continue;
    UnlockPortrait(portrait.Id);
    earned.push_back({portrait.ItemId, 1});
  }
  if (!earned.empty()) Rewards::ShowBox(earned, GiftBoxType::Blue);
  return !earned.empty();
}

// A portrait can also come as an item. SubId is the portrait's id, and the amount doesn't matter,
// as it can be unlocked just once.
REGISTER(ItemKind, eBoosterType::Portrait, [](const HotelItemConfig& item, int, const ItemChangeReasonArgs&) {
  UserProfileModel::Instance().UnlockPortrait(item.SubId);
  return true;
});

}  // namespace larkmoor
