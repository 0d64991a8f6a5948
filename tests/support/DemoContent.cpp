/*
 * Builds the content for TestCityTime at the first call and shares it afterwards.
 */
#include "tests/support/TestCityOptions.h"
#include "tour/Wardrobe.h"

namespace Zorvan {

const std::shared_ptr<const CityContent>& DemoContent() {
  static const auto content = ContentWithWardrobe()->At(TestCityTime);
  return content;
}

}  // namespace Zorvan
