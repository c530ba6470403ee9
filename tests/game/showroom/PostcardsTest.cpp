#include "game/config/RavadIvodConfigManager.h"
#include "game/showroom/PostCardModel.h"
#include "tests/game/Online.h"
#include "tests/game/events/Player.h"

using namespace larkmoor;

TEST_CASE_FIXTURE(EventPlayer,
                  "a season's postcard tells whether it is coming, on or over, and the nearest lies on top") {
  using enum PostCardModel::RoomOpenState;
  PostCardModel& album = PostCardModel::Instance();
  HotelSave().maxLevel = 11020;
  Online online;
  const struct {
    int days;
    PostCardModel::RoomOpenState easter, blossom;
    std::string easterDates;
    int first;
  } cases[] = {{0, Active, Over, "2027.1.25 - 2027.2.8", 0},
               {14, Over, Active, "2027.1.25 - 2027.2.8", 1},
               {-400, Unopened, Unopened, "2026.1.26 - 2026.2.9", 0}};
  for (const auto& now : cases) {
    CAPTURE(now.days);
    online.ahead = now.days * Day;
    online.LogIn();
    album.Init();
    Run(1);
    const auto& cards = RavadIvodConfigManager::Instance().PostcardList;
    CHECK(album.GetRoomState(cards[0]) == now.easter);
    CHECK(album.GetRoomState(cards[1]) == now.blossom);
    CHECK(album.GetRoomDates(cards[0]) == now.easterDates);
    CHECK(album.DefaultShowIndex() == now.first);
  }
  album.Choose(1);
  CHECK(album.DefaultShowIndex() == 1);
}
