#pragma once
#include "game/events/frame/ModelBase.h"
#include "game/sdk/storage/SavedMoment.h"

namespace larkmoor {

struct StorageActivityEaster;

// The egg hunt, an event with a board of its own. Its eggs are counted in the run, and buy pieces for the
// showroom. Filled orders open gift boxes.
class EasterModel : public Activity::ModelBase<EasterModel> {
 public:
  static constexpr char Type[] = "OPS_EVENT_TYPE_EVENTAPRILEASTER2022";
  static constexpr int Egg = 500;  // as an item; the season's eggs are another

  void InitFromServerData(const ResActivity& record) override;
  void Dispose() override;
  bool IsActivityOpened() const override;
  StorageActivityEaster& Run() const;

  int GetEasterEggCount() const;
  void AddEasterEgg(int count);                // or takes them, but never below 0
  bool IsBuyEasterCollection(int item) const;  // the piece is the player's
  bool BuyEasterCollection(int item);          // or it can't be had now, and nothing has changed

  int GetFinishEasterTaskCount() const;
  bool IsHaveAvailabeTaskProgressAwards() const;  // a gift box waits

  // --- The bubble with a gift for a video
  int BubbleLiveTime() const;  // seconds
  Moment GetShowEasterBubbleTime() const;
  void SetShowEasterBubbleTime(Moment moment);

  int GetShowEasterGuideCount() const;
  void AddShowEasterGuideCount();

  void DebugClear();  // the run, and its board
};

}  // namespace larkmoor
