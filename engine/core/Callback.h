#pragma once
#include <array>
#include <atomic>
#include <cstdint>
#include <cstring>
#include <functional>
#include <list>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Ref.h"

namespace engine {

// An owner and a function. It is skipped once its owner is destroyed, and two made of the same owner and the same
// member or free function are equal. A lambda equals only copies of itself.
template <class... Args>
class Callback {
 public:
  Callback() = default;
  Callback(std::nullptr_t) {}

  template <class T, class B, class R>
    requires std::is_base_of_v<Referable, T> && std::is_base_of_v<B, T>
  Callback(T* owner, R (B::*method)(Args...))
      : Callback(owner, method, [owner, method](Args... args) { (owner->*method)(args...); }) {}
  template <class R>
  Callback(R (*function)(Args...)) : run_(function), identity_(IdentityOf(function)) {
    if (!function) run_ = nullptr;
  }
  template <class T, class F>
    requires std::is_base_of_v<Referable, T> && std::is_invocable_v<F&, Args...> && (!std::is_member_pointer_v<F>)
  Callback(T* owner, F function) : owner_(owner), owned_(true), run_(std::move(function)), identity_{NextLambda()} {}
  template <class F>
    requires std::is_invocable_v<F&, Args...> && (!std::is_same_v<std::remove_cvref_t<F>, Callback>)
  Callback(F function) : run_(std::move(function)), identity_{NextLambda()} {}
  // Does `run`, yet counts as `function` where callbacks are compared: for functions with other arguments than these.
  // The owner may be nullptr itself.
  template <class T, class F>
  Callback(T owner, const F& function, std::function<void(Args...)> run)
      : owner_(owner), owned_(!std::is_null_pointer_v<T>), run_(std::move(run)), identity_(IdentityOf(function)) {}

  // Failures are the caller's to guard; Signal does.
  void operator()(Args... args) const {
    if (*this) run_(args...);
  }
  explicit operator bool() const { return run_ && (!owned_ || owner_); }
  const Ref<Referable>& Owner() const { return owner_; }
  friend bool operator==(const Callback& a, const Callback& b) {
    return a.identity_ == b.identity_ && a.owner_ == b.owner_ && !a.run_ == !b.run_;
  }

 private:
  using Identity = std::array<uintptr_t, 2>;
  static uintptr_t NextLambda() {
    static std::atomic<uintptr_t> last = 0;
    return ++last * 2 + 1;  // odd, so that it meets no function's address
  }
  template <class F>
  static Identity IdentityOf(const F& function) {
    if constexpr (std::is_class_v<F>) {
      return {NextLambda()};
    } else {
      Identity identity{};
      static_assert(sizeof(function) <= sizeof(identity));
      std::memcpy(identity.data(), &function, sizeof(function));
      return identity;
    }
  }

  Ref<Referable> owner_;
  bool owned_ = false;
  std::function<void(Args...)> run_;
  Identity identity_{};
};

// Listeners in the order in which they were added. They may be added and removed while they are being called: a call
// reaches those that were there when it began and still are. A failing one is logged and stops no other. The signal
// itself may go meanwhile, too.
template <class... Args>
class Signal {
 public:
  Signal() = default;
  Signal(const Signal&) = delete;
  Signal& operator=(const Signal&) = delete;

  void Add(Callback<Args...> listener) {
    if (!state_) state_ = std::make_shared<State>();
    state_->listeners.push_back({std::move(listener)});
    ++state_->count;
  }
  template <class T, class F>
  void Add(T* owner, F function) {
    Add(Callback<Args...>(owner, std::move(function)));
  }
  // In place of all others.
  template <class... Listener>
  void Set(Listener&&... listener) {
    Clear();
    Add(std::forward<Listener>(listener)...);
  }
  // Takes out the one added last, if there are several equal ones.
  bool Remove(const Callback<Args...>& listener) {
    if (!state_) return false;
    for (auto entry = state_->listeners.rbegin(); entry != state_->listeners.rend(); ++entry) {
      if (entry->removed || !(entry->callback == listener)) continue;
      entry->removed = true;
      --state_->count;
      state_->Tidy();
      return true;
    }
    return false;
  }
  void Clear() {
    if (!state_) return;
    for (Entry& entry : state_->listeners) entry.removed = true;
    state_->count = 0;
    state_->Tidy();
  }
  size_t Count() const { return state_ ? state_->count : 0; }
  bool Empty() const { return Count() == 0; }

  void operator()(Args... args) const {
    if (Empty()) return;
    const auto state = state_;
    ++state->running;
    auto last = std::prev(state->listeners.end());
    for (auto entry = state->listeners.begin();; ++entry) {
      if (!entry->removed) {
        if (entry->callback) {
          Guarded("listener", [&] { entry->callback(args...); });
        } else {
          entry->removed = true;
          --state->count;
        }
      }
      if (entry == last) break;
    }
    --state->running;
    state->Tidy();
  }

 private:
  struct Entry {
    Callback<Args...> callback;
    bool removed = false;
  };
  struct State {
    std::list<Entry> listeners;
    size_t count = 0;
    int running = 0;
    void Tidy() {
      if (running == 0) listeners.remove_if([](const Entry& entry) { return entry.removed; });
    }
  };
  std::shared_ptr<State> state_;
};

}  // namespace engine
