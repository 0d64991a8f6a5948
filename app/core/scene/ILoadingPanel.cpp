/*
 * Gives panels a default preparation that finishes at once and ignores its arguments.
 */
#include "app/core/scene/ILoadingPanel.h"

namespace Zorvan {

Task<> ILoadingPanel::SetExclusiveLoading(Box<MasterExclusiveLoading> record, bool isPortrait) {
  co_return;
}

}  // namespace Zorvan
