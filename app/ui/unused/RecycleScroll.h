#pragma once

#include <functional>

#include "app/ui/lists/RecyclingScroll.h"
#include "app/ui/unused/ICell.h"
#include "engine/core/Task.h"

namespace Zorvan::UI {

// A recycling list or grid whose cells are filled by a data source. Where the rows are at hand as
// records, LoopList is shorter.
class RecycleScroll : public RecyclingScroll {
 public:
  enum class DirectionType { Vertical, Horizontal };

  DirectionType Direction = DirectionType::Vertical;
  bool IsGrid = false;
  // Each cell takes its own size. Otherwise all have the fixed one, or without that are squares.
  bool IsFitContent = false;
  std::optional<Vector2> FixedCellSize;
  // Makes an object with an ICell.
  std::function<SceneObject*(SceneObject* parent)> ProtoTypeCell;
  UiEvent<const CellData&> OnSelected;

  // The columns or rows of a grid.
  int Segments() const { return _segments; }
  void SetSegments(int segments) { _segments = std::max(segments, 2); }

  void Initialize(std::shared_ptr<IRecycleScrollDataSource> dataSource);
  void Initialize(bool reset);
  // Keeps its place; nothing before Initialize.
  void ReloadData() { ReloadData(_dataSource, nullptr); }
  void ReloadData(std::shared_ptr<IRecycleScrollDataSource> dataSource,
                  const std::function<void()>& onInitialized);
  // In halves of the content's size, at the end of the frame.
  Task<> SetNormalizedPosition(Vector2 normalized);

 protected:
  virtual void OnFilled() {}
  SceneObject* CreateCell() override;
  void ShowRow(SceneObject& cell, int row) override;

 private:
  Vector2 SizeOf(const ICell& cell) const;

  std::shared_ptr<IRecycleScrollDataSource> _dataSource;
  int _segments = 2;
};

}  // namespace Zorvan::UI
