/*
 * Keeps the installed libraries in one map for the app, by name. Installing fills both tables of
 * members before the map gets the library, so whoever loads it finds it complete; loading before
 * that throws.
 */
#include "engine/karaoke/KaraokeLibrary.h"

#include <memory>
#include <stdexcept>

#include "engine/core/AppStatic.h"
#include "engine/karaoke/JSKaraokePlayer.h"
#include "engine/karaoke/JSRexText.h"

namespace Zorvan {

namespace {

using LibrariesByName = std::map<std::string, std::unique_ptr<const KaraokeLibrary>, std::less<>>;

LibrariesByName& InstalledLibraries() {
  static AppStatic<LibrariesByName> libraries;
  return *libraries;
}

}  // namespace

void KaraokeLibrary::Install() {
  auto library = std::make_unique<KaraokeLibrary>();
  JSKaraokePlayer::NameMembers(library->Player);
  JSRexText::NameMembers(library->RexText);
  // A second Install destroys the first library, and with it what references from an earlier Load
  // point to.
  InstalledLibraries().insert_or_assign(std::string(Name), std::move(library));
}

const KaraokeLibrary& KaraokeLibrary::Load(std::string_view name) {
  const auto found = InstalledLibraries().find(name);
  if (found == InstalledLibraries().end())
    throw std::runtime_error("there is no library " + std::string(name));
  return *found->second;
}

}  // namespace Zorvan
