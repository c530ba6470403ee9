#pragma once
#include <array>

#include "game/home/collection/MergeCollectionManger.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

class GalleryBaseView;

// The collection's window, CollectionWindow: a tab for each gallery, with its count and its red point.
class MergeCollectionController : public UIWindow {
 public:
  static Ref<MergeCollectionController> Instance();  // none unless it is open

  // For guides. Each has a Button or a Toggle to click; none if it isn't on the shown page.
  Ref<SceneObject> Tab(GalleyViewType gallery) const;
  Ref<SceneObject> FindGalleryLineFirstAwardItem() const;
  Ref<SceneObject> FindFirstAwardsGalleryFurnitureItem() const;
  Ref<SceneObject> FindJackCharacterItem() const;  // the porter

  void PrivateAwake() override;
  void OnInitWindowProperty(UIWindowProperty& property) override { property.bgMaskMode = UIWindowBgMaskMode::Black; }
  void OnOpenWindow(const OpenArgs& args) override;
  void OnClickBgMask() override { CloseView(); }
  void OnAndroidBackDown() override { CloseView(); }

 private:
  void Show(GalleyViewType gallery, int where);
  void RefreshAllGalleryCount();
  void CloseView();
  template <class View>
  Ref<View> Page(GalleyViewType gallery) const;

  std::array<Ref<GalleryBaseView>, AllGalleries.size()> views_;
};

}  // namespace larkmoor
