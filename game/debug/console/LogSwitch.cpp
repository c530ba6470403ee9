#include "game/debug/console/LogSwitch.h"

#include <optional>
#include <utility>

#include "engine/core/Log.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

std::optional<engine::Log::Sink> heard;  // where the lines went before they were silenced

}  // namespace

bool LogSwitch::IsOn() { return !heard; }

void LogSwitch::Set(bool on) {
  if (on == IsOn()) return;
  if (on) {
    engine::Log::SetSink(*std::exchange(heard, {}));
  } else {
    heard = engine::Log::SetSink([](engine::LogLevel, std::string_view) {});
  }
}

REGISTER(DebugCfg, DebugTab::Common, "关闭LOG输出", "silence log", "", [](DebugCall&) { LogSwitch::Set(false); });

}  // namespace larkmoor
