#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// The ways in which one word is said, each as phones of the recogniser with blanks between them.
using WordSounds = std::vector<std::string>;

namespace Pronunciation {

// The words of a reading: English ones from the recogniser's dictionary, and Japanese ones in kana
// as spoken, by the phones that come nearest. Throws a std::invalid_argument that names a word that
// is neither.
std::vector<WordSounds> Of(std::string_view reading);

bool HasKana(std::string_view reading);

}  // namespace Pronunciation

}  // namespace Zorvan
