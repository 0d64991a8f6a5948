#include "engine/realtime/transport/ReadingTime.h"

#include <time.h>

#include <algorithm>

namespace Zorvan {

namespace {

using namespace std::chrono_literals;

// So much time in each span is for reading, before peers have to share it.
constexpr auto Span = 50ms;
constexpr std::chrono::nanoseconds TimeForAll = 10ms;

// Nobody pays for what other programs take.
std::chrono::nanoseconds TimeOfThread() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

}  // namespace

bool ReadingTime::Begin(std::size_t peer) {
  if (Clock::now() >= _nextCount) {
    std::ranges::fill(_spent, 0ns);
    _addresses.clear();
    _sum = 0ns;
    _nextCount = Clock::now() + Span;
  }
  Address& address = _addresses[_host.peers[peer].address.host];
  if (_spent[peer] == 0ns) ++address.Peers;
  const std::chrono::nanoseconds part = TimeForAll / _addresses.size();
  if (_sum > TimeForAll && address.Spent > part && _spent[peer] > part / std::max(1, address.Peers))
    return false;
  _current = peer;
  _begun = TimeOfThread();
  return true;
}

void ReadingTime::End() {
  if (!_current) return;
  const std::chrono::nanoseconds spent = TimeOfThread() - _begun;
  _spent[*_current] += spent;
  _addresses[_host.peers[*_current].address.host].Spent += spent;
  _sum += spent;
  _current.reset();
}

}  // namespace Zorvan
