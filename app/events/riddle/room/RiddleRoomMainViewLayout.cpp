/*
 * Arranges the buttons and controls of a riddle room for the way the screen is held and for the
 * close-up.
 */
#include "app/events/riddle/room/RiddleRoomMainViewLayout.h"

namespace Zorvan {

void RiddleRoomMainViewLayout::UpdateLayout(bool isPovMode, bool hasHelpBtn) {
  _isPovMode = isPovMode;
  _hasHelpBtn = hasHelpBtn;
  _buttonGridLayoutGroup->StartCorner =
      _isLandscape ? GridCorner::LowerLeft : GridCorner::UpperLeft;
  // Only landscape with a help button gives 2; portrait with one still gives 1.
  _buttonGridLayoutGroup->ConstraintCount = _isLandscape && hasHelpBtn ? 2 : 1;
  (_isLandscape ? _landscapePos : _portraitPos)->Set(isPovMode);
}

void RiddleRoomMainViewLayout::OnScreenRotated(bool isLandscape) {
  _isLandscape = isLandscape;
  UpdateLayout(_isPovMode, _hasHelpBtn);
}

}  // namespace Zorvan
