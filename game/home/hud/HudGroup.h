#pragma once
#include <map>
#include <set>

#include "game/core/Manager.h"
#include "game/flow/HudEntry.h"

namespace larkmoor {

// The buttons of one side of the HUD, below the object that it is put on. Each is made when it is first due.
class HudGroup : public Component {
 public:
  HudSide side = HudSide::Left;

  void OnEnable() override;  // the player has come home
  // An entry that fails is named in the log and disturbs no other. No button changes places while it is seen.
  void Refresh(bool onMap, bool seen);
  Ref<SceneObject> ButtonOf(ButtonType type) const;  // none unless it is shown
  int Waiting() const { return waiting_; }           // what its badges count together

 private:
  void Refresh(const HudEntry& entry, bool onMap);
  bool IsNew(const HudEntry& entry) const;
  bool Introduce(const HudEntry& entry, bool onMap);
  Ref<SceneObject> MakeButton(const HudEntry& entry);

  std::map<std::string_view, Ref<SceneObject>> buttons_;
  std::set<std::string_view> first_;  // in a column: where something waited when the player last came to it
  Ref<SceneObject> newcomer_;         // a new event, which its column is to show
  int waiting_ = 0;
  int newEvents_ = 1;  // that may still come while the player is here
};

}  // namespace larkmoor
