#pragma once

#include <string>
#include <string_view>

namespace Zorvan {

// Japanese runs down the page: each character is turned within its line, and the line is turned back
// as a whole. Brackets and long marks turn with the line, points and small kana move to their
// corner.
struct VericalTextUtil {
  // With the tags for that. Tags of the text itself are taken out.
  static std::string GetVerticalText(std::string_view source);
};

}  // namespace Zorvan
