#pragma once

#include <vector>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// An item of a set, or one that was just bought.
struct ShopDetailsData {
  std::int32_t ItemId = 0;
  std::int32_t Count = 1;
  // The user has it, and the package doesn't bring it again.
  bool IsOwned = false;
  // None where there is no more to see.
  Callback<void(std::int32_t itemId)> OnDetail;

  // A row for each item, in their order; what is there several times is counted.
  static std::vector<ShopDetailsData> RowsOf(const std::vector<std::int32_t>& itemIds,
                                             Callback<void(std::int32_t itemId)> onDetail = nullptr);

  bool operator==(const ShopDetailsData&) const = default;
};

class ShopDetailsObject : public ScrollItemBase<ShopDetailsData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const ShopDetailsData& data) override;

 private:
  ELEMENT(Image, _detailIconImage);
  ELEMENT(SceneObject, _nftIconImage);
  ELEMENT(SceneObject, _emoteIcon);
  ELEMENT(SceneObject, _groupEmoteIcon);
  ELEMENT(SceneObject, _bgmIcon);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Text, _amountText);
  ELEMENT(Button, _detailButton);
};

}  // namespace Zorvan
