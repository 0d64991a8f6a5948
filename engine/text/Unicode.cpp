/*
 * Classifies single characters by ICU's properties, finds where a UTF-8 text may break, and
 * compares texts. The three break functions share one path: Breaks opens an iterator on the
 * thread's first use and feeds it the text piece by piece, and for words and phrases WholeWords
 * then drops what LineBreaks does not allow. Breaks yields ascending byte offsets that lie
 * strictly inside the text. When ICU fails, callers get fewer breaks or none, a plain byte
 * comparison or the unchanged text, but no error.
 */
#include "engine/text/Unicode.h"

#include <unicode/ubrk.h>
#include <unicode/uchar.h>
#include <unicode/ucol.h>
#include <unicode/uscript.h>
#include <unicode/uspoof.h>
#include <unicode/utext.h>

#include <algorithm>
#include <memory>

#include "engine/text/JapaneseWords.h"

namespace Zorvan::Unicode {

namespace {

// One deleter for the four handles of ICU's C interface: the pointer's type picks the overload,
// and unique_ptr does not call it for null.
struct Close {
  void operator()(UBreakIterator* iterator) const { ubrk_close(iterator); }
  void operator()(UCollator* collator) const { ucol_close(collator); }
  void operator()(USpoofChecker* checker) const { uspoof_close(checker); }
  void operator()(UText* text) const { utext_close(text); }
};

// Opening an iterator reads its rules; a thread keeps those that it has.
using BreakIterator = std::unique_ptr<UBreakIterator, Close>;

void AddBreaks(UBreakIterator* iterator, std::string_view text, std::size_t first,
               std::vector<std::size_t>& breaks) {
  UErrorCode error = U_ZERO_ERROR;
  const std::unique_ptr<UText, Close> source(
      utext_openUTF8(nullptr, text.data(), std::int64_t(text.size()), &error));
  if (U_SUCCESS(error)) ubrk_setUText(iterator, source.get(), &error);
  if (U_FAILURE(error)) return;
  ubrk_first(iterator);
  // The boundary at 0 is skipped and the one at the end left out, because a piece may end where
  // the text was merely cut. Adding `first` makes the offsets count from the start of the whole
  // text.
  for (auto at = ubrk_next(iterator); at != UBRK_DONE; at = ubrk_next(iterator)) {
    if (std::size_t(at) < text.size()) breaks.push_back(first + std::size_t(at));
  }
}

// In pieces, because the library takes four times as long for a Japanese text that is twice as
// long. Each begins at a break of the one before it, whose last ones may depend on what follows.
std::vector<std::size_t> Breaks(BreakIterator& iterator, UBreakIteratorType type, const char* rules,
                                std::string_view text) {
  constexpr std::size_t Piece = 1024, Overlap = 128;
  UErrorCode error = U_ZERO_ERROR;
  if (!iterator) iterator.reset(ubrk_open(type, rules, nullptr, 0, &error));
  std::vector<std::size_t> breaks;
  if (U_FAILURE(error)) return breaks;
  for (std::size_t first = 0; first < text.size();) {
    const std::size_t known = breaks.size();
    std::size_t end = std::min(first + Piece, text.size());
    while (end < text.size() && (text[end] & 0xC0) == 0x80) ++end;
    AddBreaks(iterator.get(), text.substr(first, end - first), first, breaks);
    if (end == text.size()) break;
    while (breaks.size() > known + 1 && breaks.back() + Overlap > end) breaks.pop_back();
    // Breaks fewer than 128 bytes before the end were dropped above, except the first one of the
    // piece: with an end at 1024, 950 and 900 go, while 890 stays and begins the next piece. A
    // piece without breaks hands over at its end, which is not recorded as a break. Either way
    // `first` grows, so the loop ends.
    first = breaks.size() > known ? breaks.back() : end;
  }
  return breaks;
}

// The rules for words and phrases would let a line begin with the last letter of "やっほー".
std::vector<std::size_t> WholeWords(std::string_view text, std::vector<std::size_t> breaks) {
  // LineBreaks has an iterator of its own, so the caller's is not disturbed, and its result is
  // ascending, as the binary search needs. In "red car" the word rules break at 3 and 4, but a
  // line may only begin at 4, behind the space.
  const std::vector<std::size_t> allowed = LineBreaks(text);
  std::erase_if(breaks, [&](std::size_t at) { return !std::ranges::binary_search(allowed, at); });
  KeepJapaneseWords(text, breaks);
  return breaks;
}

}  // namespace

bool IsCombiningMark(char32_t character) {
  return U_GET_GC_MASK(UChar32(character)) & U_GC_M_MASK;
}

bool StandsAlone(char32_t character) {
  // Private-use characters are not in the mask, so a mark can still join them.
  return U_GET_GC_MASK(UChar32(character)) &
         (U_GC_M_MASK | U_GC_CF_MASK | U_GC_CC_MASK | U_GC_CN_MASK | U_GC_CS_MASK);
}

bool IsWhiteSpace(char32_t character) {
  return u_isUWhiteSpace(UChar32(character));
}

bool IsWide(char32_t character) {
  switch (u_getIntPropertyValue(UChar32(character), UCHAR_EAST_ASIAN_WIDTH)) {
    case U_EA_WIDE:
    case U_EA_FULLWIDTH:
      return true;
    // So "…" (U+2026) is wide, and "α" (U+03B1) is not.
    case U_EA_AMBIGUOUS:
      // Symbols are drawn full width in Japanese text, accented Latin, Greek and Cyrillic are not.
      return character >= 0x2000;
    default:
      return false;
  }
}

bool IsEmoji(char32_t character) {
  // The ranges spare most text the property lookup. They only preselect: "❤" (U+2764) lies within
  // them but is shown as text by default, so the result is false.
  const bool isPossible = character >= 0x1F000 || (character >= 0x231A && character < 0x2E80);
  return isPossible && u_hasBinaryProperty(UChar32(character), UCHAR_EMOJI_PRESENTATION);
}

int ShapingScript(char32_t character) {
  // Latin, Greek, Cyrillic, symbols, kana and kanji can share a run.
  const bool isSimple = character < 0x590 || (character >= 0x1D00 && character < 0xA000);
  if (isSimple) return 0;
  UErrorCode error = U_ZERO_ERROR;
  const auto script = uscript_getScript(UChar32(character), &error);
  // Everything up to USCRIPT_INHERITED is 0: common and inherited characters, and also the
  // negative code that stands for an invalid script. Hangul syllables lie outside the simple range
  // above and need their own test.
  return script == USCRIPT_HAN || script == USCRIPT_HANGUL || script <= USCRIPT_INHERITED ? 0
                                                                                          : script;
}

char32_t FoldCase(char32_t character) {
  // Simple folding maps one character to one, so "ß" stays as it is instead of becoming "ss".
  return char32_t(u_foldCase(UChar32(character), U_FOLD_CASE_DEFAULT));
}

std::vector<std::size_t> LineBreaks(std::string_view text) {
  thread_local BreakIterator iterator;
  std::vector<std::size_t> breaks = Breaks(iterator, UBRK_LINE, "ja@lb=strict", text);
  // Hashtags and mentions keep their sign.
  std::erase_if(breaks, [&](std::size_t at) {
    // In "見て #絵" a break at byte 8, behind the sign, is removed, while one at 7, before it, may
    // stay.
    const std::string_view before = text.substr(0, at);
    return before.ends_with('#') || before.ends_with("＃") || before.ends_with('@');
  });
  return breaks;
}

std::vector<std::size_t> WordBreaks(std::string_view text) {
  thread_local BreakIterator iterator;
  return WholeWords(text, Breaks(iterator, UBRK_WORD, "ja", text));
}

std::vector<std::size_t> PhraseBreaks(std::string_view text) {
  thread_local BreakIterator iterator;
  std::vector<std::size_t> breaks = Breaks(iterator, UBRK_LINE, "ja@lb=strict;lw=phrase", text);
  // This particle always ends one, which the rule does not know of in ことをお|勧め.
  constexpr std::string_view Particle = "を";
  for (auto at = text.find(Particle); at != text.npos; at = text.find(Particle, at + 1)) {
    // The offset behind the particle may already be in the list and comes out of order, hence the
    // sorting and removal of duplicates below. WholeWords still has the last word: in "を。" the
    // break goes again, as no line may begin with the full stop.
    if (at + Particle.size() < text.size()) breaks.push_back(at + Particle.size());
  }
  std::ranges::sort(breaks);
  const auto [first, last] = std::ranges::unique(breaks);
  breaks.erase(first, last);
  return WholeWords(text, std::move(breaks));
}

int CompareJapanese(std::string_view left, std::string_view right) {
  thread_local std::unique_ptr<UCollator, Close> collator;
  UErrorCode error = U_ZERO_ERROR;
  if (!collator) collator.reset(ucol_open("ja", &error));
  const auto order = U_SUCCESS(error)
                         ? ucol_strcollUTF8(collator.get(), left.data(), std::int32_t(left.size()),
                                            right.data(), std::int32_t(right.size()), &error)
                         : UCOL_EQUAL;
  // Only the sign of the result has a meaning, since this comparison may return other numbers than
  // -1, 0 and 1.
  if (U_FAILURE(error)) return left.compare(right);
  return order == UCOL_LESS ? -1 : order == UCOL_GREATER ? 1 : 0;
}

std::string Skeleton(std::string_view text) {
  UErrorCode error = U_ZERO_ERROR;
  static const std::unique_ptr<USpoofChecker, Close> checker(uspoof_open(&error));
  std::string skeleton(2 * text.size(), '\0');
  for (int attempt = 0; attempt < 2; ++attempt) {
    error = U_ZERO_ERROR;
    // On overflow ICU returns the size it needs, and the second attempt runs with exactly that: 10
    // bytes of text get a buffer of 20, and if 26 are needed, the resize below provides them. On
    // success the same resize cuts off the unused rest.
    const std::int32_t size = uspoof_getSkeletonUTF8(
        checker.get(), 0, text.data(), std::int32_t(text.size()), skeleton.data(),
        std::int32_t(skeleton.size()), &error);
    if (U_FAILURE(error) && error != U_BUFFER_OVERFLOW_ERROR) return std::string(text);
    skeleton.resize(size);
    if (U_SUCCESS(error)) break;
  }
  return skeleton;
}

}  // namespace Zorvan::Unicode
