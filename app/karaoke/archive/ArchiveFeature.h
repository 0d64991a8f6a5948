#pragma once

namespace Zorvan {

// Recordings that play, alone and together.
void AddArchiveFeature();

}  // namespace Zorvan
