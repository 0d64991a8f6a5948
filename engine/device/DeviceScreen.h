#pragma once

#include <cstdint>
#include <functional>

#include "engine/device/DevicePost.h"

namespace Zorvan {

enum class ScreenOrientation : std::int32_t {
  Unknown = 0,
  Portrait = 1,
  PortraitUpsideDown = 2,
  LandscapeLeft = 3,
  LandscapeRight = 4,
  AutoRotation = 5,
};

// The requested orientation and the reported one are two values: the device turns in its own time.
class DeviceScreen {
 public:
  explicit DeviceScreen(DevicePost post) : _post(std::move(post)) {}
  virtual ~DeviceScreen() = default;

  virtual void RequestOrientation(ScreenOrientation orientation);
  ScreenOrientation RequestedOrientation() const { return _requested; }
  ScreenOrientation Orientation() const { return _reported; }

  // The device has turned.
  void Report(ScreenOrientation orientation);
  std::function<void(ScreenOrientation)> OnTurn;
  // Off: the device only turns through Report.
  bool FollowsRequests = true;

  virtual void ShowStatusBar(bool isShown) { _isStatusBarShown = isShown; }
  bool IsStatusBarShown() const { return _isStatusBarShown; }
  int StatusBarHeight = 0;

  // What the app shows stays clear of the system's navigation bar.
  void InsetNavigationBars() { _insetsNavigationBars = true; }
  bool InsetsNavigationBars() const { return _insetsNavigationBars; }

  virtual void SetFullScreen(bool isFullScreen) { _isFullScreen = isFullScreen; }
  bool IsFullScreen() const { return _isFullScreen; }

  // -1 never sleeps, -2 leaves it to the system.
  virtual void SetSleepTimeout(int seconds) { _sleepTimeout = seconds; }
  int SleepTimeout() const { return _sleepTimeout; }

 private:
  DevicePost _post;
  ScreenOrientation _requested = ScreenOrientation::Portrait;
  ScreenOrientation _reported = ScreenOrientation::Portrait;
  bool _isStatusBarShown = false;
  bool _isFullScreen = false;
  bool _insetsNavigationBars = false;
  int _sleepTimeout = -2;
};

}  // namespace Zorvan
