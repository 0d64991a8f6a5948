/*
 * Declares the tile view and the template elements it fills.
 */
#pragma once

#include "app/room/editor/lists/RoomCustomizeScrollItemDataContext.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// The view of a tile, for interiors, styles and fixtures alike.
class RoomCustomizeScrollItemController
    : public ScrollItemBase<std::shared_ptr<RoomCustomizeScrollItemDataContext>> {
 public:
  // Carries no data: the list's listener asks the tile for its row at the moment of the tap, so
  // one listener serves whatever row the tile shows. It fires even when the amount is 0.
  UiEvent<> OnTapped;

 protected:
  void OnCreate() override;
  void OnUpdateItemData(const Data& data) override;

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _thumbnail);
  ELEMENT(SceneObject, _amountRoot);
  ELEMENT(Text, _amountText);
  ELEMENT(SceneObject, _selectedMark);
  ELEMENT(SceneObject, _nftMark);
  ELEMENT(SceneObject, _badge);
};

}  // namespace Zorvan
