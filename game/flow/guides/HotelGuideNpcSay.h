#pragma once
#include <string>

#include "engine/render/Sprite.h"
#include "engine/types/Record.h"
#include "game/core/TransformBind.h"

namespace larkmoor {

// Somebody who explains, and their words. It takes no touches. All places are those of the guide's canvas.
class HotelGuideNpcSay : public Component {
 public:
  RECORD(HotelGuideNpcSay)

  // Who speaks: the porter and the cook, or the two who work in a level.
  enum class Cast { Home, Level };

  // Speaker 0 stands left of the words and 1 right of them; with any other number there are only the words.
  void NpcSay(const std::string& key, Vec2 point, int whoSay, float scale = 1, const std::string& npcAnimaName = {},
              bool showContinueBtn = true, Cast cast = Cast::Home);
  void ActivityNpcSay(const std::string& key, Vec2 point, SpritePtr npcSprite, float scale = 1);
  // If it covers any of that, it moves to the nearest place on the screen where it doesn't, if there is one.
  void KeepClearOf(const Rect& area);
  Rect Bounds() const;

  void Show();
  void Hide() { Object().SetActive(false); }
  void HideAnim();
};

// The bar which says that a lesson is running.
class HotelGuideTip : public Component {
 public:
  RECORD(HotelGuideTip)

  void Show();  // also while it is on its way out
  void Hide(bool immediately = false);
};

}  // namespace larkmoor
