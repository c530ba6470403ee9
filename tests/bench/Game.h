#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace bench {

// The real program, with a data folder that lasts as long as this does.
class Game {
 public:
  struct Run {
    std::string log;
    double mostMegabytes = 0;
  };

  Game();
  ~Game();

  using Options = std::vector<std::string>;
  // Each throws if the game fails.
  Run Play(const std::string& script, const Options& options = {}) const;   // headless and at full speed
  Run Watch(const std::string& script, const Options& options = {}) const;  // in a window, at its own pace
  Run Shoot(const Options& options = {}) const;  // until all has come to rest and a picture is taken

 private:
  Run Start(const Options& way, const Options& options) const;
  std::filesystem::path Written(const std::string& script) const;

  std::filesystem::path folder_;
};

}  // namespace bench
