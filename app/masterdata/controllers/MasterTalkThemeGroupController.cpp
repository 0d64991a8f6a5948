/*
 * Picks the first row of a group that is open now, or none when the whole group is outside its
 * term.
 */
#include "app/masterdata/controllers/MasterTalkThemeGroupController.h"

#include "app/masterdata/OpenTermExtension.h"

namespace Zorvan {

const MasterTalkThemeGroup* MasterTalkThemeGroupController::GetRecordByGroupIdWhereOpen(
    int32_t groupId) const {
  return Data()
      .Where(&MasterTalkThemeGroup::GroupId, groupId)
      .FirstOrNone(OpenTermExtension::WhenOpen);
}

}  // namespace Zorvan
