/*
 * Chooses between Japanese and English by the saved account, by the browser's header, or for a
 * single text.
 */
#include "city/store/Language.h"

#include "app/api/ops/EnumSupportLanguage.h"
#include "city/server/Call.h"
#include "engine/store/Database.h"

namespace Zorvan {

bool ReadsEnglish(Call& call) {
  return call.Db.Number("SELECT language FROM accounts WHERE id = ?", call.AccountId) ==
         static_cast<std::int64_t>(EnumSupportLanguage::en);
}

std::string BrowserLanguage(const Call& call) {
  const std::string languages = call.Http.Headers.Get("Accept-Language");
  if (languages.empty()) return "";
  // Only the start of the header decides: "en,ja" gives "en", and so does another language such as
  // "de".
  return languages.starts_with("ja") ? "ja" : "en";
}

String InLanguage(bool isEnglish, const String& japanese, const String& english) {
  return isEnglish && !english.empty() ? english : japanese;
}

}  // namespace Zorvan
