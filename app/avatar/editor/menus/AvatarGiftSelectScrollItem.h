/*
 * Declares the row that GiftItemSelectDialog makes for a copy: the row fills in its own look,
 * while the dialog groups its toggle and listens to it.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/avatar/editor/menus/UIToggle.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// One copy of a gift, with its photo.
class AvatarGiftSelectScrollItem : public Component {
 public:
  Toggle& GiftToggle() const { return *_giftToggle; }
  void Intialize(const Box<ItemDetails>& copy);

 private:
  ELEMENT(UIToggle, _giftToggle);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _date);
  ELEMENT(Image, _thumbnailImage);
};

}  // namespace Zorvan
