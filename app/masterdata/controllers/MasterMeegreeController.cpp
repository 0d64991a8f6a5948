#include "app/masterdata/controllers/MasterMeegreeController.h"

namespace Zorvan {

Rows<const MasterMeegree*> MasterMeegreeController::GetOpeningRecords() const {
  return Data().Where([now = ServerDateTime::Now()](const MasterMeegree* meegree) {
    return MasterMeegreeExtensions::OpenTerm(*meegree).IsOpen(now);
  });
}

}  // namespace Zorvan
