#include "game/home/story/DialogueSide.h"

#include <cmath>

#include "engine/animation/Tween.h"
#include "game/sdk/assets/ResourcesManager.h"

namespace larkmoor {
namespace {

constexpr float WayOut = 520, SecondsOut = 0.18f, SecondsIn = 0.35f, SecondsToTurn = 0.2f;
constexpr float ListenerSize = 0.94f;
constexpr Color ListenerShade = Color::Hex(0xe4dad8ff);
constexpr float SecondsOfActing = 2.4f;
constexpr char Idle[] = "idle", Talk[] = "talk", Applause[] = "bravo", Wave[] = "signal";

}  // namespace

void DialogueSide::OnWake() { figure_->Object().SetPosition({Wings(), 0}); }

float DialogueSide::Wings() const { return std::copysign(WayOut, Object().Position().x); }

void DialogueSide::Show(const std::string& model, const std::string& animation, bool speaks) {
  changing_.Stop();
  KillTweens(Object());
  KillTweens(figure_->Object());
  Scale(Object(), speaks ? 1 : ListenerSize, SecondsToTurn);
  Tint(figure_, speaks ? Color() : ListenerShade, SecondsToTurn);
  changing_ = Start(Change(model, animation));
}

Routine DialogueSide::Change(std::string model, std::string animation) {
  if (model.empty() || model != model_) {
    model_.clear();
    if (figure_->figure) co_await MoveX(figure_->Object(), Wings(), SecondsOut).Ease(Ease::InQuad);
    figure_->figure = model.empty() ? nullptr : ResourcesManager::Instance().LoadResource<Figure>(model);
    model_ = model;
  }
  if (!figure_->figure) co_return;
  MoveX(figure_->Object(), 0, SecondsIn).Ease(Ease::OutBack);
  figure_->Loop(figure_->Has(animation) ? animation : Idle);
  // A mood stays for as long as the line is read; a gesture would look silly by then.
  co_await Seconds{SecondsOfActing};
  if (animation == Talk || animation == Applause || animation == Wave) figure_->Loop(Idle);
}

}  // namespace larkmoor
