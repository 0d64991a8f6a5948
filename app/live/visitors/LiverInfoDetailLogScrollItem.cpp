/*
 * Turns a history entry into a line of the log, with its time, what happened and the amount.
 */
#include "app/live/visitors/LiverInfoDetailLogScrollItem.h"

#include "app/live/LiveTexts.h"
#include "app/masterdata/ServerDateTime.h"

namespace Zorvan {

// CreatedAt is in milliseconds and is converted once, here, not at each drawing.
LiverInfoDetailLogScrollData::LiverInfoDetailLogScrollData(LiverHistory history)
    : Date(ServerDateTime::UnixTimeMillisecondsToLocalDateTime(history.CreatedAt)),
      _liverHistory(std::move(history)) {}

void LiverInfoDetailLogScrollItem::OnUpdateItemData(const LiverInfoDetailLogScrollData& data) {
  const EnumUserInteractionType type = data.UserInteractionType();
  const bool isVisit = type == EnumUserInteractionType::VISITAREA ||
                       type == EnumUserInteractionType::VISITSTREAM;
  _textDate->SetText(data.Date.Format("yyyy/MM/dd HH:mm:ss"));
  _textName->SetPlainText(isVisit ? Texts::VisitedText() : data.Name());
  _textGift->SetText(std::to_string(data.El()) + Texts::ElText());
  // A visit has no amount to show, so the text written above is hidden.
  _textGift->SetActive(!isVisit);
}

}  // namespace Zorvan
