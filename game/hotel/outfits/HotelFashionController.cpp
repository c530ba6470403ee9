/*
 * Lets the player buy, put on and take off outfits for the waiter and the receptionist. The window
 * builds a cell for each outfit and a preview figure for each of the two. Taps go to
 * HotelFashionModel, and the results come back in two ways: cells read the model again at each
 * update, while the previews wait for the TakeOn event. A purchase opens the notice window, and
 * the outfit is put on by the callback given to it. The HUD entry at the end opens the wardrobe
 * and counts the unseen outfits.
 */
#include "engine/animation/FigurePlayer.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Template.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/ConfigSprite.h"
#include "game/config/ItemTables.h"
#include "game/core/GameEventDispatcher.h"
#include "game/core/TimeText.h"
#include "game/flow/HudEntry.h"
#include "game/hotel/level/HotelUnlockModel.h"
#include "game/hotel/outfits/FashionTables.h"
#include "game/hotel/outfits/HotelFashionModel.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/shop/store/windows/UIStoreController.h"
#include "game/ui/TipBoxController.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char WardrobePath[] = "RovudED/HotelFashion", NoticePath[] = "RovudED/UIPurchaseFashion";
constexpr int LeastCells = 3;

HotelFashionModel& Outfits() { return HotelFashionModel::Instance(); }

}  // namespace

// One outfit in the wardrobe. It follows the model by itself.
class HotelFashionItem : public Component {
 public:
  void Init(const HotelFashionConfig& outfit) {
    outfit_ = &outfit;
    const auto staff = EmployeeType(outfit.CanEquip);
    icon_->sprite = ConfigSprite(outfit.Icon);
    Find<Text>("Root/Name")->SetTerm(outfit.Name);
    if (const HotelItemConfig* item = HotelFashionModel::ItemOf(outfit.Id)) {
      Find<Text>("Root/BtBuy/Text")->SetText(std::to_string(item->CostDiamond));
      // Stays empty for an outfit sold for good, which then shows no time at all.
      if (item->Duration > 0) term_ = CommonUtils::GetInfinityEnergyNumText(item->Duration);
    }
    Find<Button>("Root")->onClick.Set(
        this, [this] { TipBoxController::ShowTip(outfit_->Hint, Object().Need("Root"), 0, 60); });
    Find<Button>("Root/BtTakeOn")->onClick.Set(this, [this, staff] { Outfits().TakeOn(staff, outfit_->Id); });
    // Outfit 0 means none, so the figure falls back to its usual clothes.
    Find<Button>("Root/BtTakeOff")->onClick.Set(this, [staff] { Outfits().TakeOn(staff, 0); });
    Find<Button>("Root/BtBuy")->onClick.Set(this, &HotelFashionItem::Buy);
    UpdateState();
  }

  void OnUpdate() override { UpdateState(); }

 private:
  // Owned for a while and worn, an outfit shows Select, BtTakeOff and TimeBG; owned for good and
  // not worn, just BtTakeOn. One that is neither owned nor for sale shows Expire and a half
  // transparent icon, whether its time ran out or it was never had.
  void UpdateState() {
    const int id = outfit_->Id;
    const bool owned = Outfits().IsOwned(id), worn = Outfits().IsOn(id), forSale = Outfits().IsForSale(id);
    // For sale, this is the time it would last; owned, the time that is left.
    const std::string time = forSale ? term_ : Outfits().TimeLeftString(id);
    const std::pair<const char*, bool> parts[] = {
        {"Root/Select", worn},   {"Root/BtTakeOn", owned && !worn},   {"Root/BtTakeOff", owned && worn},
        {"Root/BtBuy", forSale}, {"Root/Expire", !owned && !forSale}, {"Root/TimeBG", !time.empty()}};
    for (const auto& [path, shown] : parts) Object().Need(path)->SetActive(shown);
    icon_->color.a = owned || forSale ? 1 : 0.5f;
    timeLeft_->SetText(time);
  }

  void Buy() {
    const int id = outfit_->Id;
    const BalanceAnswer answer = Outfits().Buy(id);
    // Too few diamonds lead to the store; any other refusal ends without a word.
    if (answer.reason == BalanceAnswer::TooLittle) UIStoreController::Open();
    if (!answer) return;
    // The purchase has just marked the outfit as new, but the player is looking at it, so the
    // badge shouldn't count it.
    Outfits().RedClear();
    const Callback<> wear{this, [this, id] { Outfits().TakeOn(EmployeeType(outfit_->CanEquip), id); }};
    // The model sells nothing without an item, so ItemOf can't be null after a purchase that
    // succeeded.
    UIManager::Instance().OpenWindow(NoticePath, {HotelFashionModel::ItemOf(id)->Id, wear});
  }

  const HotelFashionConfig* outfit_ = nullptr;
  std::string term_;  // for how long it is sold
  TransformBind<Image> icon_{this, "Root/Icon"};
  TransformBind<Text> timeLeft_{this, "Root/TimeBG/TimeLeft"};
};

// The wardrobe: the two of the staff as they look now, and a row of outfits for each.
class HotelFashionController : public UIWindow {
  void PrivateAwake() override {
    for (const EmployeeType staff : {EmployeeType::WAITER, EmployeeType::RECEPTIONIST}) {
      const auto cells = RowOf(staff)->Need("List/Content");
      for (const HotelFashionConfig* outfit : HotelFashionModel::GetConfigs(staff)) {
        const auto cell = Build("RovudED/HotelFashionItem", cells);
        cell->SetName(std::to_string(outfit->Id));
        cell->Add<HotelFashionItem>()->Init(*outfit);
      }
      // Fills a short row: one outfit gets two empty cells, three or more get none.
      for (int i = cells->ChildCount(); i < LeastCells; ++i) Build("RovudED/HotelFashionItemEmpty", cells);
      Dress(staff);
    }
    // Added after both previews are dressed. Dressing may find that an outfit has run out and take
    // it off, and that shouldn't set off the cheer and the sound on opening.
    GameEventDispatcher::Instance().AddListener(FashionEventConst::TakeOn, this, &HotelFashionController::OnTakeOn);
    Outfits().RedClear();
  }

  Ref<SceneObject> RowOf(EmployeeType staff) const {
    return GetItem(staff == EmployeeType::WAITER ? "Root/MaleGroup" : "Root/FemaleGroup");
  }

  Ref<FigurePlayer> Dress(EmployeeType staff) {
    const auto preview = PartOf<FigurePlayer>(*RowOf(staff), "Stand/Figure");
    preview->figure = Assets::Get<Figure>(Outfits().GetSpineName(staff));
    preview->Loop("idle");
    return preview;
  }

  void OnTakeOn(EmployeeType staff, int) {
    // There is no row for the musician, and RowOf would return the receptionist's.
    if (staff == EmployeeType::MUSICIAN) return;
    const auto preview = Dress(staff);
    preview->Play("bravo");
    preview->Then("idle", {.loop = true});
    const auto effect = RowOf(staff)->Need("Stand/VFX");
    // Off and on again, so that the effect starts over if it is still showing.
    effect->SetActive(false);
    effect->SetActive(true);
    AudioManager::Instance().PlaySound("sfx_boost_hourglass");
  }
};
REGISTER_WINDOW(HotelFashionController, WardrobePath);

REGISTER(
    HudEntry, .name = "BtnFashion", .side = HudSide::Menu, .order = 15, .icon = "icons/necktie",
    .label = "UI_fashion_button", .homeOnly = true, .shown = HotelUnlockModel::IsFashionUnlock,
    .badge = [] { return Outfits().UnseenCount(); }, .window = WardrobePath);

}  // namespace larkmoor
