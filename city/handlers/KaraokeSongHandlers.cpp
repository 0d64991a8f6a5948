/*
 * Takes a song from its start to its saved result, and builds rankings, popularity, history and
 * microphone tests around it. The state is kept in the database: starting makes a row in
 * karaoke_songs, and saving or ending sets its ended_at, which marks it as finished. A rated
 * result also goes through CountBest into karaoke_bests, from where RankingOf reads the guests and
 * merges them with the regulars, whose scores are computed on the spot. So a song must be started
 * before it can be saved, and counted before its ranking is told.
 */
#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <map>

#include "app/api/ops/karaoke/KaraokeApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/relay/Relay.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/KaraokeArchives.h"
#include "city/store/KaraokeSongs.h"
#include "city/store/Pictures.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

// Of a song without files. An abandoned one no longer counts after a day.
const TimeSpan ShortestSong = TimeSpan::FromSeconds(60);
// Measured from started_at with a strict comparison, so a row exactly this old is no longer found,
// whether it has ended or not.
const TimeSpan LongestSong = TimeSpan::FromHours(24);
// The fastest that apps offer.
constexpr double FastestTempo = 1.25;
// Caps the popularity list and the history. Rankings are bounded by their own RankingBorder
// instead.
constexpr int MostRows = 100;
// Above and below the singer.
constexpr std::int32_t RanksAround = 2;

// One of the caller's own that still goes on.
std::optional<DatabaseRow> FindSinging(Call& call, const String& id) {
  // The query doesn't look at ended_at, so finished songs are found too. SaveResult needs that to
  // answer a repeated request, and the microphone tests need it to tell an ended test from an
  // unknown one.
  return call.Db.First(
      "SELECT * FROM karaoke_songs WHERE id = ? AND character_id = ? AND started_at > ?", id,
      OwnCharacter(call), call.Now - LongestSong);
}

KaraokeSongStartResponse Start(Call& call, const KaraokeSongStartRequest& request) {
  const MasterKaraokeSong* song = SongOf(call, request.MasterKaraokeSongId);
  if (!song) return {.ResponseCode = KaraokeSongStartResponseCode::NOT_FOUND};
  if (!IsForSale(call, *song)) return {.ResponseCode = KaraokeSongStartResponseCode::EXPIRED};
  const bool isRecorded = request.Type == EnumKaraokeSongStartType::ARCHIVE;
  // A recording can't be started unrated. This is checked before BeginSong, so a refused request
  // begins no song.
  if (isRecorded && !request.UseRating)
    return {.ResponseCode = KaraokeSongStartResponseCode::USE_RATING_TRUE_REQUIRED};
  KaraokeSongStartResponse response;
  response.SingingRecordId =
      BeginSong(call, song->Id, isRecorded ? Recorded : Sung, request.UseRating);
  NameFiles(call, *song, response);
  return response;
}

// While it is sung; and afterwards for who has recorded it, and now hears the take.
KaraokeSongListenResponse ListenToSong(Call& call, const KaraokeSongListenRequest& request) {
  // Until ended_at is set, anyone with the id may listen. After that only a recording is found,
  // and only for the character who made it. Both ways close once the song started too long ago.
  const auto singing = call.Db.First(
      "SELECT * FROM karaoke_songs WHERE id = ? AND started_at > ? "
      "AND (ended_at IS NULL OR (kind = ? AND character_id = ?))",
      request.SingingRecordId, call.Now - LongestSong, static_cast<std::int32_t>(Recorded),
      call.CharacterId);
  const MasterKaraokeSong* song = singing ? SongOf(call, singing->Number("song_id")) : nullptr;
  if (!song) return {.ResponseCode = KaraokeSongListenResponseCode::INVALID_TARGET};
  KaraokeSongListenResponse response;
  NameFiles(call, *song, response);
  return response;
}

// Somebody's best song of a ranking.
struct Place {
  std::string CharacterId, Name, Icon;
  // 0 means that no song has been chosen, and PlacesOfRegulars leaves out whoever still has it at
  // the end.
  std::int32_t SongId = 0;
  double Score = 0;
  // Decides between equal scores in RankingOf, where the earlier one stands higher.
  DateTime SungAt;
};

// Other every week, but the same for everybody who asks.
double ScoreOf(const SongHouseSinger& singer, std::int32_t songId,
               const MasterKaraokeRanking& ranking) {
  // The remainder runs from 0 to 7999 and so adds 0 to 7.999 to the level less 4. A singer of
  // level 90 gets from 86 to 93.999.
  constexpr std::uint64_t Spread = 8000;
  // The opening time in whole hours is the seed, so nothing needs to be stored for the score to
  // stay the same throughout a ranking. The arithmetic is unsigned because the product below is
  // meant to wrap around.
  std::uint64_t mixed = static_cast<std::uint64_t>(ranking.OpenAt.ToUnixMilliseconds()) / 3'600'000;
  for (const std::int32_t part : {singer.Id, songId}) {
    mixed = (mixed ^ static_cast<std::uint64_t>(part)) * 0x9e3779b97f4a7c15u;
    // Brings the high bits, which the product has stirred most, back down to the low ones before
    // the next round or the remainder.
    mixed ^= mixed >> 29;
  }
  return singer.Level - 4 + static_cast<double>(mixed % Spread) / 1000;
}

// What they have recorded counts every week, as it does among the recordings.
double BestOf(const Call& call, const SongHouseSinger& singer, std::int32_t songId,
              const MasterKaraokeRanking& ranking) {
  // The computed score is the floor, and a recording can only raise it. With 91.5 computed, a
  // recording of 95 gives 95 and one of 88 changes nothing.
  double best = ScoreOf(singer, songId, ranking);
  for (const SongHouseRecording& recording : call.Content.SongHouseRecordings) {
    if (recording.SingerId == singer.Id && recording.SongId == songId)
      best = std::max<double>(best, recording.Score);
  }
  return best;
}

// The regulars have sung by the time that a ranking opens.
std::vector<Place> PlacesOfRegulars(const Call& call, const MasterKaraokeRanking& ranking,
                                    std::int64_t songId) {
  std::vector<Place> places;
  for (const SongHouseSinger& singer : call.Content.SongHouseSingers) {
    // The opening time as SungAt puts a regular ahead of any guest who reaches the same score
    // later. The prefix makes up an id for singers who come from the content and not from the
    // characters table.
    Place best{.CharacterId = "song-house-" + std::to_string(singer.Id),
               .Name = singer.Name.Str(),
               .Icon = PictureUrl(call, SongHousePicture(singer.Id)),
               .SungAt = ranking.OpenAt};
    for (const std::int32_t song : singer.Songs) {
      // A songId of 0 lets all songs of the singer compete, and the best one stands for them.
      if (songId != 0 && song != songId) continue;
      const double score = BestOf(call, singer, song, ranking);
      // Of equal scores the first song stays. A score of 0 or less never beats the initial 0 and
      // so sets no song.
      if (score > best.Score) best.SongId = song, best.Score = score;
    }
    if (best.SongId != 0) places.push_back(std::move(best));
  }
  return places;
}

// The best of each singer since the ranking opened, the highest first; of all songs with 0.
std::vector<Place> BestOfGuests(Call& call, const MasterKaraokeRanking& ranking,
                                std::int64_t songId) {
  // The rows were already reduced to one best per list by CountBest, so a look at the right list
  // is enough. Matching since to the opening leaves out bests from other rankings. The limit can
  // be applied before the merge, because a guest below the border among guests alone is below it
  // among all.
  std::vector<Place> places;
  for (const DatabaseRow& best : call.Db.All(
           "SELECT karaoke_bests.*, name, icon FROM karaoke_bests JOIN characters USING (character_id) "
           "WHERE list = ? AND since = ? ORDER BY score DESC, sung_at LIMIT ?",
           songId, ranking.OpenAt, std::max(ranking.RankingBorder, 0))) {
    places.push_back({.CharacterId = best.Text("character_id"),
                      .Name = best.Text("name"),
                      .Icon = PictureUrl(call, best.Text("icon")),
                      .SongId = best.Int("song_id"),
                      .Score = best.Real("score"),
                      .SungAt = best.Date("sung_at")});
  }
  return places;
}

std::vector<Place> RankingOf(Call& call, const MasterKaraokeRanking& ranking, std::int64_t songId) {
  // Both groups are cut only after sorting together. With 3 regulars, 5 guests and a border of 6,
  // the best 6 of the 8 remain.
  std::vector<Place> places = PlacesOfRegulars(call, ranking, songId);
  std::ranges::move(BestOfGuests(call, ranking, songId), std::back_inserter(places));
  std::ranges::sort(places, [](const Place& a, const Place& b) {
    return a.Score != b.Score ? a.Score > b.Score : a.SungAt < b.SungAt;
  });
  // A negative border must become 0 first, since as a size it would turn into a huge number and
  // cut nothing.
  places.resize(std::min<std::size_t>(places.size(), std::max(ranking.RankingBorder, 0)));
  return places;
}

// Serves both the full ranking and the rows around the singer, whose row types share these field
// names.
template <class TRow>
TRow ToRankingRow(Call& call, const Place& place, std::int32_t rank) {
  TRow row;
  row.Rank = rank;
  row.Score = static_cast<float>(place.Score);
  row.MasterKaraokeSongId = place.SongId;
  row.CharacterId = place.CharacterId;
  row.CharacterName = place.Name;
  row.IconPath = place.Icon;
  // The singer's latest recording of the song that everybody may hear.
  const std::string archive = KaraokeArchives::LatestOf(call, place.CharacterId, place.SongId);
  // Stays unset when there is no such recording, instead of carrying an empty id.
  if (!archive.empty()) row.KaraokeArchiveRecordId = archive;
  return row;
}

void TellRanking(Call& call, std::int32_t songId, KaraokeSongSaveResultResponseResult& result) {
  const MasterKaraokeRanking* ranking = OpenRanking(call);
  // Without an open ranking the result simply carries no ranking id and no rows.
  if (!ranking) return;
  result.MasterKaraokeRankingId = ranking->Id;
  const auto rows = RankingOf(call, *ranking, songId);
  const auto own = std::ranges::find_if(
      rows, [&](const Place& row) { return row.CharacterId == call.CharacterId; });
  // Counted from 0. At place 10 the rows 8 to 12 are told, with ranks 9 to 13; at place 0 only
  // ranks 1 to 3. Who is not in the ranking gets the place after the last row: of 100 rows the
  // last two are told, and none is marked as the caller's.
  const auto place = static_cast<std::int32_t>(own - rows.begin());
  for (std::int32_t i = std::max(place - RanksAround, 0);
       i <= place + RanksAround && i < static_cast<std::int32_t>(rows.size()); ++i) {
    auto row = ToRankingRow<KaraokeSongSaveResultResponseResultRankingAround>(call, rows[i], i + 1);
    row.IsMe = i == place;
    result.RankingAround.Add(row);
  }
}

// Among the bests of the song, and of all songs.
void CountBest(Call& call, std::int32_t songId, double score, DateTime sungAt) {
  const MasterKaraokeRanking* ranking = OpenRanking(call);
  // The end of the song decides, not the time of saving, so one that ended before the opening
  // doesn't count.
  if (!ranking || sungAt < ranking->OpenAt) return;
  // The song id names the list of that song, and 0 the list across all songs that GetRanking reads
  // for a request without a song.
  for (const std::int32_t list : {songId, 0}) {
    // A kept best gives way to a higher score, or to any score once it belongs to another ranking.
    // After 90, another 90 changes nothing and keeps the earlier time, which wins ties; 92
    // replaces it; and in the next ranking even 50 replaces the 92.
    call.Db.Run(
        "INSERT INTO karaoke_bests (character_id, list, since, song_id, score, sung_at) "
        "VALUES (?, ?, ?, ?, ?, ?) ON CONFLICT DO UPDATE SET since = excluded.since, "
        "song_id = excluded.song_id, score = excluded.score, sung_at = excluded.sung_at "
        "WHERE since <> excluded.since OR score < excluded.score",
        call.CharacterId, list, ranking->OpenAt, songId, score, sungAt);
  }
}

std::optional<float> HighScoreBefore(Call& call, const DatabaseRow& singing) {
  // The song itself is left out, so that a repeated save isn't compared with its own score.
  const auto best = call.Db.First(
      "SELECT MAX(score) AS score FROM karaoke_songs "
      "WHERE character_id = ? AND song_id = ? AND id <> ?",
      call.CharacterId, singing.Int("song_id"), singing.Text("id"));
  // MAX over no scores still yields a row, but with null in it, so both cases have to be checked.
  if (!best || best->IsNull("score")) return std::nullopt;
  return static_cast<float>(best->Real("score"));
}

// Whether the singer has had the time for all of it.
bool IsWholeSong(Call& call, const DatabaseRow& singing) {
  const double sung = (EndOfSong(call, singing) - singing.Date("started_at")).TotalSeconds();
  // A song of 240 seconds needs 240 / 1.25 = 192 seconds of singing. One of 70 seconds would need
  // only 56, so the minimum of 60 applies.
  return sung >= std::max(ShortestSong.TotalSeconds(),
                          LengthOfSong(call, singing.Number("song_id")).TotalSeconds() / FastestTempo);
}

// Who didn't get the answer asks again, and gets the same one.
KaraokeSongSaveResultResponse SaveResult(Call& call, const KaraokeSongSaveResultRequest& request) {
  const auto singing = FindSinging(call, request.SingingRecordId);
  if (!singing || singing->Int("kind") == MicrophoneTest)
    return {.ResponseCode = KaraokeSongSaveResultResponseCode::NOT_FOUND};
  // Splits the first save from a repeat: only the first writes the row and counts the best.
  const bool isSaved = !singing->IsNull("ended_at");
  // A score counts only for a whole song that was to be marked.
  std::optional<double> score;
  if (request.RatingResult && request.RatingResult->EnableRating && request.RatingResult->Score)
    score = *request.RatingResult->Score;
  // The app's score is taken only if it is a finite number from 0 to 100, the singer didn't give
  // up, the song was started with rating and enough time has passed. Failing this doesn't refuse
  // the request; the song is saved without a score.
  const bool isRated = score && std::isfinite(*score) && *score >= 0 && *score <= 100 &&
                       !request.IsResigned && singing->Number("is_rated") &&
                       IsWholeSong(call, *singing);
  if (!isRated) score.reset();
  // A repeat must bring the score that was saved. -1 stands for none on both sides and can't be
  // mistaken for a real one, as those begin at 0. After a saved 88.5, sending 90 is refused.
  if (isSaved && score.value_or(-1) != (singing->IsNull("score") ? -1 : singing->Real("score")))
    return {.ResponseCode = KaraokeSongSaveResultResponseCode::NOT_FOUND};

  KaraokeSongSaveResultResponseResult result;
  result.EnableRating = isRated;
  result.PreviousHighScore = HighScoreBefore(call, *singing);
  if (!isSaved) {
    const DateTime end = EndOfSong(call, *singing);
    call.Db.Run("UPDATE karaoke_songs SET ended_at = ?, score = ? WHERE id = ?", end, score,
                request.SingingRecordId);
    // Has to come before TellRanking, which reads the bests again and would otherwise show the
    // singer's old place.
    if (score) CountBest(call, singing->Int("song_id"), *score, end);
  }
  if (isRated) {
    const std::optional<float> before = result.PreviousHighScore;
    // A first score is a new high as well. After 85, a 90 is told as one and an 80 is not.
    if (!before || *score > *before) result.UpdateHighScore = static_cast<float>(*score);
    TellRanking(call, singing->Int("song_id"), result);
  }
  // Recordings are not confirmed to the relay. A repeat is passed on too, with the flag telling it
  // apart from the first save.
  if (singing->Int("kind") == Sung) {
    call.Town.Relay().ConfirmSongResult(FindCharacter(call, call.CharacterId)->Text("user_id"),
                                        request.SingingRecordId.Str(), !isSaved,
                                        {result, static_cast<float>(score.value_or(0))});
  }
  return {.Result = result};
}

KaraokeSongGetLyricsResponse GetLyrics(Call& call, const KaraokeSongGetLyricsRequest& request) {
  const MasterKaraokeSong* song = SongOf(call, request.MasterKaraokeSongId);
  if (!song) return {.ResponseCode = KaraokeSongGetLyricsResponseCode::NOT_FOUND};
  if (!IsForSale(call, *song)) return {.ResponseCode = KaraokeSongGetLyricsResponseCode::EXPIRED};
  KaraokeSongGetLyricsResponse response;
  // Begins no song, so reading the lyrics leaves no trace in karaoke_songs.
  NameFiles(call, *song, response);
  return response;
}

KaraokeSongPopularityRankingResponse RankByPopularity(
    Call& call, const KaraokeSongPopularityRankingRequest& request) {
  // Each regular adds one for every song in their list, on top of the stored times. A song listed
  // by 3 regulars and stored with 5 times comes to 8.
  std::map<std::int32_t, std::int64_t> sung;
  for (const SongHouseSinger& singer : call.Content.SongHouseSingers) {
    for (const std::int32_t song : singer.Songs) ++sung[song];
  }
  for (const DatabaseRow& row : call.Db.All("SELECT * FROM karaoke_popularity"))
    sung[row.Int("song_id")] += row.Number("times");
  std::vector<std::pair<std::int64_t, const MasterKaraokeSong*>> songs;
  for (const auto& [id, times] : sung) {
    const MasterKaraokeSong* song = SongOf(call, id);
    // Filtered before the limit is applied, so songs that are gone or not for sale take up no
    // rows.
    if (song && IsForSale(call, *song)) songs.emplace_back(times, song);
  }
  // The map hands the songs over by rising id and a stable sort keeps that order among equals, so
  // ties don't change places between requests.
  std::ranges::stable_sort(songs, std::greater(), [](const auto& song) { return song.first; });

  KaraokeSongPopularityRankingResponse response;
  response.Result.Edit();
  for (const auto& [times, song] : songs) {
    // A limit of 0 or less gives an empty list and 500 gives at most 100 rows.
    if (static_cast<int>(response.Result.size()) >= std::clamp(request.Limit, 0, MostRows)) break;
    response.Result.Add(
        {.MasterKaraokeSongId = song->Id, .Title = song->Title, .Singer = song->Singer});
  }
  return response;
}

KaraokeSongSingingHistoryResponse ListHistory(Call& call,
                                              const KaraokeSongSingingHistoryRequest& request) {
  KaraokeSongSingingHistoryResponse response;
  response.History.Edit();
  // Unlike in the popularity list, a limit of 0 or less means the maximum here.
  const std::int32_t limit = request.Limit > 0 ? std::min(request.Limit, MostRows) : MostRows;
  for (const DatabaseRow& row : call.Db.All("SELECT song_id FROM karaoke_singers "
                                            "WHERE character_id = ? ORDER BY sung_at DESC LIMIT ?",
                                            OwnCharacter(call), limit)) {
    // Songs missing from the master data are dropped after the query's limit, so fewer rows than
    // asked for may come back. Whether a song is still for sale doesn't matter.
    if (SongOf(call, row.Number("song_id"))) response.History.Add({row.Int("song_id")});
  }
  return response;
}

KaraokeRankingGetResponse GetRanking(Call& call, const KaraokeRankingGetRequest& request) {
  const auto* ranking =
      FindId(call.Content.Master().MasterKaraokeRankings, request.MasterKaraokeRankingId);
  if (!ranking) return {.ResponseCode = KaraokeRankingGetResponseCode::NOT_FOUND};
  if (call.Now < ranking->OpenAt) return {.ResponseCode = KaraokeRankingGetResponseCode::NOT_OPENED};
  KaraokeRankingGetResponse response{.MasterKaraokeRankingId = ranking->Id};
  response.Ranking.Edit();
  std::int32_t rank = 0;
  for (const Place& place : RankingOf(call, *ranking, request.MasterKaraokeSongId)) {
    // Stops before the row is built, which saves looking up a recording for places that won't be
    // shown. A limit of 0 or less gives an empty ranking.
    if (rank >= request.Limit) break;
    response.Ranking.Add(ToRankingRow<KaraokeRankingGetResponseRanking>(call, place, ++rank));
  }
  return response;
}

KaraokeMicTestStartResponse StartTest(Call& call, const KaraokeMicTestStartRequest& request) {
  const MasterKaraokeSong* song = SongOf(call, request.MasterKaraokeSongId);
  if (!song) return {.ResponseCode = KaraokeMicTestStartResponseCode::NOT_FOUND};
  if (!IsForSale(call, *song)) return {.ResponseCode = KaraokeMicTestStartResponseCode::EXPIRED};
  // Starting a test removes the caller's earlier ones, ended or not, and their ids become invalid.
  // It comes after the checks, so a refused start leaves the earlier test in place.
  call.Db.Run("DELETE FROM karaoke_songs WHERE character_id = ? AND kind = ?", OwnCharacter(call),
              static_cast<std::int32_t>(MicrophoneTest));
  KaraokeMicTestStartResponse response;
  response.MicTestRecordId = BeginSong(call, song->Id, MicrophoneTest, false);
  NameFiles(call, *song, response);
  return response;
}

KaraokeMicTestRetryResponse RetryTest(Call& call, const KaraokeMicTestRetryRequest& request) {
  using enum KaraokeMicTestRetryResponseCode;
  const auto test = FindSinging(call, request.MicTestRecordId);
  if (!test || test->Int("kind") != MicrophoneTest) return {.ResponseCode = INVALID_TARGET};
  // A retry changes nothing: the same record serves for any number of tries until EndTest closes
  // it.
  return {.ResponseCode = test->IsNull("ended_at") ? SUCCESS : ALREADY_END};
}

KaraokeMicTestEndResponse EndTest(Call& call, const KaraokeMicTestEndRequest& request) {
  using enum KaraokeMicTestEndResponseCode;
  const auto test = FindSinging(call, request.MicTestRecordId);
  if (!test || test->Int("kind") != MicrophoneTest) return {.ResponseCode = INVALID_TARGET};
  if (!test->IsNull("ended_at")) return {.ResponseCode = ALREADY_END};
  // From now on RetryTest and a second EndTest answer ALREADY_END, and ListenToSong no longer
  // finds the test, since it isn't a recording.
  call.Db.Run("UPDATE karaoke_songs SET ended_at = ? WHERE id = ?", call.Now,
              request.MicTestRecordId);
  return {};
}

}  // namespace

void AddKaraokeSongHandlers(Handlers& handlers) {
  handlers.On(KaraokeApi::KaraokeSongStart, Start);
  handlers.On(KaraokeApi::KaraokeSongListen, ListenToSong);
  handlers.On(KaraokeApi::KaraokeSongSaveResult, SaveResult);
  handlers.On(KaraokeApi::KaraokeSongGetLyrics, GetLyrics);
  handlers.On(KaraokeApi::KaraokeSongPopularityRanking, RankByPopularity);
  handlers.On(KaraokeApi::KaraokeSongSingingHistory, ListHistory);
  handlers.On(KaraokeApi::KaraokeRankingGetPost, GetRanking);
  handlers.On(KaraokeApi::KaraokeMicTestStart, StartTest);
  handlers.On(KaraokeApi::KaraokeMicTestRetry, RetryTest);
  handlers.On(KaraokeApi::KaraokeMicTestEnd, EndTest);
}

}  // namespace Zorvan
