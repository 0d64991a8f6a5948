#pragma once

#include "app/masterdata/tables/KaraokeTables.h"
#include "app/ui/pictures/PictureSource.h"

namespace Zorvan {

// The picture of a song, by its number.
inline PictureSource KaraokeSongCover(const MasterKaraokeSong& song) {
  return PictureSource::Asset("karaoke/cover_" + song.Number.Str() + ".png");
}

}  // namespace Zorvan
