#include "engine/text/Plain.h"

namespace Zorvan {

// Each bracket by itself, so that the text can't end its own protection.
std::string Plain(std::string_view text) {
  std::string escaped;
  for (const char c : text) {
    if (c == '<') {
      escaped += "<noparse><</noparse>";
    } else {
      escaped += c;
    }
  }
  return escaped;
}

}  // namespace Zorvan
