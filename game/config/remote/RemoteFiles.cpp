#include "game/config/remote/RemoteFiles.h"

#include <algorithm>
#include <optional>

#include "engine/assets/GameContent.h"
#include "engine/core/Log.h"
#include "game/config/ConfigCheck.h"
#include "game/config/TableCheck.h"

namespace larkmoor {
namespace {

bool IsTables(const std::string& key) {
  return key == "game" || key == "world" || (key.starts_with("map") && key.ends_with("configs"));
}

// A row that is added moves the ones behind it, with all their faults.
std::string WithoutRowNumber(std::string fault) {
  constexpr std::string_view Row = ", row ";
  const size_t at = fault.find(Row);
  if (at != fault.npos) fault.erase(at, fault.find(' ', at + Row.size()) - at);
  return fault;
}

// Finds what remote tables add to the faults that there are without them.
class Trial {
 public:
  Trial(void (*readAnew)(), RemoteFiles::Texts without) : readAnew_(readAnew), without_(std::move(without)) {
    TableCheck::looksForFiles = !engine::ContentIsPacked();
    TableCheck::mindsUnknown = false;
  }
  ~Trial() { TableCheck::looksForFiles = TableCheck::mindsUnknown = true; }

  std::string FaultOf(const RemoteFiles::Texts& files) {
    for (const std::string& fault : FaultsWith(files)) {
      if (!known_) known_ = FaultsWith(without_);
      if (std::ranges::count(*known_, WithoutRowNumber(fault), WithoutRowNumber) == 0) return fault;
    }
    return {};
  }

 private:
  std::vector<std::string> FaultsWith(const RemoteFiles::Texts& files) const try {
    RemoteFiles::InUse() = files;
    readAnew_();
    return CheckConfigs();
  } catch (const std::exception& failure) {
    return {failure.what()};
  }

  void (*readAnew_)();
  const RemoteFiles::Texts without_;
  std::optional<std::vector<std::string>> known_;
};

}  // namespace

RemoteFiles::Texts& RemoteFiles::InUse() {
  static Texts texts;
  return texts;
}

std::string RemoteFiles::TextOf(const std::string& key) {
  const auto text = InUse().find(key);
  return text == InUse().end() ? "" : text->second;
}

void RemoteFiles::Adopt(const Texts& offered, void (*readAnew)()) {
  Texts tables, sound;  // texts can only add to the shipped ones, and are judged as they are read
  for (const auto& [key, text] : offered) {
    if (key.starts_with("locale_")) sound[key] = text;
    if (IsTables(key) && !text.empty()) tables[key] = text;
  }

  // First all at once, for they may need each other.
  Trial trial(readAnew, sound);
  Texts all = sound;
  all.insert(tables.begin(), tables.end());
  if (tables.empty() || trial.FaultOf(all).empty()) {
    sound = std::move(all);
  } else {
    for (const auto& [key, text] : tables) {
      sound[key] = text;
      const std::string fault = trial.FaultOf(sound);
      if (fault.empty()) continue;
      engine::Log::Warning("the remote tables '" + key + "' are refused: " + fault);
      sound.erase(key);
    }
  }
  InUse() = std::move(sound);
  readAnew();
}

}  // namespace larkmoor
