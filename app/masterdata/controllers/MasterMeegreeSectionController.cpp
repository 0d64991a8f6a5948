#include "app/masterdata/controllers/MasterMeegreeSectionController.h"

namespace Zorvan {

const MasterMeegreeSection* MasterMeegreeSectionController::TryGetRecord(int32_t meegreeId,
                                                                         int32_t seq) const {
  return GetRecordsByMeegreeId(meegreeId).FirstOrNone(&MasterMeegreeSection::Seq, seq);
}

const MasterMeegreeSection* MasterMeegreeSectionController::TryGetRecordByItemId(
    int32_t itemId) const {
  return Data().FirstOrNone(&MasterMeegreeSection::TicketMasterItemId, itemId);
}

const MasterMeegreeSection*
MasterMeegreeSectionController::FirstOrDefaultOpeningRecordsByMeegreeId(int32_t meegreeId) const {
  return GetRecordsByMeegreeId(meegreeId).FirstOrNone([](const MasterMeegreeSection* section) {
    return MasterMeegreeSectionExtensions::OpenTerm(*section).IsOpen();
  });
}

}  // namespace Zorvan
