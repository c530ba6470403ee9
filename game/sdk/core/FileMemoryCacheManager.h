#pragma once
#include <list>
#include <memory>
#include <string>
#include <string_view>

namespace larkmoor {

// Keeps files that were fetched, such as pictures of players, so that they needn't be fetched again. When there is too
// much, what wasn't used for longest goes.
class FileMemoryCacheManager {
 public:
  using Data = std::shared_ptr<const std::string>;
  static constexpr size_t MaxSize = 50 << 20, MaxFileSize = 5 << 20;  // larger files aren't kept

  static FileMemoryCacheManager& Instance();

  void AddDataToMemoryCache(std::string_view key, Data data);
  Data GetDataFromMemoryCache(std::string_view key);  // by its address, or whatever it was added under; else none
  void ClearMemoryCache();
  size_t CurrentMemoryCacheSize() const { return size_; }

 private:
  struct Entry {
    std::string key;
    Data data;
  };
  std::list<Entry>::iterator Find(std::string_view key);
  void Drop(std::list<Entry>::iterator entry);

  std::list<Entry> entries_;  // used last, first
  size_t size_ = 0;
};

}  // namespace larkmoor
