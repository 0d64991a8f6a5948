/*
 * Binds each karaoke call to its method, path, flags and the records for its request and answer.
 * The calls form chains tied by ids: starting a song gives a `SingingRecordId`, which listening,
 * saving the result and uploading an archive take, and the upload gives a
 * `KaraokeArchiveRecordId`, which viewing, liking and voting take. The mic test and the shared
 * viewing have chains of their own. Nothing here holds state or enforces that order, so callers
 * must carry the ids from one answer to the next request.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/karaoke/KaraokeArchiveAdminRecords.h"
#include "app/api/ops/karaoke/KaraokeArchiveRecords.h"
#include "app/api/ops/karaoke/KaraokeRoomRecords.h"
#include "app/api/ops/karaoke/KaraokeSongRecords.h"

namespace Zorvan {

// Every operation is a `Post` with `Secured`, even those that just read, so the flags that vary
// are `OptionalBody` and `Form`. `OptionalBody` can't be told from the record: the reserve call
// has it though both its fields are Required, and the singing history lacks it though its one
// field is not. `NoRequest` takes the place of a request record where the caller has nothing to
// send.
struct KaraokeApi {
  API_GROUP(KaraokeApi);
  // The `Post` ending belongs to the operation's name alone, as the records go without it. Some
  // siblings, such as `KaraokeRoomInviteGuests`, have no such ending at all, so a name can't be
  // built from its path by rule.
  OPERATION(KaraokeRoomDelegateOwnerRequestPost, Post, "/karaoke/room/delegateOwnerRequest",
            Secured | OptionalBody, KaraokeRoomDelegateOwnerRequestRequest,
            KaraokeRoomDelegateOwnerRequestResponse);
  OPERATION(KaraokeRoomExtendReservePost, Post, "/karaoke/room/extendReserve",
            Secured | OptionalBody, KaraokeRoomExtendReserveRequest,
            KaraokeRoomExtendReserveResponse);
  OPERATION(KaraokeRoomGetInfoPost, Post, "/karaoke/room/getInfo", Secured | OptionalBody,
            KaraokeRoomGetInfoRequest, KaraokeRoomGetInfoResponse);
  OPERATION(KaraokeRoomGetJoinableListPost, Post, "/karaoke/room/getJoinableList", Secured,
            NoRequest, KaraokeRoomGetJoinableListResponse);
  OPERATION(KaraokeRoomGetMembersPost, Post, "/karaoke/room/getMembers", Secured | OptionalBody,
            KaraokeRoomGetMembersRequest, KaraokeRoomGetMembersResponse);
  OPERATION(KaraokeRoomGetRoomInfoPost, Post, "/karaoke/room/getRoomInfo", Secured, NoRequest,
            KaraokeRoomGetRoomInfoResponse);
  OPERATION(KaraokeRoomHeartbeatPost, Post, "/karaoke/room/heartbeat", Secured, NoRequest,
            KaraokeRoomHeartbeatResponse);
  OPERATION(KaraokeRoomInviteGuests, Post, "/karaoke/room/inviteGuests", Secured | OptionalBody,
            KaraokeRoomInviteGuestsRequest, KaraokeRoomInviteGuestsResponse);
  OPERATION(KaraokeRoomReservePost, Post, "/karaoke/room/reserve", Secured | OptionalBody,
            KaraokeRoomReserveRequest, KaraokeRoomReserveResponse);
  OPERATION(KaraokeRoomUpdateConfig, Post, "/karaoke/room/updateConfig", Secured | OptionalBody,
            KaraokeRoomUpdateConfigRequest, KaraokeRoomUpdateConfigResponse);
  // Works from a song id alone and gives no `SingingRecordId`, so it can't stand in for the start
  // call when a result is to be saved.
  OPERATION(KaraokeSongGetLyrics, Post, "/karaoke/song/getLyrics", Secured,
            KaraokeSongGetLyricsRequest, KaraokeSongGetLyricsResponse);
  // Takes the `SingingRecordId` of a singing already started, not a song id, so the listener must
  // first be given that id.
  OPERATION(KaraokeSongListen, Post, "/karaoke/song/listen", Secured | OptionalBody,
            KaraokeSongListenRequest, KaraokeSongListenResponse);
  OPERATION(KaraokeSongPopularityRanking, Post, "/karaoke/song/popularityRanking",
            Secured | OptionalBody, KaraokeSongPopularityRankingRequest,
            KaraokeSongPopularityRankingResponse);
  OPERATION(KaraokeSongSaveResult, Post, "/karaoke/song/saveResult", Secured,
            KaraokeSongSaveResultRequest, KaraokeSongSaveResultResponse);
  OPERATION(KaraokeSongSingingHistory, Post, "/karaoke/song/singingHistory", Secured,
            KaraokeSongSingingHistoryRequest, KaraokeSongSingingHistoryResponse);
  OPERATION(KaraokeSongStart, Post, "/karaoke/song/start", Secured, KaraokeSongStartRequest,
            KaraokeSongStartResponse);
  OPERATION(KaraokeMicTestEnd, Post, "/karaoke/micTest/end", Secured | OptionalBody,
            KaraokeMicTestEndRequest, KaraokeMicTestEndResponse);
  OPERATION(KaraokeMicTestRetry, Post, "/karaoke/micTest/retry", Secured | OptionalBody,
            KaraokeMicTestRetryRequest, KaraokeMicTestRetryResponse);
  OPERATION(KaraokeMicTestStart, Post, "/karaoke/micTest/start", Secured | OptionalBody,
            KaraokeMicTestStartRequest, KaraokeMicTestStartResponse);
  // Asks by ranking id and song id, whereas `KaraokeArchiveRankingGet` asks by ranking type. The
  // two have different row records, so their answers can't be swapped.
  OPERATION(KaraokeRankingGetPost, Post, "/karaoke/ranking/get", Secured | OptionalBody,
            KaraokeRankingGetRequest, KaraokeRankingGetResponse);
  OPERATION(KaraokeArchiveDetail, Post, "/karaoke/archive/detail", Secured,
            KaraokeArchiveDetailRequest, KaraokeArchiveDetailResponse);
  OPERATION(KaraokeArchiveGetVotableList, Post, "/karaoke/archive/getVotableList", Secured,
            NoRequest, KaraokeArchiveGetVotableListResponse);
  OPERATION(KaraokeArchiveLike, Post, "/karaoke/archive/like", Secured, KaraokeArchiveLikeRequest,
            KaraokeArchiveLikeResponse);
  OPERATION(KaraokeArchiveRankingGet, Post, "/karaoke/archive/ranking/get", Secured,
            KaraokeArchiveRankingGetRequest, KaraokeArchiveRankingGetResponse);
  OPERATION(KaraokeArchiveRankingGetAll, Post, "/karaoke/archive/ranking/getAll", Secured,
            KaraokeArchiveRankingGetAllRequest, KaraokeArchiveRankingGetAllResponse);
  OPERATION(KaraokeArchiveRankingLike, Post, "/karaoke/archive/ranking/like", Secured,
            KaraokeArchiveRankingLikeRequest, KaraokeArchiveRankingLikeResponse);
  OPERATION(KaraokeArchiveRankingView, Post, "/karaoke/archive/ranking/view", Secured,
            KaraokeArchiveRankingViewRequest, KaraokeArchiveRankingViewResponse);
  OPERATION(KaraokeArchiveSearch, Post, "/karaoke/archive/search", Secured,
            KaraokeArchiveSearchRequest, KaraokeArchiveSearchResponse);
  OPERATION(KaraokeArchiveUnlike, Post, "/karaoke/archive/unlike", Secured,
            KaraokeArchiveUnlikeRequest, KaraokeArchiveUnlikeResponse);
  // Needs the `KaraokeArchiveViewId` from a `KaraokeArchiveViewStart` answer as well as the
  // archive's id, so a viewing must have been started before it can be shared.
  OPERATION(KaraokeArchiveViewByShare, Post, "/karaoke/archive/view/byShare", Secured,
            KaraokeArchiveViewByShareRequest, KaraokeArchiveViewByShareResponse);
  OPERATION(KaraokeArchiveViewStart, Post, "/karaoke/archive/view/start", Secured,
            KaraokeArchiveViewStartRequest, KaraokeArchiveViewStartResponse);
  // Spends item ids, for which `KaraokeArchiveGetVotableList` lists the items.
  OPERATION(KaraokeArchiveVote, Post, "/karaoke/archive/vote", Secured, KaraokeArchiveVoteRequest,
            KaraokeArchiveVoteResponse);
  OPERATION(KaraokeArchiveAdminDetail, Post, "/karaoke/archive/admin/detail", Secured,
            KaraokeArchiveAdminDetailRequest, KaraokeArchiveAdminDetailResponse);
  OPERATION(KaraokeArchiveAdminEdit, Post, "/karaoke/archive/admin/edit", Secured,
            KaraokeArchiveAdminEditRequest, KaraokeArchiveAdminEditResponse);
  OPERATION(KaraokeArchiveAdminList, Post, "/karaoke/archive/admin/list", Secured,
            KaraokeArchiveAdminListRequest, KaraokeArchiveAdminListResponse);
  OPERATION(KaraokeArchiveAdminSummary, Post, "/karaoke/archive/admin/summary", Secured, NoRequest,
            KaraokeArchiveAdminSummaryResponse);
  // The one operation here with `Form`, and its request is the one that holds `FileData` fields.
  // Keep the flag as long as the record carries files.
  OPERATION(KaraokeArchiveAdminUpload, Post, "/karaoke/archive/admin/upload", Secured | Form,
            KaraokeArchiveAdminUploadRequest, KaraokeArchiveAdminUploadResponse);
};

}  // namespace Zorvan
