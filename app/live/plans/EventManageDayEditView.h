#pragma once

#include "app/live/plans/EventManageSelectEdit.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// The events of a forum on one day.
class EventManageDayEditView : public UIViewBase {
 public:
  struct Params {
    EventForumEditScrollData Day;
  };

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  Task<> OpenAsync(std::string eventId);

  EventForumEditScrollData _day;

  ELEMENT(EventManageSelectEdit, _eventManageSelectEdit);
};

}  // namespace Zorvan
