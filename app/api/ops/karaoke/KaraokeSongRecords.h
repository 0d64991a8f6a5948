/*
 * Describes the calls around singing itself: starting a song, listening along, saving the result,
 * testing the microphone, and the lyrics, history and rankings. A start answer gives a
 * `SingingRecordId`, under which others listen and the singer saves the result; a mic test has a
 * `MicTestRecordId` in the same way for its retry and end. The answers that tell where a song's
 * data lie share the names `MusicUrl`, `TelopUrl` and `ExampleUrl`, which `CreateJSContentInfo`
 * reads from any of them.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

TEXT_ENUM(EnumKaraokeSongStartType, (KARAOKE, 1), (ARCHIVE, 2));

struct KaraokeSongStartRequest {
  RECORD(KaraokeSongStartRequest,
         (int32_t, MasterKaraokeSongId, Required),
         (EnumKaraokeSongStartType, Type, Required),
         (bool, UseRating, Required));
};

// `USE_RATING_TRUE_REQUIRED` means that `UseRating` isn't a free choice: a request with false can
// be refused even when the song exists and hasn't expired.
RESPONSE_CODE(KaraokeSongStartResponseCode, 0x998F6899, (SUCCESS, 0), (NOT_FOUND, 311001),
              (EXPIRED, 311002), (USE_RATING_TRUE_REQUIRED, 311003));
// Keep `SingingRecordId` until the result is saved and any upload is done, as both requests
// require it.
struct KaraokeSongStartResponse {
  RECORD(KaraokeSongStartResponse,
         (KaraokeSongStartResponseCode, ResponseCode, Required),
         (String, SingingRecordId),
         (String, MusicUrl),
         (String, TelopUrl),
         (String, ExampleUrl));
};

struct KaraokeSongListenRequest {
  RECORD(KaraokeSongListenRequest, (String, SingingRecordId, Required));
};

RESPONSE_CODE(KaraokeSongListenResponseCode, 0x8E1BB538, (SUCCESS, 0), (INVALID_TARGET, 311501));
// Holds the same three addresses as the start answer but no id, since the listener sent that id to
// get here.
struct KaraokeSongListenResponse {
  RECORD(KaraokeSongListenResponse,
         (KaraokeSongListenResponseCode, ResponseCode, Required),
         (String, MusicUrl),
         (String, TelopUrl),
         (String, ExampleUrl));
};

// Rating can be absent at two levels: `RatingResult` may be missing from the request, and a
// `RatingResult` that is there may have no `Score`. An empty score is not a score of 0.
struct KaraokeSongSaveResultRequestRatingResult {
  RECORD(KaraokeSongSaveResultRequestRatingResult,
         (bool, EnableRating, Required),
         (std::optional<float>, Score));
};

struct KaraokeSongSaveResultRequest {
  RECORD(KaraokeSongSaveResultRequest,
         (String, SingingRecordId, Required),
         (bool, IsResigned, Required),
         (Box<KaraokeSongSaveResultRequestRatingResult>, RatingResult));
};

// `IsMe` marks the singer's own row among the neighbours, so there is no need to compare names.
// `KaraokeArchiveRecordId` is not Required, so check that a row has one before offering to open
// its archive.
struct KaraokeSongSaveResultResponseResultRankingAround {
  RECORD(KaraokeSongSaveResultResponseResultRankingAround,
         (std::optional<float>, Score),
         (int32_t, Rank, Required),
         (int32_t, MasterKaraokeSongId, Required),
         (bool, IsMe, Required),
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, IconPath, Required),
         (String, KaraokeArchiveRecordId));
};

// The singer also sends this to the others in the room, so its keys bind them as well.
struct KaraokeSongSaveResultResponseResult {
  // `RankingAround` travels along with the rest, so the keys of its rows are bound in the same
  // way. The high scores and the ranking id are optional, and a reader must handle each being
  // absent on its own.
  RECORD(KaraokeSongSaveResultResponseResult,
         (bool, EnableRating, Required),
         (std::optional<float>, PreviousHighScore),
         (std::optional<float>, UpdateHighScore),
         (std::optional<int32_t>, MasterKaraokeRankingId),
         (List<KaraokeSongSaveResultResponseResultRankingAround>, RankingAround));
};

RESPONSE_CODE(KaraokeSongSaveResultResponseCode, 0x4EC8B273, (SUCCESS, 0), (NOT_FOUND, 311101));
struct KaraokeSongSaveResultResponse {
  RECORD(KaraokeSongSaveResultResponse,
         (KaraokeSongSaveResultResponseCode, ResponseCode, Required),
         (Box<KaraokeSongSaveResultResponseResult>, Result));
};

struct KaraokeSongGetLyricsRequest {
  RECORD(KaraokeSongGetLyricsRequest, (int32_t, MasterKaraokeSongId, Required));
};

RESPONSE_CODE(KaraokeSongGetLyricsResponseCode, 0x3D5E1A66, (SUCCESS, 0), (NOT_FOUND, 310901),
              (EXPIRED, 310902));
struct KaraokeSongGetLyricsResponse {
  // Answers for a song id with no singing started, so there is no record id to listen or save
  // under.
  RECORD(KaraokeSongGetLyricsResponse,
         (KaraokeSongGetLyricsResponseCode, ResponseCode, Required),
         (String, TelopUrl),
         // For whoever will sing it, and has it fetched ahead.
         (String, MusicUrl),
         (String, ExampleUrl));
};

struct KaraokeSongPopularityRankingRequest {
  RECORD(KaraokeSongPopularityRankingRequest, (int32_t, Limit, Required));
};

// A row has no rank field, so the place can be read from the list's order alone. `Title` and
// `Singer` come with it, while the other rows in this group give just the song's id for the caller
// to look up.
struct KaraokeSongPopularityRankingResponseResult {
  RECORD(KaraokeSongPopularityRankingResponseResult,
         (int32_t, MasterKaraokeSongId, Required),
         (String, Title, Required),
         (String, Singer, Required));
};

RESPONSE_CODE(KaraokeSongPopularityRankingResponseCode, 0x810944E1, (SUCCESS, 0));
struct KaraokeSongPopularityRankingResponse {
  RECORD(KaraokeSongPopularityRankingResponse,
         (KaraokeSongPopularityRankingResponseCode, ResponseCode, Required),
         (List<KaraokeSongPopularityRankingResponseResult>, Result));
};

struct KaraokeSongSingingHistoryRequest {
  RECORD(KaraokeSongSingingHistoryRequest, (int32_t, Limit));
};

// Holds neither a time nor a score, just which song it was.
struct KaraokeSongSingingHistoryResponseHistory {
  RECORD(KaraokeSongSingingHistoryResponseHistory, (int32_t, MasterKaraokeSongId, Required));
};

RESPONSE_CODE(KaraokeSongSingingHistoryResponseCode, 0x616CAD0F, (SUCCESS, 0));
struct KaraokeSongSingingHistoryResponse {
  RECORD(KaraokeSongSingingHistoryResponse,
         (KaraokeSongSingingHistoryResponseCode, ResponseCode, Required),
         (List<KaraokeSongSingingHistoryResponseHistory>, History));
};

struct KaraokeMicTestStartRequest {
  RECORD(KaraokeMicTestStartRequest, (int32_t, MasterKaraokeSongId, Required));
};

RESPONSE_CODE(KaraokeMicTestStartResponseCode, 0xFD5993CF, (SUCCESS, 0), (NOT_FOUND, 311601),
              (EXPIRED, 311602));
// The retry answer brings no addresses, so keep these three for as long as the test may be
// repeated.
struct KaraokeMicTestStartResponse {
  RECORD(KaraokeMicTestStartResponse,
         (KaraokeMicTestStartResponseCode, ResponseCode, Required),
         (String, MicTestRecordId),
         (String, MusicUrl),
         (String, TelopUrl),
         (String, ExampleUrl));
};

struct KaraokeMicTestRetryRequest {
  RECORD(KaraokeMicTestRetryRequest, (String, MicTestRecordId, Required));
};

// A retry can fail with `EXPIRED`, which the end call doesn't have. `ALREADY_END` is 311702 here
// and 311802 there.
RESPONSE_CODE(KaraokeMicTestRetryResponseCode, 0x0279B639, (SUCCESS, 0), (INVALID_TARGET, 311701),
              (ALREADY_END, 311702), (EXPIRED, 311703));
struct KaraokeMicTestRetryResponse {
  RECORD(KaraokeMicTestRetryResponse, (KaraokeMicTestRetryResponseCode, ResponseCode, Required));
};

struct KaraokeMicTestEndRequest {
  RECORD(KaraokeMicTestEndRequest, (String, MicTestRecordId, Required));
};

RESPONSE_CODE(KaraokeMicTestEndResponseCode, 0x4758725B, (SUCCESS, 0), (INVALID_TARGET, 311801),
              (ALREADY_END, 311802));
struct KaraokeMicTestEndResponse {
  RECORD(KaraokeMicTestEndResponse, (KaraokeMicTestEndResponseCode, ResponseCode, Required));
};

struct KaraokeRankingGetRequest {
  RECORD(KaraokeRankingGetRequest,
         (int32_t, MasterKaraokeRankingId, Required),
         (int32_t, MasterKaraokeSongId, Required),
         (int32_t, Limit, Required));
};

// `Score` is a plain float to be shown as it is, unlike the archive rankings with their `Value`
// and `Scale`. A row may lack both a score and an archive id.
struct KaraokeRankingGetResponseRanking {
  RECORD(KaraokeRankingGetResponseRanking,
         (int32_t, Rank, Required),
         (std::optional<float>, Score),
         (int32_t, MasterKaraokeSongId, Required),
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, IconPath, Required),
         (String, KaraokeArchiveRecordId));
};

// A ranking that isn't open has a code apart from one that doesn't exist, so the two can be told
// to the player differently.
RESPONSE_CODE(KaraokeRankingGetResponseCode, 0x528F11FE, (SUCCESS, 0), (NOT_FOUND, 311301),
              (NOT_OPENED, 311302));
struct KaraokeRankingGetResponse {
  RECORD(KaraokeRankingGetResponse,
         (KaraokeRankingGetResponseCode, ResponseCode, Required),
         (int32_t, MasterKaraokeRankingId),
         (List<KaraokeRankingGetResponseRanking>, Ranking));
};

}  // namespace Zorvan
