#include "game/social/account/ChooseProgressController.h"

#include "engine/types/Json.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/core/LocalizationManager.h"
#include "game/sdk/account/ProfileSync.h"
#include "game/sdk/analytics/HotelBI.h"
#include "game/sdk/core/Utils.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/storage/StorageManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

const std::string ServerSide = "Root/Progress1/", LocalSide = "Root/Progress2/";

constexpr char Sample[] = R"({"StorageCommon": {"updatedAt": 1801396800000}, "StorageHome": {"currentRoom": 2},
  "StorageHotel": {"experence": {"level": 12}, "diamondData": {"value": 240}, "coinData": {"1": {"value": 3150}}}})";

}  // namespace

REGISTER_WINDOW(ChooseProgressController, ChooseProgressController::Path,
                [](ChooseProgressController& window) { window.SetData({.Json = Sample}); });

ChooseProgressData::ChooseProgressData(std::string_view json) {
  const Json save = Json::Parse(json);
  const Json& hotel = save["StorageHotel"];
  const auto& purses = hotel["coinData"].Members();
  Time = save["StorageCommon"]["updatedAt"].AsInt();
  RoomId = int(save["StorageHome"]["currentRoom"].AsInt());
  Level = std::max(1, int(hotel["experence"]["level"].AsInt()));  // the first isn't stored
  DiamoNum = int(hotel["diamondData"]["value"].AsInt());
  CoinNum = purses.empty() ? 0 : int(purses.front().value["value"].AsInt());
}

// Beside the stack: it closes no other window, and none of them closes it.
void ChooseProgressController::Open(const Profile& server) {
  const auto window = UIManager::Instance().OpenWindow<ChooseProgressController>(Path, UIWindowType::SystemPopupTip);
  if (window) window->SetData(server);
}

bool ChooseProgressController::IsOpenWindow() { return UIManager::Instance().IsWindowOpen(Path); }

void ChooseProgressController::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  BindClick(LocalSide + "Button", {this, [this] { Choose(false); }});
  BindClick(ServerSide + "Button", {this, [this] { Choose(true); }});
  HotelBI::SendGameEvent(HotelEventType::GameEventChooseProfilePop);
}

void ChooseProgressController::SetData(const Profile& server) {
  const ChooseProgressData here(StorageManager::Instance().ToJson()), there(server.Json);
  Fill(LocalSide, here);
  Fill(ServerSide, there);
}

void ChooseProgressController::Fill(const std::string& side, const ChooseProgressData& data) {
  const std::string room = Localized(Format("UI_home_name_{0:D2}", std::max(data.RoomId, 1)));
  GetItem<Text>(side + "Level")->SetText(room + "\n" + Localized("UI_choose_progress_level_text", data.Level));
  GetItem<Text>(side + "Time")->SetText(Utils::GetTimeStampDateString(data.Time));
  GetItem<Text>(side + "RewardGroup/Diamonds/Text")->SetText(Format("{0:N0}", data.DiamoNum));
  GetItem<Text>(side + "RewardGroup/Coin/Text")->SetText(Format("{0:N0}", data.CoinNum));
}

void ChooseProgressController::Choose(bool server) {
  HotelBI::SendGameEvent(HotelEventType::GameEventChooseProfileSelect, {server ? "server" : "client"});
  Leave();
  ProfileSync::Instance().ResolveProfileConfict(server);
}

}  // namespace larkmoor
