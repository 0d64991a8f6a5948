/*
 * Declares a row of the gift list together with its data: the gift, its new mark and the callback
 * that a tap calls.
 */
#pragma once

#include "app/ui/lists/ScrollItemBase.h"
#include "app/user/holdings/GiftDetail.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

struct LiverGiftScrollData {
  // The type is written with its namespace because the member has the same name.
  Zorvan::GiftDetail GiftDetail;
  bool IsNew = false;
  Callback<void(const Zorvan::GiftDetail&)> OnSelected;

  // Two rows are equal only if the gift, the mark and the callback all are.
  bool operator==(const LiverGiftScrollData&) const = default;
};

// A gift that the performer can answer.
class LiverGiftScrollItem : public ScrollItemBase<LiverGiftScrollData> {
 protected:
  void OnCreate() override;
  void OnUpdateItemData(const LiverGiftScrollData& data) override;

 private:
  ELEMENT(Button, _button);
  ELEMENT(Image, _iconImage);
  ELEMENT(Text, _nameText);
  ELEMENT(SceneObject, _nftMark);
  ELEMENT(SceneObject, _badgeIcon);
};

}  // namespace Zorvan
