/*
 * Connects a data source to the recycling list of the base class. Both ways to initialize lead to
 * one setup, which derives the layout from the public settings, fills the rows and then calls
 * OnFilled. A row is shown by letting the source fill its cell and then passing the cell's size on
 * to the layout.
 */
#include "app/ui/unused/RecycleScroll.h"

#include "engine/core/Wait.h"
#include "engine/ui/LayoutElement.h"

namespace Zorvan::UI {

void RecycleScroll::Initialize(std::shared_ptr<IRecycleScrollDataSource> dataSource) {
  _dataSource = std::move(dataSource);
  Initialize(true);
}

void RecycleScroll::Initialize(bool reset) {
  Vertical = Direction == DirectionType::Vertical;
  Horizontal = !Vertical;
  Columns = IsGrid ? _segments : 1;
  Spacing = 0;
  // Without a source the list is filled with zero rows.
  const int count = _dataSource ? _dataSource->GetItemCount() : 0;
  reset ? FillFromStart(count) : FillInPlace(count);
  OnFilled();
}

void RecycleScroll::ReloadData(std::shared_ptr<IRecycleScrollDataSource> dataSource,
                               const std::function<void()>& onInitialized) {
  // The first source has to come through Initialize; until then onInitialized isn't called either.
  if (!_dataSource) return;
  StopMovement();
  _dataSource = std::move(dataSource);
  Initialize(false);
  if (onInitialized) onInitialized();
}

Task<> RecycleScroll::SetNormalizedPosition(Vector2 normalized) {
  const Vector2 size = Content()->Size();
  co_await EndOfFrame(LifeToken());
  // For a content 800 wide, an X of 1 gives 400 and an X of -1 gives -400. The size is the one
  // from before the wait.
  SetContentPosition({normalized.X * size.X / 2, normalized.Y * size.Y / 2});
}

SceneObject* RecycleScroll::CreateCell() {
  SceneObject* cell = ProtoTypeCell(Content()->Owner());
  cell->Get<ICell>()->OnSelected.AddListener(
      [this](const CellData& data) { OnSelected.Invoke(data); });
  return cell;
}

void RecycleScroll::ShowRow(SceneObject& object, int row) {
  ICell& cell = *object.Get<ICell>();
  _dataSource->SetCell(cell, row);
  // Measured after SetCell, since a cell that is fitted to its content may change size with its
  // data.
  const Vector2 size = SizeOf(cell);
  auto* wish = object.GetOrAdd<LayoutElement>();
  wish->PreferredWidth = size.X;
  wish->PreferredHeight = size.Y;
}

Vector2 RecycleScroll::SizeOf(const ICell& cell) const {
  if (IsFitContent) return cell.GetSize();
  // A viewport 900 wide with 3 columns gives squares of 300, unless FixedCellSize is set.
  const float side = (Vertical ? Viewport()->Width() : Viewport()->Height()) / Columns;
  return FixedCellSize.value_or(Vector2{side, side});
}

}  // namespace Zorvan::UI
