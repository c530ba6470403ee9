#pragma once
#include <string>

#include "game/core/TextParse.h"

namespace larkmoor {

// What a deployment sets for all its players, in the environment.
struct ConfigurationController {
  static ConfigurationController& Instance();

  // LARKMOOR_API_SERVER: the game server, such as "https://example.org". Without one, the game runs its own.
  // For the secret that goes with it see game/sdk/protocol/Proofs.h.
  std::string APIServerURL = Read("LARKMOOR_API_SERVER");

  // LARKMOOR_API_TIMEOUT: the seconds that each request waits at least.
  int APIServerTimeout = CommonUtils::Parse(Read("LARKMOOR_API_TIMEOUT"), 15);

  // LARKMOOR_PUSH=1: that server has a push socket.
  bool SocketIOEnabled = Read("LARKMOOR_PUSH") == "1";

  // LARKMOOR_RESOURCE_SERVER: where newer content comes from, such as "https://example.org/". Without one, it
  // comes from the game server.
  std::string ResServerURL = Read("LARKMOOR_RESOURCE_SERVER");

  // LARKMOOR_PRIVACY_POLICY: the page that players are asked to agree to.
  std::string PrivacyPolicyURL = ReadPage("LARKMOOR_PRIVACY_POLICY");

  // LARKMOOR_UPDATE_PAGE: where players get a newer game.
  std::string UPDATE_URL = ReadPage("LARKMOOR_UPDATE_PAGE");

  // LARKMOOR_SOCIAL_PICTURES: where the social network keeps its people's pictures. Without one, they have none.
  std::string SocialPictureURL = ReadPage("LARKMOOR_SOCIAL_PICTURES");

  // LARKMOOR_SOCIAL_PAGE: the game's own page there, which players are asked to like. Without one, the game server's.
  std::string SocialPageURL = ReadPage("LARKMOOR_SOCIAL_PAGE");

 private:
  static std::string Read(const char* name);
  static std::string ReadPage(const char* name);  // https only
};

}  // namespace larkmoor
