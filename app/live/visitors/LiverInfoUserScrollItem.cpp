/*
 * Fills one row of the visitor list with a name, a picture and a block of text that LastVisitLine
 * begins. A tap on the button goes to the callback that the row's data carries.
 */
#include "app/live/visitors/LiverInfoUserScrollItem.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

std::string LiverInfoUserScrollData::LastVisitLine() const {
  // MinValue stands for no visit and shows as a dash instead of a date.
  const bool isNone = LastVisit == DateTime::MinValue();
  return Texts::LastVisitText() + (isNone ? " - " : LastVisit.Format("yyyy/MM/dd HH:mm:ss")) + "\n";
}

void LiverInfoUserScrollItem::OnCreate() {
  LocalizedText::Show(_detailButtonText, Texts::DetailText);
  _buttonLog->AddClickSeEvent(Se::Ok);
  _buttonLog->OnClick.AddListener([this] {
    // The row is asked for at the tap, not when the listener is added, so the button follows the
    // data of that moment. Without a row nothing happens.
    if (Row()) Row()->OnClicked(*Row());
  });
}

void LiverInfoUserScrollItem::OnUpdateItemData(const LiverInfoUserScrollData& data) {
  _textName->SetPlainText(data.Name);
  _textInfo->SetText(data.LastVisitLine() + Texts::NumberOfVisitsText() +
                     std::to_string(data.VisitCount) + Texts::CounterText() + "\n" +
                     Texts::GiftTotalText({data.El}));
  PictureSlot::Show(_imageIcon, PictureSource::Character(data.CharacterId));
}

}  // namespace Zorvan
