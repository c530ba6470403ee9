#pragma once
#include <cstdint>
#include <optional>

#include "game/core/Manager.h"
#include "game/sdk/storage/SavedMoment.h"

namespace larkmoor {

struct HotelBundleConfig;
struct StorageSpecialPack;

// A chain of packs, of which one at a time is on offer. When it is bought or over, the next follows after its wait, as
// soon as the player has decorated enough.
class SpecialPackModel : public Manager<SpecialPackModel> {
 public:
  void Init();  // finds the head of the chain

  // These open the next pack if it is due.
  bool GetOpenStatus();
  const HotelBundleConfig* GetCurrentOpenBundle();

  // These only look.
  static const StorageSpecialPack* GetCurrentSpecialPack();  // none unless one is on offer
  static int64_t SecondsLeft();
  std::optional<Moment> GetCurrentBundleNeedStartTime() const;  // of that one or the next; none at the chain's end

  static void MarkBought(int shopId);  // also one that has ended since the tap

  static void DebugClearAll();
  void DebugNextTime();  // ends the pack on offer, and the wait for the next

 private:
  const HotelBundleConfig* Next() const;

  int first_ = 0;
};

}  // namespace larkmoor
