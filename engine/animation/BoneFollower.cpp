/*
 * Places objects on the bones of a figure, once per run of the world's Follow phase. Enabled
 * followers are in a shared hook list, which calls Follow on them. Follow takes the bone's
 * transform from the player and writes a world position, and with turns also a rotation.
 */
#include "engine/animation/BoneFollower.h"

#include "engine/animation/FigurePlayer.h"
#include "engine/core/World.h"
#include "engine/types/Type.h"

namespace engine {
namespace {

// One step of the frame serves all followers; it comes with the first one of a world and goes with the world.
HookList& Followers() {
  // Held weakly here and strongly by the step below, so the list lasts as long as that step.
  static std::weak_ptr<HookList> current;
  auto followers = current.lock();
  if (!followers) {
    current = followers = std::make_shared<HookList>();
    World::Current().Join(Phase::Follow, "bone followers", [followers] {
      followers->Run(static_cast<void (Component::*)()>(&BoneFollower::Follow), ".Follow");
    });
  }
  return *followers;
}

}  // namespace

REGISTER_COMPONENT(BoneFollower);

void BoneFollower::OnEnable() { Followers().Add(this); }
void BoneFollower::OnDisable() { Followers().Remove(this); }

void BoneFollower::Follow() {
  const auto player = figure ? figure : Object().GetAbove<FigurePlayer>();
  if (!player || !player->Active()) return;
  const Affine own = player->Bone(bone), place = player->Object().ToWorld() * own;
  if (!turns) {
    // The offset stays upright but is scaled with the figure, and its x is flipped when the bone
    // is mirrored.
    const Vec2 upright = offset * Vec2{own.Determinant() < 0 ? -player->scale : player->scale, player->scale};
    Object().SetWorldPosition(player->Object().ToWorld().Apply(own.Shift() + upright));
    return;
  }
  Object().SetWorldPosition(place.Apply(offset));
  const auto parent = Object().Parent();
  // Rotation is set relative to the parent, so the bone's up direction is first taken into the
  // parent's space. Up (0, 1) gives 0 degrees, (-1, 0) gives 90.
  const Vec2 up = parent ? parent->ToWorld().Inverse().Turn(place.Turn({0, 1})) : place.Turn({0, 1});
  Object().SetRotation(std::atan2(-up.x, up.y) * (180 / Pi));
}

}  // namespace engine
