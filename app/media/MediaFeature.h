#pragma once

namespace Zorvan {

// Photos, the album and the gallery.
void AddMediaFeature();

}  // namespace Zorvan
