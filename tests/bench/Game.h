#pragma once
#include <filesystem>
#include <string>
#include <vector>

namespace bench {

// The real program, headless and at full speed, with a data folder that lasts as long as this does.
class Game {
 public:
  struct Run {
    std::string log;
    double mostMegabytes = 0;
  };

  Game();
  ~Game();

  // Each throws if the game fails.
  Run Play(const std::string& script, std::vector<std::string> options = {}) const;
  Run Shoot(std::vector<std::string> options = {}) const;  // until all has come to rest and a picture is taken

 private:
  Run Start(std::vector<std::string> options) const;

  std::filesystem::path folder_;
};

}  // namespace bench
