/*
 * Turns a requested orientation into a posted report, and tells OnTurn of actual changes.
 */
#include "engine/device/DeviceScreen.h"

namespace Zorvan {

void DeviceScreen::RequestOrientation(ScreenOrientation orientation) {
  _requested = orientation;
  if (!FollowsRequests || orientation == ScreenOrientation::AutoRotation) return;
  _post([this, orientation] {
    // A later request may have overtaken this one.
    if (_requested == orientation) Report(orientation);
  });
}

void DeviceScreen::Report(ScreenOrientation orientation) {
  if (orientation == _reported) return;
  // Stored before OnTurn runs, so that a handler reading Orientation() gets the new value.
  _reported = orientation;
  if (OnTurn) OnTurn(orientation);
}

}  // namespace Zorvan
