#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

struct CHeartBeat : Message {
  RECORD(CHeartBeat, Message)
  using Reply = struct SHeartBeat;
};
struct SHeartBeat : Message {
  RECORD(SHeartBeat, Message)
  WIRE(1, Timestamp, uint64_t) = 0;  // milliseconds since 1970
};

struct CGetConfig : Message {
  RECORD(CGetConfig, Message)
  using Reply = struct SGetConfig;
  WIRE(1, Route, std::string);  // which one; empty for that of the game itself
};
struct SGetConfig : Message {
  RECORD(SGetConfig, Message)
  WIRE(8, Config, std::optional<ClientConfig>);
};

ENUM(AnnouncementMsgType, Customize, NewRestaurant, NewEvent, NewFeature)

struct Announcement : Message {
  RECORD(Announcement, Message)
  WIRE(1, AnnouncementId, std::string);
  WIRE(2, StartTime, uint64_t) = 0;
  WIRE(3, EndTime, uint64_t) = 0;
  WIRE(4, CdSeconds, uint64_t) = 0;  // between two showings
  WIRE(5, IsAll, bool) = false;
  WIRE(6, PlayerCondition, std::string);  // who sees it as JSON; empty for all
  WIRE(7, ImgUrl, std::string);
  WIRE(8, MsgType, AnnouncementMsgType) = AnnouncementMsgType::Customize;
  WIRE(9, MsgText, std::string);
  WIRE(10, LocaleMsgInfos, std::map<std::string, std::string>);
  WIRE(11, ManualEnd, bool) = false;
  WIRE(12, MsgTitle, std::string);
  WIRE(13, LocaleMsgTitles, std::map<std::string, std::string>);
  WIRE(14, Link, std::string);
};

struct CListAnnouncements : Message {
  RECORD(CListAnnouncements, Message)
  using Reply = struct SListAnnouncements;
};
struct SListAnnouncements : Message {
  RECORD(SListAnnouncements, Message)
  WIRE(1, Announcement, std::vector<larkmoor::Announcement>);
};

struct WebsocketMessage : Message {
  RECORD(WebsocketMessage, Message)
  WIRE(1, Uri, std::string);
  WIRE(2, Method, std::string);
  WIRE(3, MessageType, std::string);
  WIRE(4, MessagePayload, WireBytes);
  WIRE(5, Uuid, std::string);
  WIRE(6, Errno, uint32_t) = 0;
  WIRE(7, Errmsg, std::string);
};

}  // namespace larkmoor
