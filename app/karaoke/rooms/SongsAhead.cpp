/*
 * Fetches the files of coming songs one song at a time. Follow rebuilds the list in _next from
 * each new queue, prunes _ready to it and starts FetchAllAsync unless one is still running. A
 * running loop needs no restart, since it searches _next afresh in each round.
 */
#include "app/karaoke/rooms/SongsAhead.h"

#include <algorithm>

#include "app/api/facade/NetworkClientKaraoke.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"
#include "app/karaoke/rooms/RecordingFiles.h"
#include "engine/assets/AssetError.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double SecondsAfterFailure = 5;

}  // namespace

void SongsAhead::Follow(const std::vector<ReservationInfo>& queue) {
  _next.clear();
  bool isFirst = true;
  for (const ReservationInfo& song : queue) {
    if (IsPlaying(song)) continue;
    const bool isRecording = song.Type == ReservationType::Archived;
    // After a playing song, a stranger's song and then a recording, the recording is passed over,
    // as the stranger's song has cleared isFirst. It is taken once that song is playing.
    if (isRecording ? isFirst : IsMyReservation(song)) _next.push_back(song);
    isFirst = false;
  }
  std::erase_if(_ready, [this](std::int32_t id) {
    return std::ranges::find(_next, id, &ReservationInfo::Id) == _next.end();
  });
  if (!_fetching.IsPending()) _fetching = FetchAllAsync(_life.Token());
}

Task<> SongsAhead::FetchAllAsync(CancelToken token) {
  const auto self = shared_from_this();
  while (true) {
    const auto next = std::ranges::find_if(
        _next, [this](const ReservationInfo& song) { return !_ready.contains(song.Id); });
    if (next == _next.end()) co_return;
    // Follow may replace _next during the await and invalidate the iterator, so the id is kept.
    const std::int32_t id = next->Id;
    bool isReady = false;
    try {
      co_await FetchAsync(*next, token);
      isReady = true;
    } catch (const Canceled&) {
      // Leaves the loop if its own token was cancelled; any other cancellation counts as a failed
      // fetch.
      token.ThrowIfCanceled();
    } catch (const DownloadError&) {
      // The line is often back soon.
    }
    if (isReady) {
      _ready.insert(id);
      continue;
    }
    // The others don't wait for one whose files have gone.
    const auto failed = std::ranges::find(_next, id, &ReservationInfo::Id);
    // Moves the failed song to the back: when 4 fails, ids 4, 7, 9 become 7, 9, 4.
    if (failed != _next.end()) std::rotate(failed, failed + 1, _next.end());
    co_await Delay(SecondsAfterFailure, token);
  }
}

Task<> SongsAhead::FetchAsync(ReservationInfo song, CancelToken token) {
  NetworkClientKaraoke& city = NetworkClientKaraoke::Current();
  std::vector<SongFiles::File> files;
  if (song.Type == ReservationType::Archived) {
    const auto answer = co_await city.LookUpKaraokeArchiveAsync(song.ArchiveRecordId, token);
    const RecordingFiles own(song.ArchiveRecordId, answer);
    files = {{answer.TelopUrl}, {answer.ExampleUrl}, own.Pitch, own.Mix};
  } else {
    const auto answer = co_await city.LookUpKaraokeSongAsync(song.SongId, token);
    files = {{answer.TelopUrl}, {answer.ExampleUrl}, {answer.MusicUrl}};
  }
  // Without an address it can't be had ahead, as a recording that only its singer may hear.
  for (const SongFiles::File& file : files) {
    if (!file.Url.empty()) co_await SongFiles::Current().FetchAheadAsync(file, token);
  }
}

}  // namespace Zorvan
