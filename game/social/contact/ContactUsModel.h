#pragma once
#include <string>

#include "game/core/Manager.h"
#include "game/sdk/protocol/UserComplain.h"

namespace larkmoor {

// The player's talk with our support. The server keeps it.
class ContactUsModel : public Manager<ContactUsModel> {
 public:
  static constexpr char Window[] = "VexloUI/ContactUs/ContactUs";
  static constexpr int LongestLetter = 2000;  // characters

  // Each call gets one of its own two answers.
  void GetMessageList(Callback<const SListUserComplainMessage&> then, Callback<> failed);
  void SendMyMessage(const std::string& email, const std::string& text, Callback<const UserComplainMessage&> then,
                     Callback<> failed);

  static std::string GetSubscribeEmailAddress();  // the player's, if it is known

  // A text whose web addresses can be tapped.
  static std::string WithLinks(std::string_view text);
};

}  // namespace larkmoor
