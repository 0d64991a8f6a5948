#pragma once

#include "app/masterdata/tables/KaraokeTables.h"
#include "engine/karaoke/JSContentInfo.h"

namespace Zorvan {

// From any answer that tells where the song's data lie, be it to sing, to listen or to test.
template <class TResponse>
JSContentInfo CreateJSContentInfo(const TResponse& response, const MasterKaraokeSong& song) {
  return {.Title = song.Title,
          .Singer = song.Singer,
          .Lyricist = song.Writer,
          .Composer = song.Composer,
          .MusicUrl = response.MusicUrl,
          .TelopUrl = response.TelopUrl,
          .ExampleUrl = response.ExampleUrl};
}

}  // namespace Zorvan
