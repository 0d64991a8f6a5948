/*
 * Pairs the data of one gift row with the controls that show it; the callbacks travel in the data,
 * so the row needs to know nothing of its dialog.
 */
#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/core/Callback.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct RoomGiftSelectScrollDataContext {
  Box<ItemDetails> ItemDetail;
  // Decides which of the two buttons is shown. The dialog changes it as gifts are placed or taken
  // out.
  bool IsPlaced = false;
  // With the gift's item id, to place it or to take it out.
  Callback<void(std::string)> OnSelected;
  Callback<void(std::string)> OnDeleteRequested;
};

class RoomGiftSelectScrollItemController : public ScrollItemBase<RoomGiftSelectScrollDataContext> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const RoomGiftSelectScrollDataContext& row) override;

 private:
  ELEMENT(Image, _rawImage);
  ELEMENT(Text, _nameText);
  ELEMENT(Text, _createDateText);
  ELEMENT(Button, _selectButton);
  ELEMENT(Button, _deleteButton);
};

}  // namespace Zorvan
