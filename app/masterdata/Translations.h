#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

#include "engine/record/String.h"

namespace Zorvan {

// What a language shows in place of the English texts: assets/texts/<locale>.json.
//   {"Close": "Fermer", "Back": "Retour"}
class Translations {
 public:
  static constexpr std::string_view Suffixes = ".json";
  static std::shared_ptr<Translations> FromFile(std::string_view json, const std::string& key);

  // Of the language that the user chose; the text itself where it has none.
  static const String& Of(const String& english);

 private:
  std::map<std::string, String, std::less<>> _texts;
};

}  // namespace Zorvan
