/*
 * Keeps notices by id in a map that is mirrored in a file, and shows them when their time has
 * come. Schedule and the Cancel methods change the map under the guard and then report it to the
 * BackgroundFile, which gets its contents from Text. Update has to be called regularly; it takes
 * out what is due and sends it to the log and the desktop.
 */
#include "engine/platform/Notices.h"

#include <charconv>

#include "engine/core/Log.h"
#include "engine/platform/Device.h"
#include "engine/platform/Launcher.h"
#include "engine/platform/TextRows.h"

namespace engine {
namespace {

constexpr char Program[] = "notify-send";

template <class T>
bool Read(const std::string& text, T& number) {
  // The whole text has to be the number: "12x" fails, although from_chars reads the 12.
  const char* end = text.data() + text.size();
  const auto result = std::from_chars(text.data(), end, number);
  return result.ec == std::errc() && result.ptr == end;
}

}  // namespace

Notices& Notices::Shared() {
  static Notices shared(Device::DataFolder() / "notices");
  return shared;
}

Notices::Notices(std::filesystem::path file) : file_(file, [this] { return Text(); }) {
  const bool sound = LoadRows(file, [&](const TextRow& row) {
    Notice notice;
    if (row.size() != 4 || !Read(row[0], notice.id) || !Read(row[1], notice.time)) return false;
    notice.title = row[2];
    notice.text = row[3];
    notices_[notice.id] = std::move(notice);
    return true;
  });
  // Rows before the refused one are in the map by then, so half a file would remain.
  if (!sound) notices_.clear();
}

bool Notices::CanBeSeen() { return !Device::HasScreen() || IsInstalled(Program); }  // without a screen, in the log

std::string Notices::Text() const {
  std::vector<TextRow> rows;
  // The guard can't be locked twice by one thread, so nobody may call this while holding it.
  std::lock_guard lock(guard_);
  for (const auto& [id, notice] : notices_) {
    rows.push_back({std::to_string(id), std::to_string(notice.time), notice.title, notice.text});
  }
  return JoinRows(rows);
}

void Notices::Schedule(Notice notice) {
  {
    std::lock_guard lock(guard_);
    notices_[notice.id] = std::move(notice);
  }
  file_.Changed();
}

void Notices::Cancel(int id) {
  {
    std::lock_guard lock(guard_);
    if (!notices_.erase(id)) return;
  }
  file_.Changed();
}

void Notices::CancelAll() {
  {
    std::lock_guard lock(guard_);
    notices_.clear();
  }
  file_.Changed();
}

std::vector<Notice> Notices::List() const {
  std::vector<Notice> list;
  {
    std::lock_guard lock(guard_);
    for (const auto& [id, notice] : notices_) list.push_back(notice);
  }
  // Notices of the same time stay in the order of their ids, as the map gave them.
  std::stable_sort(list.begin(), list.end(), [](const Notice& a, const Notice& b) { return a.time < b.time; });
  return list;
}

void Notices::Update(int64_t unixSeconds) {
  // Goes through a copy, since Cancel locks the guard and erases from the map.
  for (const Notice& notice : List()) {
    if (notice.time > unixSeconds) break;
    Cancel(notice.id);
    if (!running_ || muted_) continue;
    shownAt_ = notice.time;
    Log::Info("notice: " + notice.title + ": " + notice.text);
    // After "--" a title that begins with a dash isn't taken for an option.
    if (Device::HasScreen()) Launch({Program, "--app-name=Larkmoor", "--", notice.title, notice.text});
  }
  running_ = true;
}

}  // namespace engine
