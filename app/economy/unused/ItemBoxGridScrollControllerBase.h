#pragma once

#include <utility>
#include <vector>

#include "engine/core/Component.h"

namespace Zorvan {

// Keeps the rows of a grid that a derived class shows.
template <class TData>
class ItemBoxGridScrollControllerBase : public Component {
 public:
  void Initialize(std::vector<TData> dataList, bool shouldRefresh) {
    _dataList = std::move(dataList);
    if (shouldRefresh) RefreshScrollItems();
  }
  const std::vector<TData>& ScrollDataList() const { return _dataList; }

 protected:
  virtual void RefreshScrollItems() = 0;

  // The chosen row; -1 for none.
  int _activeIndex = -1;

 private:
  std::vector<TData> _dataList;
};

}  // namespace Zorvan
