#pragma once

namespace Zorvan {

// The Expo: its place, its settings, its gate.
void AddExpoFeature();

}  // namespace Zorvan
