#pragma once
#include "game/core/SubSystem.h"
#include "game/sdk/core/SDKEvents.h"

namespace larkmoor {

// Turns what the services below the game tell into what the player sees and the game does.
class SDKEventsHandler : public GlobalSystem<SDKEventsHandler> {
 public:
  void Init() override;
  void Update(float) override { SettleConflict(); }

 private:
  template <class... Events>
  void Hear();
  void SettleConflict();

  void OnNotify(const ProfileConflictEvent&);
  void OnNotify(const ProfileReplacedEvent& event);
  void OnNotify(const ProfileFetchedEvent&);
  void OnNotify(const ProfileResolvedEvent& event);
  void OnNotify(const AccountLoginOtherDeviceEvent&);
  void OnNotify(const ReauthFacebookAccessTokenComfirmEvent&);
  void OnNotify(const CheckUpdateEvent& event);
  void OnNotify(const DownloadFileEvent& event);
  void OnNotify(const DiskFullEvent&);
  void OnNotify(const DeepLinkEvent& event);
  void OnNotify(const FirebaseInstanceIdReceived&);
  void OnNotify(const ConfigHubUpdatedEvent&);
  void OnNotify(const ConfirmWindowEvent& event);
};

}  // namespace larkmoor
