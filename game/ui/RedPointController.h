#pragma once
#include <string>

#include "engine/types/Record.h"
#include "game/core/Manager.h"

namespace larkmoor {

// Shows a badge with how much waits, or none: "!" for one thing.
void ShowCount(SceneObject& badge, int count);

// Shows its object only while something waits behind a key of RedPointCenter. In templates:
//
//   Badge = Badge | RedPointController key=menu.mailbox
class RedPointController : public Component {
 public:
  RECORD(RedPointController)

  void SetData(std::string key);  // an unknown one leaves everything as it is

  void OnWake() override;

 private:
  FIELD(key_, std::string);

  void Update();
  void OnRedPoint(const std::string& key);

  bool listening_ = false;
};

}  // namespace larkmoor
