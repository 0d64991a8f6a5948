/*
 * Remembers in the device's preferences which songs this app has reserved. Each operation reads
 * the whole list, which drops expired entries, and writes it back only if it has something to
 * change. Add is called while a song is put into the queue; Has and RemoveLost later compare the
 * notes with reservations from the queue.
 */
#include "app/karaoke/rooms/ReservedSongs.h"

#include <algorithm>

#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/rooms/KaraokeKeys.h"
#include "app/karaoke/rooms/NetworkKaraokeReservationSynchronizer.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/SignedIn.h"
#include "engine/core/App.h"
#include "engine/json/Json.h"

namespace Zorvan::ReservedSongs {

namespace {

// No queue is longer, and none takes more time.
constexpr std::size_t MostSongs = NetworkKaraokeReservationSynchronizer::MAX_RESERVATION_COUNT;
// In milliseconds: 20 songs, each taking the longest turn in seconds, times 1000.
constexpr std::int64_t LongestWait =
    static_cast<std::int64_t>(MostSongs * KaraokeKeys::LongestTurn * 1000);

struct ReservedSong {
  RECORD(ReservedSong, (String, CharacterId, Required), (int32_t, Id, Required),
         (int32_t, SongId, Required), (int64_t, ReservedAt, Required), (String, Place));
};
struct ReservedSongList {
  RECORD(ReservedSongList, (List<ReservedSong>, Songs));
};

// Of the device: the city says what it likes.
std::int64_t NowOnDevice() {
  return App::Current().Time().WallClock().ToUnixMilliseconds();
}

// Without a session there is no name to compare.
std::string Here() {
  const auto session = LiveSessionManager::Instance();
  return session ? session->SessionName() : "";
}

std::vector<ReservedSong> Read() {
  std::vector<ReservedSong> songs;
  try {
    const std::string kept = Prefs::ReservedKaraokeSongs.Get();
    if (!kept.empty()) songs = FromJson<ReservedSongList>(kept).Songs.Items();
  } catch (const JsonError&) {
    // The next one replaces it.
  }
  // Expired entries vanish only from the result; the stored text keeps them until the next Write.
  std::erase_if(songs, [now = NowOnDevice()](const ReservedSong& song) {
    return now - song.ReservedAt > LongestWait;
  });
  return songs;
}

void Write(std::vector<ReservedSong> songs) {
  Prefs::ReservedKaraokeSongs.Set(ToJson(ReservedSongList{.Songs = std::move(songs)}));
}

}  // namespace

void Add(const std::string& characterId, std::int32_t id, std::int32_t songId) {
  std::vector<ReservedSong> songs = Read();
  // New songs go to the back, so the first one is the oldest and makes room.
  if (songs.size() >= MostSongs) songs.erase(songs.begin());
  songs.push_back({characterId, id, songId, NowOnDevice(), Here()});
  Write(std::move(songs));
}

bool Has(const ReservationInfo& reservation) {
  return std::ranges::any_of(Read(), [&](const ReservedSong& song) {
    // All three must match, since an id alone may also belong to somebody else's song. The place
    // is not compared.
    return song.Id == reservation.Id && song.SongId == reservation.SongId &&
           song.CharacterId == reservation.ReservationCharacterId;
  });
}

void Remove(std::int32_t id) {
  std::vector<ReservedSong> songs = Read();
  // Saves only if something was erased.
  if (std::erase_if(songs, [id](const ReservedSong& song) { return song.Id == id; }))
    Write(std::move(songs));
}

void Leave() {
  std::vector<ReservedSong> songs = Read();
  if (songs.empty()) return;
  // Only the place is overwritten. The entries stay, and Has still finds them because it ignores
  // the place.
  for (ReservedSong& song : songs) song.Place = "";
  Write(std::move(songs));
}

bool RemoveLost(const std::vector<ReservationInfo>& queue) {
  std::vector<ReservedSong> songs = Read();
  const auto lost = std::erase_if(songs, [&, here = Here()](const ReservedSong& song) {
    // Songs of other places or of another character on this device are kept, as this queue says
    // nothing about them.
    return song.Place == here && song.CharacterId == SignedIn::Character().ID &&
           std::ranges::find(queue, song.Id, &ReservationInfo::Id) == queue.end();
  });
  if (lost > 0) Write(std::move(songs));
  return lost > 0;
}

}  // namespace Zorvan::ReservedSongs
