#pragma once
#include <functional>
#include <string>
#include <string_view>

namespace engine {

enum class LogLevel { Info, Warning, Error };

// One line each, from any thread. A program shows its own diagnostics here; players' texts never come from here.
class Log {
 public:
  static void Info(std::string_view line) { Write(LogLevel::Info, line); }
  static void Warning(std::string_view line) { Write(LogLevel::Warning, line); }
  static void Error(std::string_view line) { Write(LogLevel::Error, line); }
  static void Write(LogLevel level, std::string_view line);
  static int Errors();  // how many there have been

  using Sink = std::function<void(LogLevel, std::string_view)>;
  // Replaces standard error; an empty sink brings it back. Returns the one before.
  static Sink SetSink(Sink sink);
};

void LogFailure(std::string_view name);  // the exception being handled right now

// Runs `work`; a failure is logged with its name and goes no further. Returns whether all went well.
template <class F>
bool Guarded(std::string_view name, F&& work) {
  try {
    work();
    return true;
  } catch (...) {
    LogFailure(name);
    return false;
  }
}

}  // namespace engine
