/*
 * Provokes a filesystem exception with a folder under /proc and checks that StartError leaves out
 * the library's wording and puts the path at the start of a line.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "desktop/StartError.h"

namespace Zorvan {

TEST(StartErrorTest, AFolderThatCannotBeMadeIsNamedInASentence) {
  try {
    std::filesystem::create_directories("/proc/mio/phone");
    FAIL() << "that folder can't be made";
  } catch (const std::exception& error) {
    const std::string text = StartError::From(error).what();
    EXPECT_EQ(text.find("filesystem error"), std::string::npos) << text;
    EXPECT_NE(text.find("\n/proc/mio"), std::string::npos) << text;
  }
}

}  // namespace Zorvan
