/*
 * Turns a message into tagged text that reads downwards once the whole layout has been turned.
 * Tags in the message are cut first, then each code point gets a Kind, neighbours that belong
 * together are gathered into a run, and SetAs wraps the run in the tags of its kind.
 */
#include "app/live/flowerstand/VericalTextUtil.h"

#include <algorithm>

#include "app/core/util/StringExtensions.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

enum class Kind { Plain, Bracket, LongMark, Point, SmallKana, Emoji };

bool IsAmong(char32_t letter, std::u32string_view letters) {
  return letters.find(letter) != letters.npos;
}

bool IsBracket(char32_t letter) {
  const auto isIn = [letter](char32_t first, char32_t last) {
    return first <= letter && letter <= last;
  };
  return IsAmong(letter, U"()[]{}（）＜＞［］｛｝｟｠｢｣⦗⦘⧼⧽") || isIn(0x3008, 0x3011) ||
         isIn(0x3014, 0x301B) || isIn(0x27E6, 0x27EF) || isIn(0x2983, 0x2992) ||
         isIn(0x2768, 0x276F);
}

Kind KindOf(char32_t letter) {
  if (IsBracket(letter)) return Kind::Bracket;
  // Keyboards write the wave in two ways.
  if (IsAmong(letter, U"ー～〜…")) return Kind::LongMark;
  if (IsAmong(letter, U"。、｡､")) return Kind::Point;
  if (IsAmong(letter, U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮｧｨｩｪｫｬｭｮｯ")) return Kind::SmallKana;
  // Emoji are told by this one range; a symbol outside it, such as U+2764, is set as Plain.
  return letter >= 0x1F000 && letter <= 0x1FBFF ? Kind::Emoji : Kind::Plain;
}

// Long marks and small kana that follow each other are set as one.
bool FormsRuns(Kind kind) { return kind == Kind::LongMark || kind == Kind::SmallKana; }

// A kind that changes the rotation or the offset also sets it back, so that the pieces can simply
// be joined.
std::string SetAs(Kind kind, const std::string& letters) {
  switch (kind) {
    case Kind::Bracket:
      return "<rotate=0><space=-0.2em>" + letters + "<space=-0.2em><rotate=90>";
    case Kind::LongMark:
      return "<rotate=0>" + letters + "<rotate=90>";
    case Kind::Point:
      return "<voffset=0.6em><space=-0.3em>" + letters + "<space=-0.2em></voffset>";
    case Kind::SmallKana:
      return "<voffset=0.2em>" + letters + "</voffset>";
    case Kind::Emoji:
      return "<space=0.2em>" + letters + "<space=0.2em>";
    case Kind::Plain:
      break;
  }
  return letters;
}

// On each line all from the first "<" to the last ">", and whatever is left of either.
std::string WithoutTags(std::string_view text) {
  std::string plain;
  for (std::string line : StringExtensions::Split(text, '\n')) {
    // Cuts one span per line rather than tag by tag, so plain words between two tags go as well. A
    // line whose last closing sign comes before its first opening one isn't cut and just loses the
    // signs.
    const std::size_t first = line.find('<'), last = line.rfind('>');
    if (first != line.npos && last != line.npos && first < last)
      line.erase(first, last - first + 1);
    std::erase_if(line, [](char letter) { return letter == '<' || letter == '>'; });
    plain += line + '\n';
  }
  // Every line was given a break, the last one too, which is one more than the source has.
  plain.pop_back();
  return plain;
}

}  // namespace

std::string VericalTextUtil::GetVerticalText(std::string_view source) {
  std::string text = "<line-height=90%><mspace=1em><rotate=90>", run;
  Kind kind = Kind::Plain;
  const auto endRun = [&] {
    if (!run.empty()) text += SetAs(kind, run);
    run.clear();
  };
  const std::string plain = WithoutTags(source);
  for (std::size_t at = 0; at < plain.size();) {
    const char32_t letter = Utf8::Next(plain, at);
    const Kind next = KindOf(letter);
    // Two long marks in a row stay in one run, while two points or two plain letters are wrapped
    // one by one. This comes before kind changes, as the finished run needs its old kind.
    if (next != kind || !FormsRuns(next)) endRun();
    kind = next;
    Utf8::Append(run, letter);
  }
  // No letter follows to end the last run.
  endRun();
  return text + "</rotate></line-height>";
}

}  // namespace Zorvan
