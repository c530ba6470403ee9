#include "engine/types/Record.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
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

// Tells what presents are for: the furniture that its text speaks of, as long as there is any, and then the pass.
class SeasonHint : public Component {
 public:
  RECORD(SeasonHint)
  FIELD(text, std::string);

  void OnEnable() override {
    Get<Text>()->SetTerm(BattlePassActivityModel::Instance().carrier().WayToRise(text.c_str()));
  }
};
REGISTER_COMPONENT(SeasonHint);

}  // namespace larkmoor
