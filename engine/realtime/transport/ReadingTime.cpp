#include "engine/realtime/transport/ReadingTime.h"

#include <time.h>

#include <algorithm>

namespace Zorvan {

namespace {

using namespace std::chrono_literals;

// So much time in each span is for reading, before peers have to share it.
constexpr auto Span = 50ms;
constexpr std::chrono::nanoseconds TimeForAll = 10ms;
// Whoever needs no more than this leaves the rest to the others.
constexpr std::chrono::nanoseconds LittleTime = 200us;
// ENet answers only later, with a datagram of its own.
constexpr std::chrono::nanoseconds TimeToAnswer = 5us;

// Nobody pays for what other programs take.
std::chrono::nanoseconds TimeOfThread() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

}  // namespace

bool ReadingTime::Begin(std::size_t peer, bool isToBeAnswered) {
  BeginSpan();
  Address& address = AddressOf(peer);
  if (_spent[peer] == 0ns) ++address.Peers;
  const std::chrono::nanoseconds part = TimeForAll / std::max(1, _busyAddresses);
  if (_sum > TimeForAll && address.Spent > part && _spent[peer] > part / std::max(1, address.Peers))
    return false;
  LetPay(peer, isToBeAnswered ? TimeToAnswer : 0ns);
  return true;
}

void ReadingTime::Resume(std::size_t peer) {
  LetPay(peer, 0ns);
}

void ReadingTime::End() {
  if (!_current) return;
  const std::chrono::nanoseconds spent = TimeOfThread() - _begun;
  Address& address = AddressOf(*_current);
  _busyAddresses += address.Spent <= LittleTime && address.Spent + spent > LittleTime;
  address.Spent += spent;
  _spent[*_current] += spent;
  _sum += spent;
  _current.reset();
}

void ReadingTime::BeginSpan() {
  if (Clock::now() < _nextCount) return;
  std::ranges::fill(_spent, 0ns);
  _addresses.clear();
  _busyAddresses = 0;
  _sum = 0ns;
  _nextCount = Clock::now() + Span;
}

void ReadingTime::LetPay(std::size_t peer, std::chrono::nanoseconds inAdvance) {
  _current = peer;
  _begun = TimeOfThread() - inAdvance;
}

}  // namespace Zorvan
