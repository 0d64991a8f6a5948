#pragma once

#include <string>

#include "studio/songs/Pronunciation.h"
#include "studio/songs/Song.h"

namespace Zorvan::Studio::Band {

// Reads a song's text file (docs/song.md). Throws std::runtime_error, which names the line, when it
// is none.
Song ReadSong(const std::string& text, const Pronunciation& pronunciation);

}  // namespace Zorvan::Studio::Band
