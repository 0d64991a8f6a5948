#pragma once

namespace Zorvan {

class MainSystem;

// The guided tour of the Expo.
void AddExpoTutorialFeature(MainSystem& mainSystem);

}  // namespace Zorvan
