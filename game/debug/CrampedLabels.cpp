#include "game/debug/CrampedLabels.h"

#include <algorithm>
#include <set>

#include "engine/app/Script.h"
#include "engine/core/Log.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Text.h"
#include "game/core/Format.h"
#include "game/ui/UIRoot.h"

namespace larkmoor {
namespace {

constexpr float ReadableSize = 16;
constexpr float LeastShare = 0.6f;  // of its own size: a title that is smaller than this looks lost
constexpr float AirInALine = 0.3f;  // of the font's size; this much may stand out above and below without any ink
constexpr double SecondsBetweenLooks = 0.5;

// Empty if nothing is wrong with it.
std::string Fault(const Text& label) {
  const Vec2 box = label.Area().Size(), taken = label.Layout().Size();
  const float size = label.Layout().FontSize();
  if ((box.x > 0 && taken.x > box.x + 1) || (box.y > 0 && taken.y > box.y + AirInALine * size))
    return Format("takes {0:0} x {1:0} in a box of {2:0} x {3:0}", taken.x, taken.y, box.x, box.y);
  if (size < label.size && size < std::max(ReadableSize, LeastShare * label.size))
    return Format("shrinks from {0:0} to {1:0.#}", label.size, size);
  return {};
}

class LabelWatch : public Manager<LabelWatch> {
 public:
  void OnWake() override { Look(); }

 private:
  void Look() {
    // A label that was made in this frame has no size yet: only what is seen twice counts.
    const std::vector<std::string> now = CrampedLabels();
    for (const std::string& line : now) {
      if (std::ranges::count(before_, line) && told_.insert(line).second) Log::Warning(line);
    }
    before_ = now;
    After(SecondsBetweenLooks, [this] { Look(); });
  }

  std::vector<std::string> before_;
  std::set<std::string> told_;
};

const bool watchCommand = Script::Add("watch", [](const std::string& what) {
  if (what != "labels") throw std::runtime_error("only labels can be watched");
  LabelWatch::Instance();
});

}  // namespace

std::vector<std::string> CrampedLabels() {
  std::vector<std::string> lines;
  UIRoot::Instance().mRoot->Visit([&](const SceneObject& object) {
    if (!object.Active() || object.Get<InputField>()) return false;  // what is typed scrolls
    const auto label = object.Get<Text>();
    if (!label || label->GetText().empty()) return true;
    if (const std::string fault = Fault(*label); !fault.empty())
      lines.push_back(Format("the label {0} {1}: \"{2}\"", object.Path(), fault, label->GetText()));
    return true;
  });
  return lines;
}

}  // namespace larkmoor
