/*
 * Cuts text into stretches of one script and makes of them what Knowledge compares: plain text,
 * the main words of a question, and pairs of neighbouring letters. These share RunsOf and Folded,
 * so that a word from a question is spelt as in the plain text of an answer. English is parted at
 * blanks and marks; Japanese, which has none between words, at changes of script, and its hiragana
 * is then searched for fillers.
 */
#include "city/talk/MainWords.h"

#include <algorithm>
#include <array>
#include <set>

#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// Bounds the work for one question: WithoutFillers tries 75 fillers at each letter, and nearly
// each letter adds a pair to the query.
constexpr int LongestQuestion = 200;

enum class Script { None, Kanji, Katakana, Hiragana, Other };

// Blanks, punctuation and whatever else is outside these ranges are None: they part stretches and
// are dropped themselves. 々 lies outside the range of the kanji but stands for one, as in 人々.
Script ScriptOf(char32_t c) {
  if (c >= 0x3041 && c <= 0x3096) return Script::Hiragana;
  if ((c >= 0x30A1 && c <= 0x30FC) || (c >= 0xFF66 && c <= 0xFF9F)) return Script::Katakana;
  if ((c >= 0x3400 && c <= 0x9FFF) || c == U'々') return Script::Kanji;
  const bool isLetter = (c >= U'0' && c <= U'9') || (c >= U'A' && c <= U'Z') ||
                        (c >= U'a' && c <= U'z') || (c >= 0xC0 && c < 0x2000) ||
                        (c >= 0xFF10 && c <= 0xFF5A);
  return isLetter ? Script::Other : Script::None;
}

struct Run {
  Script Kind;
  std::u32string Letters;
};

// Stretches of one script. An English "what's" is two of them.
std::vector<Run> RunsOf(std::string_view text) {
  std::vector<Run> runs;
  Script last = Script::None;
  for (std::size_t at = 0; at < text.size();) {
    const char32_t letter = Utf8::Next(text, at);
    Script script = ScriptOf(letter);
    // The long mark belongs to whatever it stands behind.
    if (letter == U'ー' && last == Script::Hiragana) script = last;
    // A mark leaves last at None, so the next letter opens a new stretch even in the same script.
    // So does the very first letter, and back() has something to return.
    if (script != Script::None) {
      if (script != last) runs.push_back({script, {}});
      runs.back().Letters += letter;
    }
    last = script;
  }
  return runs;
}

std::string Folded(const std::u32string& letters) {
  std::string text;
  for (const char32_t letter : letters) Utf8::Append(text, letter);
  return Utf8::Fold(text);
}

const std::set<std::string, std::less<>> EnglishFillers{
    "a",      "about", "am",    "an",     "and",  "any",       "anything", "are",  "at",    "be",
    "can",    "could", "d",     "did",    "do",   "does",      "for",      "from", "get",   "give",
    "go",     "have",  "here",  "hey",    "how",  "i",         "in",       "is",   "it",    "its",
    "know",   "like",  "ll",    "m",      "may",  "me",        "my",       "of",   "on",    "or",
    "please", "re",    "s",     "should", "some", "something", "t",        "tell", "that",  "the",
    "there",  "this",  "to",    "ve",     "want", "was",       "we",       "what", "where", "which",
    "will",   "with",  "would", "you",    "your"};

// What Japanese writes in hiragana around the words that matter.
constexpr std::array<std::u32string_view, 75> JapaneseFillers{
    U"は",     U"が",       U"を",     U"に",   U"の",   U"で",     U"と",   U"も",   U"へ",
    U"や",     U"か",       U"ね",     U"よ",   U"な",   U"さ",     U"て",   U"た",   U"だ",
    U"る",     U"い",       U"う",     U"く",   U"き",   U"し",     U"す",   U"せ",   U"け",
    U"れ",     U"ら",       U"り",     U"め",   U"ま",   U"み",     U"べ",   U"え",   U"っ",
    U"ん",     U"お",       U"って",   U"から", U"まで", U"より",   U"です", U"ます", U"ました",
    U"ません", U"ください", U"くれ",   U"どこ", U"どう", U"どんな", U"どの", U"どれ", U"どうやって",
    U"なに",   U"なん",     U"なんで", U"ここ", U"そこ", U"この",   U"その", U"あの", U"こと",
    U"もの",   U"ところ",   U"ある",   U"あり", U"いる", U"いい",   U"する", U"でき", U"できる",
    U"たい",   U"ほしい",   U"ついて"};

// What is left of a stretch of hiragana when all fillers are taken out, as few letters as possible.
std::vector<std::u32string> WithoutFillers(const std::u32string& letters) {
  // best[end] is the cheapest way to split the first end letters into fillers and single letters
  // left over. In ひろばはどこ, は and どこ are fillers and ひろば stays: best[6] has 3 letters left in 5
  // pieces and comes from best[4].
  const std::size_t length = letters.size();
  struct Way {
    std::size_t Left = 0, Pieces = 0, Before = 0;
    bool IsFiller = false;
    bool operator<(const Way& other) const {
      // Fewer letters left counts first. Among equals fewer pieces win, so から as one filler beats
      // か and ら.
      return std::pair(Left, Pieces) < std::pair(other.Left, other.Pieces);
    }
  };
  std::vector<Way> best(length + 1);
  for (std::size_t end = 1; end <= length; ++end) {
    // Leaving the letter over is always possible, so each end has a way, and Before is always
    // smaller than end.
    best[end] = {best[end - 1].Left + 1, best[end - 1].Pieces + 1, end - 1, false};
    for (const std::u32string_view filler : JapaneseFillers) {
      const std::size_t size = filler.size();
      if (size > end || std::u32string_view(letters).substr(end - size, size) != filler) continue;
      const Way way{best[end - size].Left, best[end - size].Pieces + 1, end - size, true};
      if (way < best[end]) best[end] = way;
    }
  }
  std::vector<std::u32string> words;
  bool isInWord = false;
  // Walks back from the end, so the words come out last first and each letter goes to the front of
  // its word. AnswerTo asks for all of them in no order.
  for (std::size_t end = length; end > 0; end = best[end].Before) {
    if (best[end].IsFiller) {
      isInWord = false;
      continue;
    }
    if (!std::exchange(isInWord, true)) words.emplace_back();
    words.back().insert(words.back().begin(), letters[end - 1]);
  }
  // A single letter left between fillers says little, yet AnswerTo would insist on it.
  std::erase_if(words, [](const std::u32string& word) { return word.size() < 2; });
  return words;
}

}  // namespace

// Marks count like letters: one letter may have any number of them.
std::string_view BeginningOf(std::string_view question) {
  // Next steps over a whole character, so the cut falls between two. The result is a view into
  // question and lives no longer than its text.
  std::size_t end = 0;
  for (int letters = 0; letters < LongestQuestion && end < question.size(); ++letters) {
    Utf8::Next(question, end);
  }
  return question.substr(0, end);
}

bool IsJapanese(std::string_view text) {
  for (std::size_t at = 0; at < text.size();) {
    if (Utf8::Next(text, at) >= 0x3041) return true;
  }
  return false;
}

std::string Plainly(std::string_view text) {
  std::string plain;
  Script last = Script::None;
  for (const Run& run : RunsOf(text)) {
    // Without the blank "what's on" would run together; so it becomes "what s on". Beside Japanese
    // the change of script is border enough.
    if (run.Kind == Script::Other && last == Script::Other) plain += ' ';
    plain += Folded(run.Letters);
    last = run.Kind;
  }
  return plain;
}

// 食べたい gives just 食: べ and たい are fillers, while a kanji counts even when it stands alone.
std::vector<std::string> MainWords(std::string_view question) {
  std::vector<std::string> words;
  for (const Run& run : RunsOf(question)) {
    if (run.Kind == Script::Hiragana) {
      for (const std::u32string& word : WithoutFillers(run.Letters)) words.push_back(Folded(word));
      continue;
    }
    std::string word = Folded(run.Letters);
    // "stages" becomes "stage". "glass" is cut to "glas" as well, which Mentions still finds in
    // "glass", since words of more than three letters may go on.
    if (run.Kind == Script::Other) {
      if (EnglishFillers.contains(word)) continue;
      // One and many are the same word.
      if (word.size() > 3 && word.ends_with('s')) word.pop_back();
    }
    words.push_back(std::move(word));
  }
  return words;
}

// Pairs overlap, so the index needs no borders between Japanese words: 広場へ gives 広場 and 場へ. A
// blank in the plain text empties last, so no pair spans two English words. A text of one letter
// gives nothing.
std::string CharacterPairs(std::string_view text) {
  const std::string plain = Plainly(text);
  std::string pairs, last;
  for (std::size_t at = 0; at < plain.size();) {
    const std::size_t begin = at;
    Utf8::Next(plain, at);
    std::string letter = plain.substr(begin, at - begin);
    if (letter == " ") letter.clear();
    if (!last.empty() && !letter.empty()) pairs += (pairs.empty() ? "" : " ") + last + letter;
    last = std::move(letter);
  }
  return pairs;
}

}  // namespace Zorvan
