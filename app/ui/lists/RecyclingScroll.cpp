/*
 * Scrolls a long list with few views: lines in or near the view have cells, the others count with
 * a guessed or earlier measured size. A fill sets the count, prepares the sizes and ends in
 * ShowVisible, which measures lines, pools the cells that went out, corrects the scroll position
 * and places the rest. Later OnLateFrame repeats this when the list has moved, a size has changed
 * or the viewport is another size. Cells are kept by row but sizes by line, and dividing a row by
 * the column count leads from one to the other.
 */
#include "app/ui/lists/RecyclingScroll.h"

#include <algorithm>
#include <cmath>

#include "app/ui/LostTemplates.h"
#include "app/ui/lists/GridLayoutAutoConstraint.h"
#include "app/ui/lists/ScrollbarFadeController.h"
#include "engine/assets/TemplateNode.h"
#include "engine/core/App.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutPass.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Scrollbar.h"

namespace Zorvan {

namespace {

// Rows are ready this far outside the view, as a part of its size.
constexpr float Margin = 0.2f;
constexpr float BarWidth = 8;

}  // namespace

void RecyclingScroll::BuildParts() {
  if (Content()) return;
  auto* rect = RectTransform::Of(Owner());
  if (!rect->HasGivenSize()) rect->SetSize({960, 960});
  if (!Get<Graphic>()) Owner()->Add<Graphic>();
  SceneObject* viewport = CreateUi("Viewport", Owner());
  viewport->Add<RectMask>();
  SetViewport(RectTransform::Of(viewport));
  Viewport()->Stretch();
  // The rows are placed by hand, so the content has no layout.
  SetContent(RectTransform::Of(CreateUi("Content", viewport)));
  // With pivot and anchors in the upper left corner the anchored position is the scroll offset
  // itself, which Top relies on.
  Content()->SetPivot({0, 1});
  Content()->SetAnchors({0, 1}, {0, 1});
  Content()->SetAnchoredPosition({});
  if (IsColumn()) AddBar();
}

// Only shows how far the list is; a finger there moves the list as anywhere else.
void RecyclingScroll::AddBar() {
  auto* bar = CreateWidget<Scrollbar>("Scrollbar", Owner());
  auto* rect = RectTransform::Of(bar->Owner());
  rect->SetAnchors({1, 0}, {1, 1});
  rect->SetPivot({1, 0.5f});
  // The anchors stretch the bar along the view, so the negative height leaves BarWidth free at
  // either end.
  rect->SetSizeDelta({BarWidth, -2 * BarWidth});
  rect->SetAnchoredPosition({-BarWidth / 2, 0});
  bar->Owner()->Add<ScrollbarFadeController>();
  bar->Owner()->GetOrAdd<CanvasGroup>()->BlocksTouches = false;
  SetVerticalBar(bar);
}

// A list that runs sideways moves its content to the left, so X falls as the offset grows.
float RecyclingScroll::Top() const {
  const Vector2 position = Content()->AnchoredPosition();
  return IsColumn() ? position.Y : -position.X;
}

void RecyclingScroll::MoveTop(float to) {
  const float by = to - Top();
  if (by != 0) ShiftContent(IsColumn() ? Vector2{0, by} : Vector2{-by, 0});
}

float RecyclingScroll::LastTop() const {
  return std::max(Content()->Size(Along()) - ViewSize(), 0.f);
}

float RecyclingScroll::ScrolledPart() const {
  return LastTop() > 0 ? std::clamp(Top() / LastTop(), 0.f, 1.f) : 0;
}

// With a room of 960, a CellWidth of 300 and a Spacing of 12, 960 / 306 gives 3 columns, and the
// cells become (960 - 24) / 3 = 312 wide. CellWidth thus picks the number of columns, and the
// cells then share the room exactly.
void RecyclingScroll::FindColumns() {
  const float room = Viewport()->Size(Across()) - Padding.Sum(Across());
  _columns = std::max(Columns, 1);
  if (CellWidth > 0) _columns = GridLayoutAutoConstraint::ColumnsFor(room, CellWidth, Spacing);
  _cellWidth = (room - (_columns - 1) * Spacing) / _columns;
}

void RecyclingScroll::FillFromStart(int count) {
  StopMovement();
  _target.reset();
  MoveTop(0);
  // Forgets the old sizes, so that FillInPlace guesses from the new first row.
  _lines.Reset(0, 0);
  FillInPlace(count);
}

void RecyclingScroll::FillInPlace(int count) {
  _count = count;
  // An empty target compares as less than any count and stays empty.
  if (_target >= count) _target.reset();
  FindColumns();
  _shownView = Viewport()->Size();
  SizesChanged();
  if (_lines.Count() != LineCount()) MeasureGuess();
  // Must come before the rows are shown again: it also takes out rows from the new count on, for
  // which ShowRow would have no record. Cells in the margin go as well and are bound when they are
  // taken again.
  DropCellsOutside(_lines.RowAt(Top()), _lines.RowAt(Top() + ViewSize()));
  for (const auto& [row, cell] : _cells) ShowRow(*cell, row);
  ShowVisible();
  // A list that got shorter may have no rows there any more.
  if (Top() > LastTop()) ScrollTo(_count - 1);
}

// All sizes are those of the first row until they are known better.
void RecyclingScroll::MeasureGuess() {
  const RowSizes old = std::move(_lines);
  _lines.Reset(std::min(LineCount(), 1), 0);
  if (_lines.Count() == 0) return;
  MeasureLine(0);
  const double guess = _lines.Of(0);
  _lines.Reset(LineCount(), guess);
  for (int i = 0; i < std::min(old.Count(), _lines.Count()); ++i) _lines.Set(i, old.Of(i));
}

void RecyclingScroll::SizesChanged() { _isDirty = true; }

// Pooled views go too, since they come from the old template. The dirty mark lets the next late
// frame make new ones.
void RecyclingScroll::ResetList() {
  for (const auto& [row, cell] : std::exchange(_cells, {})) Destroy(cell.Get());
  for (const Ref<SceneObject>& cell : std::exchange(_pool, {})) Destroy(cell.Get());
  SizesChanged();
}

SceneObject* RecyclingScroll::CellOf(int row) const {
  const auto found = _cells.find(row);
  return found == _cells.end() ? nullptr : found->second.Get();
}

void RecyclingScroll::OnLateFrame() {
  ScrollView::OnLateFrame();
  if (!Content()) return;
  GlideToTarget();
  if (Viewport()->Size() != _shownView) FitView();
  if (_isDirty || Top() != _shownTop) ShowVisible();
}

void RecyclingScroll::FitView() {
  const float across = _cellWidth;
  const int columns = _columns;
  FindColumns();
  // Only the length of the view or nothing that matters to the cells has changed, so the known
  // sizes still hold.
  if (_cellWidth == across && _columns == columns) return FillInPlace(_count);
  // Every line is new; the first row in view stays there.
  const int row = _lines.RowAt(Top() - Padding.First(Along())) * columns;
  // An empty table makes FillInPlace guess again; the old sizes belong to lines with other rows or
  // another cell width.
  _lines.Reset(0, 0);
  FillInPlace(_count);
  // A scroll that is still under way goes on to its own target instead.
  if (!_target) ScrollTo(row);
}

// The first line in view stays where it is, whatever the sizes around it turn out to be.
void RecyclingScroll::ShowVisible() {
  const float view = ViewSize();
  const float margin = view * Margin;
  if (_lines.Count() > 0) {
    const float top = Top() - Padding.First(Along());
    if (_isDirty) {
      // Runs over a copy, because MeasureLine can add cells to the map.
      for (const auto& [row, cell] : std::map(_cells)) MeasureLine(row / _columns);
    }
    const int anchor = _lines.RowAt(top);
    const double hidden = top - _lines.StartOf(anchor);
    // Cells that have left go to the pool first, so the loops below can reuse them before they
    // create more.
    DropCellsOutside(_lines.RowAt(top - margin), _lines.RowAt(top + view + margin));

    int first = anchor, last = anchor;
    // Places count from the start of the view. With 30 of the anchor hidden, lines of 100, a view
    // of 600 and a margin of 120, this takes 8 lines, from -30 to 770; the loop after it takes one
    // more above, down to -130.
    double end = -hidden;
    for (; last < _lines.Count() && end < view + margin; ++last) {
      MeasureLine(last);
      end += _lines.Of(last);
    }
    for (double start = -hidden; first > 0 && start > -margin; start -= _lines.Of(first)) {
      MeasureLine(--first);
    }
    DropCellsOutside(first, last - 1);
    // If a line above the anchor was guessed as 100 and measures 140, the anchor starts 40 later,
    // and the offset moves by the same 40.
    MoveTop(static_cast<float>(_lines.StartOf(anchor) + hidden) + Padding.First(Along()));
  } else {
    // No line lies between 0 and -1, so every cell goes to the pool.
    DropCellsOutside(0, -1);
  }
  PlaceCells();
  // Switched off only now, so a cell that is dropped and taken again in the same pass stays on
  // throughout.
  for (const Ref<SceneObject>& cell : _pool) {
    if (cell) cell->SetActive(false);
  }
  _isDirty = false;
  // The new offset is stored before the listeners run, so one change is told once, also when it
  // came from the correction above.
  if (std::exchange(_shownTop, Top()) != Top()) OnScrolled.Invoke(ScrolledPart());
}

// Makes sure that all cells of the line are there; its size is the largest of theirs.
void RecyclingScroll::MeasureLine(int line) {
  double size = 0;
  bool isNew = _isDirty;
  const int firstRow = line * _columns;
  const int endRow = std::min(firstRow + _columns, _count);
  for (int row = firstRow; row < endRow; ++row) isNew |= !CellOf(row);
  // A line whose cells are all there keeps its size unless sizes were reported as changed.
  if (!isNew) return;
  for (int row = firstRow; row < endRow; ++row) {
    auto* rect = RectTransform::Of(&TakeCell(row));
    // The size across is set before the preferred size is asked for, as text that wraps gets its
    // height from its width.
    rect->DriveSize(Across(), _cellWidth);
    size = std::max<double>(size, IsColumn() ? LayoutPass::PreferredHeight(rect)
                                           : LayoutPass::PreferredWidth(rect));
  }
  // The stored size includes the gap after the line; PlaceCells takes it off again.
  _lines.Set(line, size + Spacing);
}

SceneObject& RecyclingScroll::TakeCell(int row) {
  Ref<SceneObject>& cell = _cells[row];
  if (cell) return *cell;
  // Passes over references in the pool that have become empty.
  while (!cell && !_pool.empty()) {
    cell = _pool.back();
    _pool.pop_back();
  }
  try {
    if (!cell) cell = CreateCell();
  } catch (const TemplateError&) {
    // Every frame would try again.
    _cells.erase(row);
    // Without lines ShowVisible takes no cells until the next fill.
    _lines.Reset(0, 0);
    _count = 0;
    TellOfUnreadableTemplate();
    throw;
  }
  cell->SetActive(true);
  ShowRow(*cell, row);
  return *cell;
}

// Both ends are included. The cells stay active in the pool; ShowVisible switches off what is left
// there.
void RecyclingScroll::DropCellsOutside(int firstLine, int lastLine) {
  std::erase_if(_cells, [&](const auto& entry) {
    const int line = entry.first / _columns;
    if (entry.first < _count && line >= firstLine && line <= lastLine) return false;
    _pool.push_back(entry.second);
    return true;
  });
}

void RecyclingScroll::PlaceCells() {
  // The last line has no gap after it, and an empty list must not get a negative length.
  const float length = static_cast<float>(std::max(_lines.Total() - Spacing, 0.0));
  const Axis along = Along(), across = Across();
  Content()->SetSize(along, length + Padding.Sum(along));
  Content()->SetSize(across, Viewport()->Size(across));
  for (const auto& [row, cell] : _cells) {
    if (!cell) continue;
    auto* rect = RectTransform::Of(cell);
    const int line = row / _columns;
    rect->Drive(along, Padding.First(along) + static_cast<float>(_lines.StartOf(line)),
                static_cast<float>(_lines.Of(line)) - Spacing);
    rect->Drive(across, Padding.First(across) + row % _columns * (_cellWidth + Spacing),
                _cellWidth);
  }
}

void RecyclingScroll::ScrollTo(int row, float speed) {
  StopMovement();
  _target = std::clamp(row, 0, std::max(_count - 1, 0));
  _targetSpeed = speed;
  // Without a speed the move is done before this returns; otherwise OnLateFrame carries it on.
  if (speed <= 0) GlideToTarget();
}

// The way there becomes known only row by row, so the target is looked up in every frame.
void RecyclingScroll::GlideToTarget() {
  if (!_target || _lines.Count() == 0) return;
  // A finger on the list ends the glide, which would otherwise pull against it.
  if (IsDragging()) return _target.reset();
  // Rows near the end can't reach the beginning of the view, so the goal stops at the last offset.
  const float goal = std::min(static_cast<float>(_lines.StartOf(*_target / _columns)), LastTop());
  const float way = goal - Top();
  // At a speed of 600 and a frame of 0.02 seconds the step is 12. Without a speed the step is the
  // whole way, so the target is reached and cleared at once.
  const float step =
      _targetSpeed > 0 ? _targetSpeed * App::Current().Time().Delta() : std::abs(way);
  MoveTop(Top() + std::clamp(way, -step, step));
  if (std::abs(way) <= step) _target.reset();
  ShowVisible();
}

}  // namespace Zorvan
