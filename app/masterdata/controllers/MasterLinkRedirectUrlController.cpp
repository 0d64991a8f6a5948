/*
 * Finds a redirect row by its exact key; null when none has it.
 */
#include "app/masterdata/controllers/MasterLinkRedirectUrlController.h"

namespace Zorvan {

const MasterLinkRedirectUrl* MasterLinkRedirectUrlController::TryGetRecordByKey(
    const String& key) const {
  return Data().FirstOrNone(&MasterLinkRedirectUrl::Key, key);
}

}  // namespace Zorvan
