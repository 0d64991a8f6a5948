#pragma once

#include <gtest/gtest.h>

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// A test that runs an app. Failures that nobody awaited fail it.
class AppTest : public testing::Test, public AppDriver {
 protected:
  explicit AppTest(const PlatformOptions& options = {}) : AppDriver(options) {}
  // The failures so far were meant to happen.
  void ExpectFailures(std::size_t count) {
    EXPECT_EQ(Failures.size(), count) << testing::PrintToString(Failures);
    Failures.clear();
  }
  // The app ends before the members of the test that it may still call.
  void TearDown() override {
    GetApp().Close();
    EXPECT_EQ(Failures, std::vector<std::string>());
  }
};

}  // namespace Zorvan
