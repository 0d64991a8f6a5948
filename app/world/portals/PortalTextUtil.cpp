/*
 * Strips tabs and line breaks from a label and puts one break after its first 13 elements. A label
 * of 13 or fewer stays on one line.
 */
#include "app/world/portals/PortalTextUtil.h"

#include "engine/text/Utf8.h"

namespace Zorvan {

std::string PortalTextUtil::InsertLineBreak(std::string_view checkText) {
  constexpr std::size_t FirstLine = 13;
  std::string text(checkText);
  std::erase_if(text, [](char c) { return c == '\t' || c == '\n' || c == '\r'; });
  const std::size_t end = Utf8::FirstElements(text, FirstLine).size();
  // The offset counts bytes, as insert needs; with exactly 13 elements it equals the size, and no
  // trailing break is added.
  if (end < text.size()) text.insert(end, "\n");
  return text;
}

}  // namespace Zorvan
