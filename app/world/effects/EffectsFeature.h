#pragma once

namespace Zorvan {

class MainSystem;

// The effect manager, the two full-screen effects, and the components that scenes may name.
void AddEffectsFeature(MainSystem& mainSystem);
// Only the last, for those who have no main system.
void AddEffectKinds();

}  // namespace Zorvan
