/*
 * Selects the open pages of one tutorial type, leaving out the page that is reached only from
 * others.
 */
#include "app/masterdata/controllers/MasterTutorialTipController.h"

namespace Zorvan {

namespace {

// Reached only from other pages.
constexpr int32_t UnlistedTipId = 100000;

}  // namespace

// The unlisted page is dropped even when its type and term match. No sort is applied here.
Rows<const MasterTutorialTip*> MasterTutorialTipController::GetOpeningRecordsByTutorialType(
    int32_t type) const {
  return Data()
      .Where(&MasterTutorialTip::TutorialType, type)
      .Where([](const MasterTutorialTip* tip) { return tip->Id != UnlistedTipId; })
      .Where(OpenTermExtension::WhenOpen);
}

}  // namespace Zorvan
