#pragma once

#include <cstdint>
#include <functional>

#include "app/api/ops/item/ItemDetails.h"
#include "app/masterdata/tables/ItemTables.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A kind of cleaner that the player owns.
class Halloween2023EventMoveItemSelectDialogItem : public Component {
 public:
  using Choice = std::function<void(const ItemDetails& copy, const MasterItem& item)>;

  void SetData(const ItemDetails& copy, int count, Choice onSelect);
  // Of its row in the table of cleaners; 0 without one.
  std::int32_t StartItemMasterId() const { return _startItemMasterId; }

 private:
  std::int32_t _startItemMasterId = 0;

  ELEMENT(Image, _thumbnailImage);
  ELEMENT(Text, _itemNameText);
  ELEMENT(Text, _itemCountText);
  ELEMENT(Button, _selectButton);
  ELEMENT(Button, _thumbnailIconButton);
};

}  // namespace Zorvan
