// The collection, and two of its pages. A guide that finds no gift to point at has nothing to teach, and counts as
// done.
#include "game/flow/guides/WorldGuide.h"
#include "game/home/collection/MergeCollectionController.h"
#include "game/home/hud/UIMainGroupController.h"

namespace larkmoor {
namespace {

using enum HotelWorldGuideStepEnum;
using Collection = MergeCollectionController;

constexpr float Settling = 0.6f;

GuideStep OpenCollection() {
  const auto hud = UIMainGroupController::Instance();
  return hud && !hud->IsOut() ? ButtonStep(1201, hud->GetButton("BtnAtlas"), Settling) : GuideStep();
}

MakeStep Press(int tutorialId, Ref<SceneObject> (Collection::*find)() const) {
  return [=] {
    const auto window = Collection::Instance();
    return window ? ButtonStep(tutorialId, (*window.*find)(), Settling) : GuideStep();
  };
}

MakeStep Talk(int tutorialId) {
  return [=] {
    GuideStep step = TalkStep(tutorialId);
    step->isTransparent = true;  // it is about the page behind
    return step;
  };
}

}  // namespace

REGISTER(WorldGuide, .step = HotelWorldGuideStepEnum::MergeGallery,
         .steps = {OpenCollection, Press(1202, &Collection::FindGalleryLineFirstAwardItem),
                   Press(1203, &Collection::FindGalleryLineFirstAwardItem)},
         .errorRestart = false);
REGISTER(WorldGuide, .step = MergeGalleryFurniture,
         .steps = {Press(1205, &Collection::FindFirstAwardsGalleryFurnitureItem), Talk(1206)}, .errorRestart = false);
REGISTER(WorldGuide, .step = MergeGalleryCharacter,
         .steps = {Press(1208, &Collection::FindJackCharacterItem), Talk(1209), Talk(1210), Talk(1211)},
         .errorRestart = false);

}  // namespace larkmoor
