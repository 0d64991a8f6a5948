#pragma once

#include "app/ui/views/UIViewBase.h"
#include "app/world/move/forum/EventManageFloorEdit.h"

namespace Zorvan {

// Where the management of forum events begins: every forum floor, open or not.
class EventManageFloorSelectEditView : public UIViewBase {
 protected:
  Task<> InitAsync(CancelToken token);

 private:
  ELEMENT(Text, _titleText);
  ELEMENT(EventManageFloorEdit, _eventManageFloorEdit);
};

}  // namespace Zorvan
