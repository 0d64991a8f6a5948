/*
 * Turns short written scores into one recording. The constructor works out the tones of a chord
 * for each bar, and from their number the length of the track. Melody, Pattern and Drums then
 * split their text into words, count along in beats and hand their sounds to Play, which puts them
 * on the shared track.
 */
#include "studio/sounds/Tune.h"

#include <cmath>
#include <map>
#include <sstream>

namespace Zorvan::Studio {

namespace {

// Runs of spaces give no empty words, so the callers may look at a word's first letter unchecked.
std::vector<std::string> Words(std::string_view text) {
  std::istringstream stream{std::string(text)};
  std::vector<std::string> words;
  for (std::string word; stream >> word;) words.push_back(word);
  return words;
}

// In the octave 0, with its root between G below and F sharp.
std::vector<std::vector<float>> ChordsOf(std::string_view text) {
  static const std::map<std::string, std::vector<int>> kinds = {
      {"", {0, 4, 7, 12}},   {"m", {0, 3, 7, 12}}, {"7", {0, 4, 7, 10}}, {"m7", {0, 3, 7, 10}},
      {"M7", {0, 4, 7, 11}}, {"9", {0, 4, 7, 14}}, {"6", {0, 4, 7, 9}},  {"sus", {0, 5, 7, 12}}};
  std::vector<std::vector<float>> chords;
  for (const std::string& name : Words(text)) {
    // In a name of one letter, name[1] is the string's closing zero, so the read is valid and the
    // length 1.
    const std::size_t length = name[1] == '#' || name[1] == 'b' ? 2 : 1;
    float root = Hertz(name.substr(0, length) + "0");
    // A semitone is about 6 percent, so the 1.01 forgives rounding in F sharp, while G still goes
    // down an octave.
    if (root > Hertz("F#0") * 1.01f) root /= 2;
    auto& chord = chords.emplace_back();
    for (const int steps : kinds.at(name.substr(length)))
      chord.push_back(root * std::exp2(steps / 12.f));
  }
  return chords;
}

}  // namespace

// _track has to stay the last field, as its length comes from _beat and _chords: four chords of 4
// beats at 96 a minute take .625 * 4 * 4 = 10 seconds.
Tune::Tune(Dice& roll, float beatsPerMinute, int beatsPerBar, std::string_view chords,
           float secondsToFade)
    : _roll(roll),
      _beat(60 / beatsPerMinute),
      _beatsPerBar(beatsPerBar),
      _chords(ChordsOf(chords)),
      _track(secondsToFade > 0 ? Track::Once(_beat * beatsPerBar * _chords.size() + secondsToFade)
                               : Track::Loop(_beat * beatsPerBar * _chords.size())) {}

void Tune::Play(float beat, const Sound& sound, float level, float side) {
  _track.Add(beat * _beat + _roll(0, 0.012f), sound, level * _roll(0.85f, 1), side);
}

Tune& Tune::Melody(Instrument instrument, int firstBar, std::string_view notes, float level,
                   float side) {
  float beat = static_cast<float>(firstBar * _beatsPerBar);
  for (const std::string& word : Words(notes)) {
    if (word == "|") {
      // Comparing with 0 works because halves and quarters of a beat add up exactly in a float;
      // thirds would not.
      if (std::fmod(beat, _beatsPerBar) == 0) continue;
      throw std::logic_error("bar " + std::to_string(int(beat) / _beatsPerBar) + " is not full");
    }
    const std::size_t colon = word.find(':');
    const float beats = colon == word.npos ? 1 : std::stof(word.substr(colon + 1));
    if (word[0] != '-') {
      Play(beat, instrument(Hertz(word.substr(0, colon)), beats * _beat), level, side);
    }
    beat += beats;
  }
  return *this;
}

Tune& Tune::Pattern(Instrument instrument, int octave, std::string_view text, float level,
                    float side) {
  const std::vector<std::string> steps = Words(text);
  const float step = static_cast<float>(_beatsPerBar) / steps.size();
  for (std::size_t at = 0; at < _chords.size() * steps.size(); ++at) {
    const std::size_t i = at % steps.size();
    // Holds end with the bar at the latest: in "1 _ _ 3" the first tone lasts three steps.
    std::size_t end = i + 1;
    while (end < steps.size() && steps[end] == "_") ++end;
    const Chord& chord = _chords[at / steps.size()];
    for (std::size_t tone = 0; tone < 2 * chord.size(); ++tone) {
      const bool isStruck = steps[i] == "*" ? tone < chord.size() : steps[i][0] == char('1' + tone);
      if (!isStruck) continue;
      // With four tones in a chord, "6" is tone 5: the chord's second tone, 5 / 4 = 1 octave
      // higher.
      const float hertz = chord[tone % chord.size()] * std::exp2(octave + tone / chord.size());
      Play(at * step, instrument(hertz, (end - i) * step * _beat), level, side);
    }
  }
  return *this;
}

Tune& Tune::Drums(std::string_view text, float level) {
  const std::vector<std::string> steps = Words(text);
  const float step = static_cast<float>(_beatsPerBar) / steps.size();
  // `at` runs on through all bars, so Shaker and Clap get a new number at each step.
  for (int at = 0; at < std::ssize(_chords) * std::ssize(steps); ++at) {
    for (const char drum : steps[at % steps.size()]) {
      if (drum == 'k') Play(at * step, Kick(), level, 0);
      if (drum == 's') Play(at * step, Shaker(at), level * 0.3f, 0.4f);
      if (drum == 'c') Play(at * step, Clap(at), level * 0.4f, -0.2f);
    }
  }
  return *this;
}

}  // namespace Zorvan::Studio
