#pragma once

#include <string>

#include "app/masterdata/AllMasterdata.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/server/Call.h"

namespace Zorvan {

class DatabaseRow;

// What a song of the table karaoke_songs was begun for.
enum SongKind { Sung = 1, Recorded = 2, MicrophoneTest = 3 };

inline const MasterKaraokeSong* SongOf(const Call& call, std::int64_t id) {
  return FindId(call.Content.Master().MasterKaraokeSongs, id);
}

inline bool IsForSale(const Call& call, const MasterKaraokeSong& song) {
  return IsBetween(call.Now, song.OpenAt, song.CloseAt);
}

// Where the song's files lie, up to their endings.
inline std::string SongPath(const MasterKaraokeSong& song) {
  return "/assets/builds/Default/Android/Songs/" + song.Number.Str();
}
// Apps keep a file for as long as its address is the same.
std::string SongAddress(const Call& call, const MasterKaraokeSong& song, const std::string& ending);

template <class TResponse>
void NameFiles(const Call& call, const MasterKaraokeSong& song, TResponse& response) {
  response.MusicUrl = SongAddress(call, song, ".ogg");
  response.TelopUrl = SongAddress(call, song, ".telop.json");
  response.ExampleUrl = SongAddress(call, song, ".example.json");
}

// The ranking of this week; none between two of them.
inline const MasterKaraokeRanking* OpenRanking(const Call& call) {
  return FindRow(call.Content.Master().MasterKaraokeRankings, [&](const MasterKaraokeRanking& row) {
    return IsBetween(call.Now, row.OpenAt, row.CloseAt);
  });
}

// Returns the id under which its result is saved.
std::string BeginSong(Call& call, std::int32_t songId, SongKind kind, bool isRated);
// When the singer saved its result, or began the next song: nobody sings two at once.
DateTime EndOfSong(Call& call, const DatabaseRow& singing);
// 0 when its files are missing.
TimeSpan LengthOfSong(const Call& call, std::int64_t songId);

}  // namespace Zorvan
