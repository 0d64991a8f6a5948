#pragma once

#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

// A song as the karaoke engine takes it.
struct JSContentInfo {
  String Title = "";
  String Singer = "";
  String Lyricist = "";
  String Composer = "";
  String MusicUrl = "";
  String TelopUrl = "";
  String ExampleUrl = "";
};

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
