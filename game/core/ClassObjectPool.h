#pragma once
#include <functional>
#include <memory>
#include <vector>

namespace larkmoor {

// Keeps up to `capacity` plain objects for the next use, as they were left.
template <class T>
class ClassObjectPool {
 public:
  using Factory = std::function<std::unique_ptr<T>()>;
  ClassObjectPool(size_t capacity, Factory create) : capacity_(capacity), create_(std::move(create)) {}

  void Push(std::unique_ptr<T> object) {
    if (spare_.size() < capacity_) spare_.push_back(std::move(object));
  }
  std::unique_ptr<T> Pop() {  // the one pushed last, or a new one
    if (spare_.empty()) return create_ ? create_() : nullptr;
    auto object = std::move(spare_.back());
    spare_.pop_back();
    return object;
  }
  void Clear() { spare_.clear(); }

 private:
  size_t capacity_;
  Factory create_;
  std::vector<std::unique_ptr<T>> spare_;
};

}  // namespace larkmoor
