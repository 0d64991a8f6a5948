#include "engine/karaoke/SingingMarks.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "engine/karaoke/SingerPitch.h"

namespace Zorvan {

namespace {

constexpr int32_t LongNote = 700;

// 1 up to `good`, 0 from `bad` on.
float Rating(float error, float good, float bad) {
  return std::clamp((bad - error) / (bad - good), 0.f, 1.f);
}

// Most people are up to half a semitone beside the note, and hear it as right.
float InTune(float beside) {
  return Rating(std::abs(beside), 0.3f, 1.2f);
}

}  // namespace

SingingMarks::SingingMarks(const List<SongNote>& notes) {
  for (const SongNote& note : notes)
    _notes.push_back({note.At, note.At + note.Length, static_cast<float>(note.Pitch)});
}

void SingingMarks::Hear(int32_t at, float pitch, bool isSung) {
  for (; _next < _notes.size() && _notes[_next].End <= at; ++_next) {
    Judge(_notes[_next]);
    _moments.clear();
  }
  if (_next == _notes.size() || at < _notes[_next].At) return;
  const float beside = std::remainder(pitch - _notes[_next].Pitch, 12.f);
  _moments.push_back({at, beside, isSung});
  _sung.Add(isSung, 1);
  if (isSung) _right += InTune(beside);
}

float SingingMarks::Points() const {
  float reached = 0, possible = 0;
  const auto add = [&](const Mark& mark, float share) {
    if (mark.Possible == 0) return;
    reached += share * std::min(1.f, mark.Reached / mark.Possible);
    possible += share;
  };
  add(_tune, 62);
  add(_timing, 14);
  add(_steady, 12);
  add(_held, 8);
  add(_vibrato, 4);
  return possible > 0 ? 100 * reached / possible : 0;
}

void SingingMarks::Judge(const Note& note) {
  const float weight = static_cast<float>(note.End - note.At), middle = Middle();
  // Who is further away does not sing this melody, however beautifully.
  const float melody = Rating(std::abs(middle), 1.25f, 2);
  _tune.Add(InTune(middle) * Fullness(note, middle), weight);
  _timing.Add(melody * Timing(note, middle), weight);
  JudgeCourse(note, middle, weight, melody);
  if (weight >= LongNote) _held.Add(melody * Held(note, middle), weight);
}

// How much of the note has its pitch. The way from the last one takes its time, and consonants have
// none.
float SingingMarks::Fullness(const Note& note, float middle) const {
  const int32_t from = note.At + std::min(80, (note.End - note.At) / 3);
  float hit = 0, sung = 0, all = 0;
  for (const Moment& moment : _moments) {
    if (moment.At < from) continue;
    ++all;
    if (!moment.IsSung) continue;
    ++sung;
    hit += std::abs(moment.Beside - middle) < 0.6f;
  }
  if (sung == 0) return 0;
  return std::min(1.f, hit / sung / 0.75f) * std::min(1.f, sung / all / 0.5f);
}

// The pitch that the singer gave the note; far away if there was none.
float SingingMarks::Middle() {
  _sorted.clear();
  for (const Moment& moment : _moments)
    if (moment.IsSung) _sorted.push_back(moment.Beside);
  if (_sorted.empty()) return 6;
  const auto middle = _sorted.begin() + _sorted.size() / 2;
  std::ranges::nth_element(_sorted, middle);
  return *middle;
}

// How late the note is reached, and how early it is left for another.
float SingingMarks::Timing(const Note& note, float middle) const {
  const auto isThere = [&](const Moment& moment) {
    return moment.IsSung && std::abs(moment.Beside - middle) < 0.7f;
  };
  const auto first = std::ranges::find_if(_moments, isThere);
  if (first == _moments.end()) return 0;
  int32_t elsewhere = 0;
  for (auto moment = _moments.rbegin(); moment != _moments.rend() && !isThere(*moment); ++moment)
    if (moment->IsSung) elsewhere = note.End - moment->At;
  return Rating(static_cast<float>(first->At - note.At + elsewhere), 80, 230);
}

float SingingMarks::Held(const Note& note, float middle) const {
  const auto last = std::find_if(_moments.rbegin(), _moments.rend(), [&](const Moment& moment) {
    return moment.IsSung && std::abs(moment.Beside - middle) < 1;
  });
  if (last == _moments.rend()) return 0;
  return Rating(static_cast<float>(note.End - last->At) / (note.End - note.At), 0.25f, 0.6f);
}

// The pitch's slow course should be level; what swings around it, once the note stands, is vibrato.
void SingingMarks::JudgeCourse(const Note& note, float middle, float weight, float melody) {
  constexpr int around = SingerPitch::PerSecond / 12, settling = SingerPitch::PerSecond / 10;
  if (weight < 350) return;
  const int count = static_cast<int>(_moments.size());
  float wandering = 0, width = 0, last = 0;
  int level = 0, standing = 0, turns = 0;
  for (int i = settling + around; i + around < count; ++i) {
    const std::span cycle = std::span(_moments).subspan(i - around, 2 * around + 1);
    // A consonant, or the music where the singer pauses.
    if (std::ranges::any_of(cycle, [&](const Moment& moment) {
          return !moment.IsSung || std::abs(moment.Beside - middle) > 2;
        }))
      continue;
    float course = 0;
    for (const Moment& moment : cycle) course += moment.Beside / cycle.size();
    ++level;
    wandering += std::abs(course - middle);
    if (i < count / 2) continue;
    const float beside = _moments[i].Beside - course;
    ++standing;
    width += beside * beside;
    turns += beside * last < 0;
    last = beside;
  }
  if (level) _steady.Add(melody * Rating(wandering / level, 0.2f, 0.7f), weight);
  if (weight < LongNote) return;
  const float rate = standing ? 0.5f * turns * SingerPitch::PerSecond / standing : 0;
  const bool swings = rate > 3.5f && rate < 9 && std::sqrt(width / standing) > 0.08f;
  // Half of the long notes may stay plain.
  _vibrato.Add(swings ? 2 * melody : 0, weight);
}

}  // namespace Zorvan
