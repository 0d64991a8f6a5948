/*
 * Declares the karaoke requests: finding, reserving and running a room, singing and listening, mic
 * tests, and viewing, rating and managing recorded archives. A caller starts from Current and
 * awaits the returned task for the server's response. The calls of one activity are linked by ids
 * that the caller holds: a singing record id for listening, saving and uploading, a mic test
 * record id for retrying and ending, an archive record id for viewing, liking and voting. The
 * records and enums are only declared, which keeps their definitions out of code that includes
 * this header.
 */
#pragma once

#include <optional>

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

// With a fixed underlying type these can be passed by value while their enumerators are unknown. A
// caller that names an enumerator needs the definition, whose underlying type has to be the same.
enum class EnumKaraokeArchiveAdminEditPrivacyStatus : std::int32_t;
enum class EnumKaraokeArchiveListFilterByType : std::int32_t;
enum class EnumKaraokeArchiveListSortByType : std::int32_t;
enum class EnumKaraokeArchiveRankingType : std::int32_t;
enum class EnumKaraokeArchiveSearchType : std::int32_t;
enum class EnumKaraokeRoomVisibilityType : std::int32_t;
enum class EnumKaraokeSongStartType : std::int32_t;
// A Task of an incomplete record may appear in a declaration. Awaiting it or reading a field needs
// the full record, so the caller includes that itself.
struct KaraokeArchiveAdminDetailResponse;
struct KaraokeArchiveAdminEditResponse;
struct KaraokeArchiveAdminListResponse;
struct KaraokeArchiveAdminSummaryResponse;
struct KaraokeArchiveAdminUploadResponse;
struct KaraokeArchiveDetailResponse;
struct KaraokeArchiveGetVotableListResponse;
struct KaraokeArchiveLikeResponse;
struct KaraokeArchiveRankingGetAllResponse;
struct KaraokeArchiveRankingGetResponse;
struct KaraokeArchiveRankingLikeResponse;
struct KaraokeArchiveRankingViewResponse;
struct KaraokeArchiveSearchResponse;
struct KaraokeArchiveUnlikeResponse;
struct KaraokeArchiveViewByShareResponse;
struct KaraokeArchiveViewStartResponse;
struct KaraokeArchiveVoteResponse;
struct KaraokeMicTestEndResponse;
struct KaraokeMicTestRetryResponse;
struct KaraokeMicTestStartResponse;
struct KaraokeRankingGetResponse;
struct KaraokeRoomDelegateOwnerRequestResponse;
struct KaraokeRoomExtendReserveResponse;
struct KaraokeRoomGetInfoResponse;
struct KaraokeRoomGetJoinableListResponse;
// An element of a response's list and not a response, because the members are returned without
// what surrounds them.
struct KaraokeRoomGetMembersResponseMembers;
struct KaraokeRoomGetRoomInfoResponse;
struct KaraokeRoomHeartbeatResponse;
struct KaraokeRoomInviteGuestsResponse;
struct KaraokeRoomReserveResponse;
struct KaraokeRoomUpdateConfigResponse;
struct KaraokeSongGetLyricsResponse;
struct KaraokeSongListenResponse;
struct KaraokeSongPopularityRankingResponse;
struct KaraokeSongSaveResultResponse;
struct KaraokeSongSingingHistoryResponse;
struct KaraokeSongStartResponse;

// Karaoke rooms, songs and archives.
class NetworkClientKaraoke : protected NetworkClientCore {
 public:
  // Gives a reference to an object that the caller doesn't own and must not delete.
  static NetworkClientKaraoke& Current();

  Task<KaraokeRoomGetInfoResponse> GetKaraokeRoomsInfoAsync(
      std::vector<std::int32_t> masterKaraokeRoomIds, CancelToken token = {});
  Task<KaraokeRoomGetJoinableListResponse> GetJoinableKaraokeRoomListAsync(CancelToken token = {});
  // The level comes before the token here, so passing a token means spelling out the level too.
  // Silent suits a member list that is refreshed in the background.
  Task<List<KaraokeRoomGetMembersResponseMembers>> GetKaraokeRoomMembersAsync(
      std::int32_t masterKaraokeRoomId, RequestLevel requestLevel = RequestLevel::Block,
      CancelToken token = {});
  // For one room that the request doesn't name; GetKaraokeRoomsInfoAsync is the one to use for
  // rooms picked by id.
  Task<KaraokeRoomGetRoomInfoResponse> GetKaraokeRoomInfoAsync(CancelToken token = {});
  // The room comes first and the amount second. Both have the same type, so the compiler accepts
  // them the wrong way round.
  Task<KaraokeRoomReserveResponse> ReserveKaraokeRoomAsync(std::int32_t masterKaraokeRoomId,
                                                           std::int32_t amount,
                                                           CancelToken token = {});
  Task<KaraokeRoomExtendReserveResponse> ExtendReserveKaraokeRoomAsync(std::int32_t amount,
                                                                       CancelToken token = {});
  Task<KaraokeRoomDelegateOwnerRequestResponse> DelegateKaraokeRoomOwnerAsync(
      String toUserId, CancelToken token = {});
  // Replaces both settings at once, so read the present ones before changing a single one.
  Task<KaraokeRoomUpdateConfigResponse> UpdateKaraokeRoomConfigAsync(
      EnumKaraokeRoomVisibilityType visibility, bool canMembersInvite, CancelToken token = {});
  Task<KaraokeRoomInviteGuestsResponse> InviteKaraokeGuestsAsync(std::int32_t masterKaraokeRoomId,
                                                                 std::vector<String> characterIds,
                                                                 CancelToken token = {});
  // Runs silently whatever the caller does. The policy decides what a refused heartbeat leads to;
  // left out, it is a value-initialised CodePolicy.
  Task<KaraokeRoomHeartbeatResponse> KaraokeRoomHeartbeatAsync(CancelToken token = {},
                                                               CodePolicy onError = {});

  // The type and the rating switch are settled at the start. Whether a score counts is stated
  // again when the result is saved.
  Task<KaraokeSongStartResponse> StartKaraokeSongAsync(std::int32_t masterKaraokeSongId,
                                                       EnumKaraokeSongStartType type,
                                                       bool useRating, CancelToken token = {});
  // For those who hear someone else sing. A refusal ends the task as cancelled, so the caller has
  // to be ready for a cancellation that it didn't ask for.
  Task<KaraokeSongListenResponse> StartKaraokeSongListenAsync(String singingRecordId,
                                                              CancelToken token = {});
  // An empty score means that there is none, which is different from a score of 0. The token
  // stands before the level, the other way round from GetKaraokeRoomMembersAsync. Giving up is
  // reported here too, through isResigned.
  Task<KaraokeSongSaveResultResponse> SaveKaraokeSongResultAsync(String singingRecordId,
                                                                 bool isResigned, bool enableRating,
                                                                 std::optional<float> score,
                                                                 CancelToken token = {},
                                                                 RequestLevel level = RequestLevel::Block);
  Task<KaraokeSongGetLyricsResponse> GetKaraokeSongLyricsAsync(std::int32_t masterKaraokeSongId,
                                                               CancelToken token = {});
  // To fetch files ahead, which nobody sees: what can't be had has no addresses.
  Task<KaraokeSongGetLyricsResponse> LookUpKaraokeSongAsync(std::int32_t masterKaraokeSongId,
                                                            CancelToken token = {});
  // Gives the same record as KaraokeArchiveDetailAsync, but shows nothing to the player when it
  // fails.
  Task<KaraokeArchiveDetailResponse> LookUpKaraokeArchiveAsync(String karaokeArchiveRecordId,
                                                               CancelToken token = {});
  Task<KaraokeSongPopularityRankingResponse> GetKaraokeSongPopularityRankingAsync(
      std::int32_t limit, CancelToken token = {});
  Task<KaraokeSongSingingHistoryResponse> GetKaraokeSongSingingHistoryAsync(std::int32_t limit,
                                                                            CancelToken token = {});
  // Depends on a ranking and a song together; the popularity ranking above needs neither.
  Task<KaraokeRankingGetResponse> GetKaraokeRankingAsync(std::int32_t masterKaraokeRankingId,
                                                         std::int32_t masterKaraokeSongId,
                                                         std::int32_t limit,
                                                         CancelToken token = {});

  // A mic test goes from start, through any number of retries, to the end. Retry and end work on
  // the record and not on the song.
  Task<KaraokeMicTestStartResponse> StartKaraokeMicTestSongAsync(std::int32_t masterKaraokeSongId,
                                                                 CancelToken token = {});
  Task<KaraokeMicTestRetryResponse> RetryKaraokeMicTestSongAsync(String micTestRecordId,
                                                                 CancelToken token = {});
  Task<KaraokeMicTestEndResponse> EndKaraokeMicTestSongAsync(String micTestRecordId,
                                                             CancelToken token = {});

  // Begins a viewing from the archive's id alone. The method below joins one that exists and so
  // needs the view's id as well.
  Task<KaraokeArchiveViewStartResponse> KaraokeArchiveViewStartAsync(String karaokeArchiveRecordId,
                                                                     CancelToken token = {});
  // Both ids are strings, so the order matters: the archive first, the viewing second. A refusal
  // cancels the task.
  Task<KaraokeArchiveViewByShareResponse> KaraokeArchiveViewByShareAsync(
      String karaokeArchiveRecordId, String karaokeArchiveViewId, CancelToken token = {});
  Task<KaraokeArchiveDetailResponse> KaraokeArchiveDetailAsync(String karaokeArchiveRecordId,
                                                               CancelToken token = {});
  Task<KaraokeArchiveLikeResponse> KaraokeArchiveLikeAsync(String archiveRecordId,
                                                           CancelToken token = {});
  Task<KaraokeArchiveUnlikeResponse> KaraokeArchiveUnLikeAsync(String archiveRecordId,
                                                               CancelToken token = {});
  // Takes no paging arguments, so the caller gets what the server gives in one answer.
  Task<KaraokeArchiveGetVotableListResponse> KaraokeArchiveGetVotableListAsync(
      CancelToken token = {});
  // Also answers when an item's time has run out: the caller tells the user.
  Task<KaraokeArchiveVoteResponse> KaraokeArchiveVoteAsync(String archiveRecordId,
                                                           std::vector<String> itemIdList,
                                                           CancelToken token = {});

  // The limit and the offset are both required, and the limit comes first. To read on, the caller
  // raises the offset by the limit: 0, 50, 100 for a limit of 50.
  Task<KaraokeArchiveSearchResponse> GetKaraokeArchiveSearchAsync(EnumKaraokeArchiveSearchType type,
                                                                  String searchWord,
                                                                  std::int32_t limit,
                                                                  std::int32_t offset,
                                                                  CancelToken token = {});
  Task<KaraokeArchiveRankingGetResponse> GetKaraokeArchiveRankingAsync(
      EnumKaraokeArchiveRankingType type, std::int32_t limit, CancelToken token = {});
  // Saves a separate call of GetKaraokeArchiveRankingAsync for each type.
  Task<KaraokeArchiveRankingGetAllResponse> GetAllKaraokeArchiveRankingAsync(
      std::int32_t limit, CancelToken token = {});
  Task<KaraokeArchiveRankingLikeResponse> GetKaraokeArchiveRankingLikeAsync(std::int32_t limit,
                                                                            CancelToken token = {});
  Task<KaraokeArchiveRankingViewResponse> GetKaraokeArchiveRankingViewAsync(std::int32_t limit,
                                                                            CancelToken token = {});

  // The order can't be chosen, so a screen that wants the newest or highest first has to turn the
  // list round itself.
  Task<KaraokeArchiveAdminListResponse> KaraokeArchiveAdminListAsync(
      EnumKaraokeArchiveListSortByType sortType, EnumKaraokeArchiveListFilterByType filterType,
      CancelToken token = {});
  Task<KaraokeArchiveAdminDetailResponse> KaraokeArchiveAdminDetailAsync(String id,
                                                                         CancelToken token = {});
  // Leaving the screen does not stop these two.
  Task<KaraokeArchiveAdminEditResponse> KaraokeArchiveAdminEditAsync(
      String recordId, EnumKaraokeArchiveAdminEditPrivacyStatus status, bool showRating);
  Task<KaraokeArchiveAdminSummaryResponse> KaraokeArchiveAdminSummaryAsync();
  // Takes the files by value. A caller that no longer needs them moves them in, and otherwise pays
  // for a copy. Unlike the two calls above, this one can be given a token, so leaving a screen may
  // end an upload.
  Task<KaraokeArchiveAdminUploadResponse> KaraokeArchiveAdminUploadAsync(
      String singingRecordId, FileData mixData, FileData pitchData,
      EnumKaraokeArchiveAdminEditPrivacyStatus privacyStatus, bool showRating,
      CancelToken token = {});
};

}  // namespace Zorvan
