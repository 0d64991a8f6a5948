/*
 * Reads from the running program which shared libraries it was linked with, and checks that the
 * licences page names each in Japanese and in English. LinkedLibraries gives the file names, Names
 * turns the beginning of a file name into the name used on the page, and the test brings the two
 * together. A library without an entry in Names fails the test, so whoever adds a dependency has
 * to add its licence too. It needs a system with ELF programs, whose dynamic section it walks
 * through.
 */
#include <elf.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <link.h>

#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "app/masterdata/AllMasterdata.h"
#include "tests/support/TestCityOptions.h"

namespace Zorvan {
namespace {

using ::testing::HasSubstr;

// The libraries that this program asks for itself: those of the app, and a few of the tests.
std::vector<std::string> LinkedLibraries() {
  std::vector<std::string> names;
  // _DYNAMIC is the program's own dynamic section in memory, an array of tagged entries that ends
  // with DT_NULL.
  const auto* entry = _DYNAMIC;
  // A DT_NEEDED entry holds just an offset into the string table. The table may come later in the
  // array than the entries that need it, so it is looked for first, in a pass of its own over at
  // most 200 entries.
  const auto* texts = std::find_if(entry, entry + 200, [](const auto& one) {
    return one.d_tag == DT_STRTAB;
  });
  // Starts from the beginning again, since the search above moved its own pointer and not this
  // one. The table's address plus the entry's offset is where a name begins, and the name runs to
  // its zero byte.
  for (; entry->d_tag != DT_NULL; ++entry) {
    if (entry->d_tag == DT_NEEDED)
      names.emplace_back(reinterpret_cast<const char*>(texts->d_un.d_ptr) + entry->d_un.d_val);
  }
  return names;
}

// What the licences page calls them. Those of the system itself need no mention.
const std::map<std::string, std::string> Names = {{"SDL2", "SDL"},
                                                  {"cairo", "Cairo"},
                                                  {"harfbuzz", "HarfBuzz"},
                                                  {"fontconfig", "Fontconfig"},
                                                  {"freetype", "FreeType"},
                                                  {"curl", "curl"},
                                                  {"simdjson", "simdjson"},
                                                  {"sqlite3", "SQLite"},
                                                  {"icu", "ICU"},
                                                  {"pugixml", "pugixml"},
                                                  {"vorbis", "Vorbis"},
                                                  {"ogg", "Ogg"},
                                                  {"png16", "libpng"},
                                                  {"jpeg", "libjpeg-turbo"},
                                                  {"ssl", "OpenSSL"},
                                                  {"crypto", "OpenSSL"},
                                                  {"z.", "zlib"},
                                                  {"EGL", "GLVND"},
                                                  {"GLESv2", "GLVND"},
                                                  {"Bullet", "Bullet Physics"},
                                                  {"LinearMath", "Bullet Physics"},
                                                  {"enet", "ENet"},
                                                  {"opus", "Opus"},
                                                  {"speexdsp", "SpeexDSP"},
                                                  {"microhttpd", "libmicrohttpd"},
                                                  {"gnutls", "GnuTLS"},
                                                  {"zip", "libzip"},
                                                  {"rubberband", "Rubber Band"},
                                                  {"vpx", "libvpx"},
                                                  {"Recast", "Recast"},
                                                  {"Detour", "Detour"},
                                                  {"meshoptimizer", "meshoptimizer"},
                                                  {"webm", "libwebm"},
                                                  {"webp", "libwebp"},
                                                  {"pocketsphinx", "PocketSphinx"},
                                                  {"sphinxbase", "PocketSphinx"},
                                                  {"dbus", "D-Bus"},
                                                  {"gtest", ""},
                                                  {"gmock", ""},
                                                  {"stdc++", ""},
                                                  {"gcc_s", ""},
                                                  {"resolv", ""},
                                                  {"c.", ""},
                                                  {"m.", ""}};

// Keys in Names are compared with what follows "lib", so one key can cover several files: "icu"
// fits libicuuc as well as libicui18n. The short ones end in a dot for that reason. Without it "z"
// would also take libzip, "c" would take libcurl and libcairo, and "m" would take libmicrohttpd,
// and each might be checked for the wrong name.
TEST(Licences, NameEveryLibraryThatIsLinked) {
  const auto& texts = DemoContent()->Master().MasterStringTables;
  const auto page = std::ranges::find(texts, "LicenseBody", &MasterStringTable::CodeName);
  // Has to stop the test here, because the page is dereferenced in the loop below.
  ASSERT_NE(page, texts.end());
  const std::vector<std::string> libraries = LinkedLibraries();
  // If the section were read wrongly and gave no names, the loop would check nothing and the test
  // would pass. This keeps that from happening.
  EXPECT_GT(libraries.size(), 20u);
  for (const std::string& library : libraries) {
    // The dynamic loader can stand in the list as well. Its name does not begin with "lib", so no
    // key could match it.
    if (library.starts_with("ld-")) continue;
    // The map is sorted and the first key that fits wins. A new key that is the beginning of
    // another one would come before it and take its libraries.
    const auto name = std::ranges::find_if(
        Names, [&](const auto& one) { return library.starts_with("lib" + one.first); });
    if (name == Names.end()) {
      // Records the failure and goes on, so a single run tells of all libraries that lack an
      // entry. The continue is needed, as name points to nothing here.
      ADD_FAILURE() << library << " has no place on the licences page yet";
      continue;
    }
    // Both languages are checked apart, so a library added to one text and forgotten in the other
    // is noticed, with its file name in the message.
    EXPECT_THAT(page->Japanese.Str(), HasSubstr(name->second)) << library;
    EXPECT_THAT(page->English.Str(), HasSubstr(name->second)) << library;
  }
}

}  // namespace
}  // namespace Zorvan
