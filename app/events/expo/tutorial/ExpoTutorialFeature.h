#pragma once

namespace Zorvan {

// The guided tour of the Expo.
void AddExpoTutorialFeature();

}  // namespace Zorvan
