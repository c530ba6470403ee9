#pragma once
#include "game/config/remote/UserGroupTables.h"
#include "game/core/Manager.h"
#include "game/core/Registry.h"

namespace engine {
class Json;
}

namespace larkmoor {

// The offers that depend on the group.
ENUM(EnumUserGroupModule, AdTask = 1, Xmas2020, Valentine2021, Recall, PrivilegeCard, SpecialOffer, Sakura)
enum class EnumUserGroupOperate { None, Init /*keeps it*/, Update /*chooses anew, and keeps that*/ };

// How likely the player is to pay (a PlayerPurchaseType, in the save), the offers that go with that, and the settings
// that the server has for this player.
class UserGroupModel : public Manager<UserGroupModel> {
 public:
  static constexpr char CONTROL_CENTER_KEY[] = "controlcenter";  // a protected preference

  // Reads the tables and decides the group. A payer is in group 1; others only ever move to less likely ones.
  void Init(int predictedGroup = 0);
  int GetAdsPredictUserGroup() const;
  const UserGroup::Common* GetCommonConfig() const;  // or none

  // Good until the next call.
  const UserGroupAdTask* AdTaskGetConfig(EnumUserGroupOperate operate = EnumUserGroupOperate::None);

  // One row for each BundleId. The first answer is kept in the save: an offer that was seen stays as it is.
  std::vector<UserGroup::Bundle> GetBundleConfigs();
  std::vector<UserGroup::BundleValentine2021> GetBundleConfigsValentine2021();
  std::vector<UserGroup::BundleRecall> GetBundleRecall();
  std::vector<UserGroup::BundleSakura> GetBundleSakura();
  std::vector<UserGroup::Offer> PeekOffers(EnumUserGroupModule module) const;  // keeps nothing

  std::string CacheGet(EnumUserGroupModule module) const;  // as JSON; empty if nothing is kept
  void CacheClear(EnumUserGroupModule module);

  // The first answer of a run, good or bad, ends in Events::USER_GROUP_INIT_FINISHED.
  void GetRemoteConfig();
  static inline constinit Hook<void(bool dynamicDifficulty, bool orderAccelerate)> SetLevelFlags;

 private:
  void Apply(const engine::Json& settings);
  void Finish();

  UserGroupAdTask adTask_;
  bool initRemote_ = false;
};

}  // namespace larkmoor
