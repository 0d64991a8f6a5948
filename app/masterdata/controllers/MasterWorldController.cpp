/*
 * Derives a world's asset label from its name and fetches the areas and open maps that belong to
 * it.
 */
#include "app/masterdata/controllers/MasterWorldController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterWorldMapController.h"

namespace Zorvan {

std::string MasterWorldExtensions::GetLabel(const MasterWorld* world) {
  std::string label = world ? world->Name.Str() : std::string();
  for (char& letter : label) {
    // Shifts only the ASCII capitals, so "City" becomes "city". Digits, spaces and the bytes of
    // other characters stay as they are, whatever the locale.
    if (letter >= 'A' && letter <= 'Z') letter += 'a' - 'A';
  }
  return label;
}

Rows<const MasterArea*> MasterWorldExtensions::GetAreas(const MasterWorld& world) {
  return MasterDataManager::Current().Area->GetRecordsByWorldId(world.Id);
}

Rows<const MasterWorldMap*> MasterWorldExtensions::GetWorldMaps(const MasterWorld& world) {
  return MasterDataManager::Current().WorldMap->GetRecordsByWorldIdWhereIsOpen(world.Id);
}

}  // namespace Zorvan
