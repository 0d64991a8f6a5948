#pragma once

#include <utility>
#include <vector>

#include "app/ui/lists/RecyclingScroll.h"
#include "app/ui/lists/RowViews.h"

namespace Zorvan {

// A list of any length: the records of its rows and the view of one of them.
//   ELEMENT(LoopList<FriendItem>, _friendList);
//   _friendList->Refill(rows);   // from the first row on
//   _friendList->Refresh(rows);  // keeps its place; only what is different is bound again
template <class TItem>
class LoopList : public RecyclingScroll {
 public:
  using Row = typename TItem::Data;

  RowViews<TItem> Items;

  const std::vector<Row>& Rows() const { return _rows; }
  void Refill(std::vector<Row> rows, bool isReverse = false) {
    _rows = std::move(rows);
    _isReverse = isReverse;
    FillFromStart(Count());
  }
  void Refresh(std::vector<Row> rows) {
    _rows = std::move(rows);
    FillInPlace(Count());
  }
  // Changes some rows where they are:
  //   list->Change([&](auto& rows) { rows[3].IsSelected = true; });
  template <class F>
  void Change(F change) {
    change(_rows);
    FillInPlace(Count());
  }

  // The view of a row, or none while it is not on the screen.
  TItem* ItemOf(int row) const {
    SceneObject* cell = CellOf(_isReverse ? Count() - 1 - row : row);
    return cell ? cell->Get<TItem>() : nullptr;
  }

 protected:
  SceneObject* CreateCell() override { return Items.Create(Content()->Owner()); }
  void ShowRow(SceneObject& cell, int row) override {
    Items.Show(cell, _rows[_isReverse ? Count() - 1 - row : row]);
  }

 private:
  int Count() const { return static_cast<int>(_rows.size()); }

  std::vector<Row> _rows;
  bool _isReverse = false;
};

}  // namespace Zorvan
