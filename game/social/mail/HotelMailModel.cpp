#include "game/social/mail/HotelMailModel.h"

#include <algorithm>

#include "engine/platform/Preferences.h"
#include "engine/types/Json.h"
#include "game/config/GameConfigManager.h"
#include "game/core/EventDispatcher.h"
#include "game/core/LocalizationManager.h"
#include "game/core/events/SocialEvents.h"
#include "game/rewards/RewardSendCenter.h"
#include "game/sdk/network/APIManager.h"
#include "game/social/Claims.h"
#include "game/ui/RedPointCenter.h"
#include "game/wallet/HotelItemModel.h"

namespace larkmoor {
namespace {

constexpr double RequestCooldown = 2;  // seconds
constexpr char ReadStateKey[] = "MAIL_READ_STATE";

constexpr Claims ClaimedLetters{"mail"};

std::vector<ItemData> GiftsOf(const Mail& mail) {
  std::vector<ItemData> gifts;
  for (const MailReward& reward : mail.Rewards) gifts.push_back({int(reward.RewardId), int(reward.RewardValue)});
  return gifts;
}

// A gift of a newer game, or a slip of the operator's: its letter waits until it can be paid.
bool IsKnown(const ItemData& gift) {
  if (!IsMergeItem(gift.id)) return HotelItemModel::Instance().GetItemConfigByID(gift.id);
  return GameConfigManager::Instance().MergeItemList.Find(gift.id);
}

MailInfo WordsOf(const Mail& mail) {
  for (const std::string& locale : {LocalizationManager::Instance().GetCurrentLocale(), std::string("en")}) {
    if (const auto words = mail.LocaleMailInfos.find(locale); words != mail.LocaleMailInfos.end()) return words->second;
  }
  return mail.MailInfo.value_or(MailInfo());
}

}  // namespace

const Mail* HotelMailModel::Find(const std::string& mailId) const {
  const auto found = std::ranges::find(mails_, mailId, &Mail::MailId);
  return found == mails_.end() ? nullptr : &*found;
}

void HotelMailModel::RequestMailList() {
  if (GameClock().Time() < mayAskAt_) return;
  mayAskAt_ = GameClock().Time() + RequestCooldown;
  DebugRequestMailList();
}

void HotelMailModel::DebugRequestMailList() {
  for (const std::string& mailId : ClaimedLetters.Unanswered()) SendClaim(mailId, {});
  asking_ = true;
  APIManager::Instance().Send(CListMail{}, {this, &HotelMailModel::OnMails},
                              {this, [this](const ApiError& error) {
                                 asking_ = false;
                                 Log::Info("no news of mail: " + error.Text());
                               }});
}

void HotelMailModel::OnMails(const SListMail& reply) {
  asking_ = false;
  mayPop_ = true;
  mails_.clear();
  for (const Mail& mail : reply.Mails) {
    if (ClaimedLetters.DebtOf(mail.MailId).WasAdded() || Find(mail.MailId)) continue;
    if (std::ranges::all_of(GiftsOf(mail), IsKnown)) {
      mails_.push_back(mail);
    } else {
      Log::Warning("the letter " + mail.MailId + " brings something that isn't in this game");
    }
  }
  EventDispatcher::DispatchEvent(Events::REFRESH_SYSTEM_MAIL);
  EventDispatcher::DispatchEvent(Events::REFRESH_MAILBOX_VISIBLE);
}

std::string HotelMailModel::MailToPop() {
  if (!std::exchange(mayPop_, false)) return "";
  const auto pops = [this](const Mail& mail) {
    return mail.MailType == MailType::Announcement || (mail.IsPop && !GetIsReadStateById(mail.MailId));
  };
  const auto last = std::find_if(mails_.rbegin(), mails_.rend(), pops);
  return last == mails_.rend() ? "" : last->MailId;
}

void HotelMailModel::ClaimMail(const std::string& mailId, Callback<Answer> then) {
  const Mail* mail = Find(mailId);
  if (!mail || claiming_.contains(mailId)) return;
  ClaimedLetters.Note(mailId, GiftsOf(*mail));
  SendClaim(mailId, std::move(then));
}

void HotelMailModel::SendClaim(const std::string& mailId, Callback<Answer> then) {
  if (!claiming_.insert(mailId).second) return;
  const auto end = [=, this](Answer answer) {
    claiming_.erase(mailId);
    if (answer == Answer::Paid) RewardSendCenter::Instance().Pay(ClaimedLetters.DebtOf(mailId).id);
    if (answer != Answer::Later) ClaimedLetters.DebtOf(mailId).Take();
    Drop(mailId);
    then(answer);
  };
  if (!Claims::AreOnDisk()) return end(Answer::Later);
  APIManager::Instance().Send(CClaimMail{.MailId = mailId}, {this, [=](const SClaimMail&) { end(Answer::Paid); }},
                              {this, [=](const ApiError& error) {
                                 Log::Info("the letter " + mailId + " isn't claimed yet: " + error.Text());
                                 end(error.code == ErrorCode::HomeNoMailError ? Answer::Refused : Answer::Later);
                               }});
}

void HotelMailModel::Drop(const std::string& mailId) {
  std::erase_if(mails_, [&](const Mail& mail) { return mail.MailId == mailId; });
  EventDispatcher::DispatchEvent(Events::CLAIMED_SYSTEM_MAIL_REWARD, mailId);
  EventDispatcher::DispatchEvent(Events::REFRESH_MAILBOX_VISIBLE);
}

bool HotelMailModel::GetIsReadStateById(const std::string& id) const {
  return Json::Parse(Preferences::Shared().GetText(ReadStateKey))[id].AsBool();
}

void HotelMailModel::SetIsReadStateById(const std::string& id, bool read) {
  Json::Object states = Json::Parse(Preferences::Shared().GetText(ReadStateKey)).Members();
  std::erase_if(states, [&](const Json::Member& each) { return each.key == id; });
  if (read) states.push_back({id, true});
  Preferences::Shared().SetText(ReadStateKey, Json(std::move(states)).Text());
}

bool HotelMailModel::CheckIsHaveNoReadSystemMails() {
  const bool unread =
      std::ranges::any_of(mails_, [this](const Mail& mail) { return !GetIsReadStateById(mail.MailId); });
  RedPointCenter::Instance().Set("menu.mailbox.system", unread);
  return unread;
}

std::string HotelMailModel::GetSystemMailTitle(const Mail& mail) { return WordsOf(mail).Title; }
std::string HotelMailModel::GetSystemMailMessage(const Mail& mail) { return WordsOf(mail).Message; }

}  // namespace larkmoor
