/*
 * Shows frame rate, memory and service facts in labels over the game, and keeps in Preferences
 * whether they are seen. OverlayText decides when a label is written, and its subclasses supply
 * the words through Read. Install finds or builds the overlays under the UI root and applies the
 * stored choice; Toggle changes that choice and then calls Install.
 */
#include "game/debug/DebugOverlays.h"

#include "engine/assets/Template.h"
#include "engine/platform/Memory.h"
#include "engine/platform/Preferences.h"
#include "engine/ui/Text.h"
#include "game/ads/AdLogicManager.h"
#include "game/config/remote/RFMModel.h"
#include "game/core/Format.h"
#include "game/sdk/ads/AdsManager.h"
#include "game/sdk/core/TorvelNativeBridge.h"
#include "game/sdk/network/APIManager.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageCommon.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

// Whatever the key's text suggests, a number other than 0 means shown. Install finds the overlays
// again by Name, so the built object has to bear it.
constexpr char Name[] = "DebugOverlays", ShownKey[] = "CloseFPSSaveKey";

bool IsShown() { return Preferences::Shared().GetInt(ShownKey) != 0; }

}  // namespace

// Writes its label anew as it appears, and then every so often.
class OverlayText : public Component {
 public:
  // Makes the next update write at once, so a label that reappears doesn't keep its old text for a
  // whole pause.
  void OnEnable() override { due_ = true; }
  void OnUpdate() override {
    seconds_ += GameClock().RealDelta();
    ++frames_;
    // The exchange stands first so that the mark is cleared as it is used. After that the pause
    // must be exceeded: with a pause of 1 and frames of 0.25 seconds, the fifth frame writes, at
    // 1.25.
    if (!std::exchange(due_, false) && seconds_ <= pause_) return;
    // Read comes before the counts are reset, because FrameRate needs them.
    Get<Text>()->SetText(Read());
    seconds_ = 0;
    frames_ = 0;
  }

 protected:
  explicit OverlayText(float pause) : pause_(pause) {}
  virtual std::string Read() const = 0;
  // An average since the last writing: 5 frames in 1.25 seconds give 4. Before any time has passed
  // it is 0, which avoids a division by zero.
  float FrameRate() const { return seconds_ > 0 ? float(frames_) / seconds_ : 0; }

 private:
  float pause_, seconds_ = 0;
  int frames_ = 0;
  bool due_ = true;
};

class ShowFPS : public OverlayText {
 public:
  RECORD(ShowFPS)
  ShowFPS() : OverlayText(1) {}
  std::string Read() const override { return Format("FPS:{0:0.0}", FrameRate()); }
};
REGISTER_COMPONENT(ShowFPS);

class ShowMemory : public OverlayText {
 public:
  RECORD(ShowMemory)
  ShowMemory() : OverlayText(1) {}
  std::string Read() const override { return Format("MEMORY:{0} MB", int(MegabytesInUse())); }
};
REGISTER_COMPONENT(ShowMemory);

class ShowNetwork : public OverlayText {
 public:
  RECORD(ShowNetwork)
  ShowNetwork() : OverlayText(0.5f) {}

  // Asks the services anew at each writing and keeps nothing. The text is joined from several
  // Format calls, so the placeholders count from {0} in each piece.
  std::string Read() const override {
    const APIManager& api = APIManager::Instance();
    const StorageManager& storage = StorageManager::Instance();
    const AdsManager& ads = AdsManager::Instance();
    const ClientType client = RFMModel::Instance().GetClientTypeByRFM();
    return Format("DEVICEID:{0}\nPLAYERID: {1}\n", TorvelNativeBridge::getDeivceId(), *CommonSave().playerId) +
           Format("NETWORK: {0}\nLOGIN: {1}\n", api.HasNetwork() ? "True" : "False", NameOf(api.loginStatus())) +
           Format("LOCAL_VER: {0} REMOTE_ACK: {1} REMOTE_LOCAL: {2}\n\n", storage.LocalVersion(),
                  storage.RemoteVersionACK(), storage.RemoteVersionSYN()) +
           Format("已拥有商品:\n{0}", HotelSave().privilegeCard.isRemoveInterAds ? "no adverts\n" : "") +
           Format("广告位曝光次数：{0}\n", AdLogicManager::Instance().ValidShouleTotalCnt) +
           Format("奖励视频:\n{0}插屏广告情况:\n{1}", ads.RewardVideoStatus(), ads.InterstitialStatus()) +
           Format("versionName:{0}\nversionCode:{1}\n", TorvelNativeBridge::GetVersionName(),
                  TorvelNativeBridge::GetVersionCode()) +
           Format("用户分层:{0},TypeID:{1}", NameOf(client), int(client));
  }
};
REGISTER_COMPONENT(ShowNetwork);

void DebugOverlays::Install() {
  const auto root = UIRoot::Instance().mRoot;
  // Looks before it builds, so a second call just applies the stored choice again.
  const auto overlays = root->Find(Name) ? root->Find(Name) : Build("RovudED/DebugOverlays", root);
  // Hides the facts and not the whole template, so its other parts stay usable.
  overlays->Need("Facts")->SetActive(IsShown());
}

void DebugOverlays::Toggle() {
  // If the overlays aren't built yet, this stores shown whatever was there before; a stored 1
  // stays 1, and Install then brings them up. Otherwise it flips the choice.
  Preferences::Shared().SetInt(ShownKey, !UIRoot::Instance().mRoot->Find(Name) || !IsShown());
  Install();
}

REGISTER(DebugCfg, DebugTab::Common, "开关FPS", "switch overlays", "", [](DebugCall&) { DebugOverlays::Toggle(); });

}  // namespace larkmoor
