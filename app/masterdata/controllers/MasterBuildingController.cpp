/*
 * Answers what is open, which setting applies and where a building stands, by joining its row to
 * other tables. Opening times come from the span group, settings from the setting group, and the
 * world is reached through the entrance area. Most of this goes through the current
 * MasterDataManager, which must have those tables loaded. Only the question about live sessions
 * leaves master data and asks the running MainSystem.
 */
#include "app/masterdata/controllers/MasterBuildingController.h"

#include "app/core/MainSystem.h"
#include "app/core/util/StringExtensions.h"
#include "app/core/util/TransformPoint.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterBuildingOpenSpanController.h"
#include "app/masterdata/controllers/MasterBuildingSettingController.h"
#include "app/world/livers/LiverSessionManager.h"

namespace Zorvan {

Rows<const MasterBuilding*> MasterBuildingController::GetRecordsWhereIsOpen() const {
  // Builds an agenda for each building tested, so every check costs a lookup in the span table.
  return Data().Where([](const MasterBuilding* building) {
    return MasterBuildingExtensions::Agenda(*building).IsOpen();
  });
}

Agenda MasterBuildingExtensions::Agenda(const MasterBuilding& building) {
  // The namespace is needed, since inside this method plain Agenda names the method itself.
  return Zorvan::Agenda(
      MasterDataManager::Current()
          .BuildingOpenSpan->GetRecordsByGroup(building.BuildingOpenSpanGroupId)
          .Select([](const auto* span) { return MasterBuildingOpenSpanExtensions::Course(*span); })
          .ToList());
}

const MasterBuildingSetting* MasterBuildingExtensions::GetBuildingSetting(
    const MasterBuilding& building) {
  const auto group = MasterDataManager::Current().BuildingSetting->GetRecordsByGroupId(
      building.BuildingSettingGroupId);
  const auto type = &MasterBuildingSetting::SettingType;
  // Only a limited setting is tested for its term. With one DEFAULT and one LIMITED_TIME row, the
  // limited row is returned while it is open and the default one before and after. Without either
  // the result is null.
  const MasterBuildingSetting* limited = group.Where(type, EnumBuildingSettingType::LIMITED_TIME)
                                             .FirstOrNone(OpenTermExtension::WhenOpen);
  return limited ? limited : group.FirstOrNone(type, EnumBuildingSettingType::DEFAULT);
}

const MasterArea* MasterBuildingExtensions::GetEntranceArea(const MasterBuilding& building) {
  return MasterDataManager::Current().Area->GetRecordById(building.EntranceAreaId);
}

const MasterWorld* MasterBuildingExtensions::GetWorld(const MasterBuilding& building) {
  const MasterArea* area = GetEntranceArea(building);
  // An entrance area that cannot be found gives no world, so callers must expect null.
  return area ? MasterAreaExtensions::GetWorld(*area) : nullptr;
}

bool MasterBuildingExtensions::HasOnStreamSession(const MasterBuilding& building) {
  // The answer can change from one call to the next, and MainSystem must exist by then.
  return MainSystem::Instance()->LiverSessionManager->IsOnStreamByMasterBuildingId(building.Id);
}

Vector3 MasterBuildingExtensions::PortalWorldPosition(const MasterBuilding& building) {
  // The columns hold thousandths, so 1500 stands for 1.5.
  return Placement::FromThousandths(building.EntrancePortalX, building.EntrancePortalY,
                                    building.EntrancePortalZ);
}

Quaternion MasterBuildingExtensions::PortalWorldRotation(const MasterBuilding& building) {
  // The angles go to Turn as the table has them, in the order X, Y, Z.
  return Placement::Turn(building.EntrancePortalRotationX, building.EntrancePortalRotationY,
                         building.EntrancePortalRotationZ);
}

Vector3 MasterBuildingExtensions::ExitSpawnPointWorldPosition(const MasterBuilding& building) {
  // Uses the same scale as the portal, but its own columns, so the two places can be set apart.
  return Placement::FromThousandths(building.ExitSpawnPointX, building.ExitSpawnPointY,
                                    building.ExitSpawnPointZ);
}

Quaternion MasterBuildingExtensions::ExitSpawnPointWorldRotation(const MasterBuilding& building) {
  return Placement::Turn(building.ExitSpawnPointRotationX, building.ExitSpawnPointRotationY,
                         building.ExitSpawnPointRotationZ);
}

TransformPoint MasterBuildingExtensions::ExitSpawnPoint(const MasterBuilding& building) {
  // Position first, then rotation, as the fields of TransformPoint are filled in order.
  return {ExitSpawnPointWorldPosition(building), ExitSpawnPointWorldRotation(building)};
}

// Makes a one-line description; null gives an empty text, so callers need not check first.
std::string MasterBuildingExtensions::ToShortText(const MasterBuilding* building) {
  if (!building) return {};
  const String& name = LocalizedName(*building);
  return StringExtensions::Format(
      "Building id:{0} name:{1} {2} position:{3}",
      {building->Id,
       name.IsAbsent() ? "-" : StringExtensions::ReplaceRegex(name, "\r\n|\r|\n", " "),
       MasterAreaExtensions::ToPlaceText(GetEntranceArea(*building)),
       Placement::ToText(PortalWorldPosition(*building))});
}

}  // namespace Zorvan
