/*
 * Describes what an archive's owner sends and gets back when uploading, listing, inspecting and
 * editing archives, along with the totals over them. An upload turns a `SingingRecordId` into a
 * `KaraokeArchiveRecordId`, and that id then selects the archive for the detail and edit calls.
 * `ResponseCode` is Required in each answer while the data beside it is not, so an answer that
 * bears nothing but a failure code still fits its record. Check the code before reading the rest.
 */
#pragma once

#include "app/api/ops/EnumOrderType.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"

namespace Zorvan {

// The status as answers report it, in numbers, while requests use the text enum below. Converting
// by value works for 1 and 2, but `STOPPED` (3) has no counterpart there, so a status that was
// read can't always be sent back.
NUMBER_ENUM(EnumKaraokeArchivePrivacyStatus, (PUBLIC, 1), (PRIVATE, 2), (STOPPED, 3));
// What an owner can set; the values are those of the status.
TEXT_ENUM(EnumKaraokeArchiveAdminEditPrivacyStatus, (PUBLIC, 1), (PRIVATE, 2));
// The third item is the text where it differs from the identifier: `VIEWCOUNT` has the value 2's
// neighbour 1 and the text "VIEW_COUNT". Don't derive one from the other.
TEXT_ENUM(EnumKaraokeArchiveListSortByType, (VIEWCOUNT, 1, "VIEW_COUNT"),
          (LIKECOUNT, 2, "LIKE_COUNT"), (UPLOADEDAT, 3, "UPLOADED_AT"),
          (SINGERNAME, 4, "SINGER_NAME"), (SONGNAME, 5, "SONG_NAME"));
TEXT_ENUM(EnumKaraokeArchiveListFilterByType, (NONE, 1),
          (PRIVACYSTATUSPUBLIC, 2, "PRIVACY_STATUS_PUBLIC"));

struct KaraokeArchiveAdminDetailRequest {
  RECORD(KaraokeArchiveAdminDetailRequest, (String, KaraokeArchiveRecordId, Required));
};

// The shown figure is `Value` divided by `Scale`.
struct KaraokeArchiveAdminDetailResponseArchiveRankingRanking {
  // With a `Value` of 98765 and a `Scale` of 1000 the figure is 98.765. Both are integers, so
  // convert before dividing or the fraction is lost, and `Scale` must not be zero.
  RECORD(KaraokeArchiveAdminDetailResponseArchiveRankingRanking,
         (int32_t, Rank, Required),
         (int64_t, Value, Required),
         (int32_t, Scale, Required));
};

struct KaraokeArchiveAdminDetailResponseArchiveRankingRankings {
  // `Ranking` is not Required, so an entry can name a `Type` and bring no rank for it.
  RECORD(KaraokeArchiveAdminDetailResponseArchiveRankingRankings,
         (EnumKaraokeArchiveRankingType, Type, Required),
         (Box<KaraokeArchiveAdminDetailResponseArchiveRankingRanking>, Ranking));
};

struct KaraokeArchiveAdminDetailResponseArchiveRanking {
  RECORD(KaraokeArchiveAdminDetailResponseArchiveRanking,
         (int32_t, MasterKaraokeRankingId),
         (List<KaraokeArchiveAdminDetailResponseArchiveRankingRankings>, Rankings));
};

struct KaraokeArchiveAdminDetailResponseVoteHistory {
  RECORD(KaraokeArchiveAdminDetailResponseVoteHistory,
         (DateTime, VoteAt),
         (int32_t, VoteCount),
         (String, UserId),
         (String, CharacterId),
         (String, CharacterName),
         (String, IconPath));
};

RESPONSE_CODE(KaraokeArchiveAdminDetailResponseCode, 0x8D1FCD0D, (SUCCESS, 0), (NOT_FOUND, 313101));
// `PrivacyStatus` and `Score` are `std::optional`, which keeps "not given" apart from a real value
// such as a score of 0. The counts and `ShowRating` are plain and have no such state.
struct KaraokeArchiveAdminDetailResponse {
  RECORD(KaraokeArchiveAdminDetailResponse,
         (KaraokeArchiveAdminDetailResponseCode, ResponseCode, Required),
         (String, KaraokeArchiveRecordId),
         (int32_t, MasterKaraokeSongId),
         (std::optional<EnumKaraokeArchivePrivacyStatus>, PrivacyStatus),
         (bool, ShowRating),
         (int64_t, ViewCount),
         (int64_t, VoteCount),
         (int64_t, LikeCount),
         (DateTime, UploadedAt),
         (std::optional<float>, Score),
         (Box<KaraokeArchiveAdminDetailResponseArchiveRanking>, ArchiveRanking),
         (List<KaraokeArchiveAdminDetailResponseVoteHistory>, VoteHistory));
};

struct KaraokeArchiveAdminEditRequest {
  // `PrivacyStatus` can be left empty, but `ShowRating` is a plain bool and can't by itself tell
  // "leave as it is" from false. Fill it on purpose, even when just the status is to change.
  RECORD(KaraokeArchiveAdminEditRequest,
         (String, KaraokeArchiveRecordId, Required),
         (std::optional<EnumKaraokeArchiveAdminEditPrivacyStatus>, PrivacyStatus),
         (bool, ShowRating));
};

RESPONSE_CODE(KaraokeArchiveAdminEditResponseCode, 0xFDF59D47, (SUCCESS, 0), (NOT_FOUND, 312901),
              (INVALID_SHOW_RATING, 312902));
struct KaraokeArchiveAdminEditResponse {
  RECORD(KaraokeArchiveAdminEditResponse,
         (KaraokeArchiveAdminEditResponseCode, ResponseCode, Required));
};

struct KaraokeArchiveAdminListRequest {
  // `Limit` and `Offset` page through the list: with a limit of 20, an offset of 40 asks for the
  // third page. The answer holds no total, so it can't tell how many pages there are.
  RECORD(KaraokeArchiveAdminListRequest,
         (int32_t, Limit, Required),
         (int32_t, Offset, Required),
         (EnumKaraokeArchiveListSortByType, SortBy, Required),
         (EnumOrderType, Order, Required),
         (EnumKaraokeArchiveListFilterByType, FilterBy, Required));
};

struct KaraokeArchiveAdminListResponseResult {
  RECORD(KaraokeArchiveAdminListResponseResult,
         (String, KaraokeArchiveRecordId, Required),
         (int32_t, MasterKaraokeSongId, Required),
         (EnumKaraokeArchivePrivacyStatus, PrivacyStatus, Required),
         (int64_t, ViewCount, Required),
         (int64_t, LikeCount, Required),
         (int64_t, VoteCount, Required),
         (DateTime, UploadedAt, Required));
};

RESPONSE_CODE(KaraokeArchiveAdminListResponseCode, 0x68050762, (SUCCESS, 0));
struct KaraokeArchiveAdminListResponse {
  RECORD(KaraokeArchiveAdminListResponse,
         (KaraokeArchiveAdminListResponseCode, ResponseCode, Required),
         (List<KaraokeArchiveAdminListResponseResult>, Result));
};

RESPONSE_CODE(KaraokeArchiveAdminSummaryResponseCode, 0x11508512, (SUCCESS, 0));
struct KaraokeArchiveAdminSummaryResponse {
  RECORD(KaraokeArchiveAdminSummaryResponse,
         (KaraokeArchiveAdminSummaryResponseCode, ResponseCode, Required),
         (int64_t, TotalViewCount),
         (int32_t, TotalEl));
};

struct KaraokeArchiveAdminUploadRequest {
  // The privacy enum is the one for editing, so an archive can't be uploaded as `STOPPED`. The two
  // files are what viewers later fetch through `MixDataUrl` and `PitchDataUrl`.
  RECORD(KaraokeArchiveAdminUploadRequest,
         (String, SingingRecordId, Required),
         (EnumKaraokeArchiveAdminEditPrivacyStatus, PrivacyStatus, Required),
         (bool, ShowRating, Required),
         (FileData, MixData, Required),
         (FileData, PitchData, Required));
};

// The daily limit and the overall limit have separate codes, so a caller can tell them apart.
// `INVALID_SHOW_RATING` is 312802 here but 312902 for an edit.
RESPONSE_CODE(KaraokeArchiveAdminUploadResponseCode, 0xBE0C26FA, (SUCCESS, 0), (NOT_FOUND, 312801),
              (INVALID_SHOW_RATING, 312802), (DAILY_LIMIT_EXCEEDED, 312803), (LIMIT_EXCEEDED, 312804));
struct KaraokeArchiveAdminUploadResponse {
  RECORD(KaraokeArchiveAdminUploadResponse,
         (KaraokeArchiveAdminUploadResponseCode, ResponseCode, Required),
         (String, KaraokeArchiveRecordId));
};

}  // namespace Zorvan
