#include "game/config/ItemTables.h"
#include "game/shop/offers/HotelSpecialOfferModel.h"
#include "game/shop/offers/windows/OfferWindow.h"
#include "game/ui/Dialogs.h"
#include "game/ui/UINameConst.h"

namespace larkmoor {
namespace {

// Any of the hotel's offers; it is opened with the type.
class HotelSpecialOfferController : public OfferWindow {
  std::optional<OfferView> Present(const OpenArgs& args) override {
    needsNetwork_ = true;
    type_ = args.Get<int>(0, HotelSpecialOffer::StarterPack);
    std::erase(HotelSpecialOfferModel::Instance().WillOpenList, type_);  // it has been seen now
    const HotelSpecialOffer offer(type_);
    const HotelSpecialOfferConfig* row = offer.Cfg();
    auto view = row ? OfferView::OfRow(row->ShopItemId) : std::nullopt;
    if (!view) return {};
    view->discount = row->Discount;
    view->goods = ItemData::Zip(row->RewardItemList, row->RewardItemCountList);
    view->secondsLeft = [offer] { return offer.SecondsLeft(); };
    view->StopClockAt(args.Get<int>(1));
    return view;
  }

  void OnClickClose() override {
    if (type_ != HotelSpecialOffer::AsksBeforeClosing) return Finish();
    CommonUtils::OpenCommonConfirmWindow({.DescString = "UI_special_offer_only_notice",
                                          .OKCallback = {this, [this] { Finish(); }},
                                          .OKButtonText = "UI_button_yes",
                                          .HasCancelButton = true,
                                          .HasCloseButton = false});
  }

  int type_ = 0;
};
REGISTER_WINDOW(HotelSpecialOfferController, UINameConst::SpecialOfferUI, 2, OfferWindow::SampleSeconds);
REGISTER_WINDOW(HotelSpecialOfferController, UINameConst::StarterOfferUI, HotelSpecialOffer::StarterPack,
                OfferWindow::SampleSeconds);
REGISTER_WINDOW(HotelSpecialOfferController, UINameConst::OtherSpecialOfferUI, HotelSpecialOffer::AsksBeforeClosing,
                OfferWindow::SampleSeconds);

}  // namespace
}  // namespace larkmoor
