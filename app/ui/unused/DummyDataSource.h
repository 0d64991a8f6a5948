#pragma once

#include "app/ui/unused/ICell.h"

namespace Zorvan::UI {

struct DummyData : ICellData {
  explicit DummyData(int value) : value(value) {}
  int value;
};

// Numbered rows, for trying out a cell's look.
class DummyDataSource : public IRecycleScrollDataSource {
 public:
  int GetItemCount() const override { return 50; }
  void SetCell(ICell& cell, int index) override {
    cell.SetData(std::make_shared<DummyData>(index));
  }
};

}  // namespace Zorvan::UI
