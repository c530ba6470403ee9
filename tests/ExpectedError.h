#pragma once
#include <doctest/doctest.h>

#include <string>

#include "engine/core/Log.h"

// An error that a test causes on purpose. Any other in the log fails the test case.
//
//   ExpectedError missing("there is no sprite");  // part of the line
//   OpenWindow("Gallery");
//
// It must come before the end of its scope, and may come more than once.
class ExpectedError {
 public:
  explicit ExpectedError(std::string part) : part_(std::move(part)) {
    above_ = engine::Log::SetSink([this](engine::LogLevel level, std::string_view line) {
      const bool meant = level == engine::LogLevel::Error && line.find(part_) != line.npos;
      meant ? void(seen_ = true) : above_(level, line);
    });
  }
  ExpectedError(const ExpectedError&) = delete;
  ~ExpectedError() {
    engine::Log::SetSink(above_);
    CHECK_MESSAGE(seen_, "this error didn't come: ", part_);
  }

 private:
  std::string part_;
  engine::Log::Sink above_;
  bool seen_ = false;
};
