#include "game/sdk/core/DeploymentSecret.h"

#include <cstdlib>

#include "engine/core/Log.h"
#include "engine/net/Digest.h"
#include "engine/platform/AtomicFile.h"
#include "engine/platform/Device.h"
#include "engine/platform/RandomId.h"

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

DeploymentSecret::DeploymentSecret(std::string_view name, size_t size) : file_(Device::DataFolder() / name) {
  const std::string variable = VariableFor(name);
  if (const char* set = std::getenv(variable.c_str())) {
    bytes_ = FromHex(set);
    // Going on with another one would make what players have unreadable.
    if (bytes_.size() != size)
      throw std::runtime_error(variable + " needs " + std::to_string(size * 2) + " hexadecimal digits");
    return;
  }
  if (const auto digits = AtomicFile::Read(file_)) bytes_ = FromHex(*digits);
  if (bytes_.size() == size) return;
  if (std::error_code ignored; std::filesystem::exists(file_, ignored)) AtomicFile::KeepAside(file_);
  bytes_ = RandomBytes(size);
  kept_ = false;
}

const std::string& DeploymentSecret::Bytes() {
  std::lock_guard lock(guard_);
  // What is enciphered with it can't be read again unless it is kept: on a full disk, try until it is.
  if (!kept_) kept_ = !AtomicFile::Write(file_, ToHex(bytes_));
  return bytes_;
}

}  // namespace larkmoor
