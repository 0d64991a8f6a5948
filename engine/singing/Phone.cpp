/*
 * Holds the sounds that can be sung and turns written text into them. The table in AllPhones is
 * built once, at the first call, and then stays unchanged, so the references from PhoneOf and the
 * pointers in a Syllable last as long as the program runs. Text written as sounds goes through
 * SyllableOf, which looks up each name. Hiragana goes through PhonesOfKana first, which answers in
 * the same dashed spelling that SyllableOf reads. A name or a whole sign that the tables lack
 * throws.
 */
#include "engine/singing/Phone.h"

#include <map>
#include <sstream>
#include <stdexcept>

namespace Zorvan {

namespace {

// A vowel has one stage of 0 seconds with full voice: its length comes from the note, and the
// consonants are timed around it. A `turn` left at zeros marks a vowel that stays put, since the
// curves test its first entry for being above 0.
Phone MakeVowel(std::string_view name, Phone::Formants place, Phone::Formants turn = {}) {
  return {.Name = name, .Place = place, .Stages = {{0, 1}}, .Turn = turn, .IsVowel = true};
}

// Case matters in the names: "T" and "t" are two sounds with different breath. Entries without
// field names are filled by position, as name, place, pull, glide, stages, noise and nose, so a
// new field in the middle of Phone would shift them.
const std::vector<Phone>& AllPhones() {
  constexpr Hiss s{5600, 1800, 8200, 3000, 0.7f}, sh{2900, 900, 4900, 2200, 0.45f},
      f{1800, 2500, 7500, 6000, 0.8f}, th{5500, 4000, 8000, 5000, 0.8f},
      p{900, 900, 2500, 3000, 0.4f}, t{4300, 2000, 7000, 3500, 0.7f}, k{0, 600, 4500, 2500, 0.25f},
      hy{3100, 900, 4500, 2000, 0.5f};
  // Lips pull every formant down; the tongue's tip points at 1750 Hz; its back squeezes the second
  // and third together.
  constexpr Phone::Formants lips{250, 900, 2200}, tip{287, 1750, 2650}, palate{250, 2150, 2800},
      back{250, 1500, 2250};
  // The first entry is 0 so that the first formant stays low while the mouth is shut, whatever the
  // vowel. The others lean towards the vowel: lips before AA, whose second formant is 1100, aim at
  // 900 + 0.55 * (1100 - 900) = 1010 Hz.
  constexpr Phone::Formants lipPull{0, 0.55f, 0.5f}, tipPull{0, 0.3f, 0.3f},
      palatePull{0, 0.2f, 0.2f}, backPull{0, 0.85f, 0.4f};
  static const std::vector<Phone> phones{
      MakeVowel("IY", {280, 2290, 3010}),
      MakeVowel("IH", {400, 1990, 2550}),
      MakeVowel("EH", {540, 1840, 2480}),
      MakeVowel("AE", {670, 1720, 2410}),
      MakeVowel("AA", {740, 1100, 2440}),
      MakeVowel("AO", {580, 860, 2410}),
      MakeVowel("UH", {440, 1050, 2240}),
      MakeVowel("UW", {310, 900, 2240}),
      MakeVowel("AH", {630, 1220, 2390}),
      MakeVowel("ER", {480, 1330, 1680}),
      MakeVowel("EY", {480, 2000, 2600}, {320, 2250, 2900}),
      MakeVowel("AY", {740, 1200, 2450}, {360, 2100, 2750}),
      MakeVowel("OY", {550, 880, 2400}, {360, 2050, 2700}),
      MakeVowel("AW", {740, 1250, 2450}, {400, 900, 2250}),
      MakeVowel("OW", {520, 980, 2350}, {350, 820, 2250}),
      MakeVowel("a", {740, 1220, 2550}),
      MakeVowel("i", {280, 2250, 3000}),
      MakeVowel("u", {320, 1180, 2300}),
      MakeVowel("e", {480, 1950, 2600}),
      MakeVowel("o", {490, 850, 2500}),
      {.Name = "nn",
       .Place = {270, 1500, 2500},
       .Stages = {{0, 0.7f}},
       .Nose = 900,
       .IsVowel = true},
      // Stops: closure, burst, breath.
      {"P", lips, lipPull, 0.045f, {{0.06f}, {0.011f, 0, 0, 0.4f}, {0.04f, 0, 1.8f, 0, true}}, p},
      {"T", tip, tipPull, 0.05f, {{0.06f}, {0.018f, 0, 0, 0.6f}, {0.06f, 0, 2, 0.14f, true}}, t},
      {"K",
       back,
       backPull,
       0.06f,
       {{0.055f}, {0.02f, 0, 0, 0.6f}, {0.05f, 0, 1.8f, 0.06f, true}},
       k},
      // Japanese stops have hardly any breath.
      {"p", lips, lipPull, 0.045f, {{0.06f}, {0.008f, 0, 0, 0.4f}, {0.015f, 0, 0.9f, 0, true}}, p},
      {"t",
       tip,
       tipPull,
       0.05f,
       {{0.055f}, {0.012f, 0, 0, 0.5f}, {0.015f, 0, 0.9f, 0.05f, true}},
       t},
      {"k", back, backPull, 0.06f, {{0.055f}, {0.018f, 0, 0, 0.6f}, {0.02f, 0, 1, 0.05f, true}}, k},
      {"B", lips, lipPull, 0.045f, {{0.045f, 0.27f}, {0.006f, 0.3f, 0, 0.09f}}, p},
      {"D", tip, tipPull, 0.05f, {{0.065f, 0.5f}, {0.01f, 0.4f, 0, 0.35f}}, t},
      {"G", back, backPull, 0.06f, {{0.065f, 0.35f}, {0.015f, 0.4f, 0, 0.35f}}, k},
      // The Japanese R is a single tap.
      {"r", {330, 1600, 2500}, {0.3f, 0.4f, 0.4f}, 0.035f, {{0.028f, 0.4f}}},
      // Affricates and fricatives.
      {"CH", {250, 1870, 2800}, palatePull, 0.035f, {{0.05f}, {0.075f, 0, 0, 0.6f}}, sh},
      {"JH", {250, 1750, 2600}, palatePull, 0.05f, {{0.045f, 0.3f}, {0.05f, 0.35f, 0, 0.4f}}, sh},
      {"ts", tip, tipPull, 0.05f, {{0.05f}, {0.075f, 0, 0, 0.5f}}, s},
      {"S", tip, tipPull, 0.05f, {{0.11f, 0, 0, 0.5f}}, s},
      {"SH", palate, palatePull, 0.05f, {{0.11f, 0, 0, 0.6f}}, sh},
      {"F", {220, 800, 2200}, {0, 0.35f, 0.5f}, 0.03f, {{0.12f, 0, 0, 0.1f}}, f},
      {"TH", {250, 1850, 2550}, tipPull, 0.06f, {{0.065f, 0, 0, 0.12f}}, th},
      {"Z", {287, 1520, 2650}, tipPull, 0.05f, {{0.06f, 0.28f, 0, 0.21f}}, s},
      {"ZH", palate, palatePull, 0.05f, {{0.08f, 0.4f, 0, 0.35f}}, sh},
      {"V", lips, lipPull, 0.06f, {{0.06f, 0.45f, 0, 0.028f}}, f},
      {"DH", {300, 1400, 2900}, tipPull, 0.045f, {{0.06f, 0.5f, 0, 0.035f}}, th},
      {"HH", {500, 1500, 2500}, {1, 1, 1}, 0.03f, {{0.08f, 0, 1.5f, 0, true}}},
      {"hy", palate, {0.5f, 0.6f, 0.6f}, 0.03f, {{0.09f, 0, 0.5f, 0.25f, true}}, hy},
      // Nasals, liquids, half-vowels.
      {"M", {250, 1000, 2200}, {0, 0.3f, 0.3f}, 0.04f, {{0.075f, 0.7f}}, {}, 700},
      {"N", {250, 1650, 2550}, {0, 0.2f, 0.2f}, 0.045f, {{0.07f, 0.7f}}, {}, 1100},
      {"NG", {250, 2000, 2500}, {0, 0.5f, 0.3f}, 0.055f, {{0.08f, 0.7f}}, {}, 1500},
      {"L", {350, 1050, 2800}, {0, 0.15f, 0}, 0.05f, {{0.065f, 0.7f}}},
      {"R", {330, 1150, 1550}, {0, 0.1f, 0}, 0.08f, {{0.07f, 0.7f}}},
      {"W", {290, 650, 2200}, {0, 0.05f, 0.2f}, 0.08f, {{0.07f, 0.75f}}},
      {"Y", {260, 2250, 3000}, {0, 0, 0}, 0.08f, {{0.07f, 0.75f}}},
      // The stop of a doubled consonant.
      {"q", {300, 1500, 2500}, {1, 1, 1}, 0.03f, {{0.09f}}}};
  return phones;
}

// Hiragana and their sounds.
constexpr char KanaSounds[] =
    "あ a い i う u え e お o か k-a き k-i く k-u け k-e こ k-o が G-a ぎ G-i ぐ G-u げ G-e ご "
    "G-o "
    "さ S-a し SH-i す S-u せ S-e そ S-o ざ Z-a じ JH-i ず Z-u ぜ Z-e ぞ Z-o "
    "た t-a ち CH-i つ ts-u て t-e と t-o だ D-a ぢ JH-i づ Z-u で D-e ど D-o "
    "な N-a に N-i ぬ N-u ね N-e の N-o は HH-a ひ hy-i ふ F-u へ HH-e ほ HH-o "
    "ば B-a び B-i ぶ B-u べ B-e ぼ B-o ぱ p-a ぴ p-i ぷ p-u ぺ p-e ぽ p-o "
    "ま M-a み M-i む M-u め M-e も M-o や Y-a ゆ Y-u よ Y-o ら r-a り r-i る r-u れ r-e ろ r-o "
    "わ W-a を o ん nn っ q ゔ V-u ";

// Small kana change the vowel of the sign before: ki and a small ya make K-Y-a, shi and it SH-a.
constexpr char SmallKana[] = "ゃ Y-a ゅ Y-u ょ Y-o ぁ a ぃ i ぅ u ぇ e ぉ o ";

using SoundTable = std::map<std::string, std::string, std::less<>>;

// Reads pairs of words parted by white space. If a sign comes twice, its last sounds count.
SoundTable ReadSounds(const char* text) {
  SoundTable table;
  std::istringstream words{text};
  for (std::string sign, sounds; words >> sign >> sounds;) table[sign] = sounds;
  return table;
}

}  // namespace

// Goes through the table in order, so of two entries with one name the first would win.
const Phone& PhoneOf(std::string_view name) {
  for (const Phone& phone : AllPhones()) {
    if (phone.Name == name) return phone;
  }
  throw std::runtime_error("no such sound: " + std::string(name));
}

// An empty text gives an empty syllable. A dash at the start or two in a row make an empty name,
// which throws; a single one at the end is ignored.
Syllable SyllableOf(std::string_view text) {
  Syllable syllable;
  for (std::size_t from = 0; from < text.size();) {
    // For the last name `find` gives npos, which the minimum turns into the end of the text;
    // `from` then lies behind it and ends the loop. "K-AE-T" is cut at 1, 4 and 6.
    const std::size_t to = std::min(text.find('-', from), text.size());
    syllable.push_back(&PhoneOf(text.substr(from, to - from)));
    from = to + 1;
  }
  return syllable;
}

std::vector<std::string> PhonesOfKana(std::string_view text) {
  static const SoundTable signs = ReadSounds(KanaSounds), small = ReadSounds(SmallKana);
  // Hiragana and ー take three bytes each in UTF-8. The text may hold nothing of another length,
  // such as a space, or the cuts after it would fall inside the signs.
  constexpr std::size_t signLength = 3;
  std::vector<std::string> syllables;
  for (std::size_t at = 0; at + signLength <= text.size(); at += signLength) {
    const std::string_view sign = text.substr(at, signLength);
    if (const auto own = signs.find(sign); own != signs.end()) {
      syllables.push_back(own->second);
      continue;
    }
    // What is left lengthens or changes the syllable before, so it cannot come first.
    if (syllables.empty()) throw std::runtime_error("nothing before " + std::string(sign));
    std::string& last = syllables.back();
    if (sign == "ー") {
      // The long sign sings the last sound again as a new syllable: "k-a" is followed by "a".
      // Without a dash rfind gives npos, and adding 1 makes it 0, so the whole is taken. The piece
      // is copied before the vector grows and moves what `last` refers to.
      syllables.push_back(last.substr(last.rfind('-') + 1));
    } else if (const auto changed = small.find(sign); changed != small.end()) {
      // The syllable is changed in place, so a small kana adds none. Its vowel gives way: "F-u"
      // and a small a make "F-a". Heads that already hold the glide drop the Y of the small sign,
      // so "hy-i" and a small ya make "hy-a" and not "hy-Y-a".
      const std::string head = last.substr(0, last.find('-'));
      const bool hasGlide = head == "SH" || head == "CH" || head == "JH" || head == "hy";
      const std::string& sounds = changed->second;
      last = head + "-" + (hasGlide ? sounds.substr(sounds.rfind('-') + 1) : sounds);
    } else {
      throw std::runtime_error("no such kana: " + std::string(sign));
    }
  }
  return syllables;
}

}  // namespace Zorvan
