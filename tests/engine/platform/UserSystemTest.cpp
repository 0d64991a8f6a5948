/*
 * Changes environment variables and checks which folders and languages UserSystem makes of them.
 * Tests change variables through Set(), which notes the former value for the destructor to put
 * back.
 */
#include <gtest/gtest.h>
#include <pwd.h>
#include <unistd.h>

#include <cstdlib>
#include <map>
#include <optional>

#include "engine/platform/UserSystem.h"

namespace Zorvan {
namespace {

// Each test leaves the user's variables as they were.
class UserSystemTest : public testing::Test {
 protected:
  ~UserSystemTest() override {
    for (const auto& [name, value] : _former) Put(name, value);
  }
  void Set(const std::string& name, std::optional<std::string> value) {
    const char* now = std::getenv(name.c_str());
    // emplace() keeps an entry that is already there, so when a test sets a name several times,
    // the value from before the test is the one restored.
    _former.emplace(name, now ? std::optional<std::string>(now) : std::nullopt);
    Put(name, value);
  }

 private:
  static void Put(const std::string& name, const std::optional<std::string>& value) {
    value ? setenv(name.c_str(), value->c_str(), 1) : unsetenv(name.c_str());
  }
  std::map<std::string, std::optional<std::string>> _former;
};

TEST_F(UserSystemTest, WithoutTheVariableTheUsersFolderIsStillFound) {
  Set("XDG_DATA_HOME", std::nullopt);
  Set("HOME", "/home/mio");
  EXPECT_EQ(UserSystem::DataFolder(), "/home/mio/.local/share");
  // The password database is asked by user id, so this answer doesn't depend on HOME.
  const std::string home = getpwuid(getuid())->pw_dir;
  for (const std::optional<std::string>& unset : {std::optional<std::string>(), {""}}) {
    Set("HOME", unset);
    EXPECT_EQ(UserSystem::HomeFolder(), home);
    EXPECT_EQ(UserSystem::DataFolder(), home + "/.local/share");
  }
}

TEST_F(UserSystemTest, ATerminalGetsJapaneseOnlyWithALocaleThatHasItsLetters) {
  Set("LANGUAGE", "ja");
  Set("LC_ALL", "C.UTF-8");
  EXPECT_EQ(UserSystem::TerminalLanguage(), SystemLanguage::Japanese);
  // Neither locale offers Japanese letters: C has only ASCII, and the other doesn't exist. The
  // user's language stays Japanese, but the terminal's falls back to English.
  for (const char* locale : {"C", "ja_JP.not-installed"}) {
    Set("LC_ALL", locale);
    EXPECT_EQ(UserSystem::Language(), SystemLanguage::Japanese);
    EXPECT_EQ(UserSystem::TerminalLanguage(), SystemLanguage::English) << locale;
  }
}

}  // namespace
}  // namespace Zorvan
