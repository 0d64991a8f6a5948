/*
 * Judges texts that users write, and strips them for comparison with banned words. The three tests
 * build on each other: IsParagraph limits length and characters, IsLine also refuses line breaks,
 * and IsName also wants something visible.
 */
#include "city/content/UserText.h"

#include "engine/text/Unicode.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// A family of four emoji takes 25.
constexpr std::size_t MostBytesOfCharacter = 32;

bool IsLineBreak(char32_t c) {
  return c == '\n' || c == '\r' || c == 0x2028 || c == 0x2029;
}
// Embeddings and overrides, then isolates. IsInvisible covers the isolates too, but not the first
// range.
bool TurnsDirection(char32_t c) {
  return (c >= 0x202A && c <= 0x202E) || (c >= 0x2066 && c <= 0x2069);
}

// The fillers are letters or symbols by category yet are drawn blank, so a test for white space
// alone would miss them.
bool IsInvisible(char32_t c) {
  const bool isFiller = c == 0x115F || c == 0x1160 || c == 0x3164 || c == 0xFFA0 || c == 0x2800;
  return isFiller || c == 0xAD || c == 0x61C || c == 0x180E || (c >= 0x200B && c <= 0x200F) ||
         (c >= 0x2060 && c <= 0x206F) || (c >= 0xFE00 && c <= 0xFE0F) || c == 0xFEFF ||
         (c >= 0xFFF9 && c <= 0xFFFB) || (c >= 0xE0000 && c <= 0xE0FFF);
}

template <class F>
bool Holds(std::string_view text, F test) {
  for (std::size_t at = 0; at < text.size();) {
    if (test(Utf8::Next(text, at))) return true;
  }
  return false;
}

}  // namespace

// Empty text fails, as nothing in it is seen. IsDisturbing is tested again without the exceptions
// that IsParagraph makes.
bool IsName(std::string_view text, std::size_t longest) {
  const auto isSeen = [](char32_t c) {
    return !Unicode::IsWhiteSpace(c) && !IsInvisible(c) && !Unicode::IsJoined(c);
  };
  return IsLine(text, longest) && Holds(text, isSeen) && !Holds(text, Unicode::IsDisturbing);
}

bool IsLine(std::string_view text, std::size_t longest) {
  return IsParagraph(text, longest) && !Holds(text, IsLineBreak);
}

bool IsParagraph(std::string_view text, std::size_t longest) {
  const auto disturbs = [](char32_t c) {
    return Unicode::IsDisturbing(c) && !IsLineBreak(c) && c != '\t';
  };
  // The bytes are compared first, so an overlong text is refused before its characters are
  // counted: for 10 characters, above 320 bytes.
  return text.size() <= longest * MostBytesOfCharacter && Utf8::ElementCount(text) <= longest &&
         !Holds(text, disturbs);
}

std::string WithoutDisguise(std::string_view text) {
  std::string bare;
  std::size_t openTag = std::string::npos;
  for (std::size_t at = 0; at < text.size();) {
    const char32_t c = Utf8::Next(text, at);
    if (c == '<') openTag = bare.size();
    // Cuts back to where the last "<" was put, so "b<i>a</i>d" becomes "bad". A "<" that is never
    // closed stays, and so does a ">" without one.
    if (c == '>' && openTag != std::string::npos) {
      bare.resize(std::exchange(openTag, std::string::npos));
    } else if (!IsInvisible(c) && !TurnsDirection(c)) {
      Utf8::Append(bare, c);
    }
  }
  return bare;
}

}  // namespace Zorvan
