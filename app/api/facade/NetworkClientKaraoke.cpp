/*
 * Turns each karaoke action into one request: a method fills the request record from its
 * arguments, names an operation of KaraokeApi and returns the task from Call without awaiting it.
 * No state is kept here, so the caller carries ids, such as those of singing, mic test and archive
 * records, from one call to the next. Where methods differ beyond their fields, it is in the
 * options, which set the level, what happens on a refused code and which further code counts as an
 * answer.
 */
#include "app/api/facade/NetworkClientKaraoke.h"

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/karaoke/KaraokeApi.h"

namespace Zorvan {

namespace {

// For requests that run unnoticed. Return makes a refusal come back as an ordinary response, so
// the caller has to expect one without useful contents.
constexpr CallOptions Unseen{
    .Level = RequestLevel::Silent, .OnError = CodePolicy::Return, .SuppressErrors = true};

}  // namespace

// Client() is the whole client, and this narrows it to its karaoke part; no object is made.
NetworkClientKaraoke& NetworkClientKaraoke::Current() { return Client(); }

// One request covers all the given rooms, so a screen with several rooms needn't ask for each.
Task<KaraokeRoomGetInfoResponse> NetworkClientKaraoke::GetKaraokeRoomsInfoAsync(
    std::vector<std::int32_t> masterKaraokeRoomIds, CancelToken token) {
  return Call(KaraokeApi::KaraokeRoomGetInfoPost, {.MasterKaraokeRoomIds = masterKaraokeRoomIds},
              token);
}

Task<KaraokeRoomGetJoinableListResponse> NetworkClientKaraoke::GetJoinableKaraokeRoomListAsync(
    CancelToken token) {
  return Call(KaraokeApi::KaraokeRoomGetJoinableListPost, {}, token);
}

Task<List<KaraokeRoomGetMembersResponseMembers>> NetworkClientKaraoke::GetKaraokeRoomMembersAsync(
    std::int32_t masterKaraokeRoomId, RequestLevel requestLevel, CancelToken token) {
  // Picks the Members field out of the response, so the caller gets the bare list and doesn't see
  // the response code.
  return Call<&KaraokeRoomGetMembersResponse::Members>(KaraokeApi::KaraokeRoomGetMembersPost,
                                                       {.MasterKaraokeRoomId = masterKaraokeRoomId},
                                                       token, {.Level = requestLevel});
}

Task<KaraokeRoomGetRoomInfoResponse> NetworkClientKaraoke::GetKaraokeRoomInfoAsync(
    CancelToken token) {
  // The request names no room, unlike the one for several rooms above, so the caller can't choose
  // which room is described.
  return Call(KaraokeApi::KaraokeRoomGetRoomInfoPost, {}, token);
}

Task<KaraokeRoomReserveResponse> NetworkClientKaraoke::ReserveKaraokeRoomAsync(
    std::int32_t masterKaraokeRoomId, std::int32_t amount, CancelToken token) {
  return Call(KaraokeApi::KaraokeRoomReservePost,
              {.MasterKaraokeRoomId = masterKaraokeRoomId, .Amount = amount}, token);
}

// Only the amount is sent. The room is not named, while the first reservation has to name it.
Task<KaraokeRoomExtendReserveResponse> NetworkClientKaraoke::ExtendReserveKaraokeRoomAsync(
    std::int32_t amount, CancelToken token) {
  return Call(KaraokeApi::KaraokeRoomExtendReservePost, {.Amount = amount}, token);
}

Task<KaraokeRoomDelegateOwnerRequestResponse> NetworkClientKaraoke::DelegateKaraokeRoomOwnerAsync(
    String toUserId, CancelToken token) {
  return Call(KaraokeApi::KaraokeRoomDelegateOwnerRequestPost, {.ToUserId = toUserId}, token);
}

// Both settings go out each time. To change one of them, the caller passes the present value of
// the other, or that one changes too.
Task<KaraokeRoomUpdateConfigResponse> NetworkClientKaraoke::UpdateKaraokeRoomConfigAsync(
    EnumKaraokeRoomVisibilityType visibility, bool canMembersInvite, CancelToken token) {
  return Call(KaraokeApi::KaraokeRoomUpdateConfig,
              {.Visibility = visibility, .CanMembersInvite = canMembersInvite}, token);
}

// All guests go into one request, so there is one answer for the whole group and not one for each
// guest.
Task<KaraokeRoomInviteGuestsResponse> NetworkClientKaraoke::InviteKaraokeGuestsAsync(
    std::int32_t masterKaraokeRoomId, std::vector<String> characterIds, CancelToken token) {
  return Call(KaraokeApi::KaraokeRoomInviteGuests,
              {.MasterKaraokeRoomId = masterKaraokeRoomId, .CharacterIds = characterIds}, token);
}

Task<KaraokeRoomHeartbeatResponse> NetworkClientKaraoke::KaraokeRoomHeartbeatAsync(
    CancelToken token, CodePolicy onError) {
  // The level is fixed, since a request that repeats must not block the screen. What a refusal
  // does is left to the caller. SuppressErrors keeps its default here, unlike in Unseen.
  return Call(KaraokeApi::KaraokeRoomHeartbeatPost, {}, token,
              {.Level = RequestLevel::Silent, .OnError = onError});
}

Task<KaraokeSongStartResponse> NetworkClientKaraoke::StartKaraokeSongAsync(
    std::int32_t masterKaraokeSongId, EnumKaraokeSongStartType type, bool useRating,
    CancelToken token) {
  return Call(KaraokeApi::KaraokeSongStart,
              {.MasterKaraokeSongId = masterKaraokeSongId, .Type = type, .UseRating = useRating},
              token);
}

Task<KaraokeSongListenResponse> NetworkClientKaraoke::StartKaraokeSongListenAsync(
    String singingRecordId, CancelToken token) {
  // The id is the singer's word. Whoever only listens can't help it, and has a button to try again.
  return Call(KaraokeApi::KaraokeSongListen, {.SingingRecordId = singingRecordId}, token,
              {.OnError = CodePolicy::Cancel});
}

Task<KaraokeSongSaveResultResponse> NetworkClientKaraoke::SaveKaraokeSongResultAsync(
    String singingRecordId, bool isResigned, bool enableRating, std::optional<float> score,
    CancelToken token, RequestLevel level) {
  // The rating is sent whatever its contents: with enableRating false and no score, RatingResult
  // still goes out, holding false and an empty Score. The arguments aren't checked against each
  // other. ShowUnlessSilent ties the handling of a refusal to the level, so a caller that passes
  // Silent also gives up the message.
  return Call(
      KaraokeApi::KaraokeSongSaveResult,
      {.SingingRecordId = singingRecordId,
       .IsResigned = isResigned,
       .RatingResult =
           KaraokeSongSaveResultRequestRatingResult{.EnableRating = enableRating, .Score = score}},
      token, {.Level = level, .OnError = CodePolicy::ShowUnlessSilent});
}

// Uses the default options, for a player who is waiting for the song. LookUpKaraokeSongAsync sends
// the same request unnoticed.
Task<KaraokeSongGetLyricsResponse> NetworkClientKaraoke::GetKaraokeSongLyricsAsync(
    std::int32_t masterKaraokeSongId, CancelToken token) {
  return Call(KaraokeApi::KaraokeSongGetLyrics, {.MasterKaraokeSongId = masterKaraokeSongId},
              token);
}

// Same operation and fields as above, so a change to the request belongs in both; only the options
// differ.
Task<KaraokeSongGetLyricsResponse> NetworkClientKaraoke::LookUpKaraokeSongAsync(
    std::int32_t masterKaraokeSongId, CancelToken token) {
  return Call(KaraokeApi::KaraokeSongGetLyrics, {.MasterKaraokeSongId = masterKaraokeSongId}, token,
              Unseen);
}

// The quiet twin of KaraokeArchiveDetailAsync. Here a refusal is a response that the caller has to
// recognise.
Task<KaraokeArchiveDetailResponse> NetworkClientKaraoke::LookUpKaraokeArchiveAsync(
    String karaokeArchiveRecordId, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveDetail, {.KaraokeArchiveRecordId = karaokeArchiveRecordId},
              token, Unseen);
}

Task<KaraokeSongPopularityRankingResponse>
NetworkClientKaraoke::GetKaraokeSongPopularityRankingAsync(std::int32_t limit, CancelToken token) {
  return Call(KaraokeApi::KaraokeSongPopularityRanking, {.Limit = limit}, token);
}

Task<KaraokeSongSingingHistoryResponse> NetworkClientKaraoke::GetKaraokeSongSingingHistoryAsync(
    std::int32_t limit, CancelToken token) {
  return Call(KaraokeApi::KaraokeSongSingingHistory, {.Limit = limit}, token);
}

Task<KaraokeRankingGetResponse> NetworkClientKaraoke::GetKaraokeRankingAsync(
    std::int32_t masterKaraokeRankingId, std::int32_t masterKaraokeSongId, std::int32_t limit,
    CancelToken token) {
  // Three numbers of the same type stand side by side, so the compiler can't notice swapped
  // arguments. The field names show which is which: ranking, song, limit.
  return Call(KaraokeApi::KaraokeRankingGetPost,
              {.MasterKaraokeRankingId = masterKaraokeRankingId,
               .MasterKaraokeSongId = masterKaraokeSongId,
               .Limit = limit},
              token);
}

// Only the start names a song. Retry and end send nothing but the id of the mic test record, so
// the caller has to keep that id for as long as the test lasts.
Task<KaraokeMicTestStartResponse> NetworkClientKaraoke::StartKaraokeMicTestSongAsync(
    std::int32_t masterKaraokeSongId, CancelToken token) {
  return Call(KaraokeApi::KaraokeMicTestStart, {.MasterKaraokeSongId = masterKaraokeSongId}, token);
}

Task<KaraokeMicTestRetryResponse> NetworkClientKaraoke::RetryKaraokeMicTestSongAsync(
    String micTestRecordId, CancelToken token) {
  return Call(KaraokeApi::KaraokeMicTestRetry, {.MicTestRecordId = micTestRecordId}, token);
}

// Sends no result of the test, only which record is over.
Task<KaraokeMicTestEndResponse> NetworkClientKaraoke::EndKaraokeMicTestSongAsync(
    String micTestRecordId, CancelToken token) {
  return Call(KaraokeApi::KaraokeMicTestEnd, {.MicTestRecordId = micTestRecordId}, token);
}

// For someone who opens an archive on their own: there is no view id to pass yet, as there is when
// joining through KaraokeArchiveViewByShareAsync.
Task<KaraokeArchiveViewStartResponse> NetworkClientKaraoke::KaraokeArchiveViewStartAsync(
    String karaokeArchiveRecordId, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveViewStart,
              {.KaraokeArchiveRecordId = karaokeArchiveRecordId}, token);
}

Task<KaraokeArchiveViewByShareResponse> NetworkClientKaraoke::KaraokeArchiveViewByShareAsync(
    String karaokeArchiveRecordId, String karaokeArchiveViewId, CancelToken token) {
  // As for a song that somebody else sings: the id is the host's word.
  return Call(KaraokeApi::KaraokeArchiveViewByShare,
              {.KaraokeArchiveRecordId = karaokeArchiveRecordId,
               .KaraokeArchiveViewId = karaokeArchiveViewId},
              token, {.OnError = CodePolicy::Cancel});
}

Task<KaraokeArchiveDetailResponse> NetworkClientKaraoke::KaraokeArchiveDetailAsync(
    String karaokeArchiveRecordId, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveDetail, {.KaraokeArchiveRecordId = karaokeArchiveRecordId},
              token);
}

// Liking and unliking are separate operations and not one that toggles, so the caller has to know
// the present state to choose between them.
Task<KaraokeArchiveLikeResponse> NetworkClientKaraoke::KaraokeArchiveLikeAsync(
    String archiveRecordId, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveLike, {.KaraokeArchiveRecordId = archiveRecordId}, token);
}

Task<KaraokeArchiveUnlikeResponse> NetworkClientKaraoke::KaraokeArchiveUnLikeAsync(
    String archiveRecordId, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveUnlike, {.KaraokeArchiveRecordId = archiveRecordId}, token);
}

Task<KaraokeArchiveGetVotableListResponse> NetworkClientKaraoke::KaraokeArchiveGetVotableListAsync(
    CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveGetVotableList, {}, token);
}

Task<KaraokeArchiveVoteResponse> NetworkClientKaraoke::KaraokeArchiveVoteAsync(
    String archiveRecordId, std::vector<String> itemIdList, CancelToken token) {
  // Accept adds a single code to those that count as an answer, and other refusals keep the
  // default handling. The caller therefore has to check for EXPIRED_ITEM before it treats the vote
  // as cast.
  return Call(KaraokeApi::KaraokeArchiveVote,
              {.KaraokeArchiveRecordId = archiveRecordId, .ItemIds = itemIdList}, token,
              {.Accept = KaraokeArchiveVoteResponseCode::EXPIRED_ITEM});
}

// Fetches one page, and the caller does the paging. With a limit of 20, the third page has offset
// 40.
Task<KaraokeArchiveSearchResponse> NetworkClientKaraoke::GetKaraokeArchiveSearchAsync(
    EnumKaraokeArchiveSearchType type, String searchWord, std::int32_t limit, std::int32_t offset,
    CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveSearch,
              {.Type = type, .SearchWord = searchWord, .Limit = limit, .Offset = offset}, token);
}

Task<KaraokeArchiveRankingGetResponse> NetworkClientKaraoke::GetKaraokeArchiveRankingAsync(
    EnumKaraokeArchiveRankingType type, std::int32_t limit, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveRankingGet, {.Type = type, .Limit = limit}, token);
}

// Needs no type, unlike the ranking above, and takes one limit for the whole request.
Task<KaraokeArchiveRankingGetAllResponse> NetworkClientKaraoke::GetAllKaraokeArchiveRankingAsync(
    std::int32_t limit, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveRankingGetAll, {.Limit = limit}, token);
}

Task<KaraokeArchiveRankingLikeResponse> NetworkClientKaraoke::GetKaraokeArchiveRankingLikeAsync(
    std::int32_t limit, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveRankingLike, {.Limit = limit}, token);
}

Task<KaraokeArchiveRankingViewResponse> NetworkClientKaraoke::GetKaraokeArchiveRankingViewAsync(
    std::int32_t limit, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveRankingView, {.Limit = limit}, token);
}

Task<KaraokeArchiveAdminListResponse> NetworkClientKaraoke::KaraokeArchiveAdminListAsync(
    EnumKaraokeArchiveListSortByType sortType, EnumKaraokeArchiveListFilterByType filterType,
    CancelToken token) {
  // A single request from the start of the list, for up to 1000 records. The caller chooses the
  // sort key and the filter, but the order is ascending for each key.
  return Call(KaraokeApi::KaraokeArchiveAdminList,
              {.Limit = 1000,
               .Offset = 0,
               .SortBy = sortType,
               .Order = EnumOrderType::ASC,
               .FilterBy = filterType},
              token);
}

Task<KaraokeArchiveAdminDetailResponse> NetworkClientKaraoke::KaraokeArchiveAdminDetailAsync(
    String id, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveAdminDetail, {.KaraokeArchiveRecordId = id}, token);
}

// Sends the privacy status and the rating switch together, so an edit of one has to repeat the
// present value of the other. Without a token the request can't be cancelled by the caller.
Task<KaraokeArchiveAdminEditResponse> NetworkClientKaraoke::KaraokeArchiveAdminEditAsync(
    String recordId, EnumKaraokeArchiveAdminEditPrivacyStatus status, bool showRating) {
  return Call(
      KaraokeApi::KaraokeArchiveAdminEdit,
      {.KaraokeArchiveRecordId = recordId, .PrivacyStatus = status, .ShowRating = showRating});
}

Task<KaraokeArchiveAdminSummaryResponse> NetworkClientKaraoke::KaraokeArchiveAdminSummaryAsync() {
  return Call(KaraokeApi::KaraokeArchiveAdminSummary, {});
}

// The files are moved into the request to avoid copying their contents. Both parameters are empty
// of use after that, so nothing below may read them. The privacy status and the rating switch are
// set with the upload, and KaraokeArchiveAdminEditAsync can change them later.
Task<KaraokeArchiveAdminUploadResponse> NetworkClientKaraoke::KaraokeArchiveAdminUploadAsync(
    String singingRecordId, FileData mixData, FileData pitchData,
    EnumKaraokeArchiveAdminEditPrivacyStatus privacyStatus, bool showRating, CancelToken token) {
  return Call(KaraokeApi::KaraokeArchiveAdminUpload,
              {.SingingRecordId = singingRecordId,
               .PrivacyStatus = privacyStatus,
               .ShowRating = showRating,
               .MixData = std::move(mixData),
               .PitchData = std::move(pitchData)},
              token);
}

}  // namespace Zorvan
