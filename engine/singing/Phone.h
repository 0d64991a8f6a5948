#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// Noise made at the tongue or the lips: two bands. A first band at 0 Hz follows the second formant.
struct Hiss {
  float Hertz = 4000, Width = 2000, Hertz2 = 7000, Width2 = 3000, Share2 = 0;
};

// A sound of speech. Vowels go by their ARPAbet names, Japanese ones by a, i, u, e, o.
struct Phone {
  using Formants = std::array<float, 3>;
  // A closure, a burst, the breath after it.
  struct Stage {
    float Seconds;  // as long as there is room; a vowel takes what the note leaves
    float Voice = 0;
    float Breath = 0;  // noise at the folds
    float Hiss = 0;
    bool IsOpen = false;  // the mouth is on its way to the vowel already
  };

  std::string_view Name;
  Formants Place;       // of a man's mouth; a vowel's own, or what a consonant points at
  Formants Pull{};      // how far a consonant lets the vowel have its way, from 0 to 1
  float Glide = 0.05f;  // seconds from here into the vowel
  std::vector<Stage> Stages;
  Hiss Noise{};
  float Nose = 0;   // the hertz that the nose swallows, if it is open
  Formants Turn{};  // where a diphthong goes
  bool IsVowel = false;
};

const Phone& PhoneOf(std::string_view name);

// "K-AE-T". Throws for a sound that does not exist.
using Syllable = std::vector<const Phone*>;
Syllable SyllableOf(std::string_view phones);

// The sounds of each syllable of a text in hiragana, as in "K-a". The small kana belong to the
// sign before them; っ and ー are syllables of their own.
std::vector<std::string> PhonesOfKana(std::string_view hiragana);

}  // namespace Zorvan
