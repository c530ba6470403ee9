#pragma once
#include <string>
#include <vector>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"

// Content files made for a test, beside those of the game, and what the log says meanwhile.
struct SampleContent {
  const std::filesystem::path folder = engine::Device::DataFolder() / engine::RandomId();
  std::vector<std::string> log;
  engine::Log::Sink before =
      engine::Log::SetSink([this](engine::LogLevel, std::string_view line) { log.emplace_back(line); });

  explicit SampleContent(std::initializer_list<std::pair<const char*, const char*>> files) {
    for (const auto& [path, text] : files) static_cast<void>(engine::AtomicFile::Write(folder / path, text));
    engine::ContentFiles::Shared().AddRoot(folder);
  }
  ~SampleContent() { engine::Log::SetSink(before); }
  std::string Logged() {
    std::string lines;
    for (const std::string& line : log) lines += line + "\n";
    log.clear();
    return lines;
  }
};
