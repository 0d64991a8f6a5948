/*
 * Reads chord names into semitones and tells which pitches fit a chord. ReadChord lets ReadRoot
 * take the letter and its sign, looks up the rest as far as a slash in a table, and then moves
 * root, bass and key by the same shift. Pitches are compared by their remainder over 12, so
 * octaves don't matter.
 */
#include "studio/songs/Chord.h"

#include <algorithm>
#include <map>
#include <stdexcept>

namespace Zorvan::Studio::Band {

bool Chord::Has(int pitch) const {
  return std::ranges::any_of(Tones, [&](int tone) { return (Root + tone) % 12 == pitch % 12; });
}

bool Chord::Bears(int pitch) const {
  constexpr bool isWhite[] = {true,  false, true, false, true,  true,
                              false, true,  false, true, false, true};
  // In the key of C with a C major chord, D passes, but F does not, as E lies right below it.
  return Has(pitch) || (isWhite[(pitch - Key + 24) % 12] && !Has(pitch - 1) && !Has(pitch + 1));
}

int StepsTo(char letter) {
  constexpr int steps[] = {9, 11, 0, 2, 4, 5, 7};
  return steps[letter - 'A'];
}

int ReadRoot(const std::string& text, std::size_t& at) {
  if (at >= text.size() || text[at] < 'A' || text[at] > 'G') {
    throw std::runtime_error("no such chord: " + text);
  }
  int root = StepsTo(text[at++]);
  if (at < text.size() && text[at] == '#') ++root, ++at;
  if (at < text.size() && text[at] == 'b') --root, ++at;
  // The 12 keeps Cb at 11 instead of -1; B# comes round to 0.
  return (root + 12) % 12;
}

Chord ReadChord(const std::string& text, int shift) {
  static const std::map<std::string, std::vector<int>> kinds = {
      {"", {0, 4, 7}},           {"m", {0, 3, 7}},
      {"7", {0, 4, 7, 10}},      {"maj7", {0, 4, 7, 11}},
      {"m7", {0, 3, 7, 10}},     {"m7b5", {0, 3, 6, 10}},
      {"6", {0, 4, 7, 9}},       {"m6", {0, 3, 7, 9}},
      {"9", {0, 4, 7, 10, 14}},  {"maj9", {0, 4, 7, 11, 14}},
      {"m9", {0, 3, 7, 10, 14}}, {"add9", {0, 4, 7, 14}},
      {"69", {0, 4, 7, 9, 14}},  {"sus", {0, 5, 7}},
      {"7sus", {0, 5, 7, 10}},   {"sus2", {0, 2, 7}},
      {"dim", {0, 3, 6, 9}},     {"aug", {0, 4, 8}},
      {"5", {0, 7, 12}},         {"mmaj7", {0, 3, 7, 11}}};
  std::size_t at = 0;
  Chord chord;
  chord.Root = chord.Bass = ReadRoot(text, at);
  const std::size_t slash = std::min(text.find('/'), text.size());
  const auto kind = kinds.find(text.substr(at, slash - at));
  if (kind == kinds.end()) throw std::runtime_error("no such chord: " + text);
  if (slash < text.size()) chord.Bass = ReadRoot(text, at = slash + 1);
  // The 24 keeps the remainder from falling below 0 for shifts down to -24. "F#m7/C#" moved by 2
  // ends with root 8, bass 3 and key 2.
  chord.Root = (chord.Root + shift + 24) % 12;
  chord.Bass = (chord.Bass + shift + 24) % 12;
  chord.Key = (shift + 24) % 12;
  chord.Tones = kind->second;
  return chord;
}

}  // namespace Zorvan::Studio::Band
