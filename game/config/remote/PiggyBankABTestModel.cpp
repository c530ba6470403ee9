#include "game/config/remote/PiggyBankABTestModel.h"

#include "game/config/remote/ChangeableConfig.h"

namespace larkmoor {

void PiggyBankABTestModel::CheckUserGroup() {
  const ChangeableConfig& config = ChangeableConfig::Instance();
  const auto isIn = [&](const char* group) { return config.GetGroups().find(group) != std::string::npos; };
  const bool other = config.IsTargetPlayer() && !isIn("ABGoldenPig_A") && isIn("ABGoldenPig_B");
  type_ = other ? PiggyABTestType::notPiggy : PiggyABTestType::piggy;
}

}  // namespace larkmoor
