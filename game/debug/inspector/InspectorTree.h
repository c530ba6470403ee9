#pragma once
#include <map>
#include <optional>
#include <set>
#include <span>
#include <string>

#include "game/debug/inspector/InspectorItem.h"

namespace larkmoor {

// How a tree is shown; it is the first thing in the inspector, which can change it.
struct InspectorOptions {
  RECORD(InspectorOptions)
  FIELD(labelWidth, int) = 250;
  FIELD(indentOffset, int) = 15;
  FIELD(listBucketSize, int) = 30;    // longer collections fall into groups
  FIELD(showSearchAtSize, int) = 10;  // from here on a collection can be searched
  FIELD(sortFields, bool) = false;
};

// Which parts of a tree are unfolded, and what is searched for in them. That is kept by path, never by address, so the
// game may change below it as it likes.
class InspectorTree {
 public:
  explicit InspectorTree(std::function<InspectorItems()> roots) : roots_(std::move(roots)) {}

  struct Row {
    enum class Part { Item, Size, Search, Group };

    std::string path;  // the item's, or of the group
    Part part;
    int depth;
    InspectorItem item;
    bool folds = false, open = false;
  };
  std::vector<Row> Rows() const;  // all that is to be seen, from top to bottom

  void Fold(const std::string& path);  // or unfold
  // By a row's path and part. False, and no change, if it can't take that text or isn't there any more.
  bool Write(const std::string& path, Row::Part part, const std::string& text);
  static std::optional<InspectorItem> Find(const InspectorItems& items, std::string_view path);

  InspectorOptions options;

 private:
  void Add(std::vector<Row>& rows, const std::string& path, int depth, InspectorItem item) const;
  void AddCollection(std::vector<Row>& rows, const std::string& path, int depth, const InspectorItem& item) const;
  void AddGroups(std::vector<Row>& rows, const std::string& path, int depth, std::span<InspectorItem> items) const;

  std::function<InspectorItems()> roots_;
  std::set<std::string> open_;
  std::map<std::string, std::string> searches_;
};

}  // namespace larkmoor
