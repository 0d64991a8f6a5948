#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterMeegreeSectionController : public MasterController<MasterMeegreeSection> {
 public:
  using MasterController::MasterController;

  const MasterMeegreeSection* TryGetRecord(int32_t meegreeId, int32_t seq) const;
  // The section that an item is the ticket of.
  const MasterMeegreeSection* TryGetRecordByItemId(int32_t itemId) const;
  Rows<const MasterMeegreeSection*> GetRecordsByMeegreeId(int32_t meegreeId) const {
    return Data().Where(&MasterMeegreeSection::MeegreeId, meegreeId);
  }
  const MasterMeegreeSection* FirstOrDefaultOpeningRecordsByMeegreeId(int32_t meegreeId) const;
};

struct MasterMeegreeSectionExtensions {
  static Term OpenTerm(const MasterMeegreeSection& section) {
    return {section.BeginsAt, section.EndsAt};
  }
  // Users see the section ahead of its beginning.
  static Term VisualOpenTerm(const MasterMeegreeSection& section) {
    return {section.VisualBeginsAt, section.EndsAt};
  }
};

}  // namespace Zorvan
