/*
 * Pairs a room style with what to do when it is chosen, and declares the list item that shows the
 * pair. The item holds no state of its own beyond its elements and reads the rest from its row.
 */
#pragma once

#include <memory>

#include "app/room/data/LiveAreaStyleItemData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct LiveAreaStyleRow {
  std::shared_ptr<LiveAreaStyleItemData> Style;
  // Receives the same shared style that the row holds, so the receiver may keep it after the row
  // is gone.
  Callback<void(std::shared_ptr<LiveAreaStyleItemData>)> OnSelect;
};

// A style of room. It can be chosen while one of its places is free.
class LiveAreaStyleItemController : public ScrollItemBase<LiveAreaStyleRow> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const LiveAreaStyleRow& row) override;

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _iconImage);
  ELEMENT(Text, _text);
  ELEMENT(SceneObject, _shopLabel);
  ELEMENT(Text, _shopLabelText);
  ELEMENT(SceneObject, _rouletteLabel);
  ELEMENT(Text, _rouletteLabelText);
  ELEMENT(SceneObject, _noEmptyRoomObj);
  ELEMENT(Text, _noEmptyRoomText);
};

}  // namespace Zorvan
