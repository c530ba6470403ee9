#pragma once
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/ui/ScrollView.h"
#include "game/core/Manager.h"

namespace larkmoor {

// A long picture that comes to rest only at its pages. A page is where the content then stands, from left to right.
class WorldMapScroll : public ScrollView {
 public:
  RECORD(WorldMapScroll, ScrollView)

  struct Drag {
    float seconds;
    float part;  // of the whole way; above 0 towards later pages
    float endsAt;
  };
  // A swipe turns one page, a slow drag seeks the nearest, and one that hardly moved stays.
  static int PageAfter(const Drag& drag, const std::vector<float>& pages, int current);

  void Init(std::vector<float> pages);
  void JumpToPage(int index);
  void GotoPage(int index);
  int LastPage() const { return int(pages_.size()) - 1; }

  Signal<int> onPageChanged;  // the player has turned to that page, and it stands still

  void OnBeginDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

 private:
  void TurnTo(int index);

  std::vector<float> pages_;
  int page_ = 0;
  Tween move_;
  double dragBegan_ = 0;
  float draggedFrom_ = 0;
};

}  // namespace larkmoor
