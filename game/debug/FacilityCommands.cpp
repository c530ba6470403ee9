// What scripts can do in a hotel, besides letting AttentivePlayer serve.
#include "engine/app/Script.h"
#include "game/hotel/facilities/HotelBaseComponent.h"
#include "game/hotel/level/ClientMgr.h"
#include "game/hotel/scene/HotelMapBaseController.h"
#include "game/hotel/upgrades/HotelUpgradeModel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

constexpr double Patience = 60;  // seconds

// touch NAME: taps that facility with a real touch, once taps are taken and nothing covers it.
Routine TouchFacility(std::string name) {
  const auto scene = ClientMgr::Instance().MapBaseController;
  const auto facility = scene ? scene->GetComponentByName(name) : nullptr;
  if (!facility) throw std::runtime_error("there is no facility " + name);
  const double end = GameClock().RealTime() + Patience;
  while (!scene->Taps.allowed || !scene->Taps.Touch(*facility)) {
    if (GameClock().RealTime() > end) throw std::runtime_error("waited in vain for a free way to " + name);
    co_await NextFrame{};
  }
  co_await Frames{3};
}
const bool touchCommand = Script::AddLong("touch", TouchFacility);

HotelUpgradeModel& Upgrades(DebugCall& call) {
  if (!ClientMgr::Instance().PrepareMap()) call.Refuse("the map has no hotel");
  return *ClientMgr::Instance().UpgradeModel;
}

REGISTER(DebugCfg, DebugTab::Hotel, "升级设施", "upgrade facility", "facility", [](DebugCall& call) {
  if (!Upgrades(call).StartUpgrade(call.Int(1))) call.Refuse("it is locked, at its best, on its way or too dear");
});
REGISTER(DebugCfg, DebugTab::Hotel, "立即送达", "deliver upgrades", "", [](DebugCall& call) {
  for (const HotelUpgradeItem& item : Upgrades(call).GetAllUpgrading()) Upgrades(call).SpeedUp(item.Id());
});

}  // namespace
}  // namespace larkmoor
