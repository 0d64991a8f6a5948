/*
 * Lists the events of one day and opens the one that is tapped. The day is kept in _day, so that
 * the same list can be fetched again when an event doesn't open.
 */
#include "app/live/plans/EventManageDayEditView.h"

#include "app/live/plans/SideMenuEventView.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

Task<> EventManageDayEditView::InitAsync(const Params& params, CancelToken) {
  _day = params.Day;
  _eventManageSelectEdit->SetDayEventAsync(_day).Forget();
  _eventManageSelectEdit->SelectSubject().Subscribe(
      this, [this](const EventForumEditScrollData& event) { OpenAsync(event.eventId).Forget(); });
  co_return;
}

// One that can't be opened may have been deleted by somebody else.
Task<> EventManageDayEditView::OpenAsync(std::string eventId) {
  const CancelToken life = LifeToken();
  try {
    co_await viewManager().ChangeViewAsync<SideMenuEventView>({eventId});
    co_return;
  } catch (const Canceled&) {
    // If this view itself has ended, the cancellation goes on from here; otherwise only the
    // opening failed, and the list is loaded anew.
    life.ThrowIfCanceled();
  }
  co_await _eventManageSelectEdit->SetDayEventAsync(_day);
}

}  // namespace Zorvan
