/*
 * Shows one shop of the list as a banner with a state picture, and passes a tap on to the row's
 * own OnSelect with the row's Id.
 */
#include "app/economy/unused/ShopTopMenuScrollItem.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ShopTopMenuScrollItem::OnCreate() {
  // Row() is read at the tap, not captured here, because the item can be given other data after it
  // is created.
  _bannerButton->AddClickWithAnimation([this] { Row()->OnSelect(Row()->Id); }, Se::Ok);
}

void ShopTopMenuScrollItem::OnUpdateItemData(const ShopTopMenuScrollData& data) {
  _periodText->SetText("9999/99/99 99:99まで");
  SetStateImage(data.State);
}

void ShopTopMenuScrollItem::SetStateImage(ShopTopMenuScrollData::EState state) {
  using State = ShopTopMenuScrollData::EState;
  _stateImage->SetActive(state != State::None);
  // The old picture is cleared as well as hidden, so a reused item does not keep the one of its
  // former row.
  if (state == State::None) return PictureSlot::Clear(_stateImage);
  PictureSlot::Show(_stateImage, PictureSource::Asset(state == State::Sold ? "Shop/sold-out@2x.png"
                                                                          : "Shop/applied@2x.png"));
}

}  // namespace Zorvan
