#include "game/sdk/core/DeploymentSecret.h"

#include <cstdlib>

#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"
#include "game/core/TextParse.h"

namespace larkmoor {
using namespace engine;

namespace {

std::string VariableFor(std::string_view name) {
  std::string variable = "LARKMOOR_";
  for (char c : name) variable += c == '-' ? '_' : char(std::toupper(c));
  return variable;
}

std::string FromHex(std::string_view digits) {  // empty if they are none
  std::string bytes;
  if (digits.size() % 2 || digits.find_first_not_of("0123456789abcdefABCDEF") != digits.npos) return bytes;
  for (size_t i = 0; i < digits.size(); i += 2) {
    bytes += char(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16));
  }
  return bytes;
}

}  // namespace

DeploymentSecret::DeploymentSecret(std::string_view name, size_t size, First first)
    : file_(Device::DataFolder() / name) {
  const std::string variable = VariableFor(name);
  const char* set = std::getenv(variable.c_str());
  const auto kept = set && first == First::Set ? std::nullopt : AtomicFile::ReadIfThere(file_);
  if (!kept && !set) {
    bytes_ = RandomBytes(size);
    kept_ = false;
    return;
  }
  bytes_ = FromHex(CommonUtils::Trimmed(kept ? kept->c_str() : set));
  if (bytes_.size() != size) {
    throw std::runtime_error((kept ? file_.string() : variable) + " needs " + std::to_string(size * 2) +
                             " hexadecimal digits");
  }
}

const std::string& DeploymentSecret::Bytes() {
  std::lock_guard lock(guard_);
  // What is enciphered with it can't be read again unless it is kept: on a full disk, try until it is.
  if (!kept_) kept_ = !AtomicFile::Write(file_, ToHex(bytes_));
  return bytes_;
}

}  // namespace larkmoor
