/*
 * Contract between a scroll and what fills it: the source counts the rows and hands a cell its
 * data by index, and the cell reports its size and its selection, passing shared, read-only data.
 */
#pragma once

#include <memory>

#include "engine/graphics/Vector2.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan::UI {

struct ICellData {
  virtual ~ICellData() = default;
};
using CellData = std::shared_ptr<const ICellData>;

struct ICell {
  virtual ~ICell() = default;
  virtual void SetData(CellData data) = 0;
  virtual Vector2 GetSize() const = 0;

  UiEvent<const CellData&> OnSelected;
};

struct IRecycleScrollDataSource {
  virtual ~IRecycleScrollDataSource() = default;
  virtual int GetItemCount() const = 0;
  virtual void SetCell(ICell& cell, int index) = 0;
};

}  // namespace Zorvan::UI
