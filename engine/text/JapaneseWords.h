#pragma once

#include <cstddef>
#include <string_view>
#include <vector>

namespace Zorvan {

/// Leaves out the breaks that would part a Japanese word. The dictionary does not know every word
/// in kana and cuts those into pieces, such as くだ|さい or ふれ|あい.
void KeepJapaneseWords(std::string_view text, std::vector<std::size_t>& breaks);

}  // namespace Zorvan
