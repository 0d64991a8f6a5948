#pragma once

namespace Zorvan {

// What stands in the Expo.
void AddExpoFeature();

}  // namespace Zorvan
