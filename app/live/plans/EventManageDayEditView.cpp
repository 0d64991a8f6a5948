#include "app/live/plans/EventManageDayEditView.h"

#include "app/live/plans/SideMenuEventView.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> EventManageDayEditView::InitAsync(const Params& params, CancelToken) {
  _eventManageSelectEdit->SetDayEventAsync(params.Day).Forget();
  _eventManageSelectEdit->SelectSubject().Subscribe(
      this, [](const EventForumEditScrollData& event) {
        viewManager().ChangeViewAsync<SideMenuEventView>({event.eventId}).Forget();
      });
  co_return;
}

}  // namespace Zorvan
