#pragma once

#include "city/City.h"
#include "city/content/CityContent.h"
#include "engine/platform/InProject.h"

namespace Zorvan {

inline const DateTime TestCityTime(2026, 4, 1, 3, 0, 0, 0, DateTime::Kind::Utc);

// Read once for all tests. Its newcomers own a whole wardrobe, so that tests can dress and furnish as
// they like.
const std::shared_ptr<const CityContent>& DemoContent();

// The demo city with quick passwords, on a clock that stands still.
inline CityOptions TestCityOptions(std::function<DateTime()> clock = [] { return TestCityTime; }) {
  return {.Content = DemoContent(),
          .AssetBuilds = InBundles(),
          .PasswordRounds = 1,
          .Clock = std::move(clock)};
}

}  // namespace Zorvan
