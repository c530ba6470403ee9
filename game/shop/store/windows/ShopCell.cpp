#include "game/shop/store/windows/ShopCell.h"

#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/GridLayout.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/core/LocalizationManager.h"
#include "game/rewards/cards/MergePackageUnit.h"

namespace larkmoor {

REGISTER_COMPONENT(ShopCell);

Ref<ShopCell> ShopCell::Create(const Shelf& shelf, const Shelf::Place& place, const Ref<SceneObject>& parent) {
  const Ref<SceneObject> object = Build(place.big ? BigPath : SmallPath, parent);
  object->SetName(place.name);
  object->Find<Image>("Ground")->sprite = ConfigSprite(shelf.card);
  const Ref<ShopCell> cell = object->Get<ShopCell>();
  cell->source_ = place.ware;
  cell->big_ = place.big;
  cell->price_->chosen = [cell] { return cell->Chosen(); };
  cell->price_->origin = object->Find("Goods");
  object->Find<Button>("TipsBtn")->onClick.Set(cell.Get(), [cell] { cell->shown_.explain(); });
  return cell;
}

// Nobody pays for something else, or more, than they have seen.
Ware ShopCell::Chosen() {
  const Ware seen = shown_;
  Refresh();
  const Price &now = shown_.price, &then = seen.price;
  const bool same =
      shown_.itemId == seen.itemId && now.way == then.way && now.amount == then.amount && now.text == then.text;
  return same ? shown_ : Ware();
}

void ShopCell::Refresh() {
  Ware ware = source_();
  Object().SetActive(ware.state != Ware::Absent);
  if (ware.state == Ware::Absent) return void(shown_ = {});

  ShowGoods(ware);
  if (big_) ShowContents(ware);
  ShowWords("Title", ware.title);
  ShowWords("Note", ware.note);
  ShowWords("Discount", ware.discount > 0 ? Localized("UI_shop_tag_discount", ware.discount) : "");
  using enum Ware::Tag;
  for (const auto& [tag, part] : {std::pair{Off, "Tags/Off"}, {Like, "Tags/Like"}, {Hot, "Tags/Hot"}})
    Find(part)->SetActive(ware.tag == tag);
  Find("Tags/Wanted")->SetActive(ware.wanted);
  Find("TipsBtn")->SetActive(bool(ware.explain));
  price_->Show(ware);
  shown_ = std::move(ware);
}

void ShopCell::ShowWords(std::string_view part, const std::string& words) {
  Find(part)->SetActive(!words.empty());
  Find<Text>(part)->SetText(words);
}

void ShopCell::ShowGoods(const Ware& ware) {
  constexpr float SoldOutAlpha = 0.5f;
  Find<CanvasGroup>("Goods")->alpha = ware.state == Ware::SoldOut ? SoldOutAlpha : 1;
  if (ware.itemId == shown_.itemId && ware.picture == shown_.picture) return;
  const bool card = ware.picture.empty();
  Find("Goods/Card")->SetActive(card);
  Find("Goods/Picture")->SetActive(!card);
  if (card) Find<MergePackageUnit>("Goods/Card")->SetItemInfomation(ware.itemId, MergePackageUnitType::store);
  const Ref<Image> picture = Find<Image>("Goods/Picture");
  picture->sprite = ConfigSprite(ware.picture);
  // The shop's own drawings are wide, and have room around them; icons fill their square.
  constexpr float IconScale = 0.74f;
  const Vec2 size = card ? Vec2() : picture->sprite->size;
  picture->Object().SetScale(size.x > size.y ? 1 : IconScale);
  if (shown_.state != Ware::Absent) PunchScale(Find("Goods"), 0.2f, 0.4f).RealTime();
}

void ShopCell::ShowContents(const Ware& ware) {
  std::string lines;
  for (const std::string& line : ware.lines) lines += (lines.empty() ? "<sprite=star> " : "\n<sprite=star> ") + line;
  ShowWords("Lines", lines);
  if (ware.contents == shown_.contents && shown_.state != Ware::Absent) return;
  const Ref<SceneObject> list = Find("Contents");
  list->DestroyChildren();
  list->Get<GridLayout>()->SetColumns(ware.contents.size() == 4 ? 2 : 3);  // none stands alone
  for (const ItemData& item : ware.contents) {
    const auto card = MergePackageUnit::Create(list);
    if (item.count > 0) {
      card->SetReward(item, MergePackageUnitType::bigShopItem);
    } else {
      card->SetItemInfomation(item.id, MergePackageUnitType::dailyItem);
    }
  }
}

}  // namespace larkmoor
