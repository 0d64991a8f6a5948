#pragma once

namespace Zorvan {

class MainSystem;

// The camera, selfies and the album.
void AddPhotosFeature(MainSystem& mainSystem);

}  // namespace Zorvan
