/*
 * Shows one person in the list and reports a press on either button, together with that person's
 * data, through the row's callback. What a choice leads to is left to whoever supplied the
 * callback.
 */
#include "app/economy/itembox/PresentUserScrollItem.h"

#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void PresentUserScrollItem::OnCreate() {
  LocalizedText::Show(_profileButton->Label(), Texts::ProfileText);
  LocalizedText::Show(_presentButton->Label(), Texts::GiveText);
  // Handlers are attached once, while the data of the row can change afterwards. Row() is
  // therefore read at the press, which gives the person shown at that moment.
  _profileButton->AddClickWithAnimation(
      [this] { Row()->OnSelected(Row()->UserData, PresentUserChoice::Profile); }, Se::Ok);
  _presentButton->AddClickWithAnimation(
      [this] { Row()->OnSelected(Row()->UserData, PresentUserChoice::Present); }, Se::Ok);
}

void PresentUserScrollItem::OnUpdateItemData(const PresentUserScrollData& data) {
  PictureSlot::Show(_icon, PictureSource::UserIcon(data.UserData.UserThumbnailAddress));
  _name->SetPlainText(data.UserData.UserName);
}

}  // namespace Zorvan
