/*
 * Sorts frames by an unfolded sequence number and decides in each turn what is heard at _next. Put
 * fills the map, Next empties it, and the distance from _next to _newest is the present delay.
 * Nothing locks here, so the caller must keep Put and Next apart.
 */
#include "engine/voice/JitterBuffer.h"

#include "engine/voice/VoiceInfo.h"

namespace Zorvan {

namespace {

constexpr int LeastReserve = 2;
constexpr int MostReserve = 12;
constexpr std::size_t MostFrames = 25;
// Longer than this without a frame, and the speaker has stopped.
constexpr int MostStarvedTurns = 8;
constexpr int CalmTurnsToShrink = 2 * VoiceInfo::FramesPerSecond;

}  // namespace

void JitterBuffer::Put(std::uint8_t sequence, std::string sound) {
  if (!_isPlaying && _frames.empty()) _newest = sequence;
  // The signed 8-bit difference carries the count over the wrap: after 254, sequence 1 differs by
  // 3 and becomes 257.
  const std::int64_t number = _newest + static_cast<std::int8_t>(sequence - _newest);
  _newest = std::max(_newest, number);
  if (_isPlaying && number < _next) {
    _wasLate = true;
    return;
  }
  _frames[number] = std::move(sound);
  if (_frames.size() <= MostFrames) return;
  // Nobody has listened for a while; who begins again wants to hear the present.
  _frames.erase(_frames.begin());
  _isPlaying = false;
}

JitterBuffer::Turn JitterBuffer::Next() {
  if (!_isPlaying && !TryStart()) return {};
  if (_frames.empty()) {
    _calmTurns = 0;
    // _next stays where it is, so the missing frame is still in time if it comes before the eighth
    // empty turn.
    _isPlaying = ++_starvedTurns < MostStarvedTurns;
    return {Turn::Kind::Conceal};
  }
  _starvedTurns = 0;
  // This turn leaves _next alone, which puts one more frame of delay between arrival and playing.
  if (std::exchange(_wasLate, false) && _newest - _next < MostReserve) {
    _calmTurns = 0;
    _reserve = std::min(_reserve + 1, MostReserve);
    return {Turn::Kind::Conceal};
  }
  ShrinkIfCalm();
  if (auto frame = _frames.extract(_next++)) {
    ++_played;
    return {Turn::Kind::Frame, std::move(frame.mapped())};
  }
  ++_lost;
  // _next has already moved on. The frame found is copied, not taken, because its own turn is
  // still to come.
  const auto following = _frames.find(_next);
  if (following == _frames.end()) return {Turn::Kind::Conceal};
  return {Turn::Kind::Recover, following->second};
}

bool JitterBuffer::TryStart() {
  if (_frames.empty() || ++_waitedTurns < _reserve) return false;
  // With _newest 10 and a reserve of 2, frames 7 to 10 stay.
  _frames.erase(_frames.begin(), _frames.lower_bound(_newest - _reserve - 1));
  _next = _frames.begin()->first;
  _waitedTurns = _starvedTurns = _calmTurns = 0;
  _wasLate = false;
  return _isPlaying = true;
}

void JitterBuffer::ShrinkIfCalm() {
  const std::int64_t ahead = _newest - _next;
  _calmTurns = ahead >= LeastReserve ? _calmTurns + 1 : 0;
  // What a stall has piled up goes at once.
  const bool isFarBehind = ahead > MostReserve;
  if (!isFarBehind && _calmTurns < CalmTurnsToShrink) return;
  // With _newest 120, _next 100 and a reserve of 4, playing jumps to 116; when merely calm, it
  // skips one frame.
  _next = isFarBehind ? _newest - _reserve : _next + 1;
  _frames.erase(_frames.begin(), _frames.lower_bound(_next));
  _reserve = std::max(_reserve - 1, LeastReserve);
  _calmTurns = 0;
}

}  // namespace Zorvan
