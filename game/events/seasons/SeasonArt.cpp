#include "engine/types/Record.h"
#include "engine/ui/Image.h"
#include "game/events/battle_pass/BattlePassActivityModel.h"

namespace larkmoor {

// Gives an image the present season's picture of that name, so that one template serves all seasons:
//
//   Header | Image | SeasonArt name=header
class SeasonArt : public Component {
 public:
  RECORD(SeasonArt)
  FIELD(name, std::string);  // none: the season's currency

  void OnEnable() override {
    const Season& season = BattlePassActivityModel::Instance().carrier();
    Get<Image>()->sprite = name.empty() ? season.CurrencySprite() : season.Art(name);
  }
};
REGISTER_COMPONENT(SeasonArt);

}  // namespace larkmoor
