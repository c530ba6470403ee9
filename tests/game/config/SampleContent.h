#pragma once
#include <string>
#include <utility>

#include "engine/assets/ContentFiles.h"
#include "engine/core/Log.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"

// Content files made for a test, before those of the game, and what the log says meanwhile. An error that is never
// asked for fails the test.
struct SampleContent {
  const std::filesystem::path folder = engine::Device::DataFolder() / engine::RandomId();
  std::string log, errors;
  engine::Log::Sink before = engine::Log::SetSink([this](engine::LogLevel level, std::string_view line) {
    (log += line) += "\n";
    if (level == engine::LogLevel::Error) (errors += line) += "\n";
  });

  explicit SampleContent(std::initializer_list<std::pair<const char*, const char*>> files) {
    for (const auto& [path, text] : files) static_cast<void>(engine::AtomicFile::Write(folder / path, text));
    engine::ContentFiles::Shared().AddRootInFront(folder);
  }
  ~SampleContent() {
    engine::Log::SetSink(before);
    if (!errors.empty()) engine::Log::Error(errors);
  }
  std::string Logged() {
    errors.clear();
    return std::exchange(log, {});
  }
};
