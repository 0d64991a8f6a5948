#pragma once

namespace Zorvan {

// The songs to choose from, in the side panels of the karaoke rooms.
void AddCatalogueFeature();

}  // namespace Zorvan
