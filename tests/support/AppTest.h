#pragma once

#include <gtest/gtest.h>

#include "engine/drive/AppDriver.h"

namespace Zorvan {

// A test that runs an app. Failures that nobody awaited fail it.
class AppTest : public testing::Test, public AppDriver {
 protected:
  explicit AppTest(const PlatformOptions& options = {}) : AppDriver(options) {}
  void TearDown() override { EXPECT_EQ(Failures, std::vector<std::string>()); }
};

}  // namespace Zorvan
