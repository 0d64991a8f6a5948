/*
 * Finds the records needed to warp into a room of a meet-and-greet. The three public methods
 * differ only in the area column and in whether a section is wanted; Find does the work and gives
 * nothing as soon as one needed record is missing.
 */
#include "app/world/unused/DebugWarpUtils.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAreaController.h"
#include "app/masterdata/controllers/MasterMeegreeController.h"
#include "app/masterdata/controllers/MasterMeegreeSectionController.h"

namespace Zorvan {

namespace {

using WarpData = std::optional<DebugWarpUtils::MeegreeWarpData>;

WarpData Find(std::int32_t MasterMeegree::*areaColumn, std::int32_t meegreeId,
              std::optional<std::int64_t> sectionId) {
  const MasterDataManager& master = MasterDataManager::Current();
  const MasterMeegree* meegree = meegreeId == -1 ? master.Meegree->GetOpeningRecords().FirstOrNone()
                                                 : master.Meegree->GetRecordById(meegreeId);
  if (!meegree) return std::nullopt;

  const MasterMeegreeSection* section = nullptr;
  if (sectionId) {
    // An id is looked for only among this meet-and-greet's own sections, so one that belongs to
    // another finds nothing.
    section = *sectionId == -1
                  ? master.MeegreeSection->FirstOrDefaultOpeningRecordsByMeegreeId(meegree->Id)
                  : master.MeegreeSection->GetRecordsByMeegreeId(meegree->Id)
                        .FirstOrNone(&MasterMeegreeSection::Id, *sectionId);
    if (!section) return std::nullopt;
  }
  // The column picks the room: the same meet-and-greet can lead to different areas through AreaId,
  // GiftingAreaId and WaitingAreaId.
  const MasterArea* area = master.Area->GetRecordById(meegree->*areaColumn);
  const auto* point = area ? MasterAreaExtensions::GetSpawnPoints(*area).FirstOrNone() : nullptr;
  return point ? WarpData({area, point, meegree, section}) : std::nullopt;
}

}  // namespace

WarpData DebugWarpUtils::TryCreateMeegreeWarpData(std::int32_t meegreeId, std::int64_t sectionId) {
  return Find(&MasterMeegree::AreaId, meegreeId, sectionId);
}

WarpData DebugWarpUtils::TryCreateGiftingWarpData(std::int32_t meegreeId, std::int64_t sectionId) {
  return Find(&MasterMeegree::GiftingAreaId, meegreeId, sectionId);
}

WarpData DebugWarpUtils::TryCreateWaitingWarpData(std::int32_t meegreeId) {
  // nullopt is not -1: no section is looked up, and having none is no failure.
  return Find(&MasterMeegree::WaitingAreaId, meegreeId, std::nullopt);
}

}  // namespace Zorvan
