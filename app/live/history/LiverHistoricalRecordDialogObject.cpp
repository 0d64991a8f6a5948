/*
 * Turns one stream record into three finished texts and puts them into a row. The captions are the
 * same for every stream, so they are set once on creation and left alone by updates.
 */
#include "app/live/history/LiverHistoricalRecordDialogObject.h"

#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/live/LiveTexts.h"
#include "app/live/history/StreamTimes.h"
#include "app/text/LocalizedText.h"

namespace Zorvan {

// The length comes from StreamSeconds and is not worked out from start and end, so it need not
// equal the span beside it.
LiverHistoricalDialogScrollDataBase::LiverHistoricalDialogScrollDataBase(
    const LiverStreamHistoryData& stream)
    : liveTimeText(StreamTimes::Span(stream.StreamStartAt, stream.StreamEndAt)),
      liveNametext(stream.PortalText),
      liveTotalTimeText(StreamTimes::Length(stream.StreamSeconds)) {}

void LiverHistoricalRecordDialogObject::OnCreate() {
  LocalizedText::Show(_liveNameTagText, Texts::DeliveryNameText);
  LocalizedText::Show(_liveTimeTagText, Texts::DeliveryText);
  LocalizedText::Show(_totalTimeTagText, Texts::TimeText);
}

void LiverHistoricalRecordDialogObject::OnUpdateItemData(
    const LiverHistoricalDialogScrollDataBase& data) {
  _liveTitleText->SetPlainText(data.liveNametext);
  _liveTimeText->SetText(data.liveTimeText);
  _liveTotalTimeText->SetText(data.liveTotalTimeText);
}

}  // namespace Zorvan
