#include "app/world/move/forum/EventManageFloorSelectEditView.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"

namespace Zorvan {

Task<> EventManageFloorSelectEditView::InitAsync(CancelToken) {
  LocalizedText::Show(_titleText, Texts::ChooseFloorText);
  _eventManageFloorEdit->Initialize(
      masterData().Area->Data().Where(&MasterArea::Type, EnumAreaType::FORUM).ToList());
  // LATER(live): each area of its SelectFloorSubject opens the EventManageMonthEditView.
  co_return;
}

}  // namespace Zorvan
