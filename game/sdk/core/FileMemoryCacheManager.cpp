#include "game/sdk/core/FileMemoryCacheManager.h"

#include <algorithm>

namespace larkmoor {

FileMemoryCacheManager& FileMemoryCacheManager::Instance() {
  static FileMemoryCacheManager instance;
  return instance;
}

void FileMemoryCacheManager::AddDataToMemoryCache(std::string_view key, Data data) {
  if (key.empty() || !data || data->size() >= MaxFileSize) return;
  if (const auto old = Find(key); old != entries_.end()) Drop(old);
  size_ += data->size();
  entries_.push_front({std::string(key), std::move(data)});
  while (size_ > MaxSize) Drop(std::prev(entries_.end()));
}

FileMemoryCacheManager::Data FileMemoryCacheManager::GetDataFromMemoryCache(std::string_view key) {
  const auto entry = Find(key);
  if (entry == entries_.end()) return nullptr;
  entries_.splice(entries_.begin(), entries_, entry);
  return entry->data;
}

void FileMemoryCacheManager::ClearMemoryCache() {
  entries_.clear();
  size_ = 0;
}

std::list<FileMemoryCacheManager::Entry>::iterator FileMemoryCacheManager::Find(std::string_view key) {
  return std::find_if(entries_.begin(), entries_.end(), [&](const Entry& entry) { return entry.key == key; });
}

void FileMemoryCacheManager::Drop(std::list<Entry>::iterator entry) {
  size_ -= entry->data->size();
  entries_.erase(entry);
}

}  // namespace larkmoor
