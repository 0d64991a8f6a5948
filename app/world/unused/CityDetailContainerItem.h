#pragma once

#include <vector>

#include "app/world/unused/CityDetailScrollItem.h"

namespace Zorvan {

struct CityDetailContainerData {
  std::vector<CityDetailData> Container;

  bool operator==(const CityDetailContainerData&) const = default;
};

// Destinations side by side, as many as its template has slots for.
class CityDetailContainerItem : public ScrollItemBase<CityDetailContainerData> {
  void OnUpdateItemData(const CityDetailContainerData& data) override {
    for (std::size_t i = 0; i < _items.size(); ++i)
      i < data.Container.size() ? _items[i]->UpdateItemData(data.Container[i]) : _items[i]->Hide();
  }

  ELEMENT_LIST(CityDetailScrollItem, _items, 2);
};

}  // namespace Zorvan
