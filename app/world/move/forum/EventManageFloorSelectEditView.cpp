/*
 * Shows the areas of the forum type as tiles and opens the calendar screen for the one that is
 * tapped.
 */
#include "app/world/move/forum/EventManageFloorSelectEditView.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/text/LocalizedText.h"
#include "app/ui/screens/SharedScreens.h"
#include "app/world/WorldTexts.h"

namespace Zorvan {

Task<> EventManageFloorSelectEditView::InitAsync(CancelToken) {
  LocalizedText::Show(_titleText, Texts::ChooseFloorText);
  _eventManageFloorEdit->Initialize(MasterDataManager::Current()
                                        .Area->Data()
                                        .Where(&MasterArea::Type, EnumAreaType::FORUM)
                                        .ToList());
  _eventManageFloorEdit->SelectFloorSubject.Subscribe(this, [](const MasterArea* area) {
    // Only the id is passed on, so the screen does not depend on the pointer from the grid.
    SharedScreen<ForumCalendarParam>::Open({area->Id});
  });
  // Nothing is awaited here; this statement is what makes the function a coroutine.
  co_return;
}

}  // namespace Zorvan
