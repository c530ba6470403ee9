#define DOCTEST_CONFIG_IMPLEMENT
#include <doctest/doctest.h>

#include <cstdio>

#include "engine/core/Log.h"

// A test case fails on every error in the log that it didn't expect: see ExpectedError.h.
int main(int count, char** words) {
  engine::Log::SetSink([](engine::LogLevel level, std::string_view line) {
    if (level == engine::LogLevel::Error) FAIL_CHECK("in the log: ", std::string(line));
    if (level != engine::LogLevel::Error) std::fprintf(stderr, "%.*s\n", int(line.size()), line.data());
  });
  const int result = doctest::Context(count, words).run();
  engine::Log::SetSink({});
  return result;
}
