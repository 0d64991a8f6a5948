#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>

namespace Zorvan {

// While it lives, what the program says in the terminal goes to the test and must hold these words:
//   const ExpectedLog log("Download Failed");
class ExpectedLog {
 public:
  explicit ExpectedLog(std::string words) : _words(std::move(words)) {
    testing::internal::CaptureStderr();
  }
  ExpectedLog(const ExpectedLog&) = delete;
  ~ExpectedLog() {
    EXPECT_THAT(testing::internal::GetCapturedStderr(), testing::HasSubstr(_words));
  }

 private:
  std::string _words;
};

}  // namespace Zorvan
