#pragma once

#include "city/City.h"
#include "city/content/CityContent.h"

namespace Zorvan {

inline const DateTime TestCityTime(2026, 4, 1, 3, 0, 0, 0, DateTime::Kind::Utc);

// Read once for all tests.
inline const std::shared_ptr<const CityContent>& DemoContent() {
  static const auto content = CityContent::Load(ZORVAN_SOURCE_DIR "/city");
  return content;
}

// The demo city with quick passwords, on a clock that stands still.
inline CityOptions TestCityOptions(std::function<DateTime()> clock = [] { return TestCityTime; }) {
  return {.Content = DemoContent(),
          .AssetBuilds = ZORVAN_BUNDLES,
          .PasswordRounds = 1,
          .Clock = std::move(clock)};
}

}  // namespace Zorvan
