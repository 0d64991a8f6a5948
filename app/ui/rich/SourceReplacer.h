#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Zorvan {

// Expands the placeholders "<:key:>" and "<:key,argument,…:>" of a text, the inner ones first.
// Throws std::invalid_argument when a mark lacks its counterpart.
class SourceReplacer {
 public:
  using GetValue =
      std::function<std::string(const std::string& key, std::vector<std::string> args)>;

  explicit SourceReplacer(GetValue getValue) : _getValue(std::move(getValue)) {}

  std::string Replace(std::string_view source) const;

 private:
  std::string ValueOf(std::string_view placeholder) const;

  GetValue _getValue;
};

}  // namespace Zorvan
