/*
 * Runs the game as a child process and returns its output and peak memory. Play, Watch and Shoot
 * differ in the words they pass to Start, which appends the caller's options, waits for the end
 * and throws on failure. Script, log, picture and player data share one folder, so later runs of
 * the same Game find the data of earlier ones.
 */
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

std::filesystem::path Game::Written(const std::string& script) const {
  std::ofstream(folder_ / "script") << script;
  return folder_ / "script";
}

Game::Run Game::Play(const std::string& script, const Options& options) const {
  return Start({"--headless", "--speed", "max", "--script", Written(script)}, options);
}

Game::Run Game::Watch(const std::string& script, const Options& options) const {
  return Start({"--script", Written(script)}, options);
}

Game::Run Game::Shoot(const Options& options) const {
  return Start({"--headless", "--speed", "max", "--shot", folder_ / "picture.png"}, options);
}

Game::Run Game::Start(const Options& way, const Options& options) const {
  const std::string game = std::filesystem::read_symlink("/proc/self/exe").replace_filename("larkmoor");
  const std::string log = folder_ / "log";
  Options words = {game, "--seed", "1", "--data", folder_ / "data"};
  for (const auto& more : {way, options}) words.insert(words.end(), more.begin(), more.end());
  std::vector<char*> arguments;
  // These point into the strings of words, which must not change or go away before the spawn.
  for (std::string& word : words) arguments.push_back(word.data());
  arguments.push_back(nullptr);

  posix_spawn_file_actions_t intoLog;
  posix_spawn_file_actions_init(&intoLog);
  posix_spawn_file_actions_addopen(&intoLog, 2, log.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
  // Output joins errors on the same open file, so they share one position and don't overwrite each
  // other.
  posix_spawn_file_actions_adddup2(&intoLog, 2, 1);
  pid_t child;
  const bool started = posix_spawn(&child, game.c_str(), &intoLog, nullptr, arguments.data(), environ) == 0;
  posix_spawn_file_actions_destroy(&intoLog);
  if (!started) throw std::runtime_error("there is no " + game);

  int status = 0;
  rusage used{};
  wait4(child, &status, 0, &used);
  std::ifstream written(log);
  // Linux gives the peak in kilobytes: 204800 becomes 200 MB.
  Run run{std::string(std::istreambuf_iterator<char>(written), {}), double(used.ru_maxrss) / 1024};
  // Not zero after a failing exit code, and also after death by a signal.
  if (status != 0) throw std::runtime_error("the game failed:\n" + run.log);
  return run;
}

}  // namespace bench
