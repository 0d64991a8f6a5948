#pragma once

namespace Zorvan {

class MainSystem;

// The roulette that finds something to talk about.
void AddRouletteFeature(MainSystem& mainSystem);

}  // namespace Zorvan
