// The collection in the debug menu.
#include "game/core/HotelConst.h"
#include "game/flow/guides/WorldGuideManager.h"
#include "game/home/collection/GalleryModels.h"
#include "game/sdk/storage/Saves.h"
#include "game/sdk/storage/StorageHotel.h"
#include "game/ui/DebugCfg.h"

namespace larkmoor {
namespace {

DebugCfg Entry(const char* title, const char* english, void (*run)()) {
  return {DebugTab::Gallery, title, english, "", [run](DebugCall& call) {
            run();
            call.CloseMenu();
          }};
}

std::vector<DebugCfg> Entries() {
  return {
      Entry("清空对话图鉴领奖", "clear story awards", [] { HotelSave().galleryInfo.awardedDialogue.Clear(); }),
      Entry("清空角色领奖", "clear people awards", [] { GalleryCharactorModule::Instance().DebugClearAll(); }),
      Entry("解锁所有角色", "meet all people", [] { GalleryCharactorModule::Instance().DebugUnlockAll(); }),
      Entry("删除家具领奖", "clear furniture awards", [] { GalleryFurnitureManager::Instance().ClearAllAwards(); }),
      Entry("强制触发引导", "force collection guide",
            [] {
              HotelWorldGuideManager::Instance().CheckGuide(HotelWorldGuideStepEnum::MergeGallery,
                                                            HotelConst::MinLevelId, true);
            }),
      Entry("图鉴使用新配置", "use new item awards", [] { HotelSave().galleryInfo.isUseOldConfig = false; }),
      Entry("图鉴使用老配置", "use old item awards", [] { HotelSave().galleryInfo.isUseOldConfig = true; }),
  };
}

}  // namespace

REGISTER(DebugCfgList, Entries);

}  // namespace larkmoor
