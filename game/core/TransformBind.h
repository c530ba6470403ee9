#pragma once
#include "engine/core/SceneObject.h"
#include "game/core/Manager.h"

namespace larkmoor {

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
class TransformBind {
 public:
  TransformBind(const Component* owner, const char* path) : owner_(*owner), path_(path) {}
  TransformBind(const TransformBind&) = delete;

  const Ref<T>& Get() const {
    if (!sought_) {
      sought_ = true;
      found_ = Seek();
    }
    return found_;
  }
  operator const Ref<T>&() const { return Get(); }
  T* operator->() const { return Get().operator->(); }
  explicit operator bool() const { return bool(Get()); }

 private:
  Ref<T> Seek() const {
    const Ref<SceneObject> object = owner_.Object().Need(path_);
    if constexpr (std::is_same_v<T, SceneObject>) {
      return object;
    } else {
      if (!object) return {};
      Ref<T> part = object->template Get<T>();
      if (!part) Log::Warning("'" + object->Path() + "' has no " + engine::TypeName<T>());
      return part;
    }
  }

  const Component& owner_;
  const char* const path_;
  mutable Ref<T> found_;
  mutable bool sought_ = false;
};

}  // namespace larkmoor
