#pragma once

#include "app/economy/shop/ShopCanvasObject.h"
#include "app/economy/shop/packages/ShopExtensions.h"
#include "app/ui/pictures/PictureSlot.h"

namespace Zorvan {

// That of a particular shop, under its banner. All such shops share their marks of what is new.
class ShopCanvasPopupObject : public ShopCanvasObject {
 public:
  void SetShopBannerImage(const std::string& address) {
    PictureSlot::Show(_shopBannerImage, PictureSource::LocalizedAsset(address));
  }

 protected:
  const Prefs::IntList& SeenPackages(EnumShopTab tab) const override {
    return ShopExtensions::ToPrefsKeyPopup(tab);
  }

 private:
  ELEMENT(Image, _shopBannerImage);
};

}  // namespace Zorvan
