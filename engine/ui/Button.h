#pragma once
#include "engine/ui/Pressable.h"

namespace engine {

//   button->onClick.Set(this, &ShopWindow::Close);  // in place of what was there; Add appends
//
// Buttons may lie on buttons, and one on a window's root hears of every tap that no button within took.
class Button : public Pressable {
 public:
  RECORD(Button, Pressable)

  Signal<> onClick;

  void Click() override { onClick(); }
};

}  // namespace engine
