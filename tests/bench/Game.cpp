#include "tests/bench/Game.h"

#include <fcntl.h>
#include <spawn.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>
#include <stdexcept>

namespace bench {

Game::Game() : folder_(std::filesystem::temp_directory_path() / ("larkmoor-bench-" + std::to_string(getpid()))) {
  std::filesystem::create_directory(folder_);
}

Game::~Game() { std::filesystem::remove_all(folder_); }

Game::Run Game::Play(const std::string& script, std::vector<std::string> options) const {
  std::ofstream(folder_ / "script") << script;
  options.insert(options.end(), {"--script", folder_ / "script"});
  return Start(std::move(options));
}

Game::Run Game::Shoot(std::vector<std::string> options) const {
  options.insert(options.end(), {"--shot", folder_ / "picture.png"});
  return Start(std::move(options));
}

Game::Run Game::Start(std::vector<std::string> options) const {
  const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("larkmoor");
  const std::string log = folder_ / "log";
  options.insert(options.begin(), {game, "--headless", "--speed", "max", "--seed", "1", "--data", folder_ / "data"});
  std::vector<char*> arguments;
  for (std::string& option : options) arguments.push_back(option.data());
  arguments.push_back(nullptr);

  posix_spawn_file_actions_t intoLog;
  posix_spawn_file_actions_init(&intoLog);
  posix_spawn_file_actions_addopen(&intoLog, 2, log.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
  posix_spawn_file_actions_adddup2(&intoLog, 2, 1);
  pid_t child;
  const bool started = posix_spawn(&child, game.c_str(), &intoLog, nullptr, arguments.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&intoLog);
  if (!started) throw std::runtime_error("there is no " + game);

  int status = 0;
  rusage used{};
  wait4(child, &status, 0, &used);
  std::ifstream written(log);
  Run run{std::string(std::istreambuf_iterator<char>(written), {}), double(used.ru_maxrss) / 1024};
  if (status != 0) throw std::runtime_error("the game failed:\n" + run.log);
  return run;
}

}  // namespace bench
