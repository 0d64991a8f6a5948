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
    _sum = 0ns;
    _nextCount = Clock::now() + Span;
  }
  const auto peers = std::max<std::size_t>(1, _host.connectedPeers);
  if (_sum > TimeForAll && _spent[peer] > TimeForAll / peers) return false;
  _current = peer;
  _begun = TimeOfThread();
  return true;
}

void ReadingTime::End() {
  if (!_current) return;
  const std::chrono::nanoseconds spent = TimeOfThread() - _begun;
  _spent[*_current] += spent;
  _sum += spent;
  _current.reset();
}

}  // namespace Zorvan
