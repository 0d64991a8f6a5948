/*
 * Joins a calendar and a time picker into one choice of date and time. The arrows move the month,
 * and Decide publishes the result through SelectDateTimeSubject or refuses the hour.
 */
#include "app/live/plans/EventManageDateEdit.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void EventManageDateEdit::OnCreate() {
  _leftButton->AddClickWithAnimation([this] { SelectToMonth(false); }, Se::Select);
  _rightButton->AddClickWithAnimation([this] { SelectToMonth(true); }, Se::Select);
  LocalizedText::Show(_decideButton->Label(), Texts::DecisionText);
  _decideButton->AddClickWithAnimation([this] { Decide(); }, Se::Ok);
}

void EventManageDateEdit::Initialize(DateTime dateTime) {
  _dateTime = dateTime;
  _dateIndex = 0;
  ShowMonth();
  _eventTimeSelect->Initialize(dateTime);
}

void EventManageDateEdit::SelectToMonth(bool isNext) {
  _dateIndex += isNext ? 1 : -1;
  ShowMonth();
}

void EventManageDateEdit::ShowMonth() {
  // Counted from the first date, not from the month on show. If the 31st is shortened in a shorter
  // month, the next longer one still gets its 31st. A change of month also replaces the day picked
  // before.
  const DateTime shown = _dateTime.AddMonths(_dateIndex);
  _monthText->SetText(Texts::EventMonthText({shown}));
  _eventCalendar->SetCalendar(shown);
}

void EventManageDateEdit::Decide() {
  const int hour = _eventTimeSelect->Hour();
  // Hours from 24 on are refused with a message, and nothing is published.
  if (hour < 24) {
    // Date() drops the time that the calendar carries along; 21:30 is then added as 1290 minutes.
    SelectDateTimeSubject.Publish(
        _eventCalendar->SelectDate().Date().AddMinutes(hour * 60 + _eventTimeSelect->Minute()));
  } else {
    OkCancelDialog::Open(
        {.Message = Texts::EventInvalidTimeText(), .OKButtonText = Texts::CloseText()});
  }
}

}  // namespace Zorvan
