#pragma once

#include <functional>

#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Something to be bought, for so many eL.
struct AvatarShopLine {
  std::string ItemName;
  std::int32_t ItemId = 0;
  std::string ThumbPath;
  std::int64_t Price = 0;
  bool IsNFT = false;

  bool operator==(const AvatarShopLine&) const = default;
};

// A row of the shop's dialogs.
class AvatarShopItem : public Component {
 public:
  static AvatarShopItem* Create(const AvatarShopLine& line, SceneObject* parent);

  const AvatarShopLine& GetItem() const { return _line; }
  std::int64_t GetPrice() const { return _line.Price; }
  // Without one the row has no such button.
  void SetCancelButtonEvent(std::function<void()> callback);
  void SetButtonActive(bool flag) { _removeButton->SetActive(flag); }

 private:
  ELEMENT(Image, _itemThumbnail);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _price);
  ELEMENT(Button, _removeButton);
  AvatarShopLine _line;
};

}  // namespace Zorvan
