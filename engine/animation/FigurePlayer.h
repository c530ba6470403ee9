#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Figure.h"
#include "engine/animation/FigurePose.h"
#include "engine/animation/SpriteBatch.h"
#include "engine/core/Callback.h"
#include "engine/render/Material.h"
#include "engine/ui/Graphic.h"

namespace engine {

// How a figure is to play an animation.
struct Playing {
  bool loop = false;
  int track = 0;  // what plays on higher ones goes on top of the lower ones
  float speed = 1;
  float from = 0;     // seconds into it
  float mix = -1;     // seconds that the figure takes to get there; below 0: as long as it always does
  Callback<> onPass;  // at the end of every pass, but never once something else plays
};

// Shows a jointed figure that stands on its object's pivot. Fields may be set at any time; it notices.
//
//   figure->Play("happy", {.onPass = {this, &Guest::Leave}});
//   figure->Then("idle", {.loop = true});
//
// Time goes on while it is out of sight, but it is only posed when somebody looks. Hidden, it stands still.
class FigurePlayer : public Graphic {
 public:
  RECORD(FigurePlayer, Graphic)

  FIELD(figure, FigurePtr);
  FIELD(skin, std::string);       // one or several, "waiter,party"; empty: the figure's own
  FIELD(animation, std::string);  // plays this in a loop from the start
  FIELD(flip, bool) = false;      // looks the other way
  FIELD(scale, float) = 1;        // 0.01 for figures in the world, outside of canvases
  FIELD(speed, float) = 1;
  FIELD(mix, float) = 0.15f;
  FIELD(material, Material);

  // Now, or after what plays at present (a loop ends with its pass). For an unknown name the answer is false, the
  // figure just goes on, and `onPass` comes in the next frame, so that nobody waits forever.
  bool Play(std::string_view name, Playing how = {});
  bool Then(std::string_view name, Playing how = {});
  bool Loop(std::string_view name) { return Play(name, {.loop = true}); }
  void Restart(float from = 0, int track = 0);
  // Nothing plays any more. The figure stays as it is, and what comes next begins without a transition.
  void Clear();
  void Clear(int track);

  bool Has(std::string_view name) const { return figure && figure->Find(name); }
  float Length(std::string_view name) const;        // seconds, at normal speed; 0 if it is unknown
  const std::string& Current(int track = 0) const;  // empty if nothing plays
  Signal<const std::string&> onEvent;               // those that animations have at certain times

  // Where a bone is at this moment, to own units. An unknown one gives the figure's feet.
  Affine Bone(std::string_view name);

  void OnLateUpdate() override;
  void Draw(const Painting& painting) override;
  Rect Area() const override;

 private:
  struct Entry {
    int id = 0;
    std::string name;
    std::shared_ptr<const Figure::Animation> animation;
    Playing how;
    float time = 0;
    int64_t since = 0;  // the frame that shows its first pose
    bool unknown = false, ended = false;
  };
  struct Track {
    int number;
    std::vector<Entry> entries;  // the first one plays, the others wait
  };
  void Notice();
  Rect RestingArea() const;
  Entry* Front(int track);
  Track& TrackOf(int number);
  Entry Make(std::string_view name, Playing how);
  void Begin(Entry& entry, const Entry* before);
  void Glide(float seconds);
  void Advance(int track, float seconds);
  Affine ToOwn() const;  // from the figure's space
  void Pose();
  void Build(const Affine& toCanvas, const Color& tinted);

  FigurePtr shown_;
  std::string worn_, looped_;  // the fields as they were noticed
  std::vector<SpritePtr> sprites_;
  Rect restingArea_;

  std::vector<Track> tracks_;  // by number
  int lastId_ = 0;
  FigurePose pose_, earlier_;
  float transition_ = 0, inTransition_ = 0;  // seconds: its length, and how far it is
  bool moved_ = false, jumps_ = true;

  SpriteBatch batch_;
  std::vector<int> order_;  // of slots, from back to front
  Affine builtFor_;
  Color builtIn_;
  bool built_ = false;
};

}  // namespace engine
