#include "game/debug/inspector/InGameMemInspector.h"

#include <algorithm>

#include "game/debug/inspector/TreeWindow.h"
#include "game/ui/DebugCfg.h"
#include "game/ui/UIManager.h"

namespace larkmoor {
namespace {

constexpr char Path[] = "RovudED/Inspector";

}  // namespace

class InspectorWindow : public TreeWindow {
 protected:
  // First how all is shown, then whatever the tester names, then what everybody may want.
  InspectorItems Roots() override {
    using namespace Inspected;
    InspectorItems named;
    for (const InspectorRoot& root : Registered<InspectorRoot>()) named.push_back(Group(root.name, root.children));
    std::ranges::sort(named, {}, &InspectorItem::name);

    InspectorItem wanted = InspectorTree::Find(named, wanted_).value_or(InspectorItem{.text = "-"});
    wanted.name = wanted_;
    InspectorItems roots{Value("Inspector Options", tree_.options), Value("Input Type", wanted_), std::move(wanted)};
    std::ranges::move(named, back_inserter(roots));
    return roots;
  }

 private:
  std::string wanted_ = "Save.StorageHotel";
};
REGISTER_WINDOW(InspectorWindow, Path);

bool InGameMemInspector::IsOn() { return UIManager::Instance().IsWindowOpen(Path); }

void InGameMemInspector::SetOn(bool on) {
  if (on == IsOn()) return;
  if (on) {
    UIManager::Instance().OpenWindow(Path, UIWindowType::Fixed);
  } else {
    UIManager::Instance().CloseWindow(Path);
  }
}

REGISTER(DebugCfg, DebugTab::Common, "内存对象查看", "switch inspector", "", [](DebugCall& call) {
  InGameMemInspector::SetOn(!InGameMemInspector::IsOn());
  call.CloseMenu();
});

}  // namespace larkmoor
