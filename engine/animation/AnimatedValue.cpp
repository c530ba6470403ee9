/*
 * Gives clips named access to values of an object through a table of function pairs. An entry's
 * find turns an object into an owner and an untyped pointer, and its set later writes floats
 * through that pointer, so the two must agree on the type behind it. The clip parser looks up the
 * name once, and the animator calls find when it enters a state and set as time passes. The owner
 * is a Ref kept beside the pointer, so the animator can see whether there is still something to
 * write to.
 */
#include "engine/animation/AnimatedValue.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/WorldSprite.h"

namespace engine {
namespace {

using Place = AnimatedValue::Place;

Place Self(SceneObject& object) { return {&object, &object}; }

// Casts back what Self handed out as void*, so it fits entries whose find is Self.
template <void (*Set)(SceneObject&, const float*)>
void OnObject(void* object, const float* v) {
  Set(*static_cast<SceneObject*>(object), v);
}
void SetFloat(void* data, const float* v) { *static_cast<float*>(data) = v[0]; }

// An object without the component yields a Place without owner, which the animator reports instead
// of binding.
template <class T, auto Field>
Place FieldOf(SceneObject& object) {
  auto component = object.Get<T>();
  return component ? Place{component, &((*component).*Field)} : Place{};
}

constexpr AnimatedValue all[] = {
    {"position", AnimatedValue::Numbers, 2, Self, OnObject<[](SceneObject& o, const float* v) {
       o.SetPosition({v[0], v[1]});
     }>},
    {"x", AnimatedValue::Numbers, 1, Self, OnObject<[](SceneObject& o, const float* v) {
       // Takes y from the object at the moment of writing, so tracks for x and y can run side by
       // side.
       o.SetPosition({v[0], o.Position().y});
     }>},
    {"y", AnimatedValue::Numbers, 1, Self, OnObject<[](SceneObject& o, const float* v) {
       o.SetPosition({o.Position().x, v[0]});
     }>},
    {"scale", AnimatedValue::Numbers, 2, Self, OnObject<[](SceneObject& o, const float* v) {
       o.SetScale({v[0], v[1]});
     }>},
    {"scaleX", AnimatedValue::Numbers, 1, Self, OnObject<[](SceneObject& o, const float* v) {
       o.SetScale({v[0], o.Scale().y});
     }>},
    {"scaleY", AnimatedValue::Numbers, 1, Self, OnObject<[](SceneObject& o, const float* v) {
       o.SetScale({o.Scale().x, v[0]});
     }>},
    {"rotation", AnimatedValue::Numbers, 1, Self,
     OnObject<[](SceneObject& o, const float* v) { o.SetRotation(v[0]); }>},
    {"size", AnimatedValue::Numbers, 2, Self, OnObject<[](SceneObject& o, const float* v) {
       o.SetSize({v[0], v[1]});
     }>},
    {"alpha", AnimatedValue::Numbers, 1,
     [](SceneObject& o) {
       auto [owner, value] = Opacity::Of(&o);
       return Place{owner, value};
     },
     SetFloat},
    {"color", AnimatedValue::Numbers, 4, FieldOf<Graphic, &Graphic::color>,
     [](void* data, const float* v) {
       *static_cast<Color*>(data) = {v[0], v[1], v[2], v[3]};
     }},
    {"fill", AnimatedValue::Numbers, 1, FieldOf<Image, &Image::fillAmount>, SetFloat},
    {"active", AnimatedValue::Switch, 1, Self,
     OnObject<[](SceneObject& o, const float* v) { o.SetActive(v[0] != 0); }>},
    {"enabled", AnimatedValue::Switch, 1,
     [](SceneObject& o) {
       auto graphic = o.Get<Graphic>();
       // The pointer is a Graphic* before it becomes void*, because the setter casts it back to
       // exactly that type.
       return Place{graphic, graphic.Get()};
     },
     [](void* data, const float* v) { static_cast<Graphic*>(data)->SetEnabled(v[0] != 0); }},
    {"sprite", AnimatedValue::Picture, 1,
     [](SceneObject& o) {
       // An Image wins over a WorldSprite. There is no setter, as the animator assigns the
       // SpritePtr itself.
       Place place = FieldOf<Image, &Image::sprite>(o);
       return place.owner ? place : FieldOf<WorldSprite, &WorldSprite::sprite>(o);
     },
     nullptr},
};

}  // namespace

const AnimatedValue* AnimatedValue::Find(std::string_view name) {
  auto found =
      std::find_if(std::begin(all), std::end(all), [&](const AnimatedValue& value) { return value.name == name; });
  // Points into the static table, so tracks may keep the pointer for good.
  return found == std::end(all) ? nullptr : found;
}

Opacity Opacity::Of(const Ref<Referable>& part) {
  auto group = part.As<CanvasGroup>();
  auto graphic = part.As<Graphic>();
  // A part that is an object has its components looked up. Otherwise the casts above decide, and a
  // part that is neither leaves value null.
  if (auto object = part.As<SceneObject>()) {
    group = object->Get<CanvasGroup>();
    graphic = object->Get<Graphic>();
  }
  if (group) return {group, &group->alpha};
  if (graphic) return {graphic, &graphic->color.a};
  return {};
}

}  // namespace engine
