#pragma once

#include "app/live/plans/EventManageSelectEdit.h"
#include "app/ui/views/UIViewBase.h"

namespace Zorvan {

// The days of a month on which a forum has events.
class EventManageMonthEditView : public UIViewBase {
 public:
  struct Params {
    std::int32_t AreaId = 0;
  };

 protected:
  Task<> InitAsync(const Params& params, CancelToken token);

 private:
  ELEMENT(EventManageSelectEdit, _eventManageSelectEdit);
};

}  // namespace Zorvan
