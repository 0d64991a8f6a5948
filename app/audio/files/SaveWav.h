#pragma once

#include <span>
#include <string>

#include "engine/audio/AudioClip.h"

namespace Zorvan::SaveWav {

// The bytes of a 16-bit WAV file. With `isDumpFile` they are also written among the app's data.
std::string Save(std::string filename, const AudioClip& clip, bool isDumpFile);
std::string Save(std::string filename, std::span<const float> samples, int hz, int channels,
                 bool isDumpFile);

}  // namespace Zorvan::SaveWav
