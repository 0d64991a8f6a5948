#pragma once

#include "app/live/plans/PagingScrollViewController.h"
#include "engine/assets/Element.h"
#include "engine/time/DateTime.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// A digit on its wheel, with buttons that turn it.
class TimeViewContent : public Component {
 public:
  static TimeViewContent* Create(SceneObject* parent, std::string name, int digit, int maxCount);
  // The one that it shows, or that it is on its way to.
  int Digit() const { return _wheel->CurrentIndex(); }

 protected:
  void OnCreate() override;

 private:
  ELEMENT(Button, _downButton);
  ELEMENT(PagingScrollViewController, _wheel);
  ELEMENT(Button, _upButton);
};

// A time of day on four wheels. They can also show times that there are not, such as 25:30.
class EventManageTimeSelect : public Component {
 public:
  void Initialize(DateTime time);
  int Hour() const { return _hour1->Digit() * 10 + _hour2->Digit(); }
  int Minute() const { return _minute1->Digit() * 10 + _minute2->Digit(); }

 private:
  Ref<TimeViewContent> _hour1;
  Ref<TimeViewContent> _hour2;
  Ref<TimeViewContent> _minute1;
  Ref<TimeViewContent> _minute2;

  ELEMENT(SceneObject, _hours);
  ELEMENT(SceneObject, _minutes);
};

}  // namespace Zorvan
