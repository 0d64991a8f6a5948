#pragma once

namespace Zorvan {

// Lets scenes and things name the components of sound.
void AddAudioFeature();

}  // namespace Zorvan
