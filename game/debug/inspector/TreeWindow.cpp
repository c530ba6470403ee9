/*
 * Shows an InspectorTree as a scrolling table and sends taps and edits back to it by path.
 * OnUpdate has Refresh read the game again after a pause, Refresh swaps in the new rows, and Show
 * fills a cell from the row of its index. A tap on a name goes through TapName and an edited value
 * through Write; a Refresh follows each, so that the cells show what came of it.
 */
#include "game/debug/inspector/TreeWindow.h"

#include <algorithm>

#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Pointer.h"
#include "engine/ui/Toggle.h"
#include "game/core/Format.h"

namespace larkmoor {

using Row = InspectorTree::Row;
using Widget = InspectorItem::Widget;

void TreeWindow::OnInitWindowProperty(UIWindowProperty& property) {
  property.layer = UIWindowLayer::Debug;
  property.allowBecomeTopWindow = false;
}

void TreeWindow::PrivateAwake() { table_->onRender.Set(this, &TreeWindow::Show); }

// Not while a finger is down or somebody is writing: that would take the row away from under them.
void TreeWindow::OnUpdate() {
  constexpr double Pause = 0.25;
  const double now = GameClock().RealTime();
  if (now < lookedAt_ + Pause || Pointer::Current().Pressed() || Pointer::Current().Typing()) return;
  Refresh();
}

void TreeWindow::Refresh() {
  lookedAt_ = GameClock().RealTime();
  const auto sameLine = [](const Row& a, const Row& b) { return a.path == b.path && a.part == b.part; };
  const std::vector<Row> before = std::exchange(rows_, tree_.Rows());
  // The table starts over only if lines came, went or moved; otherwise just the cells in sight are
  // filled again. rows_ must be replaced before either, since Show reads it.
  if (!std::ranges::equal(rows_, before, sameLine)) return table_->SetData(int(rows_.size()));
  for (const int index : table_->ShownIndices()) Show(index, table_->CellAt(index));
}

void TreeWindow::Show(int index, const Ref<SceneObject>& cell) {
  const Row& row = rows_[size_t(index)];
  std::string name = row.path;  // for scripts to tap
  if (row.part == Row::Part::Size) name += ".Size";
  if (row.part == Row::Part::Search) name += ".Search";
  // A path such as "Screen.frame rate" gives the name "Screen.frame-rate".
  std::ranges::replace_if(
      name, [](char c) { return c == ' ' || c == '/'; }, '-');
  cell->SetName(name);

  const InspectorOptions& options = tree_.options;
  const float indent = float(row.depth * options.indentOffset), height = cell->Size().y;
  // The value keeps at least 100 of the cell's width: labels set to 250 get only 200 in a cell
  // that is 300 wide.
  const float labels = std::clamp(float(options.labelWidth), 60.f, cell->Size().x - 100);
  const auto label = cell->Need("Name"), value = cell->Need("Value");
  label->SetPosition({indent, 0});
  label->SetSize({std::max(labels - indent, 40.f), height});
  label->Find<Text>("Text")->SetText((row.folds ? row.open ? "- " : "+ " : "") + row.item.name);
  // Path and folds are copied, since a Refresh replaces the rows that `row` refers to.
  label->Get<Button>()->onClick.Set(this, [this, path = row.path, folds = row.folds] {
    TapName(path, folds);
    Refresh();
  });
  value->SetInsets(labels + 8, 0, 0, 0);
  ShowValue(*value, row);
}

void TreeWindow::TapName(const std::string& path, bool folds) {
  if (folds) tree_.Fold(path);
}

void TreeWindow::ShowValue(const SceneObject& value, const Row& row) {
  const auto field = value.Find<InputField>("Field");
  const auto toggle = value.Find<Toggle>("Switch");
  const auto button = value.Find<Button>("Run");
  const Widget widget = row.item.widget;
  value.Need("Text")->SetActive(widget == Widget::Label);
  field->Object().SetActive(widget == Widget::Field);
  toggle->Object().SetActive(widget == Widget::Switch);
  button->Object().SetActive(widget == Widget::Button);
  const auto write = [this, path = row.path, part = row.part](const std::string& text) { Write(path, part, text); };
  switch (widget) {
    case Widget::Label:
      return value.Find<Text>("Text")->SetText(row.item.text);
    case Widget::Field:
      field->SetText(row.item.text);
      // The text as it was shown is kept for comparison, so leaving the field untouched writes
      // nothing.
      return field->onEnd.Set(this, [write, before = row.item.text](const std::string& text) {
        if (text != before) write(text);
      });
    case Widget::Switch:
      // Silently, or merely showing the value would count as a change and be written back.
      toggle->SetOnSilently(row.item.text == "true");
      return toggle->onChange.Set(this, [write](bool on) { write(on ? "true" : "false"); });
    case Widget::Button:
      value.Find<Text>("Run/Text")->SetText(row.item.text);
      return button->onClick.Set(this, [write] { write({}); });
  }
}

void TreeWindow::Write(const std::string& path, Row::Part part, const std::string& text) {
  const Ref<TreeWindow> self = this;  // what is written may close it
  // Cleared before the write, so that an answer given during it isn't wiped.
  Answer("");
  const bool taken = tree_.Write(path, part, text);
  if (!self) return;
  if (!taken) Answer(Format("{0} can't be \"{1}\"", path, text));
  Refresh();
}

}  // namespace larkmoor
