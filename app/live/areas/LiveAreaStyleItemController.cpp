/*
 * Fills a list item from its row's style and passes clicks on to the row's callback. Fixed labels
 * are set once on creation, while everything that depends on the style is set again with each row.
 */
#include "app/live/areas/LiveAreaStyleItemController.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void LiveAreaStyleItemController::OnCreate() {
  LocalizedText::Show(_noEmptyRoomText, Texts::NoEmptyRoomText);
  LocalizedText::Show(_rouletteLabelText, Texts::RouletteText);
  LocalizedText::Show(_shopLabelText, Texts::ShopText);
  _button->AddClickSeEvent(Se::Ok);
  // Asks for the row at the moment of the click, so the style reported is the one shown then.
  _button->OnClick.AddListener([this] { Row()->OnSelect(Row()->Style); });
}

void LiveAreaStyleItemController::OnUpdateItemData(const LiveAreaStyleRow& row) {
  const LiveAreaStyleItemData& style = *row.Style;
  _text->SetPlainText(style.Name);
  _shopLabel->SetActive(style.HasShop);
  _rouletteLabel->SetActive(style.HasRoulette);
  _noEmptyRoomObj->SetActive(!style.HasEmptyRoom);
  _button->SetInteractable(style.HasEmptyRoom);
  // The picture may be null, and the image is hidden until there is one.
  row.Style->Thumbnail.Subscribe(RowToken(), [this](const std::shared_ptr<Sprite>& picture) {
    _iconImage->SetActive(picture != nullptr);
    _iconImage->SetSprite(picture);
  });
}

}  // namespace Zorvan
