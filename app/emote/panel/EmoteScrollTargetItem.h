/*
 * Draws a row for somebody an emote can be aimed at. A tap hands the row's data to the callback
 * stored inside that data, so whoever fills the list decides what a choice does.
 */
#pragma once

#include <optional>

#include "app/emote/panel/EmoteScrollTargetData.h"
#include "app/ui/lists/ScrollItemBase.h"
#include "app/ui/sound/Se.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class EmoteScrollTargetItem : public ScrollItemBase<EmoteScrollTargetData> {
 protected:
  void OnCreate() override {
    _button->AddClickSeEvent(Se::Ok);
    _button->OnClick.AddListener([this] {
      // The row is looked up at the tap; without data the tap does nothing.
      if (const std::optional<EmoteScrollTargetData> row = Row()) row->OnSelected(*row);
    });
  }
  void OnUpdateItemData(const EmoteScrollTargetData& data) override {
    _targetName->SetPlainText(data.AvatarName);
    if (data.IconSprite) _icon->SetSprite(data.IconSprite);
  }

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _icon);
  ELEMENT(Text, _targetName);
};

}  // namespace Zorvan
