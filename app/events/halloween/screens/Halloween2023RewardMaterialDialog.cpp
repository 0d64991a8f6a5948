/*
 * Fills a dialog with the picture, name and number of one item, all taken from the argument, so
 * that the caller has to look them up first.
 */
#include "app/events/halloween/screens/Halloween2023RewardMaterialDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void Halloween2023RewardMaterialDialog::Initialize(const Argument& argument) {
  _titleText->SetText(Texts::GetItemText());
  _itemName->SetText(argument.ItemName);
  // A total of 3 reads "X 3".
  _itemTotal->SetText("X " + std::to_string(argument.ItemTotal));
  if (argument.IconPath.empty()) {
    PictureSlot::Clear(_itemIcon);
  } else {
    PictureSlot::Show(_itemIcon, PictureSource::Asset(argument.IconPath));
  }
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
}

}  // namespace Zorvan
