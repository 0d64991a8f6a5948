/*
 * Lets 17 markers hear the same singing, each taking it as 25 ms later than the one before, up to
 * 400, and answers from the one that found most sung right.
 */
#include "engine/karaoke/SingingScore.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

constexpr int32_t DelayStep = 25, LongestDelay = 400;

}  // namespace

SingingScore::SingingScore(const List<SongNote>& notes)
    : _delayed(LongestDelay / DelayStep + 1, SingingMarks(notes)) {}

void SingingScore::Hear(int32_t at, float hertz, int key) {
  const bool isSung = hertz > 0;
  // The key comes off again, as the notes are written without it: 440 Hz at key 2 is 67.
  const float pitch = isSung ? 69 + 12 * std::log2(hertz / 440) - static_cast<float>(key) : 0;
  for (SingingMarks& marks : _delayed) {
    marks.Hear(at, pitch, isSung);
    at -= DelayStep;
  }
}

int32_t SingingScore::Delay() const {
  return static_cast<int32_t>(&Best() - _delayed.data()) * DelayStep;
}

const SingingMarks& SingingScore::Best() const {
  return *std::ranges::max_element(_delayed, {}, &SingingMarks::Right);
}

}  // namespace Zorvan
