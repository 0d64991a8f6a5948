#pragma once

#include <map>
#include <string>
#include <vector>

namespace Zorvan::Studio::Band {

// The sounds of the English words that our songs sing, from words.txt: "river R-IH V-ER".
class Pronunciation {
 public:
  explicit Pronunciation(const std::string& text);

  // An entry for each syllable; throws for a word that is not there or has another number of them.
  const std::vector<std::string>& Of(const std::string& word, std::size_t syllables) const;

 private:
  std::map<std::string, std::vector<std::string>> _words;
};

// The sounds of a syllable that is sung over several notes, note by note.
std::vector<std::string> SpreadOverNotes(const std::string& phones, int notes);

}  // namespace Zorvan::Studio::Band
