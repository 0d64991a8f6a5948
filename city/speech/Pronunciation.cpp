/*
 * Splits a reading into words and finds for each the ways to say it, as phones for the recogniser.
 * A word with a kana sign in it goes through Kana::SoundsOf and gets up to four ways: careful or
 * fluent, each with D or R for the Japanese R. Other words are looked up in the recogniser's
 * dictionary, which is loaded at the first of them. A word that yields nothing throws, so no entry
 * of the result is empty.
 */
#include "city/speech/Pronunciation.h"

#include <algorithm>
#include <stdexcept>

#include "city/speech/Kana.h"
#include "city/speech/SpeechModel.h"
#include "engine/store/ReadFile.h"
#include "engine/text/Ascii.h"
#include "engine/text/Utf8.h"

namespace Zorvan::Pronunciation {

namespace {

// All English words that the recogniser comes with.
class Dictionary {
 public:
  // A file that can't be read leaves the dictionary empty, and then each English word throws.
  Dictionary() : _text(ReadFile(SpeechModel::Words).value_or("")) {
    std::string_view rest = _text;
    while (!rest.empty()) {
      const std::string_view line = rest.substr(0, rest.find('\n'));
      rest.remove_prefix(std::min(line.size() + 1, rest.size()));
      const std::size_t blank = line.find(' ');
      if (blank == line.npos) continue;
      // Other ways to say it stand as "read(2)".
      const std::string_view word = line.substr(0, std::min(line.find('('), blank));
      _entries.emplace_back(word, line.substr(blank + 1));
    }
    // Find needs this order for its binary search. A stable sort keeps the ways to say one word as
    // the file lists them.
    std::ranges::stable_sort(_entries, {}, &Entry::first);
  }

  WordSounds Find(std::string_view word) const {
    WordSounds sounds;
    for (const Entry& entry : std::ranges::equal_range(_entries, word, {}, &Entry::first)) {
      sounds.emplace_back(entry.second);
    }
    return sounds;
  }

 private:
  using Entry = std::pair<std::string_view, std::string_view>;

  // The entries are views into this text, so it must stay in place as long as they are used.
  const std::string _text;
  std::vector<Entry> _entries;
};

std::string Joined(const std::vector<std::string>& phones, std::string_view r) {
  std::string joined;
  for (const std::string& phone : phones) {
    if (!joined.empty()) joined += ' ';
    joined += phone == "r" ? r : phone;
  }
  return joined;
}

// Fluent speakers whisper some vowels between unvoiced sounds away, as in "des(u)", and draw others
// together.
std::vector<std::string> Fluent(const std::vector<std::string>& phones) {
  constexpr std::string_view Unvoiced = " K S SH T CH HH F P ";
  const auto isUnvoiced = [&](std::size_t i) {
    return i >= phones.size() || Unvoiced.find(" " + phones[i] + " ") != Unvoiced.npos;
  };
  std::vector<std::string> fluent;
  for (std::size_t i = 0; i < phones.size(); ++i) {
    const bool isWeak = phones[i] == "UW" || phones[i] == "IY";
    // Past the end counts as unvoiced, so です, D EY S UW, loses its last vowel. Without i > 0, i -
    // 1 would wrap round to past the end, and a vowel that begins the word could go too.
    if (isWeak && i > 0 && isUnvoiced(i - 1) && isUnvoiced(i + 1)) continue;
    // はい, HH AA IY, becomes HH AY.
    if (phones[i] == "IY" && !fluent.empty() && fluent.back() == "AA") {
      fluent.back() = "AY";
    } else {
      fluent.push_back(phones[i]);
    }
  }
  return fluent;
}

WordSounds InKana(std::string_view word) {
  const std::vector<std::string> phones = Kana::SoundsOf(word);
  if (phones.empty()) throw std::invalid_argument("\"" + std::string(word) + "\" has no sound");
  WordSounds sounds;
  for (const auto& way : {phones, Fluent(phones)}) {
    for (const char* r : {"D", "R"}) {
      const std::string said = Joined(way, r);
      // Equal ways are kept once: そら has no vowel to drop, so just S OW D AA and S OW R AA remain.
      if (!said.empty() && std::ranges::find(sounds, said) == sounds.end()) sounds.push_back(said);
    }
  }
  return sounds;
}

WordSounds SoundsOf(const std::string& word) {
  if (HasKana(word)) return InKana(word);
  static const Dictionary dictionary;
  const WordSounds sounds = dictionary.Find(Ascii::Lower(word));
  if (sounds.empty()) throw std::invalid_argument("nobody knows how to say \"" + word + "\"");
  return sounds;
}

}  // namespace

bool HasKana(std::string_view reading) {
  for (std::size_t at = 0; at < reading.size();) {
    if (Kana::IsKana(Utf8::Next(reading, at))) return true;
  }
  return false;
}

std::vector<WordSounds> Of(std::string_view reading) {
  std::vector<WordSounds> words;
  std::string word;
  const auto finish = [&] {
    if (!word.empty()) words.push_back(SoundsOf(std::exchange(word, {})));
  };
  for (std::size_t at = 0; at < reading.size();) {
    const char32_t character = Utf8::Next(reading, at);
    // The plain apostrophe stays, so "don't" is one word. Japanese 。 and the wide blank lie below
    // 0x3040, where kana begin, and the wide ！ above 0xFF00.
    const bool isPunctuation =
        character < 0x80 ? !std::isalnum(static_cast<int>(character)) && character != '\''
                         : character != U'ー' &&
                               (character == U'’' || (character >= 0x2000 && character < 0x3040) ||
                                character >= 0xFF00);
    if (isPunctuation) {
      finish();
    } else {
      Utf8::Append(word, character);
    }
  }
  finish();
  return words;
}

}  // namespace Zorvan::Pronunciation
