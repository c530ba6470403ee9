#include "game/events/rivals/Identity.h"

#include <algorithm>

#include "game/config/RavadIvodConfigManager.h"
#include "game/core/LocalizationManager.h"
#include "game/core/Manager.h"
#include "game/events/rivals/RivalTables.h"
#include "game/rewards/Rewards.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/social/profile/UserProfileModel.h"

namespace larkmoor::Rivals {
namespace {

const auto& Portraits() { return RavadIvodConfigManager::Instance().UserPortraitList; }

}  // namespace

std::vector<std::string> DrawNames(int count, const ConfigTable<AIRandomName>& own) {
  const auto& usual = NamesConfigManager::Instance().AIRandomNameList;
  std::vector<std::string> all, drawn;
  for (const auto* table : {&own, &usual}) {
    std::vector<std::string> names;
    for (const AIRandomName& row : *table) {
      if (row.RandomName != PlayersName() && !std::ranges::count(all, row.RandomName)) names.push_back(row.RandomName);
    }
    GameRandom().Shuffle(names);
    std::ranges::move(names, std::back_inserter(all));
  }
  for (int i = 0; i < count; ++i) drawn.push_back(all[i % all.size()]);
  return drawn;
}

int DrawPortrait() { return Portraits()[GameRandom().Int(0, Portraits().size())].Id; }

std::string PlayersName() {
  const std::string name = UserProfileModel::GetNickName();
  return name.empty() ? Localized("UI_board_you") : name;
}

int PlayersPortrait() {
  const int chosen = HotelSave().gameProfileData.curIconId;
  return Portraits().Find(chosen) ? chosen : Portraits()[0].Id;
}

SpritePtr PortraitSprite(int portrait) {
  const UserPortaitConfig* row = Portraits().Find(portrait);
  return row ? Rewards::Icon(row->ItemId) : nullptr;
}

}  // namespace larkmoor::Rivals
