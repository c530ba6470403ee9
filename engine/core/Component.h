#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/Ref.h"
#include "engine/core/Routine.h"

namespace engine {

class Component;
class SceneObject;
struct Type;

// What the engine knows of a component class: how to make one, and which hooks it has, so that a component without an
// update costs nothing in a frame.
struct ComponentClass {
  std::string name;
  Component* (*create)();
  bool starts, updates, lateUpdates;
  const Type* fields = nullptr;   // for templates, copies and the inspector; set by REGISTER_COMPONENT
  mutable int8_t screenRole = 0;  // what the screen has found out about it

  static const ComponentClass* Find(std::string_view name);  // by its name without namespaces
  static void Register(ComponentClass& which, std::string_view name, const Type* fields);
};

// A piece of behaviour on a scene object. The hooks come in this order: wake (inside the call that adds the component,
// or when its object is first shown), enable, start and the first update (in the next frame), ..., disable, destroy.
// Overrides must be public, too. A hook that fails is logged and disturbs no other.
class Component : public Referable {
 public:
  virtual void OnWake() {}
  virtual void OnEnable() {}
  virtual void OnStart() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}

  virtual void OnParentChanged() {}
  virtual void OnFieldsSet() {}  // a template or the inspector has written fields directly
  // Notices from the system, while active.
  virtual void OnPause(bool) {}
  virtual void OnFocus(bool) {}
  virtual void OnQuit() {}
  virtual void OnScreenChanged() {}
  virtual void OnLowMemory() {}

  SceneObject& Object() const { return *object_.Remains(); }
  const ComponentClass& Class() const { return *class_; }
  const std::string& TypeName() const { return class_->name; }

  bool Enabled() const { return enabled_; }
  void SetEnabled(bool enabled);
  bool Active() const { return running_; }  // enabled, and its object shown

  // Ends when this component is switched off, hidden or destroyed. On a hidden one it doesn't begin.
  RoutineHandle Start(Routine routine);
  void StopRoutines();

  // Calls `action` after `delay` seconds of game time (0: in the next frame) and then every `interval`. Goes on while
  // the component is hidden; ends with it, or when cancelled by name. An interval of 0 means once.
  void Repeat(std::string name, double delay, double interval, std::function<void()> action);
  void After(double delay, std::function<void()> action) { Repeat({}, delay, 0, std::move(action)); }
  void Cancel(std::string_view name);

  // Shortcuts to the own object's.
  template <class T>
  Ref<T> Get() const;
  template <class T>
  Ref<T> Find(std::string_view path) const;
  Ref<SceneObject> Find(std::string_view path) const;

 protected:
  Component() : Referable(Memory::Shared) {}

 private:
  friend class SceneObject;
  friend class World;
  friend class HookList;
  void Wake();
  void Refresh();  // runs enable or disable where the present state asks for it
  void Teardown();

  const ComponentClass* class_ = nullptr;
  Kept<Component> self_;
  Kept<SceneObject> object_;
  int64_t order_ = 0, shownIn_ = 0;
  bool enabled_ = true, awake_ = false, running_ = false, started_ = false, hasRoutines_ = false, tornDown_ = false;
};

namespace detail {

template <class Hook>
inline constexpr bool Overridden = !std::is_same_v<Hook, void (Component::*)()>;

}  // namespace detail

template <class T>
ComponentClass& ClassOf() {
  static ComponentClass which{engine::TypeName<T>(),
                              []() -> Component* {
                                if constexpr (std::is_default_constructible_v<T> && !std::is_abstract_v<T>)
                                  return new T;
                                return nullptr;
                              },
                              detail::Overridden<decltype(&T::OnStart)>, detail::Overridden<decltype(&T::OnUpdate)>,
                              detail::Overridden<decltype(&T::OnLateUpdate)>};
  return which;
}

}  // namespace engine

// Beside a component's code: makes the class known to templates by its name, with its fields.
#define REGISTER_COMPONENT(T)        \
  static const bool registered_##T = \
      (::engine::ComponentClass::Register(::engine::ClassOf<T>(), #T, &::engine::TypeOf<T>()), true)
