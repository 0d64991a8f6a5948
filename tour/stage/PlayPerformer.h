#pragma once

#include <string>

#include "app/api/facade/ZorvanServiceSettings.h"

namespace Zorvan {

// The app of one of the city's own performers, without a screen: it goes to her room, goes live and
// entertains whoever comes, until the city ends it or asks her to take leave. PlayerTask.h says how
// it learns whom it plays. What it keeps lies in the folder; without one, nothing is kept.
int PlayPerformer(const ZorvanServiceSettings& city, const std::string& folder);

}  // namespace Zorvan
