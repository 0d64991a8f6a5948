#pragma once

#include <vector>

#include "engine/assets/Element.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// A month, of which one day is picked. Weeks begin on Sunday.
class EventManageCalendar : public Component {
 public:
  // The picked day at the time of day that was last set.
  DateTime SelectDate() const { return _selectDate; }
  // Shows the month of the date, with its day picked.
  void SetCalendar(DateTime selectDateTime);

 protected:
  void OnCreate() override;

 private:
  void AddWeekday(int weekday);
  void AddDay();
  void Decide(Button& day, DateTime date);

  std::vector<Ref<Button>> _dayButtons;
  Ref<Button> _picked;
  DateTime _selectDate;

  ELEMENT(SceneObject, _weekdays);
  ELEMENT(SceneObject, _days);
};

}  // namespace Zorvan
