#pragma once

namespace Zorvan {

// The Song House.
void AddKaraokeFeature();

}  // namespace Zorvan
