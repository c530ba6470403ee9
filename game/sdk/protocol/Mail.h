#pragma once
#include "game/sdk/protocol/Common.h"

namespace larkmoor {

ENUM(MailType, Announcement, Normal, Questionnaire, Coupon)

ENUM(MailStatus, Sent, Claimed, Rewarded)

struct MailInfo : engine::Message {
  RECORD(MailInfo, engine::Message)
  WIRE(1, Title, std::string);
  WIRE(2, Message, std::string);
  WIRE(3, RichInfo, std::string);
};

struct MailReward : Message {
  RECORD(MailReward, Message)
  WIRE(1, RewardType, std::string);
  WIRE(2, RewardValue, uint32_t) = 0;  // how many
  WIRE(3, RewardId, uint32_t) = 0;     // of which item
  WIRE(4, Extra, std::string);
  WIRE(5, RewardExpire, uint64_t) = 0;
};

struct AnyStruct : Message {
  RECORD(AnyStruct, Message)
  WIRE(1, Type, std::string);
  WIRE(2, Data, WireBytes);
};

struct Mail : Message {
  RECORD(Mail, Message)
  WIRE(1, MailId, std::string);
  WIRE(2, PlayerId, uint64_t) = 0;
  WIRE(3, MailType, larkmoor::MailType) = larkmoor::MailType::Announcement;
  WIRE(4, MailStatus, larkmoor::MailStatus) = larkmoor::MailStatus::Sent;
  WIRE(5, MailInfo, std::optional<larkmoor::MailInfo>);  // where no language fits
  WIRE(6, Rewards, std::vector<MailReward>);
  WIRE(7, Expire, uint64_t) = 0;  // milliseconds since 1970
  WIRE(8, LocaleMailInfos, std::map<std::string, larkmoor::MailInfo>);
  WIRE(9, ImgUrl, std::string);
  WIRE(10, IsPop, bool) = false;  // opens by itself until it is read
  WIRE(11, Link, std::string);
  WIRE(12, LocaleLinks, std::map<std::string, std::string>);
  WIRE(13, MailSubType, uint32_t) = 0;
  WIRE(14, ButtonKey, std::string);
  WIRE(15, ItemList, WireBytes);
  WIRE(16, ExtraInfo, std::optional<AnyStruct>);
  WIRE(17, ValidTime, uint64_t) = 0;
};

struct CListMail : Message {
  RECORD(CListMail, Message)
  using Reply = struct SListMail;
};
struct SListMail : Message {
  RECORD(SListMail, Message)
  WIRE(1, Mails, std::vector<Mail>);
  WIRE(2, ServerTime, uint64_t) = 0;
};

struct CClaimMail : Message {
  RECORD(CClaimMail, Message)
  using Reply = struct SClaimMail;
  WIRE(1, MailId, std::string);
};
struct SClaimMail : Message {
  RECORD(SClaimMail, Message)
  WIRE(1, MailId, std::string);
  WIRE(2, Content, WireBytes);
};

struct CCheckClaimMail : Message {
  RECORD(CCheckClaimMail, Message)
  using Reply = struct SCheckClaimMail;
  WIRE(1, MailId, std::string);
};
struct SCheckClaimMail : Message {
  RECORD(SCheckClaimMail, Message)
  WIRE(1, IsClaimed, bool) = false;
  WIRE(2, MailId, std::string);
};

struct CCheckClaimMails : Message {
  RECORD(CCheckClaimMails, Message)
  using Reply = struct SCheckClaimMails;
  WIRE(1, MailIds, std::vector<std::string>);
};
struct SCheckClaimMails : Message {
  RECORD(SCheckClaimMails, Message)
  WIRE(1, CheckResult, std::map<std::string, bool>);
};

}  // namespace larkmoor
