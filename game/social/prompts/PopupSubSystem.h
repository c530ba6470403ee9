#pragma once
#include <cstdint>
#include <map>
#include <vector>

#include "game/config/GlobalTables.h"
#include "game/core/Manager.h"

namespace larkmoor {

enum class PopupType { LikeUs, RateUs, BindFacebook };

// Requests to the player that are due, one for each priority. They are shown one at a time, the lowest number first.
class UIPopupManager : public Manager<UIPopupManager> {
 public:
  void Add(PopupType type, int priority) { waiting_.try_emplace(priority, type); }
  void TryPopup();  // the next one, in the next frame
  Signal<> onPopingEnd;

 private:
  std::map<int, PopupType> waiting_;
  bool poping_ = false;
};

// Decides by the table's rules which requests are due after a level.
class PopupSubSystem : public Manager<PopupSubSystem> {
 public:
  void OnGameResReady(std::vector<TableGlobal_Popup> rules) { rules_ = std::move(rules); }
  void OnWordLevelFinished(int levelCount, int todayLevelCount);

  bool CanPopUp(PopupType type) const;
  void SetNextPopupTime(PopupType type, int64_t milliseconds);  // on the device's clock; not before then
  void ClearPopupIntervalTime();
  void Finished(PopupType type);
  bool HasFinished(PopupType type) const;

 private:
  std::vector<TableGlobal_Popup> rules_;
};

}  // namespace larkmoor
