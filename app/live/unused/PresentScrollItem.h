/*
 * Describes a tip as plain data and declares the list item that shows it. The data brings its own
 * tap handler, so the item needs no knowledge of the panel that owns the list.
 */
#pragma once

#include <array>
#include <string>
#include <vector>

#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A tip that the audience can give.
struct PresentScrollData {
  std::int32_t Id = 0;
  std::uint32_t Cost = 0;
  std::string ItemName;
  std::string ThumbnailAddress;
  Callback<void(const PresentScrollData&)> OnSelected;

  // Compares each field, the callback included.
  bool operator==(const PresentScrollData&) const = default;
};

class PresentScrollItem : public ScrollItemBase<PresentScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const PresentScrollData& data) override;

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _icon);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _coinText);
};

}  // namespace Zorvan
