#include "game/hotel/level/GuestManager.h"

#include <algorithm>
#include <vector>

#include "game/config/HotelConfigManager.h"
#include "game/core/Format.h"
#include "game/hotel/actors/Guest.h"
#include "game/hotel/level/HotelLevelCollection.h"
#include "game/sdk/audio/AudioManager.h"

namespace larkmoor {
namespace {

using Names = std::vector<std::string>;

Names Listed(int groupId, Names GuestGroupConfig::*column) {
  const auto* group = HotelConfigManager::Instance().GetGuestGroupConfigById(groupId);
  if (group && !(group->*column).empty()) return group->*column;
  Log::Error(Format("group {0} of guests lacks figures or cars", groupId));
  return {""};
}

std::string AnyOf(const Names& names) { return names[GameRandom().Int(0, std::ssize(names))]; }

void Say(std::string_view avatar, std::string CharacterSoundConfig::*sound) {
  if (const auto* voice = HotelConfigManager::Instance().GetCharacterSoundConfig(avatar))
    AudioManager::Instance().PlaySound(voice->*sound);
}

}  // namespace

std::string GuestManager::GetGuestAvatar(int groupId, bool avoidDuplicates) {
  const Names all = Listed(groupId, &GuestGroupConfig::AvatarGroup);
  Names unseen = all;
  for (const auto& guest : Character::LevelCollection().CurrentGuestList) {
    if (guest && avoidDuplicates) std::erase(unseen, guest->AvatarName);
  }
  return AnyOf(unseen.empty() ? all : unseen);
}

std::string GuestManager::GetViechleAvtar(int groupId) { return AnyOf(Listed(groupId, &GuestGroupConfig::Viechles)); }

void GuestManager::PlaySighSound(std::string_view avatar) { Say(avatar, &CharacterSoundConfig::AngrySound); }

void GuestManager::PlayHappyLeaveSound(std::string_view avatar) { Say(avatar, &CharacterSoundConfig::HappySound); }

}  // namespace larkmoor
