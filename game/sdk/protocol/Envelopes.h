#pragma once
#include "engine/types/OneOf.h"
#include "game/sdk/protocol/Account.h"
#include "game/sdk/protocol/Activity.h"
#include "game/sdk/protocol/AdMediation.h"
#include "game/sdk/protocol/Bi.h"
#include "game/sdk/protocol/Coupon.h"
#include "game/sdk/protocol/ErrorCode.h"
#include "game/sdk/protocol/Gift.h"
#include "game/sdk/protocol/Invite.h"
#include "game/sdk/protocol/Mail.h"
#include "game/sdk/protocol/Others.h"
#include "game/sdk/protocol/Profile.h"
#include "game/sdk/protocol/UserComplain.h"

// One request or reply of any kind, for peers that have no headers to say which. The game sends its messages bare.
namespace larkmoor::envelope {

struct Request : Message {
  RECORD(Request, Message)
  ONEOF(Payload, Case<8, CLogin>, Case<9, CBindFacebook>, Case<10, CUnbindFacebook>, Case<11, CBindEmail>,
        Case<12, CUnbindEmail>, Case<13, CInviteFinished>, Case<16, CGetProfile>, Case<17, CCreateProfile>,
        Case<18, CUpdateProfile>, Case<19, CListProfiles>, Case<32, CListMail>, Case<33, CClaimMail>,
        Case<40, CSendUserComplainMessage>, Case<41, CListUserComplainMessage>, Case<42, CCheckUserComplainMessage>,
        Case<48, CListGifts>, Case<49, CSendGifts>, Case<50, CClaimGifts>, Case<51, CAskGifts>, Case<52, CReplyGifts>,
        Case<56, CClaimCoupon>, Case<64, CHeartBeat>, Case<65, CGetConfig>, Case<66, CSendEvents>,
        Case<67, CGetAdMediationConfigs>, Case<68, CGetActivities>);
};

struct Response : Message {
  RECORD(Response, Message)
  WIRE(1, Errno, ErrorCode) = ErrorCode::Success;
  WIRE(2, Errmsg, std::string);
  WIRE(3, Stack, std::string);
  ONEOF(Payload, Case<8, SLogin>, Case<9, SBindFacebook>, Case<10, SUnbindFacebook>, Case<11, SBindEmail>,
        Case<12, SUnbindEmail>, Case<13, SInviteFinished>, Case<16, SGetProfile>, Case<17, SCreateProfile>,
        Case<18, SUpdateProfile>, Case<19, SListProfiles>, Case<32, SListMail>, Case<33, SClaimMail>,
        Case<40, SSendUserComplainMessage>, Case<41, SListUserComplainMessage>, Case<42, SCheckUserComplainMessage>,
        Case<48, SListGifts>, Case<49, SSendGifts>, Case<50, SClaimGifts>, Case<51, SAskGifts>, Case<52, SReplyGifts>,
        Case<56, SClaimCoupon>, Case<64, SHeartBeat>, Case<65, SGetConfig>, Case<66, SSendEvents>,
        Case<67, SGetAdMediationConfigs>, Case<68, SGetActivities>);
};

}  // namespace larkmoor::envelope
