#include <algorithm>
#include <cmath>

#include "app/api/ops/karaoke/KaraokeApi.h"
#include "app/masterdata/AllMasterdata.h"
#include "city/City.h"
#include "city/content/CityContent.h"
#include "city/content/FindRow.h"
#include "city/handlers/AllHandlers.h"
#include "city/server/Call.h"
#include "city/server/Handlers.h"
#include "city/store/Characters.h"
#include "city/store/Pictures.h"
#include "city/store/Token.h"
#include "engine/store/Database.h"

namespace Zorvan {

namespace {

enum SongKind { Sung = 1, Recorded = 2, MicrophoneTest = 3 };

// A song can't be over sooner, whatever its tempo; an abandoned one no longer counts after a day.
const TimeSpan ShortestSong = TimeSpan::FromSeconds(60);
const TimeSpan LongestSong = TimeSpan::FromHours(24);
constexpr int MostRows = 100;
// Above and below the singer.
constexpr std::int32_t RanksAround = 2;

const MasterKaraokeSong* SongOf(const Call& call, std::int64_t id) {
  return FindId(call.Content.Master().MasterKaraokeSongs, id);
}

bool IsForSale(const Call& call, const MasterKaraokeSong& song) {
  return IsBetween(call.Now, song.OpenAt, song.CloseAt);
}

// Where the song's files lie.
template <class TResponse>
void NameFiles(const Call& call, const MasterKaraokeSong& song, TResponse& response) {
  const std::string file =
      call.BaseUrl + "/assets/builds/Default/Android/Songs/" + song.Number.Str();
  response.MusicUrl = file + ".ogg";
  response.TelopUrl = file + ".telop.json";
  response.ExampleUrl = file + ".example.json";
}

std::string Begin(Call& call, std::int32_t songId, SongKind kind, bool isRated) {
  const std::string id = NewToken();
  call.Db.Run("INSERT INTO karaoke_songs VALUES (?, ?, ?, ?, ?, ?, NULL, NULL)", id,
              OwnCharacter(call), songId, static_cast<std::int32_t>(kind), isRated, call.Now);
  return id;
}

// One of the caller's own that still goes on.
std::optional<DatabaseRow> FindSinging(Call& call, const String& id) {
  return call.Db.First(
      "SELECT * FROM karaoke_songs WHERE id = ? AND character_id = ? AND started_at > ?", id,
      OwnCharacter(call), call.Now - LongestSong);
}

KaraokeSongStartResponse Start(Call& call, const KaraokeSongStartRequest& request) {
  const MasterKaraokeSong* song = SongOf(call, request.MasterKaraokeSongId);
  if (!song) return {.ResponseCode = KaraokeSongStartResponseCode::NOT_FOUND};
  if (!IsForSale(call, *song)) return {.ResponseCode = KaraokeSongStartResponseCode::EXPIRED};
  const bool isRecorded = request.Type == EnumKaraokeSongStartType::ARCHIVE;
  if (isRecorded && !request.UseRating)
    return {.ResponseCode = KaraokeSongStartResponseCode::USE_RATING_TRUE_REQUIRED};
  KaraokeSongStartResponse response;
  response.SingingRecordId = Begin(call, song->Id, isRecorded ? Recorded : Sung, request.UseRating);
  NameFiles(call, *song, response);
  return response;
}

KaraokeSongListenResponse ListenToSong(Call& call, const KaraokeSongListenRequest& request) {
  const auto singing =
      call.Db.First("SELECT * FROM karaoke_songs WHERE id = ? AND ended_at IS NULL AND started_at > ?",
                    request.SingingRecordId, call.Now - LongestSong);
  const MasterKaraokeSong* song = singing ? SongOf(call, singing->Number("song_id")) : nullptr;
  if (!song) return {.ResponseCode = KaraokeSongListenResponseCode::INVALID_TARGET};
  KaraokeSongListenResponse response;
  NameFiles(call, *song, response);
  return response;
}

// The best of each singer since the ranking opened, the highest first.
std::vector<DatabaseRow> RankingOf(Call& call, const MasterKaraokeRanking& ranking,
                                   std::int64_t songId) {
  return call.Db.All(
      "SELECT character_id, MAX(score) AS score, MIN(ended_at) AS ended_at FROM karaoke_songs "
      "WHERE song_id = ? AND score IS NOT NULL AND ended_at >= ? AND ended_at < ? "
      "GROUP BY character_id ORDER BY MAX(score) DESC, MIN(ended_at) LIMIT ?",
      songId, ranking.OpenAt, ranking.CloseAt, ranking.RankingBorder);
}

template <class TRow>
TRow ToRankingRow(Call& call, const DatabaseRow& best, std::int32_t rank, std::int32_t songId) {
  TRow row;
  row.Rank = rank;
  row.Score = static_cast<float>(best.Real("score"));
  row.MasterKaraokeSongId = songId;
  row.CharacterId = best.Text("character_id");
  if (const auto singer = FindCharacter(call, best.Text("character_id"))) {
    row.CharacterName = singer->Text("name");
    row.IconPath = PictureUrl(call, singer->Text("icon"));
  }
  return row;
}

void TellRanking(Call& call, std::int32_t songId, KaraokeSongSaveResultResponseResult& result) {
  const auto* ranking = FindRow(call.Content.Master().MasterKaraokeRankings, [&](const auto& row) {
    return IsBetween(call.Now, row.OpenAt, row.CloseAt);
  });
  if (!ranking) return;
  result.MasterKaraokeRankingId = ranking->Id;
  const auto rows = RankingOf(call, *ranking, songId);
  const auto own = std::ranges::find_if(
      rows, [&](const DatabaseRow& row) { return row.Text("character_id") == call.CharacterId; });
  const auto place = static_cast<std::int32_t>(own - rows.begin());
  for (std::int32_t i = std::max(place - RanksAround, 0);
       i <= place + RanksAround && i < static_cast<std::int32_t>(rows.size()); ++i) {
    auto row = ToRankingRow<KaraokeSongSaveResultResponseResultRankingAround>(call, rows[i], i + 1,
                                                                              songId);
    row.IsMe = i == place;
    result.RankingAround.Add(row);
  }
}

std::optional<float> HighScoreOf(Call& call, std::int64_t songId) {
  const auto best = call.Db.First(
      "SELECT MAX(score) AS score FROM karaoke_songs WHERE character_id = ? AND song_id = ?",
      call.CharacterId, songId);
  if (!best || best->IsNull("score")) return std::nullopt;
  return static_cast<float>(best->Real("score"));
}

KaraokeSongSaveResultResponse SaveResult(Call& call, const KaraokeSongSaveResultRequest& request) {
  const auto singing = FindSinging(call, request.SingingRecordId);
  if (!singing || !singing->IsNull("ended_at") || singing->Int("kind") == MicrophoneTest)
    return {.ResponseCode = KaraokeSongSaveResultResponseCode::NOT_FOUND};
  const std::int32_t songId = singing->Int("song_id");
  // A score counts only for a whole song that was to be marked.
  std::optional<double> score;
  if (request.RatingResult && request.RatingResult->EnableRating && request.RatingResult->Score)
    score = *request.RatingResult->Score;
  const bool isRated = score && std::isfinite(*score) && *score >= 0 && *score <= 100 &&
                       !request.IsResigned && singing->Number("is_rated") &&
                       call.Now - singing->Date("started_at") >= ShortestSong;
  if (!isRated) score.reset();

  KaraokeSongSaveResultResponseResult result;
  result.EnableRating = isRated;
  result.PreviousHighScore = HighScoreOf(call, songId);
  call.Db.Run("UPDATE karaoke_songs SET ended_at = ?, score = ? WHERE id = ?", call.Now, score,
              request.SingingRecordId);
  if (isRated) {
    const std::optional<float> before = result.PreviousHighScore;
    if (!before || *score > *before) result.UpdateHighScore = static_cast<float>(*score);
    TellRanking(call, songId, result);
  }
  return {.Result = result};
}

KaraokeSongGetLyricsResponse GetLyrics(Call& call, const KaraokeSongGetLyricsRequest& request) {
  const MasterKaraokeSong* song = SongOf(call, request.MasterKaraokeSongId);
  if (!song) return {.ResponseCode = KaraokeSongGetLyricsResponseCode::NOT_FOUND};
  if (!IsForSale(call, *song)) return {.ResponseCode = KaraokeSongGetLyricsResponseCode::EXPIRED};
  KaraokeSongStartResponse files;
  NameFiles(call, *song, files);
  return {.TelopUrl = files.TelopUrl};
}

KaraokeSongPopularityRankingResponse RankByPopularity(
    Call& call, const KaraokeSongPopularityRankingRequest& request) {
  KaraokeSongPopularityRankingResponse response;
  response.Result.Edit();
  for (const DatabaseRow& row : call.Db.All(
           "SELECT song_id, COUNT(*) AS sung FROM karaoke_songs WHERE kind <> ? GROUP BY song_id "
           "ORDER BY sung DESC, song_id LIMIT ?",
           static_cast<std::int32_t>(MicrophoneTest), std::clamp(request.Limit, 0, MostRows))) {
    const MasterKaraokeSong* song = SongOf(call, row.Number("song_id"));
    if (!song || !IsForSale(call, *song)) continue;
    response.Result.Add(
        {.MasterKaraokeSongId = song->Id, .Title = song->Title, .Singer = song->Singer});
  }
  return response;
}

KaraokeSongSingingHistoryResponse ListHistory(Call& call,
                                              const KaraokeSongSingingHistoryRequest& request) {
  KaraokeSongSingingHistoryResponse response;
  response.History.Edit();
  const std::int32_t limit = request.Limit > 0 ? std::min(request.Limit, MostRows) : MostRows;
  for (const DatabaseRow& row : call.Db.All(
           "SELECT song_id, MAX(started_at) AS last FROM karaoke_songs WHERE character_id = ? "
           "AND kind <> ? GROUP BY song_id ORDER BY last DESC LIMIT ?",
           OwnCharacter(call), static_cast<std::int32_t>(MicrophoneTest), limit)) {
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
  for (const DatabaseRow& best : RankingOf(call, *ranking, request.MasterKaraokeSongId)) {
    if (rank >= request.Limit) break;
    response.Ranking.Add(ToRankingRow<KaraokeRankingGetResponseRanking>(
        call, best, ++rank, request.MasterKaraokeSongId));
  }
  return response;
}

KaraokeMicTestStartResponse StartTest(Call& call, const KaraokeMicTestStartRequest& request) {
  const MasterKaraokeSong* song = SongOf(call, request.MasterKaraokeSongId);
  if (!song) return {.ResponseCode = KaraokeMicTestStartResponseCode::NOT_FOUND};
  if (!IsForSale(call, *song)) return {.ResponseCode = KaraokeMicTestStartResponseCode::EXPIRED};
  call.Db.Run("DELETE FROM karaoke_songs WHERE character_id = ? AND kind = ?", OwnCharacter(call),
              static_cast<std::int32_t>(MicrophoneTest));
  KaraokeMicTestStartResponse response;
  response.MicTestRecordId = Begin(call, song->Id, MicrophoneTest, false);
  NameFiles(call, *song, response);
  return response;
}

KaraokeMicTestRetryResponse RetryTest(Call& call, const KaraokeMicTestRetryRequest& request) {
  using enum KaraokeMicTestRetryResponseCode;
  const auto test = FindSinging(call, request.MicTestRecordId);
  if (!test || test->Int("kind") != MicrophoneTest) return {.ResponseCode = INVALID_TARGET};
  return {.ResponseCode = test->IsNull("ended_at") ? SUCCESS : ALREADY_END};
}

KaraokeMicTestEndResponse EndTest(Call& call, const KaraokeMicTestEndRequest& request) {
  using enum KaraokeMicTestEndResponseCode;
  const auto test = FindSinging(call, request.MicTestRecordId);
  if (!test || test->Int("kind") != MicrophoneTest) return {.ResponseCode = INVALID_TARGET};
  if (!test->IsNull("ended_at")) return {.ResponseCode = ALREADY_END};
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
