/*
 * Looks up how English words sound and splits a syllable's sounds over held notes. The constructor
 * turns the text into a map from word to syllables, one string of hyphenated phones each; `Of`
 * reads that map under a cleaned-up word and checks the syllable count. `SpreadOverNotes` does not
 * touch the map and works on one such string.
 */
#include "studio/songs/Pronunciation.h"

#include <sstream>
#include <stdexcept>

#include "engine/singing/Phone.h"

namespace Zorvan::Studio::Band {

Pronunciation::Pronunciation(const std::string& text) {
  std::istringstream lines(text);
  for (std::string line; std::getline(lines, line);) {
    std::istringstream words(line);
    std::string word;
    if (!(words >> word) || word[0] == '#') continue;
    // A word that stands on a second line appends to the same entry and so raises its syllable
    // count. Keys are kept as written, while `Of` searches in lower case with nothing but letters
    // and apostrophes, so the list has to be written that way.
    auto& syllables = _words[word];
    for (std::string phones; words >> phones;) {
      SyllableOf(phones);
      syllables.push_back(phones);
    }
  }
}

const std::vector<std::string>& Pronunciation::Of(const std::string& word,
                                                  std::size_t syllables) const {
  std::string plain;
  for (const char letter : word) {
    if (std::isalpha(static_cast<unsigned char>(letter)) || letter == '\'') {
      plain += static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    }
  }
  const auto found = _words.find(plain);
  if (found == _words.end()) throw std::runtime_error("words.txt lacks " + plain);
  if (found->second.size() != syllables) {
    throw std::runtime_error(plain + " has " + std::to_string(found->second.size()) + " syllables");
  }
  return found->second;
}

std::vector<std::string> SpreadOverNotes(const std::string& phones, int notes) {
  // One note has to leave here: below, the last assignment would overwrite the first and lose the
  // onset.
  if (notes == 1) return {phones};
  // A diphthong is held on its first sound and turns on the last note.
  static const std::map<std::string_view, std::string> steady = {
      {"AY", "AA"}, {"AW", "AA"}, {"EY", "EH"}, {"OW", "AO"}, {"OY", "AO"}};
  std::string onset, vowel, coda;
  for (const Phone* phone : SyllableOf(phones)) {
    const std::string name(phone->Name);
    if (phone->IsVowel && vowel.empty()) {
      vowel = name;
    } else {
      vowel.empty() ? void(onset += name + "-") : void(coda += "-" + name);
    }
  }
  const auto held = steady.find(vowel);
  const std::string& first = held == steady.end() ? vowel : held->second;
  // "R-AY-D" over three notes gives "R-AA", "AA", "AY-D". `notes` must be at least 1, as `front`
  // and `back` need an element.
  std::vector<std::string> spread(notes, first);
  spread.front() = onset + first;
  spread.back() = vowel + coda;
  return spread;
}

}  // namespace Zorvan::Studio::Band
