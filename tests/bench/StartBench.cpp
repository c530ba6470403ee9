#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <stdexcept>
#include <string>
#include <vector>

#include "tests/bench/Bench.h"

namespace {

constexpr char FirstWindow[] = "UILoading";

// Runs the game until it has taken a picture of this window or, without one, of the home. Returns the most memory it
// took, in MB.
double Start(const char* window = nullptr) {
  const auto folder = std::filesystem::temp_directory_path() / ("larkmoor-bench-" + std::to_string(getpid()));
  std::filesystem::create_directory(folder);
  const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("larkmoor");
  const std::string data = folder / "data", picture = folder / "first.png";
  std::vector<const char*> arguments = {game.c_str(), "--headless", "--speed", "max",
                                        "--data",     data.c_str(), "--shot",  picture.c_str()};
  if (window) arguments.insert(arguments.end(), {"--open", window});
  arguments.push_back(nullptr);
  posix_spawn_file_actions_t quietly;
  posix_spawn_file_actions_init(&quietly);
  posix_spawn_file_actions_addopen(&quietly, 2, "/dev/null", O_WRONLY, 0);
  pid_t child;
  if (posix_spawn(&child, game.c_str(), &quietly, nullptr, const_cast<char**>(arguments.data()), environ) != 0)
    throw std::runtime_error("there is no " + game);
  int status = 0;
  rusage used{};
  wait4(child, &status, 0, &used);
  const bool shown = status == 0 && std::filesystem::exists(picture);
  std::filesystem::remove_all(folder);
  if (!shown) throw std::runtime_error("the game showed nothing");
  return double(used.ru_maxrss) / 1024;
}

}  // namespace

BENCH(start_to_first_picture, ms) {
  Start(FirstWindow);  // files come into memory
  return bench::Median(9, [] { Start(FirstWindow); });
}

BENCH(memory_after_start, MB) { return Start(FirstWindow); }

// At full speed the waits that let a player look and read cost next to nothing.
BENCH(start_to_home, ms) {
  Start();
  return bench::Median(9, [] { Start(); });
}

BENCH(home_memory, MB) { return Start(); }
