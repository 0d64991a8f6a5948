/*
 * Defines the row data of the reward list and the element that draws it. A row carries only the
 * item's id, and the rest is looked up when it is drawn.
 */
#pragma once

#include "app/ui/lists/PlainList.h"
#include "engine/assets/Element.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct RiddleRoomRewardRow {
  std::int32_t MasterItemId = 0;

  bool operator==(const RiddleRoomRewardRow&) const = default;
};

// A thing that a solved riddle brings.
class RiddleRoomRewardItem : public ScrollItemBase<RiddleRoomRewardRow> {
 private:
  void OnUpdateItemData(const RiddleRoomRewardRow& row) override;

  ELEMENT(Image, _icon);
  ELEMENT(SceneObject, _emoteIconImage);
  ELEMENT(SceneObject, _groupEmoteIcon);
  ELEMENT(SceneObject, _bgmIcon);
  ELEMENT(Text, _itemName);
  ELEMENT(Text, _typeName);
};

}  // namespace Zorvan
