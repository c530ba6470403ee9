/*
 * Places the board's bubbles beside a cell and decides which of them may be up. Offers come first:
 * ShowFor hides the rest before it shows one, and the refill bubble yields to an offer or a
 * running guide. When a producer runs dry, ShowBuildingBundle leads by way of the bundle window,
 * or straight, to a double recharge, which ends in ShowFor again.
 */
#include "game/merge/view/BoardPopups.h"

#include "engine/ui/Button.h"
#include "game/core/AppConst.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/merge/board/MergeConfigManager.h"
#include "game/merge/board/MergeManager.h"
#include "game/merge/view/MergeBoard.h"
#include "game/merge/view/MergeRechargeView.h"
#include "game/merge/view/VideoOfferView.h"
#include "game/shop/offers/BuildBundleManager.h"
#include "game/ui/UIManager.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {
namespace {

constexpr char EpicWindow[] = "Merge/MergeEpicMission", BundleWindow[] = "Merge/MergePurchaseToolBox";
constexpr char EpicBubble[] = "Popups/MergeEpicMissionBubble", OfferBubble[] = "Popups/VideoOffer";
constexpr char RechargeBubble[] = "Popups/MergeBuildCDBubble";
constexpr float Gap = 52;  // from the middle of the cell

}  // namespace

void BoardPopups::Listen() {
  PadEntress()->Get<Button>()->onClick.Set(&board_, [this] { OnShowEpicTaskBubbleClick(); });
}

void BoardPopups::ShowFor(int index) {
  const auto view = board_.Find<VideoOfferView>(OfferBubble);
  for (VideoOffers::Offer offer : {VideoOffers::LevelUp, VideoOffers::DoubleRecharge}) {
    if (!MergeManager::Instance().offers.CanShow(offer, index)) continue;
    // An offer that is already up here is left alone, so selecting the cell again doesn't close
    // and reopen it.
    if (view->Shows(offer, index)) return;
    Hide();
    view->SetInfo(offer, index);
    return Place(view->Object(), index);
  }
  Hide();
}

void BoardPopups::ShowRechargeView(int index) {
  // MergeBoard::Use calls ShowFor before it operates a producer, so an offer for this cell is
  // already up by now.
  if (board_.Find(OfferBubble)->ActiveSelf() || HotelWorldGuideManager::Instance().IsRunning()) return;
  const auto view = board_.Find<MergeRechargeView>(RechargeBubble);
  if (view->RefreshView(index)) Place(view->Object(), index);
}

void BoardPopups::Hide() {
  for (const char* popup : {EpicBubble, OfferBubble, RechargeBubble}) board_.Find(popup)->SetActive(false);
}

// Above the cell, or below it where there is no room; never past the board's sides.
void BoardPopups::Place(SceneObject& popup, int index) {
  // On 7 by 9 cells, room is (323, 409). A popup of 200 by 100 at the top right cell (258, 344)
  // would need 344 + 52 + 100 = 496, so it goes below, to y = 344 - 102 = 242. Its x is held at
  // 323 - 100 = 223, and the flipped tail sits 35 to the right on the upper edge. A popup must not
  // be wider than the board, or the bounds of the clamp cross.
  const Vec2 cell = board_.IndexToPos(index), room = board_.Object().Size() / 2, half = popup.Size() / 2;
  const float side = cell.y + Gap + 2 * half.y <= room.y ? 1 : -1;
  const float x = std::clamp(cell.x, half.x - room.x, room.x - half.x);
  popup.SetPosition({x, cell.y + side * (Gap + half.y)});
  const auto tail = popup.Need("Tail");
  tail->SetPosition({cell.x - x, -side * half.y});
  tail->SetScale({1, side});
  popup.SetActive(true);
}

void BoardPopups::ShowEpicTaskBubble(int index) {
  Hide();
  Place(*board_.Find(EpicBubble), index);
}

Ref<SceneObject> BoardPopups::PadEntress() const { return board_.Find(EpicBubble)->Need("RightBtn"); }

void BoardPopups::OnShowEpicTaskBubbleClick() {
  Hide();
  UIManager::Instance().OpenWindow(EpicWindow);
}

void BoardPopups::ShowBuildingBundle(int index, int id) {
  // By the next frame it is known whether the last charge has begun a guide.
  board_.After(0, [=, this] {
    if (!board_.IsLive() || HotelWorldGuideManager::Instance().IsRunning()) return;
    BuildBundleManager& bundles = BuildBundleManager::Instance();
    const int bundle = bundles.GetMergeLineBundle(MergeConfigManager::GetItemConfig(id)->In_ine);
    // Runs at once if there is no bundle to offer or the window doesn't open; otherwise it is
    // handed to the window.
    const Callback<> recharge(&board_, [=, this] { OfferDoubleRecharge(index, id); });
    if (bundle == -1 || !bundles.IsCanTriggerBundle(bundle)) return recharge();
    AppConst::tempBuyBuildBundleType = "cd";
    const bool autoClose = false;
    if (!UIManager::Instance().OpenWindow(BundleWindow, {bundle, autoClose, recharge})) recharge();
  });
}

void BoardPopups::OfferDoubleRecharge(int index, int id) {
  MergeManager& merge = MergeManager::Instance();
  // Time may have passed behind the window, so the cell must still hold the item that gave its
  // last charge.
  if (board_.IsLive() && merge.Cell(index).Id() == id && merge.offers.OfferDoubleRecharge(index)) ShowFor(index);
}

}  // namespace larkmoor
