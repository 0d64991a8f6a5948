/*
 * Picks between a Japanese text and the translation that is looked up by its English one.
 */
#include "app/masterdata/Localized.h"

#include "app/masterdata/ChosenLanguage.h"
#include "app/masterdata/Translations.h"

namespace Zorvan {

const String& Localized(const String& japanese, const String& english) {
  // The result can be the japanese argument itself, so that text has to outlive it.
  return english.IsEmpty() || IsJapaneseChosen() ? japanese : Translations::Of(english);
}

bool IsJapaneseChosen() { return ChosenLanguage().Code == SystemLanguage::Japanese; }

}  // namespace Zorvan
