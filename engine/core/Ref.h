#pragma once
#include <atomic>
#include <cstddef>
#include <functional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

// Thrown when game code reaches through a reference to something that no longer exists. Every hook, listener, routine
// and callback is guarded, so this ends just the one that made the mistake.
class MissingObject : public std::runtime_error {
 public:
  MissingObject(const char* type, bool destroyed);
  // Remembers a search without a result. The message names the latest, since most often that gave the reference.
  static void Searched(std::string_view where, std::string_view path);
};

// What references can point to. Once destroyed it counts as missing everywhere, though its memory may live on: see
// Kept.
class Referable {
 public:
  Referable(const Referable&) = delete;
  Referable& operator=(const Referable&) = delete;

  bool Alive() const { return handle_->alive; }

 protected:
  enum class Memory { Owned, Shared };  // whether the last Kept frees it
  explicit Referable(Memory memory = Memory::Owned) : handle_(new Handle{this, memory == Memory::Shared}) {}
  virtual ~Referable();
  void MarkDestroyed() { handle_->alive = false; }

 private:
  template <class T>
  friend class Ref;
  template <class T>
  friend class Kept;

  struct Handle {
    Referable* target;  // none once the memory is gone
    const bool shared;
    bool alive = true;
    std::atomic<int> references{1};  // the target's own is one of them
    std::atomic<int> keeps{0};
  };
  static void Drop(Handle* handle) {
    if (handle && handle->references.fetch_sub(1, std::memory_order_acq_rel) == 1) delete handle;
  }
  static void Unkeep(Handle* handle);

  Handle* const handle_;
};

// Points to an object and tests as none once that is destroyed. It never keeps anything alive, so references may run in
// circles. A dead reference still compares and hashes as itself.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : pointer_(target), handle_(target ? Of(target) : nullptr) { Hold(); }
  Ref(const Ref& other) : pointer_(other.pointer_), handle_(other.handle_) { Hold(); }
  Ref(Ref&& other) noexcept
      : pointer_(std::exchange(other.pointer_, nullptr)), handle_(std::exchange(other.handle_, nullptr)) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : pointer_(other.pointer_), handle_(other.handle_) {
    Hold();
  }
  ~Ref() { Referable::Drop(handle_); }
  Ref& operator=(Ref other) noexcept {
    std::swap(pointer_, other.pointer_);
    std::swap(handle_, other.handle_);
    return *this;
  }

  explicit operator bool() const { return handle_ && handle_->alive; }
  T* Get() const { return *this ? pointer_ : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) throw MissingObject(typeid(T).name(), handle_ != nullptr);
    return *pointer_;
  }

  // The object even after its destruction, for reading what it was. None when its memory has gone: see Kept.
  T* Remains() const { return handle_ && handle_->target ? pointer_ : nullptr; }

  template <class U>
  Ref<U> As() const {
    return dynamic_cast<U*>(Get());
  }

  friend bool operator==(const Ref& a, std::nullptr_t) { return !a; }
  template <class U>
  bool operator==(const Ref<U>& other) const {
    return handle_ == other.handle_;
  }
  bool operator==(const T* other) const { return other ? handle_ == Of(other) : !*this; }
  size_t Hash() const { return std::hash<const void*>()(handle_); }

 private:
  template <class U>
  friend class Ref;
  template <class U>
  friend class Kept;
  static Referable::Handle* Of(const Referable* target) { return target->handle_; }
  void Hold() {
    if (handle_) handle_->references.fetch_add(1, std::memory_order_relaxed);
  }

  T* pointer_ = nullptr;
  Referable::Handle* handle_ = nullptr;
};

std::string ReadableTypeName(const char* mangled);
template <class T>
std::string TypeName() {
  return ReadableTypeName(typeid(T).name());
}

// Keeps the memory of a scene object or component for as long as it is needed, also after its destruction: a notice
// that a guest has left still tells who it was. It doesn't keep the object alive in the game.
template <class T>
class Kept {
 public:
  Kept() = default;
  Kept(Ref<T> ref) : ref_(std::move(ref)) {
    if (!ref_.Remains()) ref_ = nullptr;
    if (ref_.handle_) ref_.handle_->keeps.fetch_add(1, std::memory_order_relaxed);
  }
  Kept(T* target) : Kept(Ref<T>(target)) {}
  Kept(const Kept& other) : Kept(other.ref_) {}
  Kept(Kept&& other) noexcept = default;
  ~Kept() { Referable::Unkeep(ref_.handle_); }
  Kept& operator=(Kept other) noexcept {
    std::swap(ref_, other.ref_);
    return *this;
  }

  const Ref<T>& AsRef() const { return ref_; }
  operator Ref<T>() const { return ref_; }
  T* Remains() const { return ref_.Remains(); }

 private:
  Ref<T> ref_;
};

}  // namespace engine

template <class T>
struct std::hash<engine::Ref<T>> {
  size_t operator()(const engine::Ref<T>& ref) const { return ref.Hash(); }
};
