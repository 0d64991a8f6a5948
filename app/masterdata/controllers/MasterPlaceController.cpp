#include "app/masterdata/controllers/MasterPlaceController.h"

namespace Zorvan {

Rows<const MasterPlace*> MasterPlaceExtensions::Periods(const Rows<const MasterPlace*>& source,
                                                        DateTime time) {
  return source
      .Where([time](const MasterPlace* place) {
        const DateTime closeDate = place->CloseDate.value_or(DateTime::MinValue());
        return place->OpenDate < time && (closeDate == DateTime::MinValue() || closeDate > time);
      })
      .OrderBy(&MasterPlace::DatePriority);
}

}  // namespace Zorvan
