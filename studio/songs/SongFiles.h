#pragma once

#include <string>

#include "engine/karaoke/SongSheet.h"
#include "studio/songs/Song.h"
#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

// What docs/song.md describes. The energy of each section is heard in the accompaniment.
SongSheet SheetOf(const Song& song, const Stereo& accompaniment);
std::string GuideOf(const Song& song);

}  // namespace Zorvan::Studio::Band
