#pragma once

namespace Zorvan {

// Fish that live in a place.
void AddAquariumFeature();

}  // namespace Zorvan
