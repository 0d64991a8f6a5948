/*
 * Reads the text of a song and unrolls it into bars, chords, notes and painted lines. First each
 * line is sorted by `Take` into the head, a band or a part; then `Unroll` walks the form and has
 * `Play` set each named part at the current beat, as often as it is named. `_at` and `_shift`
 * carry place and key through this second pass. Parts are kept as raw text until then, because the
 * same part can return in another key or with another verse. Faults are thrown and gain their
 * place in the text on the way up.
 */
#include "studio/songs/SongReader.h"

#include <algorithm>
#include <set>
#include <sstream>
#include <stdexcept>

#include "studio/songs/Lyric.h"

namespace Zorvan::Studio::Band {

namespace {

using Words = std::vector<std::string>;

Words SplitWords(const std::string& text) {
  std::istringstream stream(text);
  Words words;
  for (std::string word; stream >> word;) words.push_back(word);
  return words;
}

// "C G | F" gives two bars, of two words and of one. Nothing between two bars of the text gives an
// empty bar, which the callers treat in their own ways.
std::vector<Words> SplitBars(const std::string& text) {
  std::vector<Words> bars;
  std::istringstream stream(text);
  for (std::string bar; std::getline(stream, bar, '|');) bars.push_back(SplitWords(bar));
  return bars;
}

// "C" to "B" from the middle C, "c" to "b" above it; "'" and "," an octave up or down. "/" before
// it bends up to the note, "\" behind it, or behind its last "_", lets it fall.
Note ReadNote(const std::string& text) {
  Note note{};
  // Used as a number: 1 if a slash has to be skipped, else 0. An empty text has a zero character
  // here and is refused below.
  const std::size_t first = text[0] == '/';
  if (first) note.Bend = 2;
  const char letter = text[first];
  const char name = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  if (name < 'A' || name > 'G') throw std::runtime_error("no such note: " + text);
  note.Pitch = 60 + StepsTo(name) + (letter == name ? 0 : 12);
  // Signs add up in any order: "c#'" is 60 + 12 + 1 + 12 = 85. A "b" is a note in front and a flat
  // behind, so "bb" is 60 + 11 + 12 - 1 = 82.
  for (const char sign : text.substr(first + 1)) {
    if (sign == '\\') {
      note.Falls = true;
    } else if (sign == '#' || sign == 'b') {
      note.Pitch += sign == '#' ? 1 : -1;
    } else if (sign == '\'' || sign == ',') {
      note.Pitch += sign == '\'' ? 12 : -12;
    } else {
      throw std::runtime_error("no such note: " + text);
    }
  }
  return note;
}

struct Phrase {
  std::string Notes;
  Words Verses;
};

struct Part {
  std::string Style, Chords;
  std::map<std::string, std::string> Led;
  std::vector<Phrase> Phrases;
  // Counts how often `Sing` has gone through the part, which picks the verse.
  int TimesSung = 0;
};

// "chorus/dawn+2@96": the part, by the band "dawn", two semitones up, at 96 beats a minute. With
// "@>70" it slows down to 70 at its end.
struct Entry {
  std::string Part, Style;
  int Shift = 0;
  double Tempo = 0, Reached = 0;

  // Cuts at the signs; each sign rules the text up to the next one. So "verse-1@96@>70" is the
  // part "verse", a semitone down, going from 96 to 70. Names of parts and bands cannot contain
  // these signs. A tempo of 0 means that none was given.
  explicit Entry(const std::string& text) {
    constexpr char signs[] = "/+-@";
    std::size_t at = std::min(text.find_first_of(signs), text.size());
    Part = text.substr(0, at);
    while (at < text.size()) {
      const std::size_t end = std::min(text.find_first_of(signs, at + 1), text.size());
      const std::string value = text.substr(at + 1, end - at - 1);
      if (text[at] == '/') Style = value;
      if (text[at] == '+') Shift = std::stoi(value);
      if (text[at] == '-') Shift = -std::stoi(value);
      if (text[at] == '@') {
        value[0] == '>' ? Reached = std::stod(value.substr(1)) : Tempo = std::stod(value);
      }
      at = end;
    }
  }
};

class SongReader {
 public:
  explicit SongReader(const Pronunciation& pronunciation) : _pronunciation(pronunciation) {}

  // The form is unrolled after the last line, so it may name parts that are written below it. The
  // song is moved out and the other fields are not reset, so a reader serves one text.
  Song Read(const std::string& text) {
    std::istringstream lines(text);
    int number = 0;
    for (std::string line; std::getline(lines, line);) {
      ++number;
      try {
        Take(line);
      } catch (const std::exception& fault) {
        throw std::runtime_error("line " + std::to_string(number) + ": " + fault.what());
      }
    }
    Unroll();
    return std::move(_song);
  }

 private:
  void Take(const std::string& line) {
    const auto begin = line.find_first_not_of(' ');
    if (begin == line.npos || line[begin] == '#') return;
    const auto end = std::min(line.find(' ', begin), line.size());
    const std::string word = line.substr(begin, end - begin);
    const auto from = std::min(line.find_first_not_of(' ', end), line.size());
    const std::string rest = line.substr(from, line.find_last_not_of(' ') + 1 - from);
    const Words words = SplitWords(rest);
    if (word == "band") {
      // A band and a part are never open together. The open one takes each line that is not
      // "band", "part" or "form", so "mix" and the words of the head have to come before the first
      // of them.
      _part = nullptr;
      _style = &_song.Styles[words.at(0)];
      // Copies the other band as it stands at this moment: it must come earlier in the text, and
      // later lines of it do not reach the copy.
      if (words.size() == 3) *_style = _song.Styles.at(words[2]);  // "band full from chorus"
    } else if (word == "part") {
      _style = nullptr;
      _part = &_parts[words.at(0)];
      _part->Style = words.at(1);
    } else if (word == "form") {
      // Several lines of form join into one, in their order.
      _form += " " + rest;
    } else if (_part) {
      TakeOfPart(word, rest);
    } else if (_style) {
      TakeOfStyle(word, rest);
    } else if (word == "mix") {
      for (std::size_t i = 0; i + 1 < words.size(); i += 2) {
        _song.Mix[words[i]] = std::stof(words[i + 1]);
      }
    } else {
      _song.Head[word] = rest;
    }
  }

  void TakeOfPart(const std::string& word, const std::string& rest) {
    // Each further line goes on with a new bar, so long parts can be written over several lines.
    const auto add = [&](std::string& text) { text += (text.empty() ? "" : " | ") + rest; };
    if (word == "chords") {
      add(_part->Chords);
    } else if (word == "lead" || word == "answer") {
      add(_part->Led[word]);
    } else if (word == "sing") {
      _part->Phrases.push_back({rest, {}});
    } else if (std::isdigit(static_cast<unsigned char>(word[0])) && !_part->Phrases.empty()) {
      // The digit marks a verse but is not read: the order of the lines decides which one comes
      // first.
      _part->Phrases.back().Verses.push_back(rest);
    } else {
      throw std::runtime_error("a part has no \"" + word + "\"");
    }
  }

  void TakeOfStyle(const std::string& word, const std::string& rest) {
    static const std::set<std::string> instruments = {
        "kick",   "snare",      "rim",    "clap",    "hat",   "ride",  "crash",
        "shaker", "tambourine", "brush",  "block",   "conga", "taiko", "fill",
        "bass",   "keys",       "guitar", "strings", "brass", "choir", "chimes"};
    if (word == "level") {
      _style->Level = std::stof(rest);
      return;
    }
    if (!instruments.contains(word)) throw std::runtime_error("the band has no " + word);
    auto& bars = _style->Patterns[word];
    // Replaces what was there, so a band copied from another can change one instrument and keep
    // the rest.
    bars.clear();
    for (const Words& bar : SplitBars(rest)) {
      std::string steps;
      // Spaces inside a bar are for the eye: "x . x ." is stored as "x.x.".
      for (const std::string& step : bar) steps += step;
      bars.push_back(steps);
    }
  }

  void Unroll() {
    // The meter has to be known before anything is played, as the places of bars, chords and notes
    // are reckoned from it.
    _song.Meter = std::stoi(_song.HeadOr("meter", "4"));
    // "swing 64 eighths"
    const Words swing = SplitWords(_song.HeadOr("swing", "50 eighths"));
    _song.Tempo.Swing = std::stod(swing.at(0)) / 100;
    _song.Tempo.Pair = swing.at(1) == "eighths" ? 1 : 0.5;
    _song.Tempo.Set(0, std::stod(_song.HeadOr("tempo", "100")));
    _song.IsLoop = _song.Head.contains("loop");
    std::size_t at = 0;
    // Moves the key the shorter way, between -6 and 5: a root of 7 gives (7 + 6) % 12 - 6 = -5,
    // five down and not seven up.
    const int key = (ReadRoot(_song.HeadOr("key", "C"), at) + 6) % 12 - 6;
    for (const std::string& text : SplitWords(_form)) {
      try {
        Play(Entry(text), key);
      } catch (const std::exception& fault) {
        throw std::runtime_error(text + ": " + fault.what());
      }
    }
    if (_song.Bars.empty()) throw std::runtime_error("no form");
  }

  void Play(const Entry& entry, int key) {
    if (!_parts.contains(entry.Part)) throw std::runtime_error("no such part");
    Part& part = _parts[entry.Part];
    const std::string& style = entry.Style.empty() ? part.Style : entry.Style;
    if (!_song.Styles.contains(style)) throw std::runtime_error("no band " + style);
    _song.Sections.push_back({entry.Part, _at});
    // Has to be set before the chords and notes are read, since both add it to their pitches.
    _shift = key + entry.Shift;
    // The chords settle how many bars the part has; the singing and each led melody must then fill
    // exactly as many.
    const int bars = AddChords(SplitBars(part.Chords), _song.Styles[style]);
    const double end = _at + bars * _song.Meter;
    if (entry.Tempo > 0 || entry.Reached > 0) {
      // With "@>70" alone the slide begins at the tempo that holds here. With "@96" alone start
      // and end are the same, and an entry without "@" sets nothing.
      const double tempo = entry.Tempo > 0 ? entry.Tempo : _song.Tempo.TempoAt(_at);
      _song.Tempo.Set(_at, tempo, end, entry.Reached > 0 ? entry.Reached : tempo);
    }
    if (!part.Phrases.empty() && Sing(part) != bars) {
      throw std::runtime_error("the song and its chords differ in length");
    }
    for (const auto& [role, notes] : part.Led) {
      if (ReadNotes(notes, _at, _song.Led[role]) != bars) {
        throw std::runtime_error("the " + role + " and its chords differ in length");
      }
    }
    // Moves on last, because everything above is placed from the beginning of the section.
    _at = end;
  }

  int AddChords(const std::vector<Words>& bars, const Style& style) {
    const int count = static_cast<int>(bars.size());
    for (int bar = 0; bar < count; ++bar) {
      const double begin = _at + bar * _song.Meter;
      const double length = double(_song.Meter) / bars[bar].size();
      // Bars keep the address of their style. Moving the song leaves the entries of its map where
      // they are, but the bars of a copied song would still point into the first one.
      _song.Bars.push_back({begin, &style, bar, bar == count - 1});
      // The chords share a bar evenly: two in a meter of 4 last two beats each. An empty bar adds
      // none, so `ChordAt` goes on finding the one before.
      for (std::size_t i = 0; i < bars[bar].size(); ++i) {
        _song.Chords.push_back(ReadChord(bars[bar][i], _shift));
        _song.Chords.back().At = begin + i * length;
        _song.Chords.back().Beats = length;
      }
    }
    return count;
  }

  int Sing(Part& part) {
    int bars = 0;
    for (const Phrase& phrase : part.Phrases) {
      // An index and not an iterator, as `ReadNotes` may make the vector move its notes.
      const std::size_t first = _song.Sung.size();
      bars += ReadNotes(phrase.Notes, _at + bars * _song.Meter, _song.Sung);
      if (phrase.Verses.empty()) throw std::runtime_error("no words under " + phrase.Notes);
      // With two verses the third time round takes the first again. The count rises after the
      // loop, so the phrases of one pass use verses of the same place in their lists.
      const std::string& verse = phrase.Verses[part.TimesSung % phrase.Verses.size()];
      try {
        _song.Lines.push_back(Fit(Lyric(verse, _pronunciation), first));
      } catch (const std::exception& fault) {
        throw std::runtime_error(verse + ": " + fault.what());
      }
    }
    ++part.TimesSung;
    return bars;
  }

  // A bar is divided evenly by what stands in it: "_" holds, "." rests. What stands before ">" is
  // the upbeat, which sounds before the first bar. Returns the number of bars.
  int ReadNotes(std::string text, double at, std::vector<Note>& notes) const {
    const int meter = _song.Meter;
    Words upbeat;
    if (const auto mark = text.find('>'); mark != text.npos) {
      upbeat = SplitWords(text.substr(0, mark));
      text.erase(0, mark + 1);
    }
    // Lasts across bars, so a "_" at the start of a bar lengthens the last note of the bar before.
    // It begins as false for each call, so a hold cannot reach back into an earlier phrase.
    bool isHeld = false;
    const auto read = [&](const Words& steps, double from, double length) {
      for (std::size_t step = 0; step < steps.size(); ++step) {
        if (steps[step][0] == '_') {
          if (!isHeld) throw std::runtime_error("nothing to hold in: " + text);
          notes.back().Beats += length;
          notes.back().Falls |= steps[step].ends_with('\\');
        } else if ((isHeld = steps[step] != ".")) {
          Note note = ReadNote(steps[step]);
          note.At = from + step * length;
          note.Beats = length;
          note.Pitch += _shift;
          notes.push_back(note);
        }
      }
    };
    const std::vector<Words> bars = SplitBars(text);
    for (std::size_t bar = 0; bar < bars.size(); ++bar) {
      const int steps = static_cast<int>(bars[bar].size());
      // A meter of 4 accepts 1, 2, 4, 8 or 12 steps but not 3 or 6; a meter of 3 accepts 1, 3 or
      // 6. An empty bar is refused, which also keeps the division below from dividing by zero.
      const bool isFull = steps == 1 || (steps && (steps % meter == 0 || steps * 2 == meter));
      if (!isFull) {
        throw std::runtime_error("bar " + std::to_string(bar + 1) + " is not full in: " + text);
      }
      const double length = double(meter) / steps;
      // The upbeat borrows the step length of the first bar and is counted backwards: two steps
      // before a bar of four at beat 16 sound at 14 and 15. At the beginning of the song this
      // gives negative times. It is read first, so the notes stay in order, and it is not in the
      // returned count.
      if (bar == 0) read(upbeat, at - upbeat.size() * length, length);
      read(bars[bar], at + bar * meter, length);
    }
    return static_cast<int>(bars.size());
  }

  // Gives the words to the notes from `first` on.
  std::vector<Piece> Fit(const Lyric& lyric, std::size_t first) {
    auto& notes = _song.Sung;
    int wanted = 0;
    for (const Lyric::Syllable& syllable : lyric.Syllables) wanted += syllable.Notes;
    // The notes from `first` to the end must be those of this phrase, so this runs right after
    // they are read. The check also keeps the indices below within range.
    if (wanted != static_cast<int>(notes.size() - first)) {
      throw std::runtime_error(std::to_string(wanted) + " syllables for " +
                               std::to_string(notes.size() - first) + " notes");
    }
    std::vector<double> begins, ends;
    std::size_t at = first;
    for (const Lyric::Syllable& syllable : lyric.Syllables) {
      begins.push_back(notes[at].At);
      // Gives one entry for each note of the syllable, so `at` ends just behind its last note,
      // where the end is then taken.
      for (std::string& phones : SpreadOverNotes(syllable.Phones, syllable.Notes)) {
        notes[at++].Phones = std::move(phones);
      }
      ends.push_back(notes[at - 1].End());
    }
    std::vector<Piece> pieces;
    for (const Lyric::Span& span : lyric.Spans) {
      // A span with `First` 3 and `Count` 2 is marked at the beginnings of syllables 3 and 4 and
      // at the end of 4. One without syllables gets the end of syllable 2 twice and so takes no
      // time; the `max` keeps the index from falling below 0.
      const int last = std::max(span.First + span.Count - 1, 0);
      Piece piece{span.Text, span.Reading, {}};
      for (int i = 0; i < span.Count; ++i) piece.Marks.push_back(begins[span.First + i]);
      if (!span.Count) piece.Marks.push_back(ends[last]);
      piece.Marks.push_back(ends[last]);
      pieces.push_back(std::move(piece));
    }
    return pieces;
  }

  const Pronunciation& _pronunciation;
  Song _song;
  std::map<std::string, Part> _parts;
  // Points into `_parts`, as `_style` does into the styles of the song. Entries of a `std::map`
  // stay in place when others are added, so both hold while reading.
  Part* _part = nullptr;
  Style* _style = nullptr;
  std::string _form;
  double _at = 0;
  int _shift = 0;
};

}  // namespace

Song ReadSong(const std::string& text, const Pronunciation& pronunciation) {
  // A fresh reader for each song, as its state is used up by one text. The pronunciation is just
  // referred to, for the length of this call.
  return SongReader(pronunciation).Read(text);
}

}  // namespace Zorvan::Studio::Band
