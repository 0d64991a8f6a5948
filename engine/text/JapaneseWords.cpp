#include "engine/text/JapaneseWords.h"

#include <algorithm>
#include <array>
#include <string>
#include <utility>

#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

enum class Script { Other, Hiragana, Katakana, Kanji };

Script ScriptOf(char32_t c) {
  if (c >= 0x3041 && c <= 0x309F) return Script::Hiragana;
  // The dot between words is none of their letters.
  if (c >= 0x30A1 && c <= 0x30FF && c != U'・') return Script::Katakana;
  return (c >= 0x3400 && c <= 0x9FFF) || c == U'々' ? Script::Kanji : Script::Other;
}

bool IsOneOf(char32_t character, std::u32string_view characters) {
  return characters.find(character) != characters.npos;
}

// A new word can follow a particle, which itself stands behind one.
bool EndsWithParticle(std::u32string_view before, std::u32string_view after) {
  // です, でした, でしょう, のじゃ
  const bool isCopula = before.ends_with(U'で') && (after[0] == U'す' || after[0] == U'し');
  if (isCopula || after.starts_with(U"じゃ")) return false;
  // 見せてやる is one word, and so are には and でも.
  if (before.ends_with(U"てや")) return false;
  if (IsOneOf(before.back(), U"にでとへ") && IsOneOf(after[0], U"はもの")) return false;
  for (const auto particle : {U"から", U"まで", U"だけ", U"ので", U"けど", U"なら", U"ほど"}) {
    if (before.ends_with(particle)) return true;
  }
  const char32_t last = before.back();
  // Nouns in kana that verbs stand before: 言う|こと, 迷った|とき.
  for (const auto noun : {U"こと", U"とき", U"ところ", U"ため"}) {
    if (after.starts_with(noun) && IsOneOf(last, U"うくぐすつぬぶむるたな")) return true;
  }
  const bool isBehindWord = before.size() > 1 && before[before.size() - 2] > 0x3000;
  return isBehindWord && IsOneOf(last, U"はがをにでともへのや");
}

bool MakesVerb(std::u32string_view after) {
  return std::ranges::any_of(
      std::array{U"する", U"すれ", U"して", U"した", U"しな", U"しま", U"され", U"させ", U"でき"},
      [&](std::u32string_view form) { return after.starts_with(form); });
}

bool IsWithinWord(std::u32string_view before, std::u32string_view after) {
  using enum Script;
  // A particle stands with what is quoted before it.
  if (IsOneOf(before.back(), U"」』")) return IsOneOf(after[0], U"はがをにでともへの");
  const Script last = ScriptOf(before.back()), next = ScriptOf(after[0]);
  const bool isAfterTwo = before.size() > 1 && ScriptOf(before[before.size() - 2]) == last;
  const bool isBeforeTwo = after.size() > 1 && ScriptOf(after[1]) == next;
  if (last == Katakana && next == Katakana) return true;
  if (last == Hiragana && next == Hiragana) {
    // ありがとう|ございます
    if (after.starts_with(U"ござ")) return false;
    const bool isPolite =
        IsOneOf(after[0], U"おご") && after.size() > 1 && ScriptOf(after[1]) == Kanji;
    return !isPolite && !EndsWithParticle(before, after);
  }
  // The ending of a verb, such as 新|しい, or what makes one of a noun: 利用|する, タップ|する.
  if (last == Kanji && next == Hiragana) return !isAfterTwo || MakesVerb(after);
  if (last == Katakana && next == Hiragana) return MakesVerb(after);
  // Something short that belongs to its neighbour: 星|見, スタンプ|帳, お|店, 遊び|方.
  if (last == Kanji && next == Kanji) return !isAfterTwo || !isBeforeTwo;
  if (last == Katakana && next == Kanji) return !isBeforeTwo;
  if (next != Kanji) return false;
  // Two verbs in one: 着せ|替え, 取り|出す.
  const bool isAfterStem = before.size() > 1 && ScriptOf(before[before.size() - 2]) == Kanji &&
                           IsOneOf(before.back(), U"えきぎけげしせちびみめりれ");
  if (isAfterStem || IsOneOf(before.back(), U"おご")) return true;
  return IsOneOf(after[0], U"方物手場玉") && !EndsWithParticle(before, after);
}

}  // namespace

void KeepJapaneseWords(std::string_view text, std::vector<std::size_t>& breaks) {
  std::u32string characters;
  std::vector<std::size_t> starts;
  for (std::size_t at = 0; at < text.size();) {
    starts.push_back(at);
    characters += Utf8::Next(text, at);
  }
  const std::u32string_view all = characters;
  std::size_t former = 0;
  std::erase_if(breaks, [&](std::size_t at) {
    const auto i = std::size_t(std::ranges::lower_bound(starts, at) - starts.begin());
    if (i == 0 || i >= all.size()) return false;
    // What looks like a particle between two words begins the second one: カメラで|と|ろう.
    const bool isScrap = i > 1 && std::exchange(former, i) == i - 1 &&
                         ScriptOf(all[i - 1]) == Script::Hiragana &&
                         ScriptOf(all[i - 2]) == Script::Hiragana;
    return isScrap || IsWithinWord(all.substr(0, i), all.substr(i));
  });
}

}  // namespace Zorvan
