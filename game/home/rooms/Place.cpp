/*
 * Keeps one look at a time on view at a furniture spot. Show first searches looks_ for a graphic
 * made earlier and otherwise has Make build one from a drawing, from parts in the template, or
 * from both; after that the graphic is merely switched on and off. Init has to run before Show,
 * because it hides the template's own parts and stores the room number under which Make looks for
 * drawings.
 */
#include "game/home/rooms/Place.h"

#include <algorithm>
#include <cstdlib>

#include "engine/types/Type.h"
#include "game/core/Format.h"
#include "game/home/rooms/RoomItemGraphic.h"
#include "game/home/rooms/RoomPicture.h"

namespace larkmoor {

REGISTER_COMPONENT(Place);
REGISTER_COMPONENT(ChoiceView);
REGISTER_COMPONENT(ShownAfter);

void Place::Init(int roomResId) {
  roomResId_ = roomResId;
  for (const auto& child : Object().Children()) {
    if (child->Name() == Old || std::atoi(child->Name().c_str()) > 0) child->SetActive(false);
  }
}

// A name that doesn't begin with a number gives 0.
int Place::NodeId() const { return std::atoi(Object().Name().c_str()); }

Ref<RoomItemGraphic> Place::Show(std::string_view look) {
  const auto known = std::find_if(looks_.begin(), looks_.end(), [&](const auto& one) { return one->Look() == look; });
  // A look that can't be made isn't remembered, so the next Show of it tries Make again.
  const Ref<RoomItemGraphic> next = known == looks_.end() ? Make(look) : *known;
  for (const auto& other : looks_) {
    if (other != next) other->Toggle(false);
  }
  if (next) {
    next->Toggle(true);
    next->Object().SetLastSibling();
  }
  return shown_ = next;
}

// The last one that holds counts.
Vec2 Place::BubbleWorldPosition() const {
  if (!shown_) return Object().ToWorld().Apply(bubble);
  Vec2 shift;
  for (const auto& view : shown_->Object().GetAll<ChoiceView>(true)) {
    const std::string& other = view->beside;
    // With beside "9000101_3", the neighbour "9000101" is looked up, and its shown look must be
    // "3". The underscore in the comparison keeps "9000101_13" from matching look "3".
    const auto place = other.empty() ? nullptr : Object().Parent()->Find<Place>(other.substr(0, other.find('_')));
    const bool stands = place && place->shown_ && other.ends_with("_" + place->shown_->Look());
    if (other.empty() || stands) shift = view->shift;
  }
  return Object().ToWorld().Apply(bubble + shift);
}

Ref<RoomItemGraphic> Place::Make(std::string_view look) {
  const std::string name = Format("{0}_{1}", Object().Name(), look);
  const SpritePtr drawing = RoomPicture::Drawing(roomResId_, name);
  const Ref<SceneObject> parts = Object().Find(look);
  if (!drawing && !parts) {
    if (look != Old) Log::Warning(Format("room {0} has no drawing {1}", roomResId_, name));
    return {};
  }
  const auto graphic = SceneObject::Create(name, &Object(), false)->Add<RoomItemGraphic>();
  graphic->Init(*this, std::string(look), drawing, parts);
  return looks_.emplace_back(graphic);
}

}  // namespace larkmoor
