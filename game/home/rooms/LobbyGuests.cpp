#include "engine/animation/FigurePlayer.h"
#include "engine/animation/Tween.h"
#include "engine/types/Type.h"
#include "engine/ui/Text.h"
#include "game/core/LocalizationManager.h"
#include "game/core/Manager.h"
#include "game/home/decorating/UIDecorationMainController.h"
#include "game/home/story/DialogueModel.h"

namespace larkmoor {

// Guests come to the desk, one after the other, have something to say, and go up to their rooms. They keep
// out of the story, and are silent while furniture is chosen and comes in.
class LobbyGuests : public Component {
 public:
  RECORD(LobbyGuests)

  FIELD(guest, Ref<SceneObject>);
  FIELD(says, Ref<SceneObject>);

  void OnWake() override { desk_ = guest->Position(); }
  void OnEnable() override { Start(Receive()); }
  void OnUpdate() override {
    const bool alone = !DialogueModel::Instance().isShowingDialog();
    guest->SetActive(alone);
    says->SetActive(speaking_ && alone && UIDecorationMainController::CurrentStatus() <= DecoStatus::Waiting);
  }

 private:
  Routine Receive() {
    constexpr std::string_view guests[] = {"theo", "lily", "max", "rosa", "ada"};
    constexpr size_t Lines = 18;
    const auto figure = guest->Get<FigurePlayer>();
    guest->SetPosition(desk_);
    // By the clock, so that each homecoming meets somebody else.
    const size_t first = size_t(World::Current().clock.DeviceTime() / 1000);
    for (size_t i = first;; ++i) {
      figure->figure = Assets::Get<Figure>(guests[i % std::size(guests)]);
      if (i > first) co_await Walk(desk_ + Vec2{640, 0}, desk_);
      figure->Loop("idle");
      says->Get<Text>()->SetText(Localized(Format("lobby_guest_{0}", int(i % Lines + 1))));
      speaking_ = true;
      co_await Seconds{5};
      speaking_ = false;
      co_await Walk(desk_, desk_ - Vec2{980, 0});
      co_await Seconds{1};
    }
  }
  Routine Walk(Vec2 from, Vec2 to) {
    constexpr float pace = 190;
    guest->SetPosition(from);
    guest->Get<FigurePlayer>()->Loop("walk");
    co_await Move(guest, to, std::abs(to.x - from.x) / pace).Ease(Ease::Linear);
  }

  Vec2 desk_;
  bool speaking_ = false;
};
REGISTER_COMPONENT(LobbyGuests);

}  // namespace larkmoor
