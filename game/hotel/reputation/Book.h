#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "engine/animation/Tween.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/Manager.h"

namespace engine {
class Texture;
}

namespace larkmoor {

// An open book whose sheets are turned by dragging or on request. Its object is as large as two pages. These are
// ordinary objects with a CanvasGroup, each in its place below it; while a sheet is in the air, pictures of its two
// sides stand in for them.
class Book : public Graphic, public DragHandler {
 public:
  RECORD(Book, Graphic)
  FIELD(turnTime, float) = 0.4f;

  // While a paper is the current one, its front is the right page, and the back of the one before it the left.
  struct Paper {
    Ref<SceneObject> front, back;  // either may be missing
  };
  void Init(std::vector<Paper> papers, int current, int firstTurnable);

  int CurrentPaper() const { return current_; }
  bool CanTurnTo(int paper) const { return paper >= first_ && paper < int(papers_.size()) && paper != current_; }
  void TurnTo(int paper);  // not while a sheet is in the air
  Signal<> onTurned;

  void Draw(const Painting& painting) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 private:
  struct Turn {
    int goal;
    bool forward;
    float progress = 0;
    bool held = false;
    std::shared_ptr<Texture> front, back;
    Affine toPicture;
  };
  bool Lift(int goal);
  void Settle(bool turned);
  void ShowPages(int leftOf, int rightOf);

  std::vector<Paper> papers_;
  int current_ = 0, first_ = 0;
  std::optional<Turn> turn_;
};

}  // namespace larkmoor
