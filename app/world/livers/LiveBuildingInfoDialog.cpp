/*
 * Shows a building's floors with their performers and takes the player to a chosen floor or
 * outside. Both portal entries lead to one load, which asks for the streaming performers and then
 * for all rooms, groups the rooms into floors and opens the dialog. Initialize fills the texts,
 * the count of rooms in use and the list; from then on a click on a row or on the exit button
 * decides where to go.
 */
#include "app/world/livers/LiveBuildingInfoDialog.h"

#include <algorithm>
#include <map>

#include "app/api/facade/NetworkClientArea.h"
#include "app/api/facade/NetworkClientLiver.h"
#include "app/masterdata/controllers/MasterAreaPortalController.h"
#include "app/masterdata/controllers/MasterBuildingController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/world/WorldTexts.h"
#include "app/world/building/BuildingAreaExtensions.h"
#include "app/world/building/BuildingAreaTransitionUtil.h"
#include "app/world/livers/LiverSessionManager.h"
#include "app/world/portals/building/BuildingFloorPortalData.h"
#include "app/world/portals/building/BuildingPortalData.h"
#include "app/world/warp/WarpParamsBuilder.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Holds.h"

namespace Zorvan {

namespace {

constexpr std::int32_t AllFloors = 0;

// A load that was begun and has not ended.
const AppStatic<Holds> InOpen;

// A floor without a lobby can't be entered.
std::vector<BuildingFloorData> FloorsOf(const List<BuildingRoomData>& rooms) {
  // Grouped by floor number whatever the order of the answer; the map also yields the floors in
  // rising order.
  std::map<std::int32_t, std::vector<BuildingRoomData>> byFloor;
  for (const BuildingRoomData& room : rooms)
    byFloor[room.BuildingArea->FloorNumber].push_back(room);
  std::vector<BuildingFloorData> floors;
  for (const auto& [number, onFloor] : byFloor) {
    // OnSelectFloor uses entranceFloorRoom without testing it, so a floor that lacks one must not
    // get into the list.
    if (BuildingFloorData floor(onFloor); floor.entranceFloorRoom) floors.push_back(floor);
  }
  return floors;
}

}  // namespace

Task<> LiveBuildingInfoDialog::OpenAsyncBuildingPortal(const BuildingPortalData& buildingPortal,
                                                       CancelToken token) {
  // The player is on none of the floors, and Outside as the selection also hides the exit button.
  return LoadAndOpenAsync(buildingPortal.MasterBuilding->Id, Outside, token);
}

Task<> LiveBuildingInfoDialog::OpenAsyncBuildingFloorPortal(
    const BuildingFloorPortalData& floorPortal, CancelToken token) {
  const BuildingArea& here = floorPortal.buildingArea();
  return LoadAndOpenAsync(here.MasterBuildingId, here.FloorNumber, token);
}

Task<> LiveBuildingInfoDialog::LoadAndOpenAsync(std::int32_t buildingId, std::int32_t selectedFloor,
                                                CancelToken token) {
  // The hold covers the time of loading and Contains the time the dialog is shown, so a second
  // request during either does nothing.
  if (InOpen->IsAny() || dialogManager().Contains<LiveBuildingInfoDialog>()) co_return;
  // Kept in a local, so it ends with the coroutine however that ends, and the next opening isn't
  // blocked.
  const auto opening = InOpen->Take();
  // ShowFloors reads the sessions without waiting, so they are requested before the dialog opens.
  co_await NetworkClientLiver::Current().RequestLiverListWhereIsStreamingAll(token);
  const BuildingRoomListResponse answer =
      co_await NetworkClientArea::Current().RequestBuildingRoomListAsync(
          {.MasterBuildingId = buildingId, .FloorNumber = AllFloors}, RequestLevel::Silent, token);
  // Asked again, as another one may have been opened during the two waits.
  if (dialogManager().Contains<LiveBuildingInfoDialog>()) co_return;
  Open({.SelectedFloor = selectedFloor, .FloorDatas = FloorsOf(answer.Rooms)});
}

void LiveBuildingInfoDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_selectTheFloorYouWantToMoveToText, Texts::SelectTheFloorYouWantToMoveToText);
  LocalizedText::Show(_exitButton->Label(), Texts::GoOutsideText);
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _exitButton->SetActive(argument.SelectedFloor != Outside);
  _exitButton->AddClickWithAnimation({this, &LiveBuildingInfoDialog::OnExitButtonClick});
  _closeButton->AddClickWithAnimation([this] { Close(); });
  ShowRoomsInUse(argument.FloorDatas);
  ShowFloors(argument);
}

void LiveBuildingInfoDialog::ShowRoomsInUse(const std::vector<BuildingFloorData>& floors) {
  // Counts rooms, not performers: two in use on floor 1 and one on floor 3 give 3. Floors that
  // FloorsOf dropped are not in the count.
  std::size_t count = 0;
  for (const BuildingFloorData& floor : floors)
    count += std::ranges::count_if(floor.streamRooms, BuildingRoomDataExtensions::IsUsingLiveRoom);
  _usingRoomsCountText->SetText(Texts::LabelAndValueText({Texts::NumberOfRoomsInUseText(), count}));
}

void LiveBuildingInfoDialog::ShowFloors(const Argument& argument) {
  const LiverSessionManager& livers = LiverSessionManager::Current();
  std::vector<BuildingFloorItemData> rows;
  for (const BuildingFloorData& floor : argument.FloorDatas) {
    rows.push_back({floor, livers.GetSessionsByBuildingAreaIds(floor.GetContainedMasterAreaIds()),
                    floor.floorNo() == argument.SelectedFloor});
  }
  // Highest floor on top, as in the building: 1, 2, 3 become 3, 2, 1.
  std::ranges::stable_sort(rows, std::greater(), [](const BuildingFloorItemData& row) {
    return row.BuildingFloorData.floorNo();
  });
  auto& items = _buildingFloorScrollRect->Items;
  items.Template = "Floors/Floor";
  items.OnClickRow.AddListener(
      [this](const BuildingFloorItemData& row) { OnSelectFloor(row.BuildingFloorData); });
  // Comes last, when the template and the click listener are in place for the rows.
  _buildingFloorScrollRect->Refill(std::move(rows));
}

void LiveBuildingInfoDialog::OnSelectFloor(const BuildingFloorData& floorData) {
  const MasterAreaPortal* wayOut = floorData.exitAreaPortal();
  // Only a portal that exists and isn't open stops the move; a floor without one can be entered.
  // When stopped, the guide stays open for another choice.
  if (wayOut && !MasterAreaPortalExtensions::IsOpenArea(*wayOut))
    return OkCancelDialog::ShowAreaClosedDialog(false);
  Close();
  BuildingAreaTransitionUtil::ToBuildingAreaAsync(*floorData.entranceFloorRoom->BuildingArea)
      .Forget();
}

void LiveBuildingInfoDialog::OnExitButtonClick() {
  const auto& rows = _buildingFloorScrollRect->Rows();
  // Any row would do, since the rooms were requested for a single building. With no rows the
  // building is unknown, and the button merely closes the dialog.
  const MasterBuilding* building = rows.empty() ? nullptr : rows[0].BuildingFloorData.building();
  Close();
  if (!building) return;
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(
      building->EntranceAreaId, MasterBuildingExtensions::ExitSpawnPoint(*building));
  // If no warp can be built, the player stays where they are with the dialog closed.
  if (warp) warp->Go();
}

}  // namespace Zorvan
