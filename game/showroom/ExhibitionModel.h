#pragma once
#include <string>
#include <vector>

#include "game/core/Manager.h"

namespace larkmoor {

struct ExhibitionBase;
struct TableRoom_Item;
struct TableRoom_Node;

namespace Exhibition {

// The showroom: a room of the home with what the player has won in events. Its places are always open; what stands
// there was free, a prize, or bought with tickets. Event tables name a prize by its item, as any reward:
//
//   "ExhibitionRewardIds": [2034, 2054]   the first of these that the player lacks: GetRewardExhibitionItemIndex
class Model : public Manager<Model> {
 public:
  enum class ExhibitionStatus { None, Locked, NeedDownload, Downloading, Active };

  void Init();                             // after the rooms, on each way home
  static const ExhibitionBase* GetBase();  // none: there is no showroom
  int RoomId() const;                      // -1 without one
  ExhibitionStatus GetSystemStatus() const;
  bool IsResReady() const;
  float DownloadProgress() const { return progress_; }
  std::string DownloadProgressText() const;  // "50%"
  bool IsInExhibitionRoom() const;
  bool HaveRedPoint() const;  // something was won and not yet looked at
  bool CheckGuide();          // shows the player the way in, once; whether it does so now

  // --- Prizes
  static bool IsExhibitionItemType(int itemId);
  static bool IsExhibitionItemGet(int itemId);  // it is the player's
  static const TableRoom_Item* GetTableRoomItemCfgByItemID(int itemId);
  static const TableRoom_Node* GetTableRoomNodeCfgByItemID(const std::string& choice);  // "999905_4"
  // Which of several prizes to give and to show: the first that the player lacks; -1 if there is none.
  static int GetRewardExhibitionItemIndex(const std::vector<int>& ids, const std::vector<int>& counts);

 private:
  void UpdateDownload();

  bool downloading_ = false;
  float progress_ = 0;
  double nextTry_ = 0;
};

}  // namespace Exhibition
}  // namespace larkmoor
