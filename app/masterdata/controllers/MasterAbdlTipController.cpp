/*
 * Narrows the table to the tips of one scene type, then to those whose term is open.
 */
#include "app/masterdata/controllers/MasterAbdlTipController.h"

namespace Zorvan {

Rows<const MasterAbdlTip*> MasterAbdlTipController::GetOpeningRecordsBySceneType(
    EnumAbdlTipsSceneType sceneType) const {
  return Data().Where(&MasterAbdlTip::SceneType, sceneType).Where(OpenTermExtension::WhenOpen);
}

}  // namespace Zorvan
