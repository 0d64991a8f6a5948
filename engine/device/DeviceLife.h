#pragma once

#include <functional>

namespace Zorvan {

// The app's way to the background and back. Whoever runs the app sets the two notices; every
// bridge that covers the app (browser, share sheet, tray) goes through here.
class DeviceLife {
 public:
  std::function<void(bool isPaused)> OnPause;
  std::function<void(bool hasFocus)> OnFocus;

  bool IsInBackground() const { return _isInBackground; }

  // A desktop's window can be put away while its app goes on.
  bool IsOutOfSight() const { return _isOutOfSight || _isInBackground; }
  void SetOutOfSight(bool isOutOfSight) { _isOutOfSight = isOutOfSight; }

  void Leave() {
    if (_isInBackground) return;
    _isInBackground = true;
    if (OnFocus) OnFocus(false);
    if (OnPause) OnPause(true);
  }

  void Return() {
    if (!_isInBackground) return;
    _isInBackground = false;
    if (OnPause) OnPause(false);
    if (OnFocus) OnFocus(true);
  }

 private:
  bool _isInBackground = false;
  bool _isOutOfSight = false;
};

}  // namespace Zorvan
