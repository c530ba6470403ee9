/*
 * Plays the animations of a figure over time and draws the outcome. Play and Then put entries on
 * numbered tracks, OnLateUpdate moves their times on and calls events and callbacks, and Draw and
 * Bone work out the pose when it is asked for. Two flags join these halves: moved_ means that the
 * pose is out of date, built_ that the batch still fits it. Fields can change at any time, so the
 * methods that play, advance or show something begin with Notice, which compares them with what
 * was last seen.
 */
#include "engine/animation/FigurePlayer.h"

#include "engine/core/World.h"
#include "engine/render/DrawList.h"
#include "engine/render/FieldForms.h"

namespace engine {

REGISTER_COMPONENT(FigurePlayer);

// --- What it plays

bool FigurePlayer::Play(std::string_view name, Playing how) {
  // Has to come first: noticing a new figure clears all tracks, which would take the new entry
  // along.
  Notice();
  Entry next = Make(name, std::move(how));
  auto& entries = TrackOf(next.how.track).entries;
  // Before the clear, since an unknown name takes over the state of the entry in front.
  Begin(next, entries.empty() ? nullptr : &entries.front());
  const bool known = !next.unknown;
  entries.clear();
  entries.push_back(std::move(next));
  return known;
}

bool FigurePlayer::Then(std::string_view name, Playing how) {
  Notice();
  const Entry* now = Front(how.track);
  // What has ended would never hand over to a waiting entry, so the new one starts at once.
  if (!now || now->ended) return Play(name, std::move(how));
  Entry next = Make(name, std::move(how));
  const bool known = !next.unknown;
  TrackOf(next.how.track).entries.push_back(std::move(next));
  return known;
}

void FigurePlayer::Restart(float from, int track) {
  Notice();
  Entry* entry = Front(track);
  if (!entry) return;
  entry->time = from;
  entry->ended = false;
  // Advance leaves it alone in this frame, so that the pose at `from` is really shown.
  entry->since = GameClock().Frame();
  transition_ = 0;
  moved_ = true;
}

void FigurePlayer::Clear() {
  tracks_.clear();
  jumps_ = true;
}

void FigurePlayer::Clear(int track) {
  if (!Front(track)) return;
  std::erase_if(tracks_, [&](const Track& t) { return t.number == track; });
  if (tracks_.empty()) return Clear();
  // The remaining tracks look different without this one, so the figure glides there from the last
  // pose.
  Glide(mix);
}

float FigurePlayer::Length(std::string_view name) const {
  const auto animation = figure ? figure->Find(name) : nullptr;
  return animation ? animation->length : 0;
}

const std::string& FigurePlayer::Current(int track) const {
  static const std::string nothing;
  const Entry* entry = const_cast<FigurePlayer*>(this)->Front(track);
  return entry ? entry->name : nothing;
}

FigurePlayer::Entry* FigurePlayer::Front(int track) {
  for (Track& t : tracks_) {
    // Relies on a track never being left without entries.
    if (t.number == track) return &t.entries.front();
  }
  return nullptr;
}

FigurePlayer::Track& FigurePlayer::TrackOf(int number) {
  // Keeps tracks sorted, as Pose lays them over each other in this order: 3 goes between 0 and 5.
  // A new track is empty, and the caller must fill it at once.
  auto place = std::find_if(tracks_.begin(), tracks_.end(), [&](const Track& t) { return t.number >= number; });
  if (place == tracks_.end() || place->number != number) place = tracks_.insert(place, {number, {}});
  return *place;
}

FigurePlayer::Entry FigurePlayer::Make(std::string_view name, Playing how) {
  Entry entry{++lastId_, std::string(name), figure ? figure->Find(name) : nullptr, std::move(how)};
  entry.time = entry.how.from;
  entry.unknown = !entry.animation;
  if (entry.unknown)
    Log::Warning((figure ? "figure " + figure->Name() : "'" + Object().Path() + "' shows no figure and") +
                 " has no animation '" + entry.name + "'");
  return entry;
}

void FigurePlayer::Begin(Entry& entry, const Entry* before) {
  entry.since = GameClock().Frame();
  if (!entry.unknown) {
    Glide(entry.how.mix >= 0 ? entry.how.mix : mix);
  } else if (before) {  // the figure goes on with what it does; only the callback is the new one's
    entry.name = before->name;
    entry.animation = before->animation;
    entry.time = before->time;
    entry.ended = before->ended;
    entry.how.loop = before->how.loop;
    entry.how.speed = before->how.speed;
  } else {
    entry.name.clear();
    // An animation without tracks or length, so that the entry in front has one to pose even if
    // its name is unknown.
    entry.animation = std::make_shared<const Figure::Animation>();
  }
}

// From how it was last seen to whatever is played from now on.
void FigurePlayer::Glide(float seconds) {
  // After clearing, no transition starts until a pose has been worked out again.
  transition_ = jumps_ ? 0 : seconds;
  inTransition_ = 0;
  // This may be a pose in the middle of another transition, so breaking one off causes no jump.
  if (transition_ > 0) earlier_ = pose_;
  moved_ = true;
}

// --- Time

void FigurePlayer::OnLateUpdate() {
  Notice();
  const float seconds = GameClock().Delta() * speed;
  if (seconds <= 0 || tracks_.empty()) return;
  if (inTransition_ < transition_) {
    inTransition_ += seconds;
    moved_ = true;
  }
  // Goes by number, not by iterator, because callbacks can add or remove tracks meanwhile.
  for (int track = std::numeric_limits<int>::min();;) {
    const auto next = std::find_if(tracks_.begin(), tracks_.end(), [&](const Track& t) { return t.number > track; });
    if (next == tracks_.end()) break;
    track = next->number;
    Advance(track, seconds);
  }
}

// Callbacks may play something else or end everything here, so nothing but the number is held across them.
void FigurePlayer::Advance(int track, float seconds) {
  // Each turn uses up one pass or moves to the next entry, and the seconds left over carry on.
  // With length 0.5, time 0.4 and a step of 0.3, the next pass or entry gets 0.2.
  while (Entry* entry = Front(track)) {
    if (entry->since == GameClock().Frame()) return;
    const int id = entry->id;
    // To be asked after every callback: it fetches the entry anew and tells by the id whether it
    // is still the same one.
    const auto goesOn = [&] {
      entry = Front(track);
      return entry && entry->id == id && Active();
    };

    // Flag and callback are taken out before the call, so it comes once and not again when the
    // animation taken over ends its pass.
    if (std::exchange(entry->unknown, false)) {
      Guarded("callback of a figure", std::exchange(entry->how.onPass, {}));
      if (!goesOn()) return;
      auto& entries = TrackOf(track).entries;
      if (entries.size() == 1) continue;
      Begin(entries[1], &entries[0]);
      // Begin marked it as started in this frame, which would stop the loop; 0 lets it use the
      // seconds left.
      entries[1].since = 0;
      entries.erase(entries.begin());
      continue;
    }
    if (entry->ended || entry->how.speed <= 0) return;

    // Holds the animation while its events are walked, even if a callback drops the entry.
    const auto animation = entry->animation;
    const float from = entry->time, to = from + seconds * entry->how.speed;
    const bool waiting = TrackOf(track).entries.size() > 1, loops = entry->how.loop && !waiting;
    const bool passes = to >= animation->length;
    // Such a pass uses no time, so looping it here would never end. Its onPass is not called.
    if (passes && animation->length <= 0 && loops) return;  // a pose that is simply held
    seconds -= (animation->length - from) / entry->how.speed;
    entry->time = !passes ? to : loops ? 0 : animation->length;
    // Set before the callbacks, so that a Then from within onPass starts at once.
    entry->ended = passes && !entry->how.loop && !waiting;
    moved_ = true;

    for (const auto& event : animation->events) {
      // A step covers its start but not its end, so an event at 0.3 comes with the step from 0.3,
      // not the one up to it. At the end of a pass no such step follows, hence the exception.
      if (event.time < from || (event.time >= to && !(passes && event.time >= animation->length))) continue;
      onEvent(event.name);
      if (!goesOn()) return;
    }
    if (!passes) return;
    const Callback<> call = entry->how.onPass;
    Guarded("callback of a figure", call);
    if (!goesOn()) return;
    auto& entries = TrackOf(track).entries;
    // Counted anew, as the callback of a loop may have called Then.
    if (entries.size() > 1) {
      Begin(entries[1], &entries[0]);
      entries[1].since = 0;
      entries.erase(entries.begin());
    } else if (!entry->how.loop) {
      return;
    }
  }
}

// --- Looks

void FigurePlayer::Notice() {
  if (figure != shown_) {
    shown_ = figure;
    Clear();
    worn_.clear();
    looped_.clear();
    sprites_.clear();
    built_ = false;
    if (figure) {
      pose_.Rest(*figure);
      pose_.PlaceBones(*figure);
    }
  }
  if (!figure) return;
  if (sprites_.empty() || skin != worn_) {
    worn_ = skin;
    sprites_ = figure->Dress(skin.empty() ? figure->Skin() : skin);
    restingArea_ = RestingArea();
    built_ = false;
  }
  if (animation != looped_) {
    // Before Loop, because Play calls Notice again and would otherwise come back here without end.
    looped_ = animation;
    if (!animation.empty()) Loop(animation);
  }
}

Rect FigurePlayer::RestingArea() const {
  FigurePose pose;
  pose.Rest(*figure);
  pose.PlaceBones(*figure);
  // Starts inside out; if it stays so, no sprite was found and the area is empty.
  Vec2 low{1e9f, 1e9f}, high{-1e9f, -1e9f};
  for (size_t i = 0; i < pose.looks.size(); ++i) {
    const auto& slot = figure->Slots()[i];
    const Sprite* sprite = slot.shows < 0 ? nullptr : sprites_[size_t(slot.shows)].get();
    if (!sprite) continue;
    const Vec2 size = sprite->size;
    const Rect drawn{sprite->trimmed.x - size.x / 2, sprite->trimmed.y - size.y / 2, sprite->trimmed.width,
                     sprite->trimmed.height};
    const Rect part =
        (pose.joints[size_t(slot.bone)].place * Affine::Of(slot.at, slot.angle, slot.scale)).Bounds(drawn);
    low = {std::min(low.x, part.x), std::min(low.y, part.y)};
    high = {std::max(high.x, part.Right()), std::max(high.y, part.Top())};
  }
  return low.x > high.x ? Rect() : Rect{low.x, low.y, high.x - low.x, high.y - low.y};
}

Rect FigurePlayer::Area() const { return ToOwn().Bounds(restingArea_); }

Affine FigurePlayer::ToOwn() const {
  // Two flips cancel each other out.
  const bool mirrored = flip != (figure && figure->Flipped());
  return {mirrored ? -scale : scale, 0, 0, scale, 0, 0};
}

// Tracks go on in rising order, then the transition, and the bones are placed last because that
// needs the final joints. Halfway through a transition the earlier pose counts for half. Without
// tracks the last pose stays.
void FigurePlayer::Pose() {
  if (!std::exchange(moved_, false) || tracks_.empty()) return;
  jumps_ = false;
  built_ = false;
  pose_.Rest(*shown_);
  for (const Track& track : tracks_) pose_.Add(*track.entries.front().animation, track.entries.front().time);
  if (inTransition_ < transition_) pose_.Blend(earlier_, 1 - Eased(Ease::InOutSine, inTransition_ / transition_));
  pose_.PlaceBones(*shown_);
}

void FigurePlayer::Draw(const Painting& painting) {
  Notice();
  if (!figure) return;
  // Limbs reach further than they do at rest, but never this far.
  const Rect area = Area();
  const float reach = area.height / 2;
  const Rect farthest{area.x - reach, area.y - reach, area.width + 2 * reach, area.height + 2 * reach};
  // Leaves before posing, and moved_ stays set until the figure comes into view.
  if (!painting.toCanvas.Bounds(farthest).Overlaps(painting.list.Clip().Cut(CanvasArea))) return;
  Pose();
  const Affine toCanvas = painting.toCanvas * ToOwn();
  const Color tinted = color * painting.tint;
  if (!built_ || toCanvas != builtFor_ || tinted != builtIn_) Build(toCanvas, tinted);
  batch_.Draw(painting.list, material);
}

void FigurePlayer::Build(const Affine& toCanvas, const Color& tinted) {
  built_ = true;
  builtFor_ = toCanvas;
  builtIn_ = tinted;
  order_.resize(pose_.looks.size());
  for (size_t i = 0; i < order_.size(); ++i) order_[i] = int(i);
  // The half puts a slot past its neighbour instead of level with it: slot 2 with order 1 gets 3.5
  // and lies between 3 and 4, with order -1 it gets 0.5.
  const auto place = [&](int slot) {
    const float order = pose_.looks[size_t(slot)].order;
    return float(slot) + order + (order > 0 ? 0.5f : order < 0 ? -0.5f : 0);
  };
  if (std::any_of(pose_.looks.begin(), pose_.looks.end(), [](const auto& look) { return look.order != 0; }))
    std::stable_sort(order_.begin(), order_.end(), [&](int a, int b) { return place(a) < place(b); });
  batch_.Clear();
  for (const int i : order_) {
    const auto& slot = shown_->Slots()[size_t(i)];
    const auto& look = pose_.looks[size_t(i)];
    const Sprite* sprite = look.shows < 0 ? nullptr : sprites_[size_t(look.shows)].get();
    if (!sprite || look.color.a <= 0) continue;
    const Affine own = pose_.joints[size_t(slot.bone)].place * Affine::Of(slot.at, slot.angle, slot.scale);
    batch_.Add(sprite, toCanvas * own, look.color * tinted);
  }
}

// --- Bones

Affine FigurePlayer::Bone(std::string_view name) {
  Notice();
  const int bone = figure ? figure->FindBone(name) : -1;
  if (bone < 0) return ToOwn();
  Pose();
  return ToOwn() * pose_.joints[size_t(bone)].place;
}

}  // namespace engine
