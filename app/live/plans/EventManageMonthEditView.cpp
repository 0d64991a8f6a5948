/*
 * Lists the days of a month on which one area has events, and opens the day view for the one that
 * is tapped.
 */
#include "app/live/plans/EventManageMonthEditView.h"

#include "app/live/plans/EventManageDayEditView.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> EventManageMonthEditView::InitAsync(const Params& params, CancelToken) {
  _eventManageSelectEdit->SelectSubject().Subscribe(this, [](const EventForumEditScrollData& day) {
    viewManager().ChangeViewAsync<EventManageDayEditView>({day}).Forget();
  });
  const MasterArea* area = MasterDataManager::Current().Area->GetRecordById(params.AreaId);
  // An area id without a master record leaves the list unfilled, and no error is raised.
  if (area) _eventManageSelectEdit->Initialize(*area);
  co_return;
}

}  // namespace Zorvan
