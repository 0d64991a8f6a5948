#pragma once

#include <string>
#include <vector>

namespace Zorvan::Studio::Band {

class Pronunciation;

// A line of words, taken apart into what is sung and what is painted.
class Lyric {
 public:
  struct Syllable {
    std::string Phones;
    int Notes = 1;
  };
  // The stretch `Text` has `Count` syllables from `First` on.
  struct Span {
    std::string Text;
    std::vector<std::string> Reading;
    int First, Count;
  };

  Lyric(const std::string& text, const Pronunciation& pronunciation);

  std::vector<Syllable> Syllables;
  std::vector<Span> Spans;
};

}  // namespace Zorvan::Studio::Band
