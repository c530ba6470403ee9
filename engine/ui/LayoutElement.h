#pragma once
#include "engine/core/Component.h"
#include "engine/core/Math.h"
#include "engine/types/Record.h"

namespace engine {

struct Demand;
enum class Axis : uint8_t;

// Tells the layout around its object what the object asks for, in place of what its text, picture or children need.
// Numbers below 0 say nothing.
class LayoutElement : public Component {
 public:
  RECORD(LayoutElement)

  bool Ignore() const { return ignore_; }
  void SetIgnore(bool ignore);  // the layout then leaves it alone
  void SetLeast(Vec2 size);
  void SetPreferred(Vec2 size);
  void SetFlexible(Vec2 share);  // shares of the room that is left

  void Override(Demand& demand, Axis axis) const;

  void OnEnable() override { OnFieldsSet(); }
  void OnDisable() override { OnFieldsSet(); }
  void OnFieldsSet() override;

 private:
  FIELD(ignore_, bool) = false;
  FIELD(least_, Vec2) = {-1, -1};
  FIELD(preferred_, Vec2) = {-1, -1};
  FIELD(flexible_, Vec2) = {-1, -1};
};

}  // namespace engine
