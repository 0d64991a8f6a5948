/*
 * Declares the tile of the emote list: the base class supplies the row, and the tile fills its
 * elements from it and reports taps.
 */
#pragma once

#include "app/emote/panel/EmoteScrollData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class EmoteScrollItem : public ScrollItemBase<EmoteScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const EmoteScrollData& data) override;

 private:
  void OnClickButton();

  ELEMENT(Button, _button);
  ELEMENT(Image, _icon);
  ELEMENT(SceneObject, _newIcon);
  ELEMENT(SceneObject, _groupIcon);
  // Holds the count of what is left, and is hidden when the count is below 1.
  ELEMENT(SceneObject, _valueObject);
  ELEMENT(Text, _valueText);
  ELEMENT(Text, _emoteName);
};

}  // namespace Zorvan
