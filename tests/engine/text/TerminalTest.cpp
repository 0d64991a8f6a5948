#include "engine/platform/InProject.h"
#include "engine/text/Terminal.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "engine/store/ReadFile.h"

namespace Zorvan {
namespace {

TEST(TerminalTest, StrangersNeitherSteerItNorWriteLinesOfTheirOwn) {
  const std::pair<std::string, std::string> cases[] = {
      {"夜の街 ‘plaza’", "夜の街 ‘plaza’"},
      // Into the clipboard, by either kind of control; a title; what hides the line before it.
      {"\x1B]52;c;cm0gLXJmIH4=\x07", "]52;c;cm0gLXJmIH4="},
      {"\xC2\x9D" "52;c;cm0=\xC2\x9C", "52;c;cm0="},
      {"\x9B" "2J", "\uFFFD2J"},
      {"a\rb\bc\x7F\u202E", "abc"},
      {"lost\r\nunhandled failure: none", "lost\n  unhandled failure: none"}};
  for (const auto& [text, shown] : cases) {
    testing::internal::CaptureStderr();
    Terminal::Tell(text);
    EXPECT_EQ(testing::internal::GetCapturedStderr(), shown + "\n");
  }
  EXPECT_EQ(Terminal::Harmless("街の夜と海", "|", 4), "街の|夜と|海");
}

// The names of the files that write there by themselves; what they say is their own.
TEST(TerminalTest, EverybodyElseSpeaksThroughIt) {
  std::set<std::string> writers;
  for (const char* folder : {"/app", "/city", "/desktop", "/engine"}) {
    for (const auto& file :
         std::filesystem::recursive_directory_iterator(std::string(InProject("")) + folder)) {
      const std::string code = file.is_regular_file() ? ReadFile(file.path()).value_or("") : "";
      for (const char* way : {"stderr", "std::cerr", "std::clog", "perror("}) {
        if (code.find(way) != code.npos) writers.insert(file.path().filename());
      }
    }
  }
  EXPECT_THAT(writers, testing::ElementsAre("BundleMain.cpp", "CommandLine.cpp", "Terminal.cpp"));
}

}  // namespace
}  // namespace Zorvan
