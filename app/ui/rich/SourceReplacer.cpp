#include "app/ui/rich/SourceReplacer.h"

#include <algorithm>
#include <stdexcept>

namespace Zorvan {

// No text is nested so deeply, and each level copies what is inside it.
constexpr std::size_t MostLevels = 256;

std::string SourceReplacer::Replace(std::string_view source) const {
  // The text so far, and that of each placeholder that is open.
  std::vector<std::string> open(1);
  for (std::size_t i = 0; i < source.size();) {
    const std::string_view mark = source.substr(i, 2);
    if (mark == "<:") {
      if (open.size() > MostLevels) throw std::length_error("placeholders nested too deeply");
      open.emplace_back();
      i += 2;
    } else if (mark == ":>") {
      if (open.size() == 1) throw std::invalid_argument("a placeholder ends that never began");
      const std::string value = ValueOf(open.back());
      open.pop_back();
      open.back() += value;
      i += 2;
    } else {
      open.back() += source[i++];
    }
  }
  if (open.size() > 1) throw std::invalid_argument("a placeholder never ends");
  return open.front();
}

std::string SourceReplacer::ValueOf(std::string_view placeholder) const {
  std::vector<std::string> parts;
  for (std::size_t start = 0; start <= placeholder.size();) {
    const std::size_t end = std::min(placeholder.find(',', start), placeholder.size());
    parts.emplace_back(placeholder.substr(start, end - start));
    start = end + 1;
  }
  std::string key = std::move(parts.front());
  parts.erase(parts.begin());
  return _getValue(key, std::move(parts));
}

}  // namespace Zorvan
