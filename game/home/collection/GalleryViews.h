/*
 * Puts the pages behind one interface, so that the window can open each with a single number and
 * hear of claims without knowing what a page shows. A page is added once and may be opened many
 * times, so its fields carry the chosen room, the download state or the built rows from one
 * opening to the next. Open comes first, as it fills the lists and binds clicks.
 */
#pragma once
#include <vector>

#include "game/config/ItemData.h"
#include "game/core/TransformBind.h"
#include "game/ui/ScrollRectTable.h"

// The collection's four pages. Each is shown scrolled to the first prize that waits.
namespace larkmoor {

class Room;
struct CharactorInfo;
struct DialogueInfo;

class GalleryBaseView : public Component {
 public:
  virtual void Open(int /*room or chapter; 0: its own choice*/) = 0;

  // Raised by Claimed after a prize was paid, and by the board's page at each click on a card.
  Signal<> onClaim;

 protected:
  void Claimed(const std::vector<ItemData>& got, const SceneObject& where);
};

class GalleryLineRewards : public GalleryBaseView {
 public:
  void Open(int) override;
  Ref<SceneObject> FindFirstAwardsItem() const;  // none unless it is seen

 private:
  int FindFirstAwardsIndex() const;  // -1 if none waits
  void ShowThing(int index, const Ref<SceneObject>& cell);

  TransformBind<ScrollRectTable> list_{this, "List"};
  // One entry for each cell, with NoItem where a row is padded.
  std::vector<int> ids_;
};

class GalleryFurnitureView : public GalleryBaseView {
 public:
  void Open(int roomId) override;
  Ref<SceneObject> FindFirstAwardsItem() const;  // none unless it is seen

 private:
  enum class PageState { Chapter, DownLoad, DownLoading };
  void ShowPage(PageState page);
  void OnSelectRoom(Room& room);
  void OnDownLoadButtonClick();
  void ShowRoom(int index, const Ref<SceneObject>& cell);
  void ShowFurniture(int index, const Ref<SceneObject>& cell);

  TransformBind<ScrollRectTable> rooms_{this, "Chapter"};
  TransformBind<ScrollRectTable> grid_{this, "Atlas"};
  // Null until a room was first chosen.
  Room* room_ = nullptr;
  PageState page_ = PageState::Chapter;
};

class GalleryCharacterView : public GalleryBaseView {
 public:
  void Open(int) override;
  Ref<SceneObject> ButtonOf(int personId) const;

 private:
  void ShowPerson(int index, const Ref<SceneObject>& cell);
  void ShowCharactorInfo(const CharactorInfo& person);

  TransformBind<ScrollRectTable> list_{this, "List"};
  TransformBind<SceneObject> card_{this, "ExhibitionGroup"};
};

class GalleryDialogue : public GalleryBaseView {
 public:
  void Open(int chapterId) override;

 private:
  struct Entry {
    const DialogueInfo* scene;
    Ref<SceneObject> row;
  };
  void BuildList();
  void Press(const Entry& entry);
  void RefreshUI(const Entry& entry);
  // Takes the row by value, as the routine goes on after its caller has returned.
  Routine ScrollTo(Ref<SceneObject> row);

  TransformBind<ScrollView> list_{this, "List"};
  std::vector<Entry> entries_;
};

}  // namespace larkmoor
