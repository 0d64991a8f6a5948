/*
 * Finds the user's folders and language from environment variables, with fallbacks where these are
 * missing.
 */
#include "engine/platform/UserSystem.h"

#include <langinfo.h>
#include <locale.h>
#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <string_view>

#include "engine/device/Languages.h"

namespace Zorvan::UserSystem {

namespace {

// The first of these variables that is set.
std::string Variable(std::initializer_list<const char*> names, std::string otherwise) {
  // An empty variable counts as unset.
  for (const char* name : names) {
    if (const char* value = std::getenv(name); value && *value) return value;
  }
  return otherwise;
}

}  // namespace

// Services and some launchers start programs without the variable.
std::string HomeFolder() {
  // The user database helps out when HOME is unset; a user it doesn't list gets the root folder.
  const passwd* user = getpwuid(getuid());
  return Variable({"HOME"}, user ? user->pw_dir : "/");
}

std::string DataFolder() {
  return Variable({"XDG_DATA_HOME"}, HomeFolder() + "/.local/share");
}

std::string SettingsFolder() {
  return Variable({"XDG_CONFIG_HOME"}, HomeFolder() + "/.config");
}

SystemLanguage Language() {
  const std::string locale = Variable({"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}, "C");
  // Only the start is compared: an entry "ja" would match "ja_JP.UTF-8". The first match wins.
  for (const KnownLanguage& known : Languages) {
    if (locale.starts_with(known.Locale)) return known.Code;
  }
  return SystemLanguage::English;
}

SystemLanguage TerminalLanguage() {
  // The empty name takes the locale from the environment, and the process's own locale stays as it
  // is.
  const locale_t locale = newlocale(LC_CTYPE_MASK, "", nullptr);
  if (!locale) return SystemLanguage::English;  // named, but not installed
  const bool hasAllLetters = nl_langinfo_l(CODESET, locale) == std::string_view("UTF-8");
  // Freed after the comparison, since the codeset's name may belong to the locale.
  freelocale(locale);
  return hasAllLetters ? Language() : SystemLanguage::English;
}

}  // namespace Zorvan::UserSystem
