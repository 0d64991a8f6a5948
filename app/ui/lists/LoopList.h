#pragma once

#include <utility>
#include <vector>

#include "app/ui/lists/RecyclingScroll.h"
#include "app/ui/lists/RowViews.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// A list of any length: the records of its rows and the view of one of them.
//   ELEMENT(LoopList<FriendItem>, _friendList);
//   _friendList->Refill(rows);   // from the first row on
//   _friendList->Refresh(rows);  // keeps its place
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
  // Changes some rows where they are; where rows can be compared, only these are bound again:
  //   list->Change([&](auto& rows) { rows[3].IsSelected = true; });
  template <class F>
  void Change(F change) {
    change(_rows);
    _bindsOnlyChanged = true;
    FillInPlace(Count());
    _bindsOnlyChanged = false;
  }

  // The rows that are tapped. With a listener the whole row is a button.
  Stream<Row>& ItemSelectObservable() {
    if (!std::exchange(_tellsTaps, true))
      Items.OnClickRow.AddListener([this](const Row& row) { _tapped.Publish(row); });
    return _tapped;
  }

  // The view of a row, or none while it is not on the screen.
  TItem* ItemOf(int row) const {
    SceneObject* cell = CellOf(_isReverse ? Count() - 1 - row : row);
    return cell ? cell->Get<TItem>() : nullptr;
  }

 protected:
  SceneObject* CreateCell() override { return Items.Create(Content()->Owner()); }
  void ShowRow(SceneObject& cell, int row) override {
    const Row& data = _rows[_isReverse ? Count() - 1 - row : row];
    if (!_bindsOnlyChanged || !cell.Get<TItem>()->Shows(data)) Items.Show(cell, data);
  }

 private:
  int Count() const { return static_cast<int>(_rows.size()); }

  std::vector<Row> _rows;
  bool _isReverse = false;
  bool _bindsOnlyChanged = false;
  Subject<Row> _tapped;
  bool _tellsTaps = false;
};

}  // namespace Zorvan
