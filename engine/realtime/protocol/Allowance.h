#pragma once

#include <algorithm>
#include <cstddef>

namespace Zorvan {

// So much a second, of which a store can be saved up.
class Allowance {
 public:
  constexpr Allowance(double perSecond, double store)
      : _perSecond(perSecond), _store(store), _left(store) {}

  void Refill(double seconds) { _left = std::min(_store, _left + seconds * _perSecond); }
  bool TryTake(std::size_t amount) {
    if (_left < static_cast<double>(amount)) return false;
    Take(amount);
    return true;
  }
  // Also what is not there yet: the next ones wait for it.
  void Take(std::size_t amount) { _left -= static_cast<double>(amount); }
  bool IsFull() const { return _left >= _store; }
  // Below zero for whoever has taken what was not there yet.
  double Left() const { return _left; }

 private:
  double _perSecond, _store, _left;
};

}  // namespace Zorvan
