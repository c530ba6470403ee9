/*
 * Turns a tree of items into the flat list of rows to be seen, and writes edits back by path. Rows
 * walks down from the roots and asks an item for its children only where its path is in open_;
 * Write finds its item among roots that are made afresh. Both sets of state, what is open and what
 * is searched for, hold only strings, so they outlive the items.
 */
#include "game/debug/inspector/InspectorTree.h"

#include <algorithm>

namespace larkmoor {
namespace {

using Part = InspectorTree::Row::Part;
using Widget = InspectorItem::Widget;

std::string Below(const std::string& path, const std::string& name) { return path.empty() ? name : path + "." + name; }

}  // namespace

std::vector<InspectorTree::Row> InspectorTree::Rows() const {
  std::vector<Row> rows;
  for (InspectorItem& root : roots_()) Add(rows, {}, 0, std::move(root));
  return rows;
}

void InspectorTree::Add(std::vector<Row>& rows, const std::string& parent, int depth, InspectorItem item) const {
  const std::string path = Below(parent, item.name);
  const bool open = item.children && open_.contains(path);
  rows.push_back({path, Part::Item, depth, item, bool(item.children), open});
  if (!open) return;
  if (item.isCollection) return AddCollection(rows, path, depth + 1, item);
  InspectorItems children = item.children();
  if (options.sortFields) std::ranges::stable_sort(children, {}, &InspectorItem::name);
  for (InspectorItem& child : children) Add(rows, path, depth + 1, std::move(child));
}

void InspectorTree::AddCollection(std::vector<Row>& rows, const std::string& path, int depth,
                                  const InspectorItem& item) const {
  InspectorItems elements = item.children();
  if (item.resize) {
    const InspectorItem size{.name = "Size", .text = std::to_string(elements.size()), .widget = Widget::Field};
    rows.push_back({path, Part::Size, depth, size});
  }
  if (int(elements.size()) >= options.showSearchAtSize) {
    const auto search = searches_.find(path);
    const std::string wanted = search == searches_.end() ? "" : search->second;
    rows.push_back({path, Part::Search, depth, {.name = "Search", .text = wanted, .widget = Widget::Field}});
    // The size row and the limit for searching go by the whole collection, so the search row stays
    // even when few elements match. An empty search is found in every name and drops nothing.
    std::erase_if(elements, [&](const InspectorItem& each) { return each.name.find(wanted) == std::string::npos; });
  }
  if (options.sortFields) std::ranges::stable_sort(elements, {}, &InspectorItem::name);
  AddGroups(rows, path, depth, elements);
}

// Groups hold as many elements as may stand in one, or as many groups, and so on.
void InspectorTree::AddGroups(std::vector<Row>& rows, const std::string& path, int depth,
                              std::span<InspectorItem> items) const {
  // At least 2, because with 1 the step below would never grow and its loop never end.
  const size_t most = size_t(std::max(options.listBucketSize, 2));
  if (items.size() <= most) {
    for (InspectorItem& item : items) Add(rows, path, depth, std::move(item));
    return;
  }
  // Takes the largest power of `most` that is below the number of items. With 30 and 1000 items
  // the step grows from 30 to 900, which gives groups of 900 and 100; the first unfolds into 30
  // groups of 30, the other into 30, 30, 30 and 10.
  size_t step = most;
  while (step * most < items.size()) step *= most;
  for (size_t from = 0; from < items.size(); from += step) {
    const auto group = items.subspan(from, std::min(step, items.size() - from));
    // The key is made of the names at both ends, so an open group shows folded once sorting, a
    // search or a new element changes either.
    const std::string key = path + "[" + group.front().name + "~" + group.back().name + "]";
    const bool open = open_.contains(key);
    rows.push_back({key, Part::Group, depth, {.name = group.front().name + ", ..."}, true, open});
    if (open) AddGroups(rows, path, depth + 1, group);
  }
}

void InspectorTree::Fold(const std::string& path) {
  if (!open_.erase(path)) open_.insert(path);
}

bool InspectorTree::Write(const std::string& path, Part part, const std::string& text) {
  if (part == Part::Search) {
    searches_[path] = text;
    return true;
  }
  const std::optional<InspectorItem> item = Find(roots_(), path);
  if (!item) return false;
  const auto& write = part == Part::Size ? item->resize : item->set;
  return write && write(text);
}

std::optional<InspectorItem> InspectorTree::Find(const InspectorItems& items, std::string_view path) {
  for (const InspectorItem& item : items) {
    if (path == item.name) return item;
    if (!item.children || !path.starts_with(item.name + ".")) continue;
    // Names may hold dots themselves, so a failed descent goes on to the next item: for "a.b.c"
    // the item "a" is asked for "b.c", and after that an item "a.b" for "c".
    if (auto found = Find(item.children(), path.substr(item.name.size() + 1))) return found;
  }
  return {};
}

}  // namespace larkmoor
