#pragma once

namespace Zorvan {

// A least time between two taps that count, for all screens together:
//   if (!RepeatButtonTapGuard::CanTapNowAndUpdateLastTapAt()) return;
class RepeatButtonTapGuard {
 public:
  static RepeatButtonTapGuard& Current();
  static bool CanTapNowAndUpdateLastTapAt();

  // In real seconds since the app started.
  double LastButtonTapAt = 0;
  double GuardInterval = 0.1;

  bool CanTapNow() const;
  void UpdateLastTapAt();
};

}  // namespace Zorvan
