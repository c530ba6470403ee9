#pragma once
#include <memory>
#include <vector>

#include "game/core/Backoff.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct ApiError;
struct Profile;

// Keeps the server's copy of the save, the profile, in step with the one here: what has changed goes up every half
// minute. If both have moved on, it raises ProfileConflictEvent and sends nothing until somebody has decided.
//
// One request runs at a time. After one whose outcome is unknown it first asks what the server has, so there is never
// more than one copy that may or may not have arrived.
class ProfileSync : public Manager<ProfileSync> {
 public:
  static constexpr float RemoteInterval = 30;  // seconds

  // Compares the two, and gives the server a copy if it has none. True once they agree or the conflict is decided.
  void GetOrCreateProfile(Callback<bool> onDone = {});
  void UploadProfile();  // now, unless something is in the way
  // When the game ends: sends what another computer would miss. True until it has arrived, or can't.
  bool IsSendingTheLast();
  void OnHotelOpens() { hotelIsOpen_ = true; }  // a mere look elsewhere no longer replaces it

  const std::shared_ptr<const Profile>& InConflictProfile() const { return conflict_; }
  bool InConflict() const { return conflict_ != nullptr; }
  void OpenConflict(const Profile& server, bool ask = true);  // else that copy is taken at once
  // Ends the conflict, if there is one. A copy that is no sound save is never taken.
  void ResolveProfileConfict(bool useServer);

  void ForgetServerCopy();  // it is another player's now, or another server's: their versions mean nothing here

  // For testers: a device that the server doesn't know, with no preferences but those whose keys begin so, and no
  // progress but that of the given save.
  void ClearAll(std::string_view keptPreferences = {}, std::string_view save = {});

  void OnLateUpdate() override;

 private:
  void Fetch();
  void CreateProfile();
  Routine PrepareUpload(void (ProfileSync::*send)(const Profile&));
  void SendUpdate(const Profile& profile);
  void SendCreation(const Profile& profile);
  void OnRefused(const ApiError& error, const Profile* server);
  void OnServerProfileConfict(const Profile& server);
  void End(bool agreed);
  template <class Request, class OnReply, class OnError>
  void Ask(const Request& request, OnReply onReply, OnError onError);

  std::shared_ptr<const Profile> conflict_;
  std::vector<Callback<bool>> waiting_;
  float remoteTickTime_ = 0;
  int era_ = 0;  // replies from an earlier one are about another copy
  bool syncLock_ = false;
  bool hotelIsOpen_ = false;
  Backoff uploads_;
};

}  // namespace larkmoor
