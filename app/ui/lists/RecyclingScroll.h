#pragma once

#include <map>
#include <optional>
#include <vector>

#include "app/ui/lists/RowSizes.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

// A scrolling list that only has views for the rows on the screen and reuses them as it moves, so
// that its length costs nothing. Rows take the size that their content wants. Use LoopList.
class RecyclingScroll : public ScrollView {
 public:
  // Between rows, and around all of them.
  float Spacing = 12;
  Zorvan::Padding Padding;
  // Rows beside each other.
  int Columns = 1;
  // Above 0: as many columns as fit with cells about this wide.
  float CellWidth = 0;

  // How far it is scrolled, from 0 at the beginning to 1 at the end, on each change.
  UiEvent<float> OnScrolled;
  float ScrolledPart() const;

  // Brings a row to the beginning of the view, at once or at a speed in canvas units a second.
  void ScrollTo(int row, float speed = 0);
  // A row on the screen wants another size than before.
  void SizesChanged();
  // Makes the views of its rows anew, such as from another template.
  void ResetList();

  void BuildParts() override;

 protected:
  virtual SceneObject* CreateCell() = 0;
  virtual void ShowRow(SceneObject& cell, int row) = 0;

  // Shows so many rows from the first one on.
  void FillFromStart(int count);
  // Shows the rows that are in view anew, where they are.
  void FillInPlace(int count);
  // Less than half a view is left, which is time enough to load more.
  bool IsNearEnd() const { return LastTop() - Top() < ViewSize() / 2; }
  // The view of a row that is on the screen.
  SceneObject* CellOf(int row) const;
  void OnLateFrame() override;

 private:
  void AddBar();
  // A list that scrolls neither way is a column, too.
  bool IsColumn() const { return Vertical || !Horizontal; }
  Axis Along() const { return IsColumn() ? Axis::Vertical : Axis::Horizontal; }
  Axis Across() const { return IsColumn() ? Axis::Horizontal : Axis::Vertical; }
  float ViewSize() const { return Viewport()->Size(Along()); }
  // Where the view begins in the content.
  float Top() const;
  float LastTop() const;
  void MoveTop(float to);
  void FindColumns();
  // The view has another size.
  void FitView();
  int LineCount() const { return (_count + _columns - 1) / _columns; }
  void MeasureGuess();

  void ShowVisible();
  void MeasureLine(int line);
  SceneObject& TakeCell(int row);
  void DropCellsOutside(int firstLine, int lastLine);
  void PlaceCells();
  void GlideToTarget();

  int _count = 0;
  int _columns = 1;
  float _cellWidth = 0;
  RowSizes _lines;
  std::map<int, Ref<SceneObject>> _cells;  // by row
  std::vector<Ref<SceneObject>> _pool;
  bool _isDirty = false;
  Vector2 _shownView;
  float _shownTop = 0;
  std::optional<int> _target;
  float _targetSpeed = 0;
};

}  // namespace Zorvan
