#pragma once
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "game/events/battle_pass/SeasonWindow.h"
#include "game/ui/ScrollRectTable.h"

namespace larkmoor {

// One level's prizes: the golden one above, the free one below.
class BattlePassCell : public Component {
 public:
  using Standing = BattlePassActivityModel::Standing;
  Signal<const Ref<SceneObject>& /*half*/, int /*level*/, bool /*golden*/> onTap;
  void Show(int level, const Standing& at);
  void Open(const Standing& at);   // the golden prize, for who has the ticket now
  void Reach(const Standing& at);  // its level

 private:
  void ShowHalf(const BattlePassRewardsConfig& row, bool golden, const Standing& at);
  int level_ = 0;
};

// The season's pass: its level, and the track of prizes.
class BattlePassMainUIController : public SeasonWindow {
 public:
  static constexpr char Path[] = "BattlePass/BattlePassMainUI";
  // `isAuto`: not by the player's own tap. From a level's window it leads back there.
  static Ref<BattlePassMainUIController> OpenAuto(bool isAuto, bool fromLevel = false);

  bool IsRising() const { return rising_.Running(); }

  void PrivateAwake() override;
  void AddEventListener() override;
  void OnOpenWindow(const OpenArgs& args) override;
  void OnCloseWindow(bool destroy) override;
  void OnUpdate() override;
  void OnSeasonState() override {
    Refresh();
    ShowProgress();  // the golden chest opens
  }

 private:
  using Standing = BattlePassActivityModel::Standing;
  void Refresh();
  void RefreshTrack();
  void ShowStanding(const Standing& standing);
  void ShowProgress();
  Routine Rise();
  Routine OpenGolden();
  Routine FillBar();
  Routine MoveLock();
  void ShowPreview();
  void ShowLuckyDays();
  void OnTap(const Ref<SceneObject>& half, int level, bool golden);
  void OnTapChest();
  void OpenGoldenChest();
  void OnClickPlay();
  void OnClickClose() { fromLevel_ ? OnClickPlay() : Leave(); }

  TransformBind<ScrollRectTable> track_{this, "Root/Track"};
  TransformBind<SceneObject> lock_{this, "Root/Track/Viewport/Content/LockLine"}, preview_{this, "Root/Preview"};
  TransformBind<SceneObject> lucky_{this, "Root/Lucky"};
  TransformBind<SceneObject> badge_{this, "Root/Level/Badge"};
  TransformBind<Slider> bar_{this, "Root/Level/Bar"};
  TransformBind<Text> timer_{this, "Root/Timer/Text"};
  Standing shown_;  // by the track
  int previewed_ = -1;
  bool fromLevel_ = false;
  RoutineHandle rising_;
};

}  // namespace larkmoor
