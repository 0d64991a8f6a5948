#pragma once

#include "app/ui/global/UprightHold.h"
#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/core/Task.h"
#include "engine/device/DeviceScreen.h"

namespace Zorvan {

// Turns the screen. How it lies is up to the first of these that wants it one way:
//   1. the place: some are made for one way only (SceneTransitionManager::LiesOneWay);
//   2. what is open in it: some screens are made for an upright one (TurnUprightAsync);
//   3. the user, who has turned it with the button (TurnAsync);
//   4. the window, by its shape; a phone stays as it lies.
// In a place it also turns back by itself, as soon as nothing is open any more. On the way to a
// place it waits: there the SceneTransitionManager turns the screen, by 1, 3 and 4 for that place
// (CheckOrientationChange). What the user has chosen holds in all places, until they make an upright
// window wide or a wide one upright. That turns the screen at once, except in a place of the first
// kind.
class ScreenTurner : public Component {
 public:
  static bool Lies();
  // Whether it would if it were up to 3 and 4 alone.
  static bool LiesForUser();
  // Whether the place is only seen on a screen that lies.
  static bool IsForcedToLie();

  // To the other way. It counts as the user's choice where neither the place nor what is open in it
  // wants it one way.
  Task<> TurnAsync();
  // The turn itself, of the device and the screen, whoever wants it.
  Task<> SwitchAsync();
  // Something upright opens; the screen stays so while somebody keeps the hold or anything is open.
  Task<UprightHold> TurnUprightAsync();
  bool IsTurning() const { return _isTurning; }

  // Changes when a turn has ended, also one that came from the window's shape.
  ObservableValue<ScreenOrientation> Orientation{ScreenOrientation::Portrait};

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  void FollowWindow();

  bool _isTurning = false;
};

}  // namespace Zorvan
