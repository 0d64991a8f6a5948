#pragma once

#include "app/startup/ZorvanApp.h"
#include "city/City.h"
#include "city/CityContent.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

struct CityForTests {
  CityForTests() : Town(Options()) {}

  static CityOptions Options() {
    static const auto content = CityContent::Load(ZORVAN_SOURCE_DIR "/city");
    return {.Content = content, .AssetBuilds = ZORVAN_BUNDLES, .PasswordRounds = 1};
  }
  PlatformOptions Platform() {
    PlatformOptions options;
    Town.Connect(options);
    return options;
  }

  City Town;
};

// The whole app on the test clock, in a city that runs in memory.
class CityAppTest : private CityForTests, public AppTest {
 protected:
  CityAppTest() : AppTest(CityForTests::Platform()) {
    ZorvanApp::Start({.APIUrl = "http://city.test", .S3Url = "http://city.test"});
  }

  using CityForTests::Town;
};

}  // namespace Zorvan
