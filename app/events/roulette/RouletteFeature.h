#pragma once

namespace Zorvan {

// The roulette that finds something to talk about.
void AddRouletteFeature();

}  // namespace Zorvan
