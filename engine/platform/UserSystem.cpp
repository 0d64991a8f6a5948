#include "engine/platform/UserSystem.h"

#include <cstdlib>

namespace Zorvan::UserSystem {

namespace {

// The first of these variables that is set.
std::string Variable(std::initializer_list<const char*> names, std::string otherwise) {
  for (const char* name : names) {
    if (const char* value = std::getenv(name); value && *value) return value;
  }
  return otherwise;
}

}  // namespace

std::string DataFolder() {
  return Variable({"XDG_DATA_HOME"}, Variable({"HOME"}, ".") + "/.local/share");
}

SystemLanguage Language() {
  const std::string locale = Variable({"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}, "C");
  return locale.starts_with("ja") ? SystemLanguage::Japanese : SystemLanguage::English;
}

}  // namespace Zorvan::UserSystem
