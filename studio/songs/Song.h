#pragma once

#include <map>
#include <string>
#include <vector>

#include "studio/songs/Chord.h"
#include "studio/songs/TempoMap.h"

namespace Zorvan::Studio::Band {

struct Note {
  double At, Beats;
  int Pitch;           // 60 is the middle C
  int Bend = 0;        // so many semitones below it begins
  bool Falls = false;  // away from its pitch at the end
  std::string Phones = {};
  double End() const { return At + Beats; }
};

// What the whole band does in a part: for each instrument a line of signs for each bar.
struct Style {
  float Level = 0;  // in dB
  std::map<std::string, std::vector<std::string>> Patterns;
};

struct Bar {
  double At;
  const Style* Playing;
  int Index;  // within its part
  bool IsLast;
};

// A stretch of a line of words, as it is painted; see SongPiece.
struct Piece {
  std::string Text;
  std::vector<std::string> Reading;
  std::vector<double> Marks;
};

struct Section {
  std::string Name;
  double At;
};

// A song as its text file has it, unrolled into bars. All times are in beats from the beginning.
class Song {
 public:
  // "title", "singer" and whatever else stands at its head.
  std::map<std::string, std::string> Head;
  std::string HeadOr(const std::string& word, const std::string& otherwise = "") const {
    const auto found = Head.find(word);
    return found == Head.end() ? otherwise : found->second;
  }
  // Of the recording, in LUFS.
  float Loudness() const { return std::stof(HeadOr("loudness", "-16")); }
  int Meter = 4;
  bool IsLoop = false;  // it goes on from the beginning
  TempoMap Tempo;
  std::map<std::string, float> Mix;  // instruments that are louder than usual, in dB

  std::vector<Section> Sections;
  std::vector<Bar> Bars;
  std::vector<Chord> Chords;
  std::vector<Note> Sung;
  std::map<std::string, std::vector<Note>> Led;  // by "lead" and "answer"
  std::vector<std::vector<Piece>> Lines;
  std::map<std::string, Style> Styles;

  double Beats() const { return Bars.back().At + Meter; }
  double Seconds(double beat) const { return Tempo.SecondsAt(beat); }
  const Bar& BarAt(double beat) const { return Bars[std::size_t((beat + 1e-6) / Meter)]; }
  const Chord& ChordAt(double beat) const;
  // The two voices of the choir below a sung note; none where it is silent.
  std::vector<int> ChoirBelow(const Note& note) const;
};

}  // namespace Zorvan::Studio::Band
