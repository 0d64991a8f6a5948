/*
 * Looks texts up in the list of the chosen language, which is loaded when that language is first
 * asked for and then kept. Without a list, or without an entry in it, the English text that was
 * passed in comes back.
 */
#include "app/masterdata/Translations.h"

#include "app/masterdata/ChosenLanguage.h"
#include "engine/assets/AssetLoader.h"
#include "engine/core/AppStatic.h"
#include "engine/json/JsonValue.h"

namespace Zorvan {

namespace {

// They stay, because others refer to their texts.
const AppStatic<std::map<SystemLanguage, std::shared_ptr<Translations>>> Lists;

}  // namespace

std::shared_ptr<Translations> Translations::FromFile(std::string_view json, const std::string&) {
  const auto list = std::make_shared<Translations>();
  const JsonValue texts = JsonValue::Parse(json);
  for (const auto& [english, text] : texts.Members()) {
    list->_texts[english] = text.Text();
  }
  return list;
}

// The result may be the very `english` that was passed in, so the caller has to keep that alive as
// long as the result.
const String& Translations::Of(const String& english) {
  const KnownLanguage& language = ChosenLanguage();
  // The entry is made before loading and stays empty where nothing is found, so a language without
  // a file is resolved only once.
  const auto [list, isNew] = Lists->try_emplace(language.Code);
  if (isNew) {
    const std::string key = "texts/" + std::string(language.Locale);
    AssetLoader& assets = AssetLoader::Current();
    if (assets.Resolve<Translations>(key)) list->second = assets.LoadPart<Translations>(key);
  }
  if (!list->second) return english;
  const auto& texts = list->second->_texts;
  const auto text = texts.find(english.View());
  return text == texts.end() ? english : text->second;
}

}  // namespace Zorvan
