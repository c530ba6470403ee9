/*
 * Adds a debug entry that plays a scene cover by its number, and refuses numbers outside 0 to
 * Sakura before the cast.
 */
#include "game/flow/CutSceneCtrl.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {

REGISTER(DebugCfg, DebugTab::Common, "播放转场", "play cover", "kind", [](DebugCall& call) {
  const int type = call.Int(1);
  if (type < 0 || type > int(CutSceneCtrl::CutSceneType::Sakura)) call.Refuse("there is no such cover");
  CutSceneCtrl::Instance().Play(CutSceneCtrl::CutSceneType(type), {});
  call.CloseMenu();
});

}  // namespace larkmoor
