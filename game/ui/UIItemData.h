#pragma once
#include <string_view>

#include "engine/core/Math.h"
#include "game/core/Manager.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

namespace larkmoor {

// A cell that shows an item and how many. It may lack any of the parts:
//
//   UIItemData price(*cell, "Icon", "NameText", "Count");
//   price.SetData(row.CostId, row.Cost, {.redIfLack = true});
class UIItemData {
 public:
  enum class ValueTextFormat { OnlyNumber, PlusNumber, MultiNumber };  // 5, + 5, x 5
  struct Look {
    ValueTextFormat format = ValueTextFormat::OnlyNumber;
    bool setPic = true;
    bool redIfLack = false;  // while the player has fewer
  };

  UIItemData(const SceneObject& cell, std::string_view icon, std::string_view name = {}, std::string_view value = {});
  void SetData(int itemId, int count, const Look& look);
  void SetData(int itemId, int count) { SetData(itemId, count, Look()); }

 private:
  Ref<engine::Image> icon_;
  Ref<engine::Text> name_, value_;
  engine::Color ownColor_;
};

}  // namespace larkmoor
