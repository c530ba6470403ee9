#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/animation/Ease.h"
#include "engine/render/Sprite.h"

namespace engine {

struct AnimatedValue;

// The animations of an object and what is below it, by name. A file in content/clips is written like a template: a line
// for each state, below it the children that move, after bars what of them moves, with times in seconds and values.
//
//   open | alpha 0=0 0.2=1 | call 0.3=ShowPrice 0.5="PlaySound pop"
//     Root/Title | scale 0=0 0.16=1.1 0.24=1 Linear           # how it gets there, if not gently
//     Hand | position 0=0,0 0.3=0,20 | sprite 0=ui/hand 0.3=ui/fist
//   idle loop length=2 | when happy=smile
//   smile | then idle
//   any | when hit=shake
//
// The first state is the one that an animator begins with. `then` names the state that follows, `when` those that
// follow once a parameter is set ("not-happy": no longer set); under `any` it counts in all states.
class Clip {
 public:
  struct Key {
    float time;
    Ease ease = DefaultEase;  // on the way here
    float value[4] = {};      // or the number of a sprite
  };
  struct Track {
    std::string path;
    const AnimatedValue* what;
    std::vector<Key> keys;
    std::vector<SpritePtr> sprites;
    mutable bool missed = false;  // said once is enough
  };
  struct Event {
    float time;
    std::string name, argument;
  };
  struct Rule {
    std::string parameter;
    bool set;
    int state;
  };
  struct State {
    std::string name;
    float length = 0;
    bool loop = false;
    std::vector<Track> tracks;
    std::vector<Event> events;  // by time
    std::vector<Rule> rules;
    int then = -1;
  };

  // None, with a log line, if the text can't be read.
  static std::shared_ptr<const Clip> Parse(std::string name, std::string_view text);

  const std::string& Name() const { return name_; }
  const std::vector<State>& States() const { return states_; }
  const std::vector<Rule>& RulesForAll() const { return rulesForAll_; }
  int Find(std::string_view state) const;  // below 0 if it has no such state

 private:
  std::string name_;
  std::vector<State> states_;
  std::vector<Rule> rulesForAll_;
};
using ClipPtr = std::shared_ptr<const Clip>;
template <>
ClipPtr LoadAsset<Clip>(const std::string& name);

}  // namespace engine
