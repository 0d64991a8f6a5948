/*
 * Builds a menu of two rows, one leading to the form for a new event and the other to the choice
 * of a planned one.
 */
#include "app/live/plans/SideMenuEventManagementView.h"

#include "app/live/LiveTexts.h"
#include "app/live/plans/SideMenuEventView.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/ui/views/ViewManager.h"
#include "app/ui/widgets/MenuRow.h"
#include "app/world/move/forum/EventManageFloorSelectEditView.h"

namespace Zorvan {

Task<> SideMenuEventManagementView::InitAsync(CancelToken) {
  LocalizedText::Show(_titleText, Texts::EventManagementText);
  MenuRow::Create(_rows, "createButton", "plus", Texts::EventCreateText)
      ->AddClickWithAnimation([] { viewManager().ChangeViewAsync<SideMenuEventView>().Forget(); },
                              Se::Ok);
  MenuRow::Create(_rows, "editButton", "edit", Texts::EventEditText)
      ->AddClickWithAnimation(
          [] { viewManager().ChangeViewAsync<EventManageFloorSelectEditView>().Forget(); }, Se::Ok);
  // Nothing is awaited here, but without a co_return this would be no coroutine and there would be
  // no Task to return.
  co_return;
}

}  // namespace Zorvan
