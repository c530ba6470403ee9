#pragma once
#include "engine/ui/Button.h"
#include "game/merge/board/MergeTypes.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// What the board's window has more on the board of an event: the event's button in place of the bag, and a notice that
// sends the player home when the event is over. A BoardKind names the template whose root this is, with an
// "ActivityBtn".
class EventBoardControls : public Component {
 public:
  void OnWake() override;
  void OnEnable() override;

 protected:
  // The run that this board belongs to, and the notice of its end.
  struct Run {
    bool open = false;
    std::string type, id;
    std::string_view endNotice;
  };
  virtual Run CurrentRun() const = 0;
  virtual std::string_view Window() const = 0;  // which the button opens
  virtual void Refresh(bool /*open*/) {}        // once a second

  TransformBind<Button> button_{this, "ActivityBtn"};

 private:
  Routine Watch();
};

}  // namespace larkmoor
