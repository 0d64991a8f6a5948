#pragma once

#include <string>

namespace Zorvan {

class Text;

namespace MessageText {

// An empty title leaves no gap.
void SetTitle(Text* text, const std::string& title);
// The two characters "\n" stand for a line break. A message that sizes itself shrinks to its place
// instead of wrapping.
void SetMessage(Text* text, const std::string& message, bool autoSize = false);
// Shows the label when there is one, else leaves the button's own.
void SetLabel(Text* text, const std::string& label);
// What the caller asks for, or else what is usual.
inline std::string Or(const std::string& wish, std::string usual) {
  return wish.empty() ? usual : wish;
}

}  // namespace MessageText

}  // namespace Zorvan
