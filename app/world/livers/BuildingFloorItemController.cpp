/*
 * Fills a floor's row with its number and either its performers or a text that nobody is live.
 */
#include "app/world/livers/BuildingFloorItemController.h"

#include "app/text/LocalizedText.h"
#include "app/world/WorldTexts.h"

namespace Zorvan {

void BuildingFloorItemController::OnCreate() {
  _sessionsItems->Items.Template = "Floors/Performer";
  LocalizedText::Show(_noLiveLiverText, Texts::NoLiveLiverText);
  LocalizedText::Show(_currentlyLiveText, Texts::CurrentlyLiveText);
}

void BuildingFloorItemController::OnUpdateItemData(const BuildingFloorItemData& data) {
  _floorNoText->SetText(std::to_string(data.BuildingFloorData.floorNo()) + "F");
  // The floor the player is on gets the inactive frame.
  _activeFrame->SetActive(!data.Selected);
  _inactiveFrame->SetActive(data.Selected);
  // An empty list is passed on too, so no performers stay from earlier data.
  _sessionsItems->SetRows(data.LiverSessions);
  _duringLiveObj->SetActive(!data.LiverSessions.empty());
  _noLiveLiverText->SetActive(data.LiverSessions.empty());
}

}  // namespace Zorvan
