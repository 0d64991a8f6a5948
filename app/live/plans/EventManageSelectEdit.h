#pragma once

#include "app/live/plans/EventForumEditScroll.h"
#include "engine/ui/Button.h"

namespace Zorvan {

struct ForumEventDetail;
struct MasterArea;

// What is planned for a forum: the days of a month that have events, or the events of one day. All
// times are those of the city's clocks.
class EventManageSelectEdit : public Component {
 public:
  // The row that was tapped, with its day or its event.
  Stream<EventForumEditScrollData>& SelectSubject() { return _eventScroll->ItemSelectObservable(); }

  // Begins with the current month.
  void Initialize(const MasterArea& area);
  // Counted from the month that it began with.
  void SelectToMonth(bool isNext);
  Task<> SetMonthEventAsync(std::int32_t areaId, DateTime date);
  Task<> SetDayEventAsync(EventForumEditScrollData selectData);

 protected:
  void OnCreate() override;

 private:
  void ShowMonth();

  std::int32_t _areaId = 0;
  DateTime _today;
  int _dateIndex = 0;

  ELEMENT(Text, _titleText);
  ELEMENT(SceneObject, _dateParent);
  ELEMENT(Button, _leftButton);
  ELEMENT(Text, _dayText);
  ELEMENT(Button, _rightButton);
  ELEMENT(Text, _clockText);
  ELEMENT(SceneObject, _nonParent);
  ELEMENT(Text, _nonText);
  ELEMENT(EventForumEditScroll, _eventScroll);
};

}  // namespace Zorvan
