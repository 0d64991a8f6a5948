#pragma once

#include "app/live/plans/EventManageCalendar.h"
#include "app/live/plans/EventManageTimeSelect.h"
#include "engine/core/Stream.h"

namespace Zorvan {

// A calendar for the day and wheels for the time.
class EventManageDateEdit : public Component {
 public:
  // What was decided on, to the minute.
  Subject<DateTime> SelectDateTimeSubject;

  void Initialize(DateTime dateTime);
  // Counted from the month that it began with.
  void SelectToMonth(bool isNext);

 protected:
  void OnCreate() override;

 private:
  void ShowMonth();
  void Decide();

  DateTime _dateTime;
  int _dateIndex = 0;

  ELEMENT(Button, _leftButton);
  ELEMENT(Text, _monthText);
  ELEMENT(Button, _rightButton);
  ELEMENT(EventManageCalendar, _eventCalendar);
  ELEMENT(EventManageTimeSelect, _eventTimeSelect);
  ELEMENT(Button, _decideButton);
};

}  // namespace Zorvan
