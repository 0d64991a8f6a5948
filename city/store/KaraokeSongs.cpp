/*
 * Saves a row in karaoke_songs each time a song is begun and works out from those rows when a song
 * ended. BeginSong clears old rows, counts the singer and returns the token of the new row, whose
 * score and end are still empty. Microphone tests are saved too, but they neither count, clear nor
 * end anything.
 */
#include "city/store/KaraokeSongs.h"

#include "city/City.h"
#include "city/store/Characters.h"
#include "city/store/CityDay.h"
#include "city/store/Token.h"
#include "engine/json/Json.h"
#include "engine/karaoke/SongSheet.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// Once a day for each singer, however often they begin it.
void CountSong(Call& call, std::int32_t songId) {
  // The update happens only when the saved day is another one, so Run reports no changed row for a
  // second start on the same day. Three starts in a day raise the popularity by one.
  const bool isFirst = call.Db.Run(
                           "INSERT INTO karaoke_singers (character_id, song_id, day, sung_at) "
                           "VALUES (?1, ?2, ?3, ?4) ON CONFLICT DO UPDATE "
                           "SET day = ?3, sung_at = ?4 WHERE day <> ?3",
                           OwnCharacter(call), songId, CityDay::NumberOf(call.Now), call.Now) > 0;
  if (isFirst) {
    call.Db.Run(
        "INSERT INTO karaoke_popularity (song_id, times) VALUES (?, 1) "
        "ON CONFLICT DO UPDATE SET times = times + 1",
        songId);
  } else {
    call.Db.Run("UPDATE karaoke_singers SET sung_at = ? WHERE character_id = ? AND song_id = ?",
                call.Now, call.CharacterId, songId);
  }
}

// What has no score and no recording is of no more use, but for the last song: its result may be
// under way.
void ForgetFormerSongs(Call& call) {
  call.Db.Run(
      "DELETE FROM karaoke_songs WHERE character_id = ?1 AND kind <> ?2 AND score IS NULL "
      "AND rowid < (SELECT max(rowid) FROM karaoke_songs WHERE character_id = ?1 AND kind <> ?2) "
      "AND NOT EXISTS (SELECT 1 FROM karaoke_archives WHERE singing_id = karaoke_songs.id)",
      OwnCharacter(call), static_cast<std::int32_t>(MicrophoneTest));
}

}  // namespace

std::string SongAddress(const Call& call, const MasterKaraokeSong& song,
                        const std::string& ending) {
  return call.BaseUrl + call.Town.Host().WithVersion(SongPath(song) + ending);
}

std::string BeginSong(Call& call, std::int32_t songId, SongKind kind, bool isRated) {
  if (kind != MicrophoneTest) {
    // This has to come before the new row is saved: the newest row is the one that is spared, and
    // it must still be the song before this one.
    ForgetFormerSongs(call);
    CountSong(call, songId);
  }
  const std::string id = NewToken();
  call.Db.Run(
      "INSERT INTO karaoke_songs (id, character_id, song_id, kind, is_rated, started_at, ended_at, "
      "score) VALUES (?, ?, ?, ?, ?, ?, NULL, NULL)",
      id, OwnCharacter(call), songId, static_cast<std::int32_t>(kind), isRated, call.Now);
  return id;
}

DateTime EndOfSong(Call& call, const DatabaseRow& singing) {
  if (!singing.IsNull("ended_at")) return singing.Date("ended_at");
  // Rows follow each other by rowid, so the first later song of the same character marks the end.
  // Without one the song counts as going on until now.
  const auto next = call.Db.First(
      "SELECT started_at FROM karaoke_songs WHERE character_id = ?1 AND kind <> ?2 "
      "AND rowid > (SELECT rowid FROM karaoke_songs WHERE id = ?3) ORDER BY rowid LIMIT 1",
      singing.Text("character_id"), static_cast<std::int32_t>(MicrophoneTest), singing.Text("id"));
  return next ? next->Date("started_at") : call.Now;
}

TimeSpan LengthOfSong(const Call& call, std::int64_t songId) {
  const MasterKaraokeSong* song = SongOf(call, songId);
  // An unknown song gives a length of 0 as well, just like a missing sheet.
  const auto sheet = song ? call.Town.Host().Serve({.Method = "GET"}, SongPath(*song) + ".telop.json")
                          : std::nullopt;
  return TimeSpan::FromMilliseconds(sheet ? FromJson<SongSheet>(sheet->Sent()).Length : 0);
}

}  // namespace Zorvan
