#pragma once

#include <optional>

#include "engine/types/Record.h"
#include "engine/ui/Text.h"
#include "game/core/Manager.h"
#include "game/core/TransformBind.h"
#include "game/merge/board/MergeTypes.h"

namespace larkmoor {

enum class eAdReward;
struct CellSummary;

// The bar under the board: what the selected item is, and the buttons that apply to it. It shows a CellSummary, and
// keeps nothing of the cell but its number.
class MergeClickTips : public Component {
 public:
  RECORD(MergeClickTips)

  static Ref<MergeClickTips> Instance();  // none unless it is shown
  int SelectIndex() const { return index_; }

  void OnSelectGrid();  // shows the selected cell anew
  void SetNoFoucsStatus();

  // --- What its buttons do
  void OnClickSell();
  void UndoOperate();
  bool OnSpeedUp(bool useRv, bool isGuide);  // whether it was done; either flag makes it free
  void OnClickTime();
  void DecomposItem();
  void OnClickTipsBtn();

  // --- For guides. What they set holds until the next selection.
  void SetDiamondsText(int count);
  void SetDiamondsStatus(bool visible);
  void SetRvBtnStatus(bool visible);
  Ref<SceneObject> SpeedBtnTransform() const { return speed_; }
  Ref<SceneObject> TimeBtnTransform() const { return time_; }

  void OnWake() override;
  void OnEnable() override;
  void OnDisable() override;

 private:
  struct Guided {
    std::optional<int> price;
    std::optional<bool> speedButton, videoButton;
  };

  void OnSelected(int index, int id);
  Routine Follow();
  void ShowItem(const CellSummary& cell);
  void ShowButtons(const CellSummary& cell);
  void ShowNeeds();
  void OfferVideo(eAdReward place);
  void SellItem(int index, int id);
  bool Done(const MergeAnswer& answer, const Ref<SceneObject>& button);

  TransformBind<SceneObject> portrait_{this, "Portrait"};
  TransformBind<Text> title_{this, "Words/TitleText"};
  TransformBind<Text> content_{this, "Words/ContentText"};
  TransformBind<Text> countdown_{this, "Portrait/CdText"};
  TransformBind<SceneObject> needs_{this, "CleanRoot"};
  TransformBind<SceneObject> sell_{this, "LeftBtn"};
  TransformBind<SceneObject> speed_{this, "RightBtn"};
  TransformBind<SceneObject> video_{this, "Rv"};
  TransformBind<SceneObject> time_{this, "TimeBtn"};
  TransformBind<SceneObject> split_{this, "DecomposBtn"};
  TransformBind<SceneObject> undo_{this, "UndoBtn"};
  TransformBind<SceneObject> epic_{this, "EpicMissionBtn"};
  int index_ = NoCell;
  std::optional<eAdReward> videoPlace_;
  Guided guided_;
};

}  // namespace larkmoor
