#pragma once
#include <set>
#include <string>
#include <vector>

#include "game/core/Manager.h"
#include "game/sdk/protocol/Mail.h"

namespace larkmoor {

// Letters from the game's server, with news and gifts.
class HotelMailModel : public Manager<HotelMailModel> {
 public:
  enum class Answer {
    Paid,
    Later,   // the server can't be reached: it is asked again at each homecoming, and the gifts follow by themselves
    Refused  // there is no such letter any more
  };

  const std::vector<Mail>& Mails() const { return mails_; }  // in the server's order
  const Mail* Find(const std::string& mailId) const;
  bool HasMails() const { return !mails_.empty(); }

  void RequestMailList();       // unless that was done a moment ago
  void DebugRequestMailList();  // in any case
  bool IsAsking() const { return asking_; }
  // The last one that should open by itself, or none. A letter may do so until it was read, an announcement until it
  // was answered, and only one after each news from the server.
  std::string MailToPop();

  // Gifts are paid once, whatever becomes of requests, replies and the game meanwhile.
  void ClaimMail(const std::string& mailId, Callback<Answer> then);

  // What was opened on this device: letters, and friends' gifts too.
  bool GetIsReadStateById(const std::string& id) const;
  void SetIsReadStateById(const std::string& id, bool read);
  bool CheckIsHaveNoReadSystemMails();  // sets the red point "menu.mailbox.system"

  static std::string GetSystemMailTitle(const Mail& mail);
  static std::string GetSystemMailMessage(const Mail& mail);

 private:
  void OnMails(const SListMail& reply);
  void SendClaim(const std::string& mailId, Callback<Answer> then);
  void Drop(const std::string& mailId);

  std::vector<Mail> mails_;
  std::set<std::string> claiming_;  // on their way to the server
  bool asking_ = false, mayPop_ = false;
  double mayAskAt_ = 0;
};

}  // namespace larkmoor
