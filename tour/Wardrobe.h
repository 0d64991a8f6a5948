#pragma once

#include <memory>

namespace Zorvan {

class CityContent;

// The city's content, but newcomers own plenty, so that chapters and tests can dress and furnish as they
// like. Read once.
const std::shared_ptr<const CityContent>& ContentWithWardrobe();

}  // namespace Zorvan
