/*
 * Writes a day of the stream history as a row and opens its dialog from the detail button. The
 * texts belong to the data and not to the row, so LiverHistoricalRecordDialog shows the same
 * wording at its head.
 */
#include "app/live/history/LiverHistoricalScrollItem.h"

#include "app/core/MainSystem.h"
#include "app/live/LiveTexts.h"
#include "app/live/history/LiverHistoricalRecordDialog.h"
#include "app/live/history/StreamTimes.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

std::string LiverHistoricalScrollDataBase::DayText() const {
  const DateTime day = HistoryData.Date;
  return std::to_string(day.Month()) + "/" + std::to_string(day.Day()) + " (" +
         DateTimeExtensions::GetWeekTextEn(day) + ")";
}

std::string LiverHistoricalScrollDataBase::TotalTimeText() const {
  // The result holds colour tags, so it goes through SetText, here as in the dialog.
  return "<color=#9991B9>" + Texts::TotalDeliveryTimeText() + "</color> <color=#0B282C>" +
         StreamTimes::Length(HistoryData.TotalStreamSeconds) + "</color>";
}

void LiverHistoricalScrollItem::OnCreate() {
  LocalizedText::Show(_detailButtonText, Texts::DetailText);
  _detailButton->AddClickSeEvent(Se::Ok);
  // Added once; the row is looked up at the tap, so it is the one shown then. A tap does nothing
  // while the item has no row or a dialog is already open.
  _detailButton->OnClick.AddListener([this] {
    if (Row() && !MainSystem::Instance()->Dialog->IsOpenDialog()) {
      LiverHistoricalRecordDialog::Open({.data = *Row()});
    }
  });
}

void LiverHistoricalScrollItem::OnUpdateItemData(const LiverHistoricalScrollDataBase& data) {
  _dayText->SetText(data.DayText());
  _liveTimeText->SetText(data.TotalTimeText());
}

}  // namespace Zorvan
