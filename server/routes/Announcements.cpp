#include <algorithm>

#include "engine/core/Log.h"
#include "engine/platform/SafePath.h"
#include "game/sdk/protocol/Others.h"
#include "server/Rounds.h"
#include "server/Route.h"

namespace larkmoor::server {
namespace {

// A row of content/server/announcements.json.
struct News : Recurring {
  RECORD(News, Recurring)
  FIELD(Type, AnnouncementMsgType) = AnnouncementMsgType::Customize;  // the others have words of their own
  FIELD(Texts, std::map<std::string, std::string>);                   // by language
  FIELD(Picture, std::string);                                        // without one it isn't shown
  FIELD(CdSeconds, uint64_t) = 86'400;                                // until it is shown again
  FIELD(Condition, std::string);                                      // who sees it, as JSON; none: all
  FIELD(Event, std::string);                                          // a type in schedule.json: begins with that
};

Outcome ListAnnouncements(Call& call, const CListAnnouncements&, SListAnnouncements& reply) {
  const auto schedule = call.ReadRows<Scheduled>("schedule");
  auto rows = call.ReadRows<News>("announcements");
  for (News& news : rows) {
    engine::Guarded("the announcement " + news.Name, [&] {
      if (!news.Event.empty()) {
        const auto event = std::ranges::find(schedule, news.Event, &Scheduled::Type);
        if (event == schedule.end()) return;  // it isn't planned yet
        news.FirstDay = event->FirstDay;
        news.EveryDays = event->EveryDays;
      }
      const auto round = RoundAt(call.now, news, news.Hours * Hour);
      if (!round || call.now < round->start) return;
      reply.Announcement.push_back({.AnnouncementId = news.Name + "-" + std::to_string(round->number),
                                    .StartTime = uint64_t(round->start),
                                    .EndTime = uint64_t(round->start + news.Hours * Hour),
                                    .CdSeconds = news.CdSeconds,
                                    .PlayerCondition = news.Condition,
                                    .ImgUrl = news.Picture,
                                    .MsgType = news.Type,
                                    .LocaleMsgInfos = news.Texts});
    });
  }
  return {};
}
ROUTE(ListAnnouncements);

// Of letters and announcements: content/server/pictures.
Reply Pictures(Call& call, std::string_view rest) {
  const auto file = engine::PathInside(call.Folder() / "pictures", rest);
  return file ? Reply{.file = *file, .type = rest.ends_with(".png") ? "image/png" : "image/jpeg"}
              : Reply{.status = 404};
}
PAGE("/pictures/", Pictures);

}  // namespace
}  // namespace larkmoor::server
