#pragma once
#include <string>
#include <vector>

#include "engine/render/Sprite.h"
#include "game/core/Manager.h"

namespace larkmoor {

struct RVshopResource;

// The daily video shop: a short list of gifts that are taken in their order, each for nothing, a video or a purchase.
// A new list begins with each day of the device's calendar.
class DailyRVModel : public Manager<DailyRVModel> {
 public:
  static constexpr char Window[] = "VexloUI/AdTaskNew/UIDailyRV";

  bool GetOpenStatus() const;  // it is offered
  void UpdateRVShopState();    // begins today's list, if that is due
  void RefreshRVShopList();    // begins it anew

  std::vector<const RVshopResource*> GetCurRVShopList() const;  // a row that is missing is none
  static bool CanBeTaken(const RVshopResource* entry);          // the others are stepped over
  int CurRvShopElementIdx() const;                              // the next to be taken
  const RVshopResource* Current() const;                        // none at the list's end
  bool IsRewardOver() const { return !Current(); }
  bool GetCurrentRewardEnable() const;  // it is free, or there is a video for it
  SpritePtr GetCurrentRewardIcon() const;
  int SecondsLeft() const;  // of today's list

  // Takes the current entry. False, and no call, if it can't be had now. Else `then` is called exactly once, after its
  // chest has closed; the entry is paid and recorded whoever is still looking.
  bool Collect(Vec2 from = {}, Callback<bool /*got*/> then = {});

  // Two ways to open by itself, true if it has: a few times a day, and after each RvshopCD.
  bool ShouldAutoPopAdTask();
  bool CanShowUI();

  void OnWake() override;

 private:
  void RVShopFinishItem(int elementIdx, int64_t listStart);

  bool collecting_ = false;
};

}  // namespace larkmoor
