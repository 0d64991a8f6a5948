/*
 * Hands addresses to a small script in place of the system's opener and checks which ones reach
 * it, and in what form.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <thread>

#include "engine/platform/SystemBrowser.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

TEST(SystemBrowserTest, TheOpenerGetsAWebAddressAsItsOneArgumentAndNothingElse) {
  const TemporaryFolder folder;
  const std::string opener = folder.Path() + "/opener", seen = opener + ".seen";
  // The script notes how many arguments it got and the first of them. It writes to another name
  // and then renames the file, so the test never reads half a line.
  std::ofstream(opener) << R"(#!/bin/sh
printf '%s:%s' $# "$1" > "$0.new" && mv "$0.new" "$0.seen"
)";
  std::filesystem::permissions(opener, std::filesystem::perms::owner_all);

  for (const char* url : {"", "--help", "/bin/sh", "file://host/etc/passwd", "javascript:alert(1)",
                          "https:", " https://a.example", "https://a.example/\nb",
                          "https://a.example/\u009b2J", "https://a.example/\u202egpj.exe"}) {
    EXPECT_FALSE(SystemBrowser::Open(url, opener)) << url;
  }
  // A shell would run or split parts of this address. It has to arrive unchanged and as one
  // argument.
  const std::string url = "https://a.example/$(id) `id`;'x\"&y";
  EXPECT_FALSE(SystemBrowser::Open(url, opener + "-missing"));
  // As the real one ends where no browser is installed.
  EXPECT_FALSE(SystemBrowser::Open(url, "false"));
  ASSERT_TRUE(SystemBrowser::Open(url, opener));
  // The opener may still be at work when Open() returns, so the test looks for its file for up to
  // 2000 * 10 ms = 20 seconds.
  for (int i = 0; i < 2000 && !std::filesystem::exists(seen); ++i) {
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  }
  std::string arguments;
  std::getline(std::ifstream(seen), arguments);
  EXPECT_EQ(arguments, "1:" + url);
}

}  // namespace Zorvan
