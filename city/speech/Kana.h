#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorvan::Kana {

bool IsKana(char32_t character);
// A word in kana, as an English ear hears it. Throws a std::invalid_argument for a sign that has no
// sound there.
std::vector<std::string> SoundsOf(std::string_view word);

}  // namespace Zorvan::Kana
