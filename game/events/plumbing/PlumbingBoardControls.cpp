#include "engine/ui/Text.h"
#include "game/events/board/EventBoardControls.h"
#include "game/events/plumbing/MergePlumbingModel.h"

namespace larkmoor {

class PlumbingBoardControls : public EventBoardControls {
 public:
  RECORD(PlumbingBoardControls)

 private:
  static MergePlumbingModel& Event() { return MergePlumbingModel::Instance(); }

  Run CurrentRun() const override {
    return {Event().IsActivityOpened(), Event().ActivityType(), Event().ActivityId(), "note_plumb_noticetext"};
  }
  std::string_view Window() const override { return "MergePlumbing/MergePlumbingInformation"; }
  void Refresh(bool) override { button_->Find<Text>("Level")->SetText(std::to_string(Event().GetPlumbingLevel())); }
};
REGISTER_COMPONENT(PlumbingBoardControls);

}  // namespace larkmoor
