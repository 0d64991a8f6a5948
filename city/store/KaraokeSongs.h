#pragma once

#include <string>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"

namespace Zorvan {

// What a song of the table karaoke_songs was begun for.
enum SongKind { Sung = 1, Recorded = 2, MicrophoneTest = 3 };

inline const MasterKaraokeSong* SongOf(const Call& call, std::int64_t id) {
  return FindId(call.Content.Master().MasterKaraokeSongs, id);
}

inline bool IsForSale(const Call& call, const MasterKaraokeSong& song) {
  return IsBetween(call.Now, song.OpenAt, song.CloseAt);
}

// Where the song's files lie, up to their endings.
inline std::string SongAddress(const Call& call, const MasterKaraokeSong& song) {
  return call.BaseUrl + "/assets/builds/Default/Android/Songs/" + song.Number.Str();
}

template <class TResponse>
void NameFiles(const Call& call, const MasterKaraokeSong& song, TResponse& response) {
  const std::string file = SongAddress(call, song);
  response.MusicUrl = file + ".ogg";
  response.TelopUrl = file + ".telop.json";
  response.ExampleUrl = file + ".example.json";
}

}  // namespace Zorvan
