/*
 * A line of text becomes two parallel lists: syllables with their phones and note counts, and
 * spans of text that point at those syllables by index. The constructor picks the reader by the
 * characters it finds. LatinReader looks whole words up in the Pronunciation, while KanaReader
 * splits the signs first and works out the phones in a second pass, since a vowel may depend on
 * the syllable before it.
 */
#include "studio/songs/Lyric.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

#include "engine/singing/Phone.h"
#include "studio/songs/Pronunciation.h"

namespace Zorvan::Studio::Band {

namespace {

// "hea-ven": a hyphen parts syllables, "~" sings the former one on over another note.
class LatinReader {
 public:
  LatinReader(Lyric& lyric, const Pronunciation& pronunciation)
      : _lyric(lyric), _pronunciation(pronunciation) {}

  void Read(const std::string& text) {
    std::istringstream words(text);
    for (std::string word; words >> word;) ReadWord(word);
  }

 private:
  void ReadWord(const std::string& word) {
    const std::size_t first = _lyric.Syllables.size();
    std::istringstream stream(word);
    std::string whole;
    for (std::string syllable; std::getline(stream, syllable, '-');) {
      if (syllable == "~") {
        if (_lyric.Syllables.empty()) throw std::runtime_error("nothing before ~ in: " + word);
        // Adds a note and no syllable: "oh-~" is one syllable on two notes. The one before may
        // also belong to an earlier word.
        ++_lyric.Syllables.back().Notes;
        continue;
      }
      whole += syllable;
      _lyric.Spans.push_back({syllable, {}, static_cast<int>(_lyric.Syllables.size()), 1});
      _lyric.Syllables.push_back({});
    }
    // A word of nothing but "~" has no text to look up, and the span before it already has its
    // blank.
    if (whole.empty()) return;
    _lyric.Spans.back().Text += ' ';
    // "hea-ven" is looked up as "heaven" with 2 syllables; "~" is not counted. There must not be
    // more phones than syllables, as they are stored by index.
    const auto& phones = _pronunciation.Of(whole, _lyric.Syllables.size() - first);
    for (std::size_t i = 0; i < phones.size(); ++i) _lyric.Syllables[first + i].Phones = phones[i];
  }

  Lyric& _lyric;
  const Pronunciation& _pronunciation;
};

bool Contains(std::string_view signs, const std::string& sign) {
  return signs.find(sign) != signs.npos;
}

// Katakana lie 96 code points above hiragana.
std::string ToHiragana(const std::string& sign) {
  if (sign.size() != 3 || sign == "ー") return sign;
  // Puts the code point together from three UTF-8 bytes. ア is E3 82 A2, thus 0x30A2; less 96 that
  // is 0x3042, written back as E3 81 82, あ.
  const int code = (sign[0] & 0x0F) << 12 | (sign[1] & 0x3F) << 6 | (sign[2] & 0x3F);
  if (code < 0x30A1 || code > 0x30F4) return sign;
  const int own = code - 96;
  return {static_cast<char>(0xE0 | own >> 12), static_cast<char>(0x80 | (own >> 6 & 0x3F)),
          static_cast<char>(0x80 | (own & 0x3F))};
}

bool IsKana(const std::string& sign) {
  // UTF-8 sorts bytewise in the order of the code points, so this one range takes in hiragana and
  // katakana.
  return sign.size() == 3 && sign >= "ぁ" && sign <= "ー";
}

// A syllable for each kana, but small ones, っ and ー go with the former one, as does what follows
// "+". "{夕暮|ゆうぐ}れ" gives a reading.
class KanaReader {
 public:
  explicit KanaReader(Lyric& lyric) : _lyric(lyric) {}

  void Read(const std::string& text) {
    for (_at = 0; _at < text.size();) Take(text, NextSign(text));
    // Must run upwards: PhonesOf(i) reads the finished phones of i - 1. Both lists grow together
    // in Sing, so that they share the index.
    for (std::size_t i = 0; i < _sung.size(); ++i) _lyric.Syllables[i].Phones = PhonesOf(i);
    // Kana need nothing above them, but may be sung otherwise than they are written.
    for (Lyric::Span& span : _lyric.Spans) {
      if (IsKana(span.Text.substr(0, 3)) || span.Text[0] > 0) span.Reading.clear();
    }
  }

 private:
  struct Sung {
    std::string Kana;
    bool IsInWord;  // it follows the one before closely
  };

  std::string NextSign(const std::string& text) {
    const auto lead = static_cast<unsigned char>(text[_at]);
    const std::size_t length = lead < 0x80 ? 1 : lead < 0xE0 ? 2 : lead < 0xF0 ? 3 : 4;
    _at += length;
    return text.substr(_at - length, length);
  }

  void Take(const std::string& text, const std::string& sign) {
    if (sign == "~") {
      ++_lyric.Syllables.back().Notes;
    } else if (sign == "+") {
      _joins = true;
    } else if (sign == "{") {
      const auto bar = text.find('|', _at);
      if (bar == text.npos) throw std::runtime_error("reading missing in: " + text);
      // Starts with no syllables; Sing counts them up as the reading comes. "{夕暮|ゆうぐ}れ" gives 夕暮
      // with 3 syllables from 0 on, then れ with 1 from 3 on.
      _lyric.Spans.push_back({text.substr(_at, bar - _at), {}, Count(), 0});
      _at = bar + 1;
      _isInReading = true;
      _isInWord = false;
    } else if (sign == "}") {
      _isInReading = _isInWord = false;
      _isBehindReading = true;
    } else if (sign == " ") {
      _lyric.Spans.back().Text += "　";
      _isInWord = _isBehindReading = false;
    } else if (Contains("、。！？…・♪", sign)) {
      _lyric.Spans.back().Text += sign;
      _isInWord = _isBehindReading = false;
    } else {
      Sing(sign);
    }
  }

  void Sing(const std::string& sign) {
    // At the very start there is nothing to join, so a small kana there gets a syllable of its
    // own.
    _joins |= Contains("ゃゅょぁぃぅぇぉっャュョァィゥェォッー", sign) && Count() > 0;
    if (_isInReading) {
      Lyric::Span& span = _lyric.Spans.back();
      if (_joins && !span.Reading.empty()) {
        span.Reading.back() += sign;
      } else {
        span.Reading.push_back(sign);
      }
      span.Count += !_joins;
    } else if (_joins && _lyric.Spans.back().Reading.empty()) {
      _lyric.Spans.back().Text += sign;
    } else {
      // A joined sign right behind a reading comes here too: it gets a span with a count of 0, so
      // that it is painted but adds no syllable.
      _lyric.Spans.push_back({sign, {}, Count(), !_joins});
    }
    // Has to come before _sung and the flags change, as AsSpoken looks at the kana before this
    // one.
    const std::string kana = AsSpoken(ToHiragana(sign));
    if (_joins) {
      _sung.back().Kana += kana;
    } else {
      _lyric.Syllables.push_back({});
      _sung.push_back({kana, _isInWord});
    }
    _joins = _isBehindReading = false;
    _isInWord = true;
  }

  // The particles は and へ are said wa and e.
  std::string AsSpoken(const std::string& kana) const {
    if (_isInReading) return kana;
    // _isInWord is set only once something was sung, so it also guards back(). In "には" the は
    // follows に and becomes わ; at the start of "はな" it stays.
    const bool followsParticle = _isInWord && Contains("でにとれ", _sung.back().Kana);
    if (kana == "は" && (_isBehindReading || followsParticle)) return "わ";
    if (kana == "へ" && (_isBehindReading || _isInWord)) return "え";
    return kana;
  }

  static std::string VowelOf(const std::string& phones) {
    // Without a hyphen rfind gives npos, and npos + 1 wraps to 0, so the whole string comes back.
    return phones.substr(phones.rfind('-') + 1);
  }
  // おう and えい are long vowels.
  static std::string Lengthened(const std::string& vowel, const std::string& sound) {
    if (vowel == "o" && sound == "u") return "o";
    if (vowel == "e" && sound == "i") return "e";
    return sound;
  }

  std::string PhonesOf(std::size_t index) const {
    const std::vector<std::string> sounds = PhonesOfKana(_sung[index].Kana);
    std::string phones = sounds.at(0);
    if (_sung[index].IsInWord && index > 0) {
      phones = Lengthened(VowelOf(_lyric.Syllables[index - 1].Phones), phones);
    }
    for (std::size_t i = 1; i < sounds.size(); ++i) {
      const std::string vowel = VowelOf(phones);
      const std::string sound = Lengthened(vowel, sounds[i]);
      // A sound that only prolongs the vowel is left out, as the note holds it anyway: o followed
      // by u turns into o and vanishes.
      if (sound == vowel) continue;
      phones += "-" + (sound == "nn" ? "N" : sound);
    }
    return phones;
  }

  int Count() const { return static_cast<int>(_lyric.Syllables.size()); }

  Lyric& _lyric;
  std::vector<Sung> _sung;
  std::size_t _at = 0;
  bool _isInReading = false, _isBehindReading = false, _isInWord = false, _joins = false;
};

}  // namespace

Lyric::Lyric(const std::string& text, const Pronunciation& pronunciation) {
  // Bytes beyond ASCII are negative where char is signed, so a single such sign sends the whole
  // line to KanaReader. An empty line counts as Latin and gives no syllables.
  const bool isLatin = std::ranges::all_of(text, [](char letter) { return letter > 0; });
  isLatin ? LatinReader(*this, pronunciation).Read(text) : KanaReader(*this).Read(text);
}

}  // namespace Zorvan::Studio::Band
