/*
 * Kills pairs of forked writers at varying moments while they overwrite one file, and checks that
 * it still holds a single content from end to end.
 */
#include "engine/platform/AtomicFile.h"

#include <doctest/doctest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include "engine/platform/Device.h"

using namespace engine;

TEST_CASE("a file is whole, whenever its writers are killed") {
  const auto file = Device::DataFolder() / "new folder/save";
  // One letter fills each content, so a mixture of two writes betrays itself by a second letter.
  const auto content = [](char fill) { return std::string(300'000, fill); };
  REQUIRE_FALSE(AtomicFile::Write(file, content('a')));
  std::set<char> seen;
  for (int round = 0; round < 30; ++round) {
    pid_t writers[2];
    for (pid_t& writer : writers) {
      writer = fork();
      if (writer != 0) continue;
      // A child leaves this endless loop only through _exit or the kill, so it never runs on into
      // the checks below.
      for (char fill = char('a' + round % 26);; fill = fill == 'z' ? 'a' : char(fill + 1)) {
        if (AtomicFile::Write(file, content(fill))) _exit(1);
      }
    }
    usleep(1000 + round * 700);
    for (pid_t writer : writers) {
      kill(writer, SIGKILL);
      int state = 0;
      waitpid(writer, &state, 0);
      CHECK(WIFSIGNALED(state));
    }
    const auto found = AtomicFile::Read(file);
    REQUIRE(found);
    REQUIRE(found->size() == 300'000);
    REQUIRE(found->find_first_not_of(found->front()) == found->npos);
    seen.insert(found->front());
  }
  CHECK(seen.size() > 1);
  const std::filesystem::directory_iterator left(file.parent_path());
  // After sixty killed writers at most one stray entry may lie beside the file, so leftovers must
  // not pile up.
  CHECK(std::distance(begin(left), end(left)) <= 2);
}
