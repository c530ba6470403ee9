/*
 * Fills the parts of an item cell that were found when it was bound. The constructor looks them up
 * once, and SetData may then be called again and again for other items.
 */
#include "game/ui/UIItemData.h"

#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ItemTables.h"
#include "game/core/EColor.h"
#include "game/core/Format.h"
#include "game/core/TimeText.h"
#include "game/wallet/HotelItemModel.h"
#include "game/wallet/UserData.h"

namespace larkmoor {
namespace {

template <class T>
Ref<T> Part(const SceneObject& cell, std::string_view path) {
  // An empty path means that the cell has no such part; SetData skips it.
  return path.empty() ? nullptr : cell.Find<T>(path);
}

const char* Pattern(UIItemData::ValueTextFormat format) {
  switch (format) {
    case UIItemData::ValueTextFormat::OnlyNumber:
      return "{0}";
    case UIItemData::ValueTextFormat::PlusNumber:
      return "+ {0}";
    case UIItemData::ValueTextFormat::MultiNumber:
      break;
  }
  return "x {0}";
}

}  // namespace

UIItemData::UIItemData(const SceneObject& cell, std::string_view icon, std::string_view name, std::string_view value)
    : icon_(Part<Image>(cell, icon)), name_(Part<Text>(cell, name)), value_(Part<Text>(cell, value)) {
  // Remembered because SetData may paint over it. Bind a cell while its text still has its usual
  // color, or red would count as its own.
  if (value_) ownColor_ = value_->color;
}

void UIItemData::SetData(int itemId, int count, const Look& look) {
  const HotelItemModel& items = HotelItemModel::Instance();
  const HotelItemConfig* item = items.GetItemConfigByID(itemId);
  // An unknown item clears the icon, while setPic = false leaves the present one alone.
  if (icon_ && look.setPic) icon_->sprite = item ? ConfigSprite(item->ImageSmall) : nullptr;
  if (name_) name_->SetText(UserData::GetResourceName(itemId));
  if (!value_) return;
  const bool lasts = items.GetItemTypeById(itemId) == eBoosterType::EnergyInfinite;
  // The amount is written first and then put into the pattern: 5 as PlusNumber gives "+ 5".
  value_->SetText(
      Format(Pattern(look.format), lasts ? CommonUtils::GetInfinityEnergyNumText(count) : Format("{0:N0}", count)));
  value_->color = look.redIfLack && !items.AffordItem(itemId, count) ? EColor::NOT_HAS_COINS : ownColor_;
}

}  // namespace larkmoor
