/*
 * Builds the debug menu's lists from DebugModel::GetCfg() and runs the entry that is tapped. A
 * refresh destroys the cells of both lists and makes new ones, so nothing may be kept in a cell;
 * the chosen tab outlives the window in a static. A tap on an entry hands both input texts to its
 * callback in a DebugCall, and what the callback leaves there decides whether the menu closes or
 * shows an answer and rebuilds itself.
 */
#include <algorithm>

#include "engine/assets/Template.h"
#include "engine/ui/InputField.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Text.h"
#include "game/core/EventDispatcher.h"
#include "game/debug/DebugModel.h"
#include "game/ui/UIWindow.h"

namespace larkmoor {

// The debug menu: a column of tabs, the chosen tab's entries, and the two texts that a tapped entry gets.
class DebugUiController : public UIWindow {
 public:
  void PrivateAwake() override {
    // An empty answer counts as short, so this tap hides the long text and clears both.
    BindClick("Root/LongAnswer", [this] { Answer({}); });
    EventDispatcher::Instance().AddEventListener(Events::DebugModelRefreshUI, this, &DebugUiController::ReloadUi);
  }
  void OnOpenWindow(const OpenArgs&) override { ReloadUi(); }

 private:
  // Also runs on DebugModelRefreshUI, which a callback may send while Use is still at work; the
  // tapped cell is then destroyed before its callback returns.
  void ReloadUi() {
    for (const auto& list : {tabs_->content, entries_->content}) {
      for (const auto& cell : list->Children()) cell->Destroy();
    }
    const std::vector<DebugTabCfg> tabs = DebugModel::GetCfg();
    // Falls back to the first tab when the remembered one is no longer offered. Without any tabs
    // the choice stays and both lists remain empty.
    if (!tabs.empty() && std::ranges::count(tabs, chosen_, &DebugTabCfg::tab) == 0) chosen_ = tabs.front().tab;
    for (const DebugTabCfg& tab : tabs) {
      AddTab(tab);
      if (tab.tab != chosen_) continue;
      for (const DebugCfg& entry : tab.Cfg) AddEntry(entry);
    }
  }

  void AddTab(const DebugTabCfg& tab) {
    const auto cell = AddCell("RovudED/DebugCellUi1", tabs_->content, tab.TitleStr, tab.english);
    cell->Need("On")->SetActive(tab.tab == chosen_);
    // Takes the tab's value along, because the configuration it comes from is gone once ReloadUi
    // returns.
    BindClick(cell, [this, tab = tab.tab] {
      chosen_ = tab;
      Answer({});
      ReloadUi();
      entries_->SetVertical(1);
    });
  }

  void AddEntry(const DebugCfg& entry) {
    const auto cell = AddCell("RovudED/DebugCellUi", entries_->content, entry.TitleStr, entry.english);
    PartOf<Text>(*cell, "Values")->SetText(entry.values);
    BindClick(cell, [this, entry] { Use(entry); });
    if (!entry.onDelete) return;
    cell->Need("Delete")->SetActive(true);
    BindClick(cell->Need("Delete"), [this, remove = entry.onDelete] {
      remove();
      ReloadUi();
    });
  }

  // Named in English and without blanks, for scripts to tap.
  static Ref<SceneObject> AddCell(std::string_view path, const Ref<SceneObject>& list, std::string_view title,
                                  std::string_view english) {
    const auto cell = Build(path, list);
    std::string name(english);
    // "upgrade facility" becomes the cell name "upgrade-facility".
    std::ranges::replace(name, ' ', '-');
    cell->SetName(std::move(name));
    PartOf<Text>(*cell, "Text")->SetText(std::string(title == english ? "" : title));
    PartOf<Text>(*cell, "English")->SetText(std::string(english));
    return cell;
  }

  void Use(DebugCfg entry) {  // a copy: the entry may take its own cell away, or the whole window
    // Turns empty if the callback destroys this window; after that no member may be touched, hence
    // the check before anything else.
    const Ref<UIWindow> menu = this;
    DebugCall call(first_->GetText(), second_->GetText());
    try {
      entry.ClickCallBack(call);
    } catch (const DebugRefusal& refusal) {
      call.Show(std::string("Refused: ") + refusal.what());
    }
    if (!menu) return;
    // Closing comes first, so an answer given together with CloseMenu isn't shown.
    if (call.ClosesMenu()) return CloseWindowWithinUIMgr();
    Answer(call.Answer().empty() ? "Done: " + entry.english : call.Answer());
    ReloadUi();
  }

  // One that needs room lies over the entries until it is tapped.
  void Answer(const std::string& text) {
    constexpr size_t LongestShort = 120;
    // More than 120 bytes, or at least two line breaks: "a\nb" stays in the small text, "a\nb\nc"
    // goes to the large one.
    const bool isLong = text.size() > LongestShort || std::ranges::count(text, '\n') > 1;
    answer_->SetText(isLong ? "" : text);
    longAnswer_->SetActive(isLong);
    PartOf<Text>(*longAnswer_.Get(), "Text")->SetText(text);
  }

  static inline DebugTab chosen_ = DebugTab::Hotel;  // the menu opens where it was left
  TransformBind<ScrollView> tabs_{this, "Root/Tabs"}, entries_{this, "Root/Entries"};
  TransformBind<InputField> first_{this, "Root/InputField1"}, second_{this, "Root/InputField2"};
  TransformBind<Text> answer_{this, "Root/Answer"};
  TransformBind<SceneObject> longAnswer_{this, "Root/LongAnswer"};
};
REGISTER_WINDOW(DebugUiController, "RovudED/DebugUi");

}  // namespace larkmoor
