#include "game/showroom/UIExhibition.h"

#include <algorithm>

#include "engine/ui/Text.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/decorating/UIItemGroup.h"
#include "game/home/rooms/Room.h"
#include "game/home/rooms/RoomVisit.h"
#include "game/rewards/PrizeSource.h"
#include "game/sdk/analytics/LarkmoorBiManager.h"
#include "game/ui/UIManager.h"

namespace larkmoor::Exhibition {
namespace {

const PrizeSource* SourceOf(int itemId) {
  const PrizeSource* first = nullptr;
  for (const PrizeSource& source : Registered<PrizeSource>()) {
    if ((!first || source.order < first->order) && source.gives(itemId)) first = &source;
  }
  return first;
}

}  // namespace

REGISTER_WINDOW(UIExhibition, ShowroomPanel);

Ref<UIExhibition> UIExhibition::I() { return UIManager::Instance().GetOpenedWindowByPath<UIExhibition>(ShowroomPanel); }

void UIExhibition::PrivateAwake() {
  isPlayDefaultOpenAudio = false;
  choices_ = strip_->Add<UIItemGroup>();
  choices_->onSelect = {this, &UIExhibition::OnSelect};
  choices_->onTap = [](const RoomItem& item) {
    const int room = item.Node().GetRoom().Id();
    LarkmoorBiManager::SendDecorationEvent(DecorFeatureType::priview_item, room, item.Node().Id(), item.Id());
  };
  BindClick(tip_->Need("GoButton"), {this, &UIExhibition::OnGotoClick});
}

void UIExhibition::Show(RoomNode& node, const std::string& itemId, bool onBuy) {
  choices_->Init(*UIDecorationMainController::I());
  const auto news = std::ranges::find(node.Items(), ItemStatus::RedPoint, &RoomItem::Status);
  choices_->Show(node, itemId.empty() && news != node.Items().end() ? news->GraphicId() : itemId, onBuy);
}

void UIExhibition::Hide() { choices_->Hide(); }

Ref<SceneObject> UIExhibition::GetExhibitionItemObject(size_t index) const { return choices_->CellAt(index); }

Ref<SceneObject> UIExhibition::ConfirmBtn() const { return choices_->ConfirmSelectBtn(); }

void UIExhibition::OnSelect(RoomItem& item) {
  if (item.Status() == ItemStatus::RedPoint) item.Receive();  // it has been looked at
  const bool locked = item.Status() == ItemStatus::Lock;
  prize_ = item.Config().unlockItemID;
  source_ = locked ? SourceOf(prize_) : nullptr;
  choices_->ConfirmSelectBtn()->SetActive(!locked);
  tip_->SetActive(locked);
  tip_->Find<Text>("Text")->SetTerm(item.Config().unlockDesc);
  tip_->Need("GoButton")->SetActive(source_);
}

void UIExhibition::OnGotoClick() {
  if (!source_) return;
  RoomVisit::Instance().Leave([source = *source_, prize = prize_] {
    if (source.gives(prize)) source.open();  // it may have ended on the way
  });
}

}  // namespace larkmoor::Exhibition
