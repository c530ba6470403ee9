#include "game/app/ServerLink.h"

#include "engine/app/Options.h"
#include "engine/app/Script.h"
#include "engine/net/Digest.h"
#include "engine/platform/Device.h"
#include "game/sdk/account/AccountManager.h"
#include "game/sdk/core/ConfigurationController.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/protocol/Proofs.h"
#include "server/GameServer.h"

namespace larkmoor {
namespace {

std::weak_ptr<server::GameServer> running;

const bool added = Script::Add("server", [](const std::string& rule) {
  const auto own = running.lock();
  if (!own) throw std::runtime_error("the game runs no server of its own");
  own->misbehaviour.Tell(rule);
});

std::function<int64_t()> ClockForOtherThreads() {
  const auto now = std::make_shared<std::atomic<int64_t>>(GameClock().DeviceTime());
  World::Current().Join(Phase::Input, "server clock", [now] { *now = GameClock().DeviceTime(); });
  return [now] { return now->load(); };
}

// The same seed gives the same save, the device's id included. But whoever knows that id can log in with it: so never
// for a player, in a player's folder, or on a server that others use.
void SeedDeviceId(const Options& options) {
  if (options.headless && options.seed && !options.data.empty())
    Device::SetFirstId(Digest::Md5(std::to_string(*options.seed)));
}

std::string OwnCountry() {
  const std::string language = Device::Language();  // "pt-BR"
  const size_t dash = language.find('-');
  return dash == std::string::npos ? "" : language.substr(dash + 1);
}

}  // namespace

ServerLink::ServerLink(const Options& options) {
  std::string address = options.server.empty() ? ConfigurationController::Instance().APIServerURL : options.server;
  if (address.empty()) SeedDeviceId(options);
  if (options.offline) return;
  const std::string secret = ReadApiSecret(Device::DataFolder());
  if (address.empty()) {
    try {
      running = own_ = std::make_shared<server::GameServer>(server::GameServer::Settings{.data = Device::DataFolder(),
                                                                                         .secret = secret,
                                                                                         .country = OwnCountry(),
                                                                                         .now = ClockForOtherThreads(),
                                                                                         .renewsDatabase = true});
    } catch (const std::exception& failure) {
      Log::Warning(std::string("the game stays offline: ") + failure.what());
      return;
    }
    address = own_->Address();
  }
  APIManager::Instance().Connect(address, secret);
  std::string& resources = ConfigurationController::Instance().ResServerURL;
  if (const std::string& host = APIManager::Instance().session.host; resources.empty() && !host.empty())
    resources = host + "/";
  // Its own has another port at each start.
  AccountManager::Instance().UseServer(own_ ? AccountManager::OwnServer : address);
}

ServerLink::~ServerLink() = default;

}  // namespace larkmoor
