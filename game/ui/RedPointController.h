#pragma once
#include <string>

#include "engine/types/Record.h"
#include "engine/ui/Text.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Shows its object only while something waits behind a key of RedPointCenter. In templates:
//
//   Badge = Badge | RedPointController key=menu.mailbox
class RedPointController : public Component {
 public:
  RECORD(RedPointController)

  // With the number, on a label. An unknown key leaves everything as it is.
  void SetData(std::string key, Ref<Text> number = {});

  void OnWake() override;

 private:
  FIELD(key_, std::string);

  void Update();
  void OnRedPoint(const std::string& key);

  Ref<Text> number_;
  bool listening_ = false;
};

}  // namespace larkmoor
