#pragma once

#include "app/economy/shop/packages/ShopScrollItemObject.h"
#include "app/masterdata/MasterItemExtensions.h"
#include "app/masterdata/tables/ItemTables.h"
#include "engine/core/Callback.h"

namespace Zorvan {

// A single item as a row of the shop, without a package that could be bought.
struct ShopScrollItemObjectData : ShopScrollItemDataBase {
  using Select = Callback<void(const ShopScrollItemObjectData&)>;

  ShopScrollItemObjectData(const MasterItem& item, Select onSelected)
      : OnSelected(std::move(onSelected)) {
    Id = item.Id;
    Package.ResourceId = MasterItemExtensions::ThumbnailAddress(item);
  }

  Select OnSelected;

  bool operator==(const ShopScrollItemObjectData&) const = default;
};

}  // namespace Zorvan
