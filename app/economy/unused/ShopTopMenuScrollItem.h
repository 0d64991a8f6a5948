#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A shop in the list of all shops.
struct ShopTopMenuScrollData {
  enum class EState { None, Sold, Ended };

  std::int32_t Id = 0;
  std::int32_t Priority = 0;
  EState State = EState::None;
  Callback<void(std::int32_t id)> OnSelect;

  bool operator==(const ShopTopMenuScrollData&) const = default;
};

// Its banner. Until shops have terms of their own, the period is the one that never ends.
class ShopTopMenuScrollItem : public ScrollItemBase<ShopTopMenuScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const ShopTopMenuScrollData& data) override;

 private:
  void SetStateImage(ShopTopMenuScrollData::EState state);

  ELEMENT(Button, _bannerButton);
  ELEMENT(Image, _stateImage);
  ELEMENT(Text, _periodText);
};

}  // namespace Zorvan
