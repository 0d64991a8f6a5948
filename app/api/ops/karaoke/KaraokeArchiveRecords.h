/*
 * Describes the archive calls open to viewers: opening and sharing a recording, liking, voting,
 * the rankings and the search. `KaraokeArchiveRecordId` runs through nearly all of it: rankings
 * and search results give it, and the detail, view, like and vote requests take it. The answers to
 * the detail and view calls hold `MusicUrl`, `TelopUrl` and `ExampleUrl` under the names that
 * `CreateJSContentInfo` reads, so these must be renamed together or not at all. Data fields beside
 * `ResponseCode` are not Required, as a failed call may have none to give.
 */
#pragma once

#include "app/api/ops/character/Avatar.h"
#include "app/api/ops/item/ItemDetails.h"

namespace Zorvan {

// Shared with the owner's detail answer, so a new type also shows up there.
TEXT_ENUM(EnumKaraokeArchiveRankingType, (SCORE, 1), (VIEW, 2), (FAVORITE, 3));
TEXT_ENUM(EnumKaraokeArchiveSearchType, (SINGERNAME, 1, "SINGER_NAME"), (SONGNAME, 2, "SONG_NAME"),
          (UPLOADERNAME, 3, "UPLOADER_NAME"));

struct KaraokeArchiveViewStartRequest {
  RECORD(KaraokeArchiveViewStartRequest, (String, KaraokeArchiveRecordId, Required));
};

// Failure numbers belong to one call each: `NOT_FOUND` is 312201 here and 312301 for the shared
// viewing. Compare against the call's own enum, not against a number taken from another.
RESPONSE_CODE(KaraokeArchiveViewStartResponseCode, 0x39B939A7, (SUCCESS, 0), (NOT_FOUND, 312201));
// Two groups of addresses come together: `MixDataUrl` and `PitchDataUrl` for the recorded singing,
// and the other three for the song itself. `KaraokeArchiveViewId` names this viewing and is what a
// sharer passes on. `Score` may be absent, and `ShowRating` is a separate field, so look at both
// before showing a rating.
struct KaraokeArchiveViewStartResponse {
  RECORD(KaraokeArchiveViewStartResponse,
         (KaraokeArchiveViewStartResponseCode, ResponseCode, Required),
         (String, KaraokeArchiveViewId),
         (String, MixDataUrl),
         (String, PitchDataUrl),
         (String, MusicUrl),
         (String, TelopUrl),
         (String, ExampleUrl),
         (bool, ShowRating),
         (std::optional<float>, Score),
         (List<AvatarPart>, AvatarParts),
         (bool, IsLiked));
};

struct KaraokeArchiveViewByShareRequest {
  // Both ids are Required, as the archive's id alone doesn't say which viewing is shared.
  RECORD(KaraokeArchiveViewByShareRequest,
         (String, KaraokeArchiveRecordId, Required),
         (String, KaraokeArchiveViewId, Required));
};

RESPONSE_CODE(KaraokeArchiveViewByShareResponseCode, 0xE30D5A1B, (SUCCESS, 0), (NOT_FOUND, 312301));
// The same fields as the answer to a started viewing, less the `KaraokeArchiveViewId`, which the
// caller already has. A field added to one is likely needed in the other.
struct KaraokeArchiveViewByShareResponse {
  RECORD(KaraokeArchiveViewByShareResponse,
         (KaraokeArchiveViewByShareResponseCode, ResponseCode, Required),
         (String, MixDataUrl),
         (String, PitchDataUrl),
         (String, MusicUrl),
         (String, TelopUrl),
         (String, ExampleUrl),
         (bool, ShowRating),
         (std::optional<float>, Score),
         (List<AvatarPart>, AvatarParts),
         (bool, IsLiked));
};

struct KaraokeArchiveDetailRequest {
  RECORD(KaraokeArchiveDetailRequest, (String, KaraokeArchiveRecordId, Required));
};

RESPONSE_CODE(KaraokeArchiveDetailResponseCode, 0x70EE946D, (SUCCESS, 0), (NOT_FOUND, 312401));
// Unlike the view answers, this has no `KaraokeArchiveViewId`, `ShowRating`, `IsLiked` or avatar
// parts, so it can't replace them once playing starts. It adds the counts and the uploader
// instead.
struct KaraokeArchiveDetailResponse {
  RECORD(KaraokeArchiveDetailResponse,
         (KaraokeArchiveDetailResponseCode, ResponseCode, Required),
         (int32_t, MasterKaraokeSongId),
         (std::optional<float>, Score),
         (int64_t, ViewCount),
         (int64_t, LikeCount),
         (int64_t, VoteCount),
         (DateTime, UploadedAt),
         (String, UserId),
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath),
         // For whoever has it fetched ahead: only what is played is a viewing.
         (String, MixDataUrl),
         (String, PitchDataUrl),
         (String, MusicUrl),
         (String, TelopUrl),
         (String, ExampleUrl));
};

struct KaraokeArchiveLikeRequest {
  RECORD(KaraokeArchiveLikeRequest, (String, KaraokeArchiveRecordId, Required));
};

RESPONSE_CODE(KaraokeArchiveLikeResponseCode, 0xFD9ADDEA, (SUCCESS, 0), (NOT_FOUND, 312501));
// Brings back no new `LikeCount` or liked state. A caller that shows them must adjust its own copy
// or fetch them again, and the same holds for unliking.
struct KaraokeArchiveLikeResponse {
  RECORD(KaraokeArchiveLikeResponse, (KaraokeArchiveLikeResponseCode, ResponseCode, Required));
};

struct KaraokeArchiveUnlikeRequest {
  RECORD(KaraokeArchiveUnlikeRequest, (String, KaraokeArchiveRecordId, Required));
};

RESPONSE_CODE(KaraokeArchiveUnlikeResponseCode, 0x38D3C99D, (SUCCESS, 0), (NOT_FOUND, 312601));
struct KaraokeArchiveUnlikeResponse {
  RECORD(KaraokeArchiveUnlikeResponse, (KaraokeArchiveUnlikeResponseCode, ResponseCode, Required));
};

RESPONSE_CODE(KaraokeArchiveGetVotableListResponseCode, 0x3DD23592, (SUCCESS, 0));
struct KaraokeArchiveGetVotableListResponse {
  RECORD(KaraokeArchiveGetVotableListResponse,
         (KaraokeArchiveGetVotableListResponseCode, ResponseCode, Required),
         (List<ItemDetails>, Items));
};

struct KaraokeArchiveVoteRequest {
  // Three ids in `ItemIds` make three votes, so the length of the list is the number of votes.
  RECORD(KaraokeArchiveVoteRequest,
         (String, KaraokeArchiveRecordId, Required),
         (List<String>, ItemIds, Required));  // one ticket a vote
};

// A missing archive and a missing item have separate codes. None of them says which item was at
// fault, so with several ids the caller can't tell from the answer which one to drop.
RESPONSE_CODE(KaraokeArchiveVoteResponseCode, 0xFDD20530, (SUCCESS, 0), (NOT_FOUND_ARCHIVE, 313601),
              (NOT_FOUND_ITEM, 313602), (INVALID_ITEM_TYPE, 313603), (EXPIRED_ITEM, 313604));
struct KaraokeArchiveVoteResponse {
  RECORD(KaraokeArchiveVoteResponse, (KaraokeArchiveVoteResponseCode, ResponseCode, Required));
};

struct KaraokeArchiveRankingGetRequest {
  RECORD(KaraokeArchiveRankingGetRequest,
         (EnumKaraokeArchiveRankingType, Type, Required),
         (int32_t, Limit, Required));
};

// The shown figure is `Value` divided by `Scale`.
struct KaraokeArchiveRankingItem {
  // One row serves each `EnumKaraokeArchiveRankingType`, which is why the figure is a scaled
  // integer. A `Value` of 9150 with a `Scale` of 100 is 91.5, while with a `Scale` of 1 the value
  // stands as it is. Divide as floating point to keep the fraction.
  RECORD(KaraokeArchiveRankingItem,
         (String, KaraokeArchiveRecordId, Required),
         (int32_t, MasterKaraokeSongId, Required),
         (int32_t, Rank, Required),
         (int64_t, Value, Required),
         (int32_t, Scale, Required),
         (String, UserId, Required),
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, IconPath, Required));
};

RESPONSE_CODE(KaraokeArchiveRankingGetResponseCode, 0x0FCA6870, (SUCCESS, 0),
              (NOT_FOUND_RANKING, 313501));
// Gives the `MasterKaraokeRankingId` that was found for the requested type, which the answer for
// all types at once does not.
struct KaraokeArchiveRankingGetResponse {
  RECORD(KaraokeArchiveRankingGetResponse,
         (KaraokeArchiveRankingGetResponseCode, ResponseCode, Required),
         (int32_t, MasterKaraokeRankingId),
         (List<KaraokeArchiveRankingItem>, Ranking));
};

struct KaraokeArchiveRankingGetAllRequest {
  RECORD(KaraokeArchiveRankingGetAllRequest, (int32_t, Limit, Required));
};

// `Type` is optional here, so check it before using it to pick a heading or tab.
struct KaraokeArchiveRankingGetAllResponseRankings {
  RECORD(KaraokeArchiveRankingGetAllResponseRankings,
         (std::optional<EnumKaraokeArchiveRankingType>, Type),
         (List<KaraokeArchiveRankingItem>, Ranking));
};

RESPONSE_CODE(KaraokeArchiveRankingGetAllResponseCode, 0x6426C1E4, (SUCCESS, 0),
              (NOT_FOUND_RANKING, 313401));
struct KaraokeArchiveRankingGetAllResponse {
  RECORD(KaraokeArchiveRankingGetAllResponse,
         (KaraokeArchiveRankingGetAllResponseCode, ResponseCode, Required),
         (List<KaraokeArchiveRankingGetAllResponseRankings>, Rankings));
};

struct KaraokeArchiveRankingLikeRequest {
  RECORD(KaraokeArchiveRankingLikeRequest, (int32_t, Limit));
};

// Holds a plain `LikeCount` where the general ranking row has `Value` and `Scale`, so there is
// nothing to divide. The row for views differs from this one in its count alone.
struct KaraokeArchiveRankingLikeResponseRanking {
  RECORD(KaraokeArchiveRankingLikeResponseRanking,
         (String, KaraokeArchiveRecordId, Required),
         (int32_t, MasterKaraokeSongId, Required),
         (int32_t, Rank, Required),
         (int64_t, LikeCount, Required),
         (String, UserId, Required),
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, IconPath, Required));
};

RESPONSE_CODE(KaraokeArchiveRankingLikeResponseCode, 0xFA69CF8E, (SUCCESS, 0));
// `InPreparation` is separate from the code, whose one value is `SUCCESS`. A successful answer can
// thus still say that the ranking isn't ready, so test the flag before taking an empty list to
// mean that there are no entries.
struct KaraokeArchiveRankingLikeResponse {
  RECORD(KaraokeArchiveRankingLikeResponse,
         (KaraokeArchiveRankingLikeResponseCode, ResponseCode, Required),
         (bool, InPreparation),
         (List<KaraokeArchiveRankingLikeResponseRanking>, Ranking));
};

struct KaraokeArchiveRankingViewRequest {
  RECORD(KaraokeArchiveRankingViewRequest, (int32_t, Limit));
};

struct KaraokeArchiveRankingViewResponseRanking {
  RECORD(KaraokeArchiveRankingViewResponseRanking,
         (String, KaraokeArchiveRecordId, Required),
         (int32_t, MasterKaraokeSongId, Required),
         (int32_t, Rank, Required),
         (int64_t, ViewCount, Required),
         (String, UserId, Required),
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, IconPath, Required));
};

RESPONSE_CODE(KaraokeArchiveRankingViewResponseCode, 0xF73D0D2D, (SUCCESS, 0));
// Read `InPreparation` first here too, as no failure code tells of it.
struct KaraokeArchiveRankingViewResponse {
  RECORD(KaraokeArchiveRankingViewResponse,
         (KaraokeArchiveRankingViewResponseCode, ResponseCode, Required),
         (bool, InPreparation),
         (List<KaraokeArchiveRankingViewResponseRanking>, Ranking));
};

struct KaraokeArchiveSearchRequest {
  // `Type` picks the one field that `SearchWord` is matched against; `Limit` and `Offset` then
  // page through those matches.
  RECORD(KaraokeArchiveSearchRequest,
         (EnumKaraokeArchiveSearchType, Type, Required),
         (String, SearchWord, Required),
         (int32_t, Limit, Required),
         (int32_t, Offset, Required));
};

// How many archives match for each search type, whichever was asked for.
struct KaraokeArchiveSearchResponseResultCount {
  // The fields pair with the search types: for a `SONGNAME` search, `SongName` is the total to
  // page by. With 45 matches and a limit of 20, the offsets are 0, 20 and 40.
  RECORD(KaraokeArchiveSearchResponseResultCount,
         (int32_t, SingerName),
         (int32_t, SongName),
         (int32_t, UploaderName));
};

struct KaraokeArchiveSearchResponseResult {
  RECORD(KaraokeArchiveSearchResponseResult,
         (String, KaraokeArchiveRecordId, Required),
         (int32_t, MasterKaraokeSongId, Required),
         (int64_t, ViewCount, Required),
         (String, UserId, Required),
         (String, CharacterId, Required),
         (String, CharacterName, Required),
         (String, IconPath, Required));
};

RESPONSE_CODE(KaraokeArchiveSearchResponseCode, 0x648C64A2, (SUCCESS, 0),
              (INVALID_FILTER_ID, 312701), (SEARCH_WORD_REQUIRED, 312702));
struct KaraokeArchiveSearchResponse {
  RECORD(KaraokeArchiveSearchResponse,
         (KaraokeArchiveSearchResponseCode, ResponseCode, Required),
         (Box<KaraokeArchiveSearchResponseResultCount>, ResultCount),
         (List<KaraokeArchiveSearchResponseResult>, Result));
};

}  // namespace Zorvan
