#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/Manager.h"

namespace larkmoor {

// A child, or one of its components, by the names down to it. A missing one costs a line in the log.
template <class T>
Ref<T> PartOf(const SceneObject& owner, std::string_view path) {
  const Ref<SceneObject> object = owner.Need(path);
  if constexpr (std::is_same_v<T, SceneObject>) {
    return object;
  } else {
    if (!object) return {};
    Ref<T> part = object->template Get<T>();
    if (!part) Log::Warning("'" + object->Path() + "' has no " + engine::TypeName<T>());
    return part;
  }
}

// All binds that exist, so that a check can make them seek their parts.
class AnyTransformBind {
 public:
  AnyTransformBind(const AnyTransformBind&) = delete;
  static void SeekAll() {
    for (AnyTransformBind* bind = first; bind; bind = bind->next_) bind->Seek();
  }

 protected:
  AnyTransformBind() : next_(first) {
    if (first) first->previous_ = this;
    first = this;
  }
  ~AnyTransformBind() {
    (previous_ ? previous_->next_ : first) = next_;
    if (next_) next_->previous_ = previous_;
  }
  virtual void Seek() = 0;

 private:
  static inline AnyTransformBind* first = nullptr;
  AnyTransformBind *next_, *previous_ = nullptr;
};

// A part of a window, by the names of children down to it. It is sought when first used:
//
//   class SaleWindow : public UIWindow {
//     TransformBind<Button> closeButton{this, "Root/CloseButton"};
//     TransformBind<SceneObject> rewards{this, "Root/Rewards"};
//     void OnWake() override { closeButton->onClick.Set(this, &SaleWindow::Close); }
//   };
//
// A missing part costs a line in the log and tests as none.
template <class T>
class TransformBind : AnyTransformBind {
 public:
  TransformBind(const Component* owner, const char* path) : owner_(*owner), path_(path) {}

  const Ref<T>& Get() const {
    if (!sought_) {
      sought_ = true;
      found_ = PartOf<T>(owner_.Object(), path_);
    }
    return found_;
  }
  operator const Ref<T>&() const { return Get(); }
  T* operator->() const { return Get().operator->(); }
  explicit operator bool() const { return bool(Get()); }

 private:
  void Seek() override {
    if (owner_.Alive()) Get();
  }

  const Component& owner_;
  const char* const path_;
  mutable Ref<T> found_;
  mutable bool sought_ = false;
};

}  // namespace larkmoor
