/*
 * Writes lines one at a time, under a lock, to the custom sink or else to standard error, and
 * counts the errors.
 */
#include "engine/core/Log.h"

#include <atomic>
#include <cstdio>
#include <exception>
#include <mutex>

namespace engine {
namespace {

std::mutex guard;
Log::Sink custom;
std::atomic<int> errors = 0;

}  // namespace

void Log::Write(LogLevel level, std::string_view line) {
  if (level == LogLevel::Error) ++errors;
  std::lock_guard lock(guard);
  // The sink runs with the lock held, so it must neither log nor call SetSink: the mutex can't be
  // taken twice by one thread.
  if (custom) return custom(level, line);
  const char* mark = level == LogLevel::Error ? "error: " : level == LogLevel::Warning ? "warning: " : "";
  std::fprintf(stderr, "%s%.*s\n", mark, int(line.size()), line.data());
}

int Log::Errors() { return errors; }

Log::Sink Log::SetSink(Sink sink) {
  std::lock_guard lock(guard);
  std::swap(custom, sink);
  return sink;
}

void LogFailure(std::string_view name) {
  std::string line(name);
  try {
    // Throws the current exception again to learn its type. Outside a catch block this would end
    // the program.
    throw;
  } catch (const std::exception& failure) {
    line += ": ";
    line += failure.what();
  } catch (...) {
    line += ": failed";
  }
  Log::Error(line);
}

}  // namespace engine
