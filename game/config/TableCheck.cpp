#include "game/config/TableCheck.h"

#include <sstream>

#include "engine/animation/Figure.h"
#include "engine/assets/Asset.h"
#include "engine/assets/ContentFiles.h"
#include "engine/types/Values.h"
#include "game/config/ConfigModule.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ConfigText.h"
#include "game/config/GameConfigManager.h"
#include "game/config/HotelConfigManager.h"
#include "game/config/LocaleConfigManager.h"

namespace larkmoor {

std::string TableCheck::NameOf(const AnyConfigTable& table) {
  return ConfigFileOf(table.Module().Path()) + ", " + table.Key();
}

void TableCheck::Need(bool right, const std::string& fault) {
  if (right) return;
  if (!place_.row) return faults.push_back(fault);
  const engine::Field& id = place_.row.type->fields.front();
  faults.push_back(place_.table + ", row " + std::to_string(place_.number) + " (" + std::string(id.name) + " " +
                   engine::GetText({*id.type, id.In(place_.row.data)}) + "): " + fault);
}

void TableCheck::Text(const std::string& key) {
  const auto& texts = LocaleConfigManager::Instance().TextsOf("en");
  Need(texts.find(key) != texts.end(), "there is no text '" + key + "'");
}

void TableCheck::Picture(const std::string& name) {
  if (!looksForFiles) return;
  const std::string path = ConfigSpritePath(name);
  const auto slash = path.find('/');
  const auto atlas = engine::Assets::Get<engine::SpriteAtlas>(path.substr(0, slash));
  Need(atlas && atlas->Find(path.substr(slash + 1)), "there is no sprite '" + path + "'");
}

void TableCheck::File(const std::string& path) {
  Need(!looksForFiles || engine::ContentFiles::Shared().Exists(path), "there is no " + path);
}

void TableCheck::Figure(const std::string& name, const std::string& movement) {
  const std::string file = "figures/" + name + ".figure";
  File(file);
  if (movement.empty() || !engine::ContentFiles::Shared().Exists(file)) return;
  const auto figure = engine::Assets::Get<engine::Figure>(name);
  Need(figure && figure->Find(movement), name + " has no movement '" + movement + "'");
}

void TableCheck::Goods(int id) {
  id < 10000 ? Id(HotelConfigManager::Instance().HotelItemConfigs, id)
             : Id(GameConfigManager::Instance().MergeItemList, id);
}

void TableCheck::Rewards(const Ids& ids, const Ids& amounts) {
  Alike("rewards and amounts", ids, amounts);
  for (int id : ids) Goods(id);
}

void TableCheck::Rewards(const std::string& text) {
  std::istringstream rest(text);
  int id = 0, amount = 0;
  char comma = ',', next = ';';
  while (next == ';' && rest >> id >> comma >> amount && comma == ',') {
    Goods(id);
    if (!(rest >> next)) return;
  }
  Need(text.empty(), "'" + text + "' isn't written like 102,50;101,3");
}

}  // namespace larkmoor
