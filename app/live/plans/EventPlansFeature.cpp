/*
 * Registers three ways into the event screens: a side menu page for event management, a shared
 * screen that opens the month view of an area, and one that opens the announcement dialog. Those
 * who ask for a shared screen need only its parameter type, not the view behind it.
 */
#include "app/live/plans/EventPlansFeature.h"

#include "app/core/MainSystem.h"
#include "app/live/plans/EventManageMonthEditView.h"
#include "app/live/plans/LandingEventDialog.h"
#include "app/live/plans/SideMenuEventManagementView.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/ui/sidemenu/SideMenuManagementView.h"
#include "app/ui/views/ViewManager.h"

namespace Zorvan {

namespace {

Task<> OpenEventManagementAsync() {
  co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<SideMenuEventManagementView>();
}

Task<> OpenCalendarAsync(ForumCalendarParam param) {
  co_await MainSystem::Instance()->ViewManager->ChangeViewAsync<EventManageMonthEditView>(
      {param.AreaId});
}

Task<> AnnounceAsync(LandingEventsParam param) {
  LandingEventDialog::Open({param.FromButton, std::move(param.List)});
  // Nothing is awaited, so the task doesn't wait for the dialog to close.
  co_return;
}

}  // namespace

void AddEventPlansFeature() {
  SideMenuManagementView::AddPage(SideMenuManagementView::Page::Event, OpenEventManagementAsync);
  SharedScreen<ForumCalendarParam>::Provide(OpenCalendarAsync);
  SharedScreen<LandingEventsParam>::Provide(AnnounceAsync);
}

}  // namespace Zorvan
