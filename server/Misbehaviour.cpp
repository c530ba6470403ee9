#include "server/Misbehaviour.h"

#include <sstream>

#include "engine/types/Type.h"
#include "game/sdk/protocol/APIConfig.h"

namespace larkmoor::server {
namespace {

std::optional<Misbehaviour::Rule> Parse(const std::string& text) {
  std::istringstream words(text);
  std::string word;
  words >> word;
  const auto fault = engine::FromName<Fault>(word);
  if (!fault) return {};
  Misbehaviour::Rule rule{*fault};
  const bool hasNumber = fault == Fault::delay || fault == Fault::error || fault == Fault::status;
  if (hasNumber && !(words >> rule.number)) return {};
  while (words >> word) {
    const bool understood = (word == "on" && words >> rule.request &&
                             (rule.request == Misbehaviour::Files || APIConfig::Find(rule.request))) ||
                            (word == "times" && words >> rule.times && rule.times > 0);
    if (!understood) return {};
  }
  return rule;
}

}  // namespace

void Misbehaviour::Tell(const std::string& text) {
  std::lock_guard lock(guard_);
  if (text == "behave") return rules_.clear();
  const auto rule = Parse(text);
  if (!rule) throw std::invalid_argument("the server can't '" + text + "'; it knows " + std::string(Help));
  rules_.insert(rules_.begin(), *rule);
}

Misbehaviour::Rule Misbehaviour::Take(std::string_view request) {
  std::lock_guard lock(guard_);
  for (Rule& rule : rules_) {
    if (rule.times == 0 || (!rule.request.empty() && rule.request != request)) continue;
    if (rule.times > 0) --rule.times;
    return rule;
  }
  return {};
}

}  // namespace larkmoor::server
