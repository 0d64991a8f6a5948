#pragma once

#include "app/events/riddle/room/RiddleRoomRotateUIPosition.h"
#include "engine/assets/Element.h"
#include "engine/ui/GridLayoutGroup.h"

namespace Zorvan {

// Keeps the controls of a riddle room in reach, however the screen is held, and out of the picture
// of what one looks at.
class RiddleRoomMainViewLayout : public Component {
 public:
  void UpdateLayout(bool isPovMode, bool hasHelpBtn);
  void OnScreenRotated(bool isLandscape);

 private:
  ELEMENT(RiddleRoomRotateUIPosition, _landscapePos);
  ELEMENT(RiddleRoomRotateUIPosition, _portraitPos);
  ELEMENT(GridLayoutGroup, _buttonGridLayoutGroup);

  bool _isLandscape = false;
  bool _isPovMode = false;
  bool _hasHelpBtn = false;
};

}  // namespace Zorvan
