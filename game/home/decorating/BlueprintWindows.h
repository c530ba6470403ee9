#pragma once
#include "game/ui/UIWindow.h"

namespace larkmoor {

class Room;

// The plan of a room unrolls, and waits for a tap.
class BlueprintController : public UIWindow {
 public:
  static void ShowBluePrint(const Room& room, Callback<> onEnd = {});  // called once it has gone

  void PrivateAwake() override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnAndroidBackDown() override { OnTap(); }
  void OnCloseWindow(bool destroy) override;

 private:
  void OnTap();

  int roomId_ = 0;
  bool waitsForTap_ = false;
  Callback<> onEnd_;
};

// Opens the show for a finished room: its plan once more, with a stamp on it. Until it is closed it takes all taps.
class UIHomeCompleteController : public UIWindow {
 public:
  Routine CoverRoom(const Room& room);  // until nothing of the room is seen, and the stamp has been admired
  Routine Uncover();
};

}  // namespace larkmoor
