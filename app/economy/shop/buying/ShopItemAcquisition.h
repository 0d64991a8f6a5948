#pragma once

#include "app/economy/shop/buying/LegalLinks.h"
#include "app/economy/shop/buying/ShopDialog.h"
#include "app/economy/shop/buying/ShopItemAcquisitionObject.h"
#include "app/media/gallery/GalleryAcquisitionObject.h"
#include "app/media/gallery/GalleryPreviewObject.h"

namespace Zorvan {

// Offers a package of one item. Of an item in a set it only tells what that is.
class ShopItemAcquisition : public ShopDialog<ShopItemAcquisition> {
 public:
  struct Argument {
    ShopPackage Package;
    std::int32_t ItemId = 0;
    // None for an item in a set.
    BuyPackages Buy;
    // A piece of the art gallery: its picture, and that again as large as the screen.
    bool IsGallery = false;
  };

 protected:
  void Initialize(const Argument& argument);

 private:
  void ShowDetail(const Argument& argument);

  ELEMENT(Text, _titleText);
  ELEMENT(ShopItemAcquisitionObject, _shopItemAcquisitionObject);
  ELEMENT(GalleryAcquisitionObject, _galleryAcquisitionObject);
  ELEMENT(GalleryPreviewObject, _galleryPreviewObject);
  ELEMENT(Button, _detailButton);
  ELEMENT(SceneObject, _payment);
  ELEMENT(Text, _priceText);
  ELEMENT(Text, _descriptionText);
  ELEMENT(Button, _cancelButton);
  ELEMENT(Button, _enterButton);
  ELEMENT(LegalLinks, _legalLinks);
};

}  // namespace Zorvan
