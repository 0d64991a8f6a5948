/*
 * Turns a word in kana into phones of the English recogniser, sign by sign. Katakana is first
 * moved onto hiragana, so that one table serves both. Small signs replace the vowel before them,
 * and a vowel that merely lengthens the last one is dropped. The Japanese R stays a lower-case
 * "r", which the caller has to turn into a real phone.
 */
#include "city/speech/Kana.h"

#include <algorithm>
#include <map>
#include <sstream>
#include <stdexcept>

#include "engine/text/Utf8.h"

namespace Zorvan::Kana {

namespace {

using Phones = std::vector<std::string>;

// The nearest sounds of the English model. A Japanese R is closer to its D than to its R.
constexpr std::string_view Table =
    "あ AA い IY う UW え EY お OW ん N ゔ V-UW "
    "か K-AA き K-IY く K-UW け K-EY こ K-OW が G-AA ぎ G-IY ぐ G-UW げ G-EY ご G-OW "
    "さ S-AA し SH-IY す S-UW せ S-EY そ S-OW ざ Z-AA じ JH-IY ず Z-UW ぜ Z-EY ぞ Z-OW "
    "た T-AA ち CH-IY つ T-S-UW て T-EY と T-OW だ D-AA ぢ JH-IY づ Z-UW で D-EY ど D-OW "
    "な N-AA に N-IY ぬ N-UW ね N-EY の N-OW は HH-AA ひ HH-IY ふ F-UW へ HH-EY ほ HH-OW "
    "ば B-AA び B-IY ぶ B-UW べ B-EY ぼ B-OW ぱ P-AA ぴ P-IY ぷ P-UW ぺ P-EY ぽ P-OW "
    "ま M-AA み M-IY む M-UW め M-EY も M-OW や Y-AA ゆ Y-UW よ Y-OW "
    "ら r-AA り r-IY る r-UW れ r-EY ろ r-OW わ W-AA を OW";

// Read once, at the first call, from pairs of sign and sounds: "つ T-S-UW" becomes T, S and UW.
const std::map<char32_t, Phones>& Morae() {
  static const std::map<char32_t, Phones> morae = [] {
    std::map<char32_t, Phones> read;
    std::istringstream words{std::string(Table)};
    for (std::string sign, sounds; words >> sign >> sounds;) {
      std::size_t at = 0;
      Phones& phones = read[Utf8::Next(sign, at)];
      std::istringstream parts(sounds);
      for (std::string phone; std::getline(parts, phone, '-');) phones.push_back(phone);
    }
    return read;
  }();
  return morae;
}

bool IsVowel(const std::string& phone) {
  return phone == "AA" || phone == "IY" || phone == "UW" || phone == "EY" || phone == "OW";
}

// None for a sign of full size.
const char* SmallVowel(char32_t sign) {
  constexpr std::u32string_view Signs = U"ぁぃぅぇぉゃゅょ";
  constexpr const char* Vowels[] = {"AA", "IY", "UW", "EY", "OW", "AA", "UW", "OW"};
  const std::size_t place = Signs.find(sign);
  return place == Signs.npos ? nullptr : Vowels[place];
}

// A small sign takes the place of the vowel before it: ki + ya = kya, shi + yo = sho, fu + a = fa.
void Bend(Phones& phones, char32_t sign, const char* vowel) {
  const bool isGlide = sign == U'ゃ' || sign == U'ゅ' || sign == U'ょ';
  const std::string before = phones.back();
  phones.pop_back();
  const std::string head = phones.empty() ? "" : phones.back();
  // SH, CH and JH need no Y: しょ goes from SH IY to SH OW, but きゃ from K IY to K Y AA.
  if (isGlide && head != "SH" && head != "CH" && head != "JH") phones.push_back("Y");
  // A vowel with no consonant before it turns into one: うぃ is W IY, いぇ is Y EY. After a consonant
  // it just goes: ふぁ is F AA.
  if (!isGlide && (head.empty() || IsVowel(head))) phones.push_back(before == "IY" ? "Y" : "W");
  phones.push_back(vowel);
}

// Long vowels are no longer here, however they are written.
bool Lengthens(const std::string& vowel, const std::string& before) {
  return vowel == before || (vowel == "UW" && before == "OW") || (vowel == "IY" && before == "EY");
}

}  // namespace

bool IsKana(char32_t character) {
  return (character >= U'ぁ' && character <= U'ゖ') || (character >= U'ァ' && character <= U'ヶ') ||
         character == U'ー';
}

std::vector<std::string> SoundsOf(std::string_view word) {
  Phones phones;
  for (std::size_t at = 0; at < word.size();) {
    char32_t sign = Utf8::Next(word, at);
    if (sign >= U'ァ' && sign <= U'ヴ') sign -= U'ァ' - U'ぁ';
    // Neither adds a phone, so きって sounds like きて.
    if (sign == U'ー' || sign == U'っ') continue;
    const char* small = SmallVowel(sign);
    const auto mora = Morae().find(sign);
    // A small sign with no vowel before it is not in the table either, and so ends in the
    // exception.
    if (small && !phones.empty() && IsVowel(phones.back())) {
      Bend(phones, sign, small);
    } else if (mora == Morae().end()) {
      throw std::invalid_argument("\"" + std::string(word) + "\" is not in plain kana");
    } else if (phones.empty() || mora->second.size() > 1 ||
               !Lengthens(mora->second[0], phones.back())) {
      // Signs with a consonant are kept even after the same vowel: おう is just OW, but ここ is K OW K
      // OW.
      phones.insert(phones.end(), mora->second.begin(), mora->second.end());
    }
  }
  return phones;
}

}  // namespace Zorvan::Kana
