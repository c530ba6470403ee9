#pragma once
#include "engine/ui/LineLayout.h"

namespace engine {

// Cells of one size, from the upper left on.
class GridLayout : public Layout {
 public:
  RECORD(GridLayout, Layout)

  void SetCell(Vec2 size) { Change(cell_, size); }
  void SetSpacing(Vec2 spacing) { Change(spacing_, spacing); }
  void SetPadding(const Border& padding) { Change(padding_, padding); }
  void SetAlign(Alignment align) { Change(align_, align); }
  void SetColumns(int columns) { Change(columns_, columns); }  // 0: as many as there is room for
  void SetRows(int rows) { Change(rows_, rows); }  // above 0: fills one column after the other, each with so many cells
  void SetReverse(bool reverse) { Change(reverse_, reverse); }  // the last child comes first

 protected:
  std::optional<Demand> ChildrenDemand(Axis axis) const override;
  void PlaceChildren(Axis axis) override;

 private:
  FIELD(cell_, Vec2) = {100, 100};
  FIELD(spacing_, Vec2);
  FIELD(padding_, Border);
  FIELD(align_, Alignment) = Alignment::UpperLeft;
  FIELD(columns_, int) = 0;
  FIELD(rows_, int) = 0;
  FIELD(reverse_, bool) = false;

  struct Counts {
    int columns, rows;
  };
  Counts CountsFor(int count) const;
};

}  // namespace engine
