#pragma once

#include <algorithm>

namespace Zorvan {

// For how long somebody has had no body in a place. Who is seen pays it back as slowly: a body that
// comes for a moment begins nothing anew.
class UnseenTime {
 public:
  // By then a body is there, also on a slow line. Nobody counts further.
  static constexpr double Longest = 60;

  explicit UnseenTime(double now = 0, double before = 0) : _seconds(before), _countedAt(now) {}

  void Show(bool isSeen, double now) {
    _seconds = Count(now);
    _countedAt = now;
    _isSeen = isSeen;
  }
  // None while they are seen.
  double At(double now) const { return _isSeen ? 0 : Count(now); }

 private:
  double Count(double now) const {
    const double passed = now - _countedAt;
    return std::clamp(_seconds + (_isSeen ? -passed : passed), 0.0, Longest);
  }

  double _seconds, _countedAt;
  bool _isSeen = false;
};

}  // namespace Zorvan
