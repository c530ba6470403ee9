/*
 * Works out how a figure stands at a given time. Rest sets joints and looks to the figure's own
 * values, in the order of its bones and slots, Add lays one animation over them, and Blend mixes
 * in an earlier pose. PlaceBones comes last and turns the joints into transforms.
 */
#include "engine/animation/FigurePose.h"

namespace engine {
namespace {

// Slots jump from key to key; everything else glides.
void ValueAt(const std::vector<Figure::Key>& keys, float time, bool jumps, float (&value)[4]) {
  // Ends at the first key later than `time`, so keys of equal time are passed together and the
  // division below never meets 0. Outside the keys the first or last value holds. With 0.3=12 and
  // 1=0, time 0.65 is half the way.
  size_t next = 0;
  while (next < keys.size() && keys[next].time <= time) ++next;
  const Figure::Key& before = keys[next > 0 ? next - 1 : 0];
  std::copy(std::begin(before.value), std::end(before.value), value);
  if (jumps || next == 0 || next == keys.size()) return;
  const Figure::Key& after = keys[next];
  const float share = Eased(after.ease, (time - before.time) / (after.time - before.time));
  for (int i = 0; i < 4; ++i) value[i] = Lerp(before.value[i], after.value[i], share);
}

}  // namespace

void FigurePose::Rest(const Figure& figure) {
  joints.clear();
  for (const auto& bone : figure.Bones()) joints.push_back({bone.at, bone.angle, bone.scale, {}});
  looks.clear();
  for (const auto& slot : figure.Slots()) looks.push_back({slot.shows, 0, slot.color});
}

// Bone values add to or multiply what is there, while slot values replace it, so the animation
// added last wins.
void FigurePose::Add(const Figure::Animation& animation, float time) {
  using Value = Figure::Value;
  for (const auto& track : animation.tracks) {
    float value[4];
    ValueAt(track.keys, time, track.what == Value::Shows || track.what == Value::Order, value);
    // Needs the bone values to stand before Shows in the enum.
    if (track.what >= Value::Shows) {
      Look& look = looks[size_t(track.target)];
      switch (track.what) {
        case Value::Shows:
          look.shows = int(value[0]);
          break;
        case Value::Color:
          look.color = {value[0], value[1], value[2], value[3]};
          break;
        case Value::Alpha:
          look.color.a = value[0];
          break;
        default:
          look.order = value[0];
      }
      continue;
    }
    Joint& joint = joints[size_t(track.target)];
    switch (track.what) {
      case Value::Angle:
        joint.turn += value[0];
        break;
      case Value::X:
        joint.shift.x += value[0];
        break;
      case Value::Y:
        joint.shift.y += value[0];
        break;
      default:
        joint.scale = joint.scale * Vec2{value[0], value[1]};
    }
  }
}

// At share 1 the joints are those of the earlier pose, at 0 they stay. Looks are not mixed, so
// pictures and colours change at once.
void FigurePose::Blend(const FigurePose& earlier, float share) {
  for (size_t i = 0; i < std::min(joints.size(), earlier.joints.size()); ++i) {
    Joint& joint = joints[i];
    const Joint& before = earlier.joints[i];
    joint.shift = Lerp(joint.shift, before.shift, share);
    // From 350 to 10 the difference of 340 becomes -20, and half the way is 0, not 180.
    joint.turn += std::remainder(before.turn - joint.turn, 360.f) * share;  // the short way round
    joint.scale = Lerp(joint.scale, before.scale, share);
  }
}

void FigurePose::PlaceBones(const Figure& figure) {
  for (size_t i = 0; i < joints.size(); ++i) {
    const int parent = figure.Bones()[i].parent;
    const Affine own = Affine::Of(joints[i].shift, joints[i].turn, joints[i].scale);
    // One pass is enough because a parent stands before its children.
    joints[i].place = parent < 0 ? own : joints[size_t(parent)].place * own;
  }
}

}  // namespace engine
