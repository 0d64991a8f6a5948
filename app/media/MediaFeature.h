#pragma once

namespace Zorvan {

// The art gallery and its works.
void AddMediaFeature();

}  // namespace Zorvan
