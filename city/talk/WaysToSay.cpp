/*
 * Adds to a list of sentences the other ways in which the same things are said. OtherWays swaps
 * the ending of a sentence with a reading, or the beginning of one without, by the tables here,
 * and WithWaysToSay appends the results under the row's own Text. Sound gives the key by which
 * duplicates are found. The tables are searched from the top and one row is used, so a longer
 * ending has to stand above a shorter one that it contains.
 */
#include "city/talk/WaysToSay.h"

#include <array>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/Ascii.h"

namespace Zorvan {

namespace {

struct Way {
  std::string_view Written;
  // Those without data are none; an empty one is said without the ending.
  std::array<std::string_view, 3> Said;
};

// How Japanese questions end, in kana as spoken. The first that fits counts.
constexpr Way Endings[] = {
    {"どこですか", {"どこ", "どこに ありますか", "どこに あるの"}},
    {"だれですか", {"だれ", "だれなの"}},
    {"なんですか", {"なに", "なんなの"}},
    {"のですか", {"の", "んですか"}},
    {"いーですか", {"いー", "いーの"}},
    {"ですか", {"", "なの", "かな"}},
    {"ていますか", {"てる", "てるの", "てますか"}},
    {"でいますか", {"でる", "でるの", "でますか"}},
    {"いますか", {"いる", "いるの"}},
    {"できますか", {"できる", "できるの"}},
    {"きますか", {"く", "くの"}},
    {"りますか", {"る", "るの"}},
    {"しますか", {"する", "するの"}},
    {"ますか", {"る", "るの"}},
    {"たいです", {"たい", "たいんですが"}},
    {"てください", {"て", "てくれる"}},
    {"ございます", {""}},
};

// How English ones begin.
constexpr Way Beginnings[] = {
    {"where is ", {"where can i find ", "how do i get to "}},
    {"how do i get to ", {"where is "}},
    {"how do i ", {"how can i ", "i want to "}},
    {"where can i ", {"i want to ", "can i "}},
    {"tell me about ", {"what about ", "what do you know about "}},
    {"is this ", {"is it ", "are we in "}},
    {"is it a ", {"is this a ", "are we in a ", "a "}},
    {"are we in ", {"is it ", "is this "}},
};

// Where the ending begins; blanks don't count.
std::optional<std::size_t> FindEnding(std::string_view said, std::string_view ending) {
  // Compares bytes from the back. For "どこ ですか" and "ですか" it returns 7: 6 bytes of どこ and the
  // blank. An ending with a blank in it would never fit, since those of the sentence are skipped.
  std::size_t at = said.size();
  while (!ending.empty()) {
    if (at == 0) return std::nullopt;
    if (said[--at] == ' ') continue;
    if (said[at] != ending.back()) return std::nullopt;
    ending.remove_suffix(1);
  }
  return at;
}

std::vector<std::string> OtherWays(const Sentence& sentence) {
  std::vector<std::string> ways;
  if (!sentence.Reading.IsEmpty()) {
    const std::string& said = sentence.Reading.Str();
    // "うたえますか" passes the rows above "ますか" and becomes "うたえる" and "うたえるの".
    for (const Way& way : Endings) {
      const auto at = FindEnding(said, way.Written);
      if (!at) continue;
      for (const std::string_view other : way.Said) {
        if (other.data()) ways.push_back(said.substr(0, *at) + std::string(other));
      }
      break;
    }
    return ways;
  }
  // Beginnings is in small letters, so the text has to be too.
  const std::string said = Ascii::Lower(sentence.Text.Str());
  for (const Way& way : Beginnings) {
    if (!said.starts_with(way.Written)) continue;
    for (const std::string_view other : way.Said) {
      if (other.data()) ways.push_back(std::string(other) + said.substr(way.Written.size()));
    }
    break;
  }
  return ways;
}

std::string Sound(std::string said) {
  std::erase_if(said, [](char letter) { return letter == ' ' || letter == '?' || letter == '.'; });
  return Ascii::Lower(said);
}

}  // namespace

List<Sentence> WithWaysToSay(List<Sentence> sentences) {
  // Filled with all rows before any way is added, so that a row further down also keeps its
  // wording to itself.
  std::set<std::string> known;
  for (const Sentence& each : sentences) {
    known.insert(Sound((each.Reading.IsEmpty() ? each.Text : each.Reading).Str()));
  }
  // A copy, as Add changes sentences during the loop.
  const std::vector<Sentence> rows(sentences.begin(), sentences.end());
  for (const Sentence& row : rows) {
    for (const std::string& way : OtherWays(row)) {
      // What has a row of its own may have another answer.
      if (!Sound(way).empty() && known.insert(Sound(way)).second) sentences.Add({row.Text, way});
    }
  }
  return sentences;
}

}  // namespace Zorvan
