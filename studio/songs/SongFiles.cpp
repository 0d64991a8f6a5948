/*
 * Turns a finished `Song` into the two forms in which it is shown: a sheet with words, notes,
 * beats and sections, and a JSON guide of pitches. Both convert beats to milliseconds through the
 * song's tempo, rounding each moment by itself. The sheet also needs the accompaniment, from which
 * it takes its length and the energy of the sections. `SheetOf` runs a `SheetWriter` once, while
 * `GuideOf` needs nothing but the sung notes.
 */
#include "studio/songs/SongFiles.h"

#include <algorithm>

#include "engine/singing/Phone.h"
#include "studio/songs/SongHearing.h"

namespace Zorvan::Studio::Band {

namespace {

// "title 水色シグナル | ミズイロシグナル": a text and its reading.
struct Titled {
  explicit Titled(const std::string& text) {
    const std::size_t bar = text.find(" | ");
    // Without a bar, `substr(0, npos)` keeps the whole text, and the text serves as its own
    // reading.
    Text = text.substr(0, bar);
    Reading = bar == text.npos ? Text : text.substr(bar + 3);
  }
  std::string Text, Reading;
};

// Holds references to the song and the accompaniment, so both must outlive it. `Write` moves the
// sheet out, so a writer is good for one call.
class SheetWriter {
 public:
  SheetWriter(const Song& song, const Stereo& accompaniment)
      : _song(song), _accompaniment(accompaniment) {}

  SongSheet Write() {
    WriteHead();
    WriteTimes();
    for (const auto& line : _song.Lines) WriteLine(line);
    for (const Note& note : _song.Sung) WriteNote(note);
    return std::move(_sheet);
  }

 private:
  std::int32_t TimeOf(double beat) const {
    return static_cast<std::int32_t>(std::lround(_song.Seconds(beat) * 1000));
  }

  void WriteHead() {
    const Titled title(_song.HeadOr("title")), singer(_song.HeadOr("singer"));
    _sheet.Title = title.Text;
    _sheet.TitleRead = title.Reading;
    _sheet.Singer = singer.Text;
    _sheet.SingerRead = singer.Reading;
    _sheet.Writer = _song.HeadOr("writer");
    _sheet.Composer = _song.HeadOr("composer");
    _sheet.Language = _song.HeadOr("language", "ja");
    _sheet.Genre = _song.HeadOr("genre");
    _sheet.Mood = _song.HeadOr("mood");
    // Counted from the samples and not from the beats. Multiplying before dividing keeps the
    // milliseconds that whole seconds would lose.
    _sheet.Length = static_cast<std::int32_t>(_accompaniment.Size() * 1000 / Rate);
    _sheet.BeatsPerBar = _song.Meter;
  }

  void WriteTimes() {
    float tempo = 0;
    for (int beat = 0; beat < _song.Beats(); ++beat) {
      _sheet.Beats.Add(TimeOf(beat));
      const auto now = static_cast<float>(_song.Tempo.TempoAt(beat));
      // `tempo` starts at 0, so the first beat enters its tempo; later beats add an entry just
      // where the tempo differs from the beat before.
      if (now != tempo) _sheet.Tempos.Add({TimeOf(beat), tempo = now});
    }
    const std::vector<double> loudness = LoudnessOfSections(_song, _accompaniment);
    const double loudest = std::ranges::max(loudness);
    for (std::size_t i = 0; i < loudness.size(); ++i) {
      const Section& section = _song.Sections[i];
      // The loudest section gets 100 and each dB below it costs 5: with sections at -12 and -15
      // the second gets 85, and from 20 dB down it is 0. `loudness` has one value for each section
      // in the same order, and there must be at least one section.
      const double energy = 100 - 5 * (loudest - loudness[i]);
      _sheet.Sections.Add({TimeOf(section.At), section.Name,
                           std::clamp(static_cast<std::int32_t>(std::lround(energy)), 0, 100)});
    }
  }

  void WriteLine(const std::vector<Piece>& pieces) {
    // Needs at least one piece, and marks in the first and the last. The reader's `Fit` gives each
    // piece at least two marks, the last being its end.
    SongLine line{TimeOf(pieces.front().Marks.front()), TimeOf(pieces.back().Marks.back()), {}};
    for (const Piece& piece : pieces) {
      SongPiece painted{piece.Text, List<String>({}), {}};
      for (const std::string& syllable : piece.Reading) painted.Reading.Add(syllable);
      for (const double mark : piece.Marks) painted.Marks.Add(TimeOf(mark));
      line.Pieces.Add(std::move(painted));
    }
    _sheet.Lines.Add(std::move(line));
  }

  // A syllable of two vowels, as in "kai", takes two notes of a singer.
  void WriteNote(const Note& note) {
    // The length is the difference of two rounded times, so a note ends on the very millisecond
    // where one that follows directly begins.
    const std::int32_t at = TimeOf(note.At), length = TimeOf(note.End()) - at;
    const List<std::int32_t> below(_song.ChoirBelow(note));
    const auto second = SecondVowel(note.Phones);
    if (second == std::string::npos) {
      _sheet.Notes.Add({at, length, note.Pitch, note.Phones, below});
      return;
    }
    // "K-AA-EH" over 500 ms becomes "K-AA" for 300 and "EH" for 200. The second part takes what is
    // left, so rounding down loses nothing. Consonants between the vowels stay with the first.
    const std::int32_t first = length * 6 / 10;
    _sheet.Notes.Add({at, first, note.Pitch, note.Phones.substr(0, second - 1), below});
    _sheet.Notes.Add({at + first, length - first, note.Pitch, note.Phones.substr(second), below});
  }

  static std::size_t SecondVowel(const std::string& phones) {
    std::size_t at = 0;
    int vowels = 0;
    for (const Phone* phone : SyllableOf(phones)) {
      vowels += phone->IsVowel;
      if (vowels == 2) return at;
      // The extra 1 is the hyphen, which makes `at` an index into `phones`; `WriteNote` cuts one
      // character earlier to drop that hyphen.
      at += phone->Name.size() + 1;
    }
    return std::string::npos;
  }

  const Song& _song;
  const Stereo& _accompaniment;
  SongSheet _sheet;
};

}  // namespace

SongSheet SheetOf(const Song& song, const Stereo& accompaniment) {
  return SheetWriter(song, accompaniment).Write();
}

std::string GuideOf(const Song& song) {
  // Repeated notes stay apart on the screen.
  constexpr long gap = 30;
  std::string json = R"({"example1":[)";
  const auto add = [&](int control, long time, int pitch) {
    // The opening text ends in a bracket, so the first entry gets no comma.
    if (json.back() == '}') json += ',';
    json += "{\"ctrl\":" + std::to_string(control) + ",\"msec\":" + std::to_string(time) +
            ",\"note\":" + std::to_string(pitch) + "}";
  };
  for (const Note& note : song.Sung) {
    const long begin = std::lround(song.Seconds(note.At) * 1000);
    const long end = std::lround(song.Seconds(note.End()) * 1000) - gap;
    add(1, begin, note.Pitch);
    // Each note gives three entries: one from 1000 to 1500 ms has control 1 at 1000 and at 1470,
    // then control 0 at 1470. The `max` keeps a note shorter than the gap from ending before it
    // begins.
    add(1, std::max(begin, end), note.Pitch);
    add(0, std::max(begin, end), 0);
  }
  return json + "]}";
}

}  // namespace Zorvan::Studio::Band
