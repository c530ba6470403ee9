#pragma once
#include "game/events/frame/ModelBase.h"
#include "game/events/rivals/Leaderboard.h"

namespace larkmoor {

class UIWindow;
struct RankListBase;

// The star cup: the experience that orders bring is ranked against 50 rivals. It is played in stages, which the player
// starts. Each lasts an hour or so, ends with a chest for the place, and leads to the next. The last order of the last
// room closes the cup for good.
class RankListModel : public Activity::ModelBase<RankListModel> {
 public:
  void OnWake() override;
  void InitFromServerData(const ResActivity& record) override;
  bool IsActivityOpened() const override;

  // --- The present stage; without one there is no time left, and nothing to fetch
  const RankListBase* GetCurrentRankListBaseCfg() const;
  bool IsSubActivityStart() const;                 // it runs, or its result hasn't been fetched
  int64_t GetSubActivityRemainTimeNumber() const;  // milliseconds
  bool IsOver() const { return IsSubActivityStart() && GetSubActivityRemainTimeNumber() == 0; }
  Leaderboard Board() const;
  OwedPrize Prize() const;  // of the place that is foreseen
  int TakeUnshownPoints();  // since this was last asked: for a show at home
  int TakeShownScore();     // the score when this was last asked: what a window begins with

  // --- The way through the stages
  bool IsNextSubActivityCanStart() const;  // with an order on the board, and end before the event does
  bool IsShown() const { return IsActivityOpened() && (IsSubActivityStart() || IsNextSubActivityCanStart()); }
  void StarSubActivity();    // if it can
  void FinishSubActivity();  // of one that is over: its chest is paid and shown, unless the send center has paid it
  bool CanPopStartActivityWnd() const;  // once for each stage, and again after a day
  Ref<UIWindow> PopStartActivityWnd();
  static void OpenWindow();  // the board, or the invitation to a stage

 private:
  StorageRank& Run() const;
  const RankListBase* NextStage() const;
  void OnOrder(int experience);
  void OwePrize() const;
};

// The paths of its windows.
namespace StarCupWindows {
inline constexpr char Start[] = "RankList/MergeRankingListDownLoad", Name[] = "RankList/MergeRankingListWaiting",
                      Board[] = "RankList/MergeRankingList";
}

}  // namespace larkmoor
