/*
 * Runs the collection window, where tabs switch between the pages, and counts, red points and a
 * progress bar sum up what they hold. PrivateAwake creates the pages and binds them, and must come
 * before OnOpenWindow, which picks the first page from its arguments. From then on a tab leads to
 * Show, and a claim to RefreshAllGalleryCount. Guides get their targets only from the page that is
 * shown.
 */
#include "game/home/collection/MergeCollectionController.h"

#include "engine/animation/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"
#include "game/core/HotelConst.h"
#include "game/core/LocalizationManager.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/collection/GalleryViews.h"
#include "game/merge/board/MergeManager.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/sdk/audio/AudioManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

// Matched against the Id in CharactorInfoList.
constexpr int Porter = 2;
constexpr float SecondsToTurnPage = 0.2f;
// Indexed by GalleyViewType, so the order must follow the enum's values, as must that of views_.
constexpr const char* ReportedAs[] = {"mergeItem", "furniture", "character", "story"};

std::string Fraction(const GalleryCount& count) { return Format("{0}/{1}", count.collected, count.total); }

}  // namespace

REGISTER_WINDOW(MergeCollectionController, CollectionWindow);

Ref<MergeCollectionController> MergeCollectionController::Instance() {
  return UIManager::Instance().GetOpenedWindowByPath<MergeCollectionController>(CollectionWindow);
}

void MergeCollectionController::PrivateAwake() {
  MergeManager::Instance().gallery.SetGalleryConfigFlag();
  BindClick("Root/BGGroup/CloseButton", {this, &MergeCollectionController::CloseView}, {}, false);
  views_ = {GetItem("Root/ContentMask/AtlasReward")->Add<GalleryLineRewards>(),
            GetItem("Root/ContentMask/LockGroup")->Add<GalleryFurnitureView>(),
            GetItem("Root/ContentMask/RoleInformationView")->Add<GalleryCharacterView>(),
            GetItem("Root/ContentMask/InformationGroup")->Add<GalleryDialogue>()};
  for (const GalleyViewType gallery : AllGalleries) {
    views_[size_t(gallery)]->onClaim.Set(this, &MergeCollectionController::RefreshAllGalleryCount);
    // A change of tab may report one toggle off and another on; only the latter opens a page, with
    // 0 for the page's own choice.
    Tab(gallery)->Get<Toggle>()->onChange.Set(this, [this, gallery](bool on) {
      if (on) Show(gallery, 0);
    });
  }
}

void MergeCollectionController::OnOpenWindow(const OpenArgs& args) {
  const auto gallery = GalleyViewType(args.Get<int>(0));
  // Set silently, since onChange would call Show with 0 and the page would be opened and reported
  // twice.
  Tab(gallery)->Get<Toggle>()->SetOnSilently(true);
  Show(gallery, args.Get<int>(1));
  RefreshAllGalleryCount();
}

void MergeCollectionController::Show(GalleyViewType gallery, int where) {
  for (const GalleyViewType each : AllGalleries) views_[size_t(each)]->Object().SetActive(each == gallery);
  views_[size_t(gallery)]->Open(where);
  const auto content = GetItem<CanvasGroup>("Root/ContentMask");
  content->alpha = 0;
  Fade(content->Object(), 1, SecondsToTurnPage);
  LarkmoorBiManager::SendGameEvent(GameEventGalleryTapShow, {{"type", ReportedAs[size_t(gallery)]}});

  HotelWorldGuideManager& guides = HotelWorldGuideManager::Instance();
  // Checked after Open, so the page has its data when a guide asks for a cell to point at.
  if (gallery == GalleyViewType::charactor)
    guides.CheckGuide(HotelWorldGuideStepEnum::MergeGalleryCharacter, HotelConst::MinLevelId, false);
  if (gallery == GalleyViewType::forniture)
    guides.CheckGuide(HotelWorldGuideStepEnum::MergeGalleryFurniture, HotelConst::MinLevelId, false);
}

void MergeCollectionController::RefreshAllGalleryCount() {
  const MergeCollectionManger& collection = MergeCollectionManger::Instance();
  for (const GalleyViewType gallery : AllGalleries) {
    Tab(gallery)->Find<Text>("NumberText")->SetText(Fraction(collection.Count(gallery)));
    Tab(gallery)->Find("RedPoint")->SetActive(collection.HasAwards(gallery));
  }
  const GalleryCount all = collection.TotalCount();
  // With nothing to collect the divisor is 1 and the share 0, not 0 / 0. For 30 of 120 the slider
  // gets 0.25 and the text 25.
  const float share = float(all.collected) / float(std::max(all.total, 1));
  GetItem<Text>("Root/ProgressText")->SetText(Localized("UI_collection_total", share * 100));
  GetItem<Slider>("Root/Progress")->SetValue(share);
  GetItem<Text>("Root/Progress/ProgressText")->SetText(Fraction(all));
}

void MergeCollectionController::CloseView() {
  // The button, the mask and the back key all end here; a second call during closing must not play
  // the sound or leave again.
  if (IsClosing()) return;
  AudioManager::Instance().PlaySound("sfx_ui_Common_Cancel");
  Leave();
}

Ref<SceneObject> MergeCollectionController::Tab(GalleyViewType gallery) const {
  // The toggles are numbered from 1: the gallery of value 2 has Toggle3.
  return GetItem(Format("Root/ToggleGroup/Toggle{0}", int(gallery) + 1));
}

// View must be the class that PrivateAwake put at this index. A page that isn't active gives null.
template <class View>
Ref<View> MergeCollectionController::Page(GalleyViewType gallery) const {
  const auto& view = views_[size_t(gallery)];
  return view->Object().ActiveSelf() ? view.As<View>() : nullptr;
}

Ref<SceneObject> MergeCollectionController::FindGalleryLineFirstAwardItem() const {
  const auto page = Page<GalleryLineRewards>(GalleyViewType::merge);
  return page ? page->FindFirstAwardsItem() : nullptr;
}

Ref<SceneObject> MergeCollectionController::FindFirstAwardsGalleryFurnitureItem() const {
  const auto page = Page<GalleryFurnitureView>(GalleyViewType::forniture);
  return page ? page->FindFirstAwardsItem() : nullptr;
}

Ref<SceneObject> MergeCollectionController::FindJackCharacterItem() const {
  const auto page = Page<GalleryCharacterView>(GalleyViewType::charactor);
  return page ? page->ButtonOf(Porter) : nullptr;
}

}  // namespace larkmoor
