/*
 * Shows one tip in a list and passes a tap on to the callback in its data.
 */
#include "app/live/unused/PresentScrollItem.h"

#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void PresentScrollItem::OnCreate() {
  _button->AddClickSeEvent(Se::Ok);
  _button->OnClick.AddListener([this] {
    // Asked at the tap, as the item may have no row then.
    if (Row()) Row()->OnSelected(*Row());
  });
}

void PresentScrollItem::OnUpdateItemData(const PresentScrollData& data) {
  PictureSlot::Show(_icon, PictureSource::Asset(data.ThumbnailAddress));
  _itemName->SetPlainText(data.ItemName);
  _coinText->SetText(std::to_string(data.Cost));
}

}  // namespace Zorvan
