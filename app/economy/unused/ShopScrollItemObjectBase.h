#pragma once

#include "app/economy/shop/packages/ShopScrollItemObject.h"
#include "app/ui/pictures/PictureSlot.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// What rows of the shop have in common that tell of taps themselves: the picture of their package,
// and a button that rests until it shows.
template <std::derived_from<ShopScrollItemDataBase> TData>
class ShopScrollItemObjectBase : public ScrollItemBase<TData> {
 protected:
  void OnCreate() override {
    _thumbnail->SetPreserveAspect(true);
    _button->AddClickWithAnimation([this] {
      const std::optional<TData> row = this->Row();
      if (row && PictureSlot::Of(_thumbnail).State() != PictureState::Loading)
        row->OnSelected(*row);
    });
  }
  void OnUpdateItemData(const TData& data) override {
    PictureSlot::Show(_thumbnail, PictureSource::Asset(data.Package.ResourceId.Str()));
  }

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _thumbnail);
};

}  // namespace Zorvan
