#pragma once
#include "game/config/HomeTables.h"
#include "game/core/Manager.h"

namespace larkmoor {

// The album of the seasons' rooms. One whose season is on is entered to furnish it, another one only to look at it.
class PostCardModel : public Manager<PostCardModel> {
 public:
  static constexpr char MainUIPath[] = "VexloUI/Postcards/UIPostcards";
  static constexpr char HelpUIPath[] = "VexloUI/Postcards/UIPostcardsHelp";
  enum class RoomOpenState { Unopened, Active, Over };

  void Init(Callback<> onNews = {});  // asks the server for the seasons' dates
  bool IsUnlock() const;
  RoomOpenState GetRoomState(const PostcardConfig& card) const;
  std::string GetRoomDates(const PostcardConfig& card) const;

  // The page that the player has chosen today, else the season that is nearest.
  int DefaultShowIndex() const;
  void Choose(int index);
  void ForgetChoice();

  bool EnterRoom(const PostcardConfig& card);  // false if it can't be entered now
  void ShareRoom(const PostcardConfig& card);  // as it is when all is in its place; the first time that pays

  void OnClickPostCardEntry();  // from a season's room: to the album, once a day past its help

  bool ShouldShowPostCardUnlock();  // once, when the album has opened

 private:
  static bool IsTodayFirstTime();
};

}  // namespace larkmoor
