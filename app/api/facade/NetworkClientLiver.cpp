/*
 * Sends the requests that concern performers: their streams, lists, rooms, boards, fans, mutes and
 * listeners. Most methods hand one LiverApi operation to Call, which brings back the answer or a
 * single field of it, or to Run, which yields no value; they differ mainly in the options about
 * dialogs and errors. The methods that return a LiverListResponse, and those for signage and
 * dialog, go through the RequestLiverList overload that takes a request, then filter, refetch or
 * merge its rows. The client itself keeps the stream of live performers, while paging state stays
 * in the request or handler that the caller passes in again.
 */
#include "app/api/facade/NetworkClientLiver.h"

#include <set>

#include "app/api/facade/LiverListPaging.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/liver/LiverApi.h"

namespace Zorvan {

namespace {

// Shortens the page in place and leaves its StreamingLiverCount as the server sent it.
// RequestLiverListWhereIsStreamingAll relies on that when it compares the rows left with the
// total.
void KeepStreaming(LiverListResponse& page) {
  std::erase_if(page.Livers.Edit(), [](const LiverListRow& row) { return !row.IsStreaming; });
}

// Of the rows of one performer the first stays.
void AppendNewLivers(List<LiverListRow>& rows, const List<LiverListRow>& more) {
  // Works on a copy with the old rows in front, so a performer who is already in the list keeps
  // the old row and place, and the newer row is dropped. Rows A, B with more B, C become A, B, C.
  std::vector<LiverListRow> all = rows.Items();
  all.insert(all.end(), more.begin(), more.end());
  // The set holds its own copies of the ids, because erase_if moves rows about while it runs. The
  // lambda captures it by reference, so the ids seen so far are shared even if the algorithm
  // copies the lambda.
  std::set<std::string, std::less<>> known;
  std::erase_if(all,
                [&](const LiverListRow& row) { return !known.insert(row.CharacterId).second; });
  rows = std::move(all);
}

// Gives the size as the signed type of Limit and StreamingLiverCount, so that the comparisons
// below don't mix signed and unsigned numbers.
std::int32_t CountOf(const LiverListResponse& page) {
  return static_cast<std::int32_t>(page.Livers.size());
}

}  // namespace

NetworkClientLiver& NetworkClientLiver::Current() { return Client(); }

// Defaulted here and not in the header, which only forward-declares LiverListRow. The member
// _streamingLivers is thus built and destroyed where the row type is complete.
NetworkClientLiver::NetworkClientLiver() = default;
NetworkClientLiver::~NetworkClientLiver() = default;

Task<LiverStreamStartResponse> NetworkClientLiver::RequestLiveStreamStartAsync(CancelToken token) {
  return Call(LiverApi::LiverStreamStartPost, {}, token);
}

// One that has ended already, such as with its registration, is what the performer wants.
Task<> NetworkClientLiver::RequestLiveStreamEndAsync(CancelToken token) {
  // Run yields no value, so the caller can't tell a stream ended by this request from one that was
  // over before.
  return Run(LiverApi::LiverStreamEndPost, {}, token,
             {.Accept = {LiverStreamEndResponseCode::NOT_STREAMING}});
}

// No code is listed in Accept, unlike in RequestLiveStreamEndAsync. What happens to an error code
// follows from the level, which is Silent unless the caller says otherwise.
Task<> NetworkClientLiver::RequestLiverStreamForceEndAsync(RequestLevel level, CancelToken token) {
  return Run(LiverApi::LiverStreamForceEndPost, {}, token,
             {.Level = level, .OnError = CodePolicy::ShowUnlessSilent});
}

// The token comes before the level here, the other way round than in RequestLiverList.
Task<LiverStreamHistoriesResponse> NetworkClientLiver::RequestLiverStreamHisotiesAsync(
    LiverStreamHistoriesRequest request, CancelToken token, RequestLevel level) {
  return Call(LiverApi::LiverStreamHistoriesPost, request, token, {.Level = level});
}

Task<LiverListResponse> NetworkClientLiver::RequestLiverList(RequestLevel level,
                                                             CancelToken token) {
  // LatestStreams() is also what the signage falls back to without a request, so a change to it
  // affects both.
  return RequestLiverList(LatestStreams(), level, token);
}

// The streaming, signage and dialog lists all end up here, so a change of the error policy reaches
// them too. The request is taken by value: a caller may alter its own copy while the answer is
// pending.
Task<LiverListResponse> NetworkClientLiver::RequestLiverList(LiverListRequest request,
                                                             RequestLevel level,
                                                             CancelToken token) {
  return Call(LiverApi::LiverListPost, request, token,
              {.Level = level, .OnError = CodePolicy::ShowUnlessSilent});
}

Task<Box<LiverDetail>> NetworkClientLiver::RequestLiverGetWithIdAsync(String userId,
                                                                      CancelToken token,
                                                                      bool isSuppressErrorHandle) {
  // Just the Liver field comes back and the answer code is dropped, so an empty Box is the
  // caller's sign that there is no such performer.
  return Call<&LiverGetResponse::Liver>(LiverApi::LiverGetPost, {.UserId = userId}, token,
                                        {.Level = RequestLevel::Silent,
                                         .OnError = CodePolicy::Return,
                                         .SuppressErrors = isSuppressErrorHandle});
}

Task<LiverRecommendListResponse> NetworkClientLiver::RequestLiverRecommendList(RequestLevel level,
                                                                               CancelToken token) {
  return Call(LiverApi::LiverRecommendListPost, {}, token, {.Level = level});
}

Task<List<String>> NetworkClientLiver::RequestLiverRecommendTag(RequestLevel level,
                                                                CancelToken token) {
  return Call<&LiverRecommendHashtagResponse::Hashtags>(LiverApi::LiverRecommendTagPost, {}, token,
                                                        {.Level = level});
}

// The limit counts rows before the filter, so the result can be shorter than the limit although
// more performers are streaming. Streams that started earliest come first.
Task<LiverListResponse> NetworkClientLiver::RequestLiverListWhereInStreaming(std::int32_t limit,
                                                                             CancelToken token) {
  LiverListResponse page =
      co_await RequestLiverList({.Limit = limit,
                                 .SortBy = EnumLiverListSortByType::STREAM_START_AT,
                                 .Order = EnumOrderType::ASC,
                                 .Query = ""},
                                RequestLevel::Silent, token);
  KeepStreaming(page);
  co_return page;
}

Task<LiverListResponse> NetworkClientLiver::RequestLiverListWhereIsStreamingAll(CancelToken token) {
  // Asks for 130 rows, DefaultLimit plus 30, which spares the second request as long as everybody
  // who streams fits into them.
  LiverListResponse page = co_await RequestLiverListWhereInStreaming(DefaultLimit + 30, token);
  // The filtered rows are checked against the server's own total. With 180 performers streaming,
  // the first page holds at most 130, so the second request asks for 180. Its page is taken as it
  // is, even if the numbers still differ, which keeps this to two requests at most.
  if (CountOf(page) != page.StreamingLiverCount) {
    page = co_await RequestLiverListWhereInStreaming(page.StreamingLiverCount, token);
  }
  // Published once per call and after the possible second request, so listeners don't get the
  // shorter first page.
  _streamingLivers.Publish(page.Livers);
  co_return page;
}

Task<RequestLiverListForSignageResult> NetworkClientLiver::RequestLiverListForSignage(
    std::shared_ptr<LiverListRequest> request, RequestLevel level, CancelToken token) {
  // The new request is returned in the result, so a caller who began with null can pass it in for
  // the next page.
  if (!request) request = std::make_shared<LiverListRequest>(LatestStreams());
  // Both values are saved because Offset is overwritten below, while the choice to fetch the first
  // page still depends on the old one.
  const std::int32_t limit = request->Limit;
  const std::int32_t offset = request->Offset;
  LiverListResponse page = co_await RequestLiverList(*request, level, token);
  KeepStreaming(page);
  // Counted after the filter, so a page of 50 rows with one performer who has stopped is not full
  // for a limit of 50.
  const bool isFull = CountOf(page) >= limit;
  // A full page at offset 50 with limit 50 moves the request to 100; any other page sends it back
  // to 0. This must be set before the request below, which reads its Offset to fetch the first
  // page.
  request->Offset = isFull ? offset + limit : 0;
  if (!isFull && offset >= 2) {
    // Behind the last page the signage goes on with the first.
    const LiverListResponse first = co_await RequestLiverList(*request, level, token);
    for (const LiverListRow& row : first.Livers) page.Livers.Add(row);
    // The rows just added come unfiltered from RequestLiverList, so the filter has to run again
    // before they are counted.
    KeepStreaming(page);
    request->Offset = CountOf(page) == limit ? limit : 0;
  }
  co_return RequestLiverListForSignageResult{request, page};
}

// The handler must not be null, as it is used at once. It is updated in place, and the same
// pointer is returned.
Task<std::shared_ptr<RequestLiverListForLiverListDialogHandler>>
NetworkClientLiver::RequestLiverListForLiverListDialog(
    std::shared_ptr<RequestLiverListForLiverListDialogHandler> handler, CancelToken token) {
  handler->Loading = true;
  const LiverListResponse page =
      co_await RequestLiverList(handler->NextRequest, RequestLevel::Block, token);
  // Fewer rows than asked for mean the end of the list. If the last page happens to be full,
  // HasMore stays as it was and one more request brings an empty page: with limit 20 and 40
  // performers, the third request ends it. The page must stay unfiltered for this test to hold.
  if (CountOf(page) < handler->NextRequest.Limit) {
    handler->HasMore = false;
  } else {
    handler->ToNext();
  }
  // The server's list can shift between two requests, so a performer from an earlier page may turn
  // up again; those rows are dropped here.
  AppendNewLivers(handler->ResponseCache.Livers, page.Livers);
  handler->Loading = false;
  co_return handler;
}

Task<LiverLiveRoomGetResponse> NetworkClientLiver::RequestLiverRoomGetAsync(CancelToken token) {
  return Call(LiverApi::LiverLiveRoomGet, {}, token);
}

Task<LiverLiveRoomSetResponse> NetworkClientLiver::RequestLiverLiveRoomSetAsync(
    LiverLiveRoomSetRequest request, CancelToken token) {
  return Call(LiverApi::LiverLiveRoomSet, request, token);
}

Task<> NetworkClientLiver::RequestLiverLiveRoomUnSetAsync(CancelToken token) {
  // The place may have run out while she was asked.
  return Run(LiverApi::LiverLiveRoomUnset, {}, token,
             {.Accept = {LiverLiveRoomUnsetResponseCode::NO_REGISTERED_LIVE_ROOM}});
}

Task<String> NetworkClientLiver::RequestLiverPortalGetAsync(CancelToken token) {
  return Call<&LiverPortalGetResponse::Text>(LiverApi::LiverPortalGet, {}, token);
}

Task<> NetworkClientLiver::RequestLiverPortalSetAsync(String portalText, CancelToken token) {
  return Run(LiverApi::LiverPortalSet, {.Text = portalText}, token);
}

Task<LiverPosterGetResponse> NetworkClientLiver::RequestLiverPosterImageGetAsync(
    CancelToken token) {
  return Call(LiverApi::LiverPosterGetPost, {}, token);
}

Task<String> NetworkClientLiver::RequestLiverPosterImageSetAsync(std::string png,
                                                                 CancelToken token) {
  // The image bytes are moved into the request and not copied, so png must not be used after this.
  return Call<&LiverPosterSetResponse::ImagePath>(LiverApi::LiverPosterSetPost,
                                                  {.Image = {.Data = std::move(png)}}, token);
}

Task<bool> NetworkClientLiver::RequestLiverPosterSwitchAsync(bool isEnable, CancelToken token) {
  // The returned state can differ from isEnable, so a toggle should follow the result and not the
  // argument.
  return Call<&LiverPosterSwitchResponse::IsEnable>(LiverApi::LiverPosterSwitchPost,
                                                    {.IsEnable = isEnable}, token);
}

Task<LiverSignboardGetResponse> NetworkClientLiver::RequestSignboardImageGetAsync(
    CancelToken token) {
  return Call(LiverApi::LiverSignboardGet, {}, token);
}

Task<String> NetworkClientLiver::RequestSignboardImageSetAsync(std::string png, CancelToken token) {
  return Call<&LiverSignboardSetResponse::ImagePath>(LiverApi::LiverSignboardSet,
                                                     {.Image = {.Data = std::move(png)}}, token);
}

Task<bool> NetworkClientLiver::RequestSignboardSwitchAsync(bool isEnable, CancelToken token) {
  return Call<&LiverSignboardSwitchResponse::IsEnable>(LiverApi::LiverSignboardSwitchPost,
                                                       {.IsEnable = isEnable}, token);
}

Task<> NetworkClientLiver::RequestLiverFanSetAsync(String userId, CancelToken token) {
  return Run(LiverApi::LiverFanSet, {.UserId = userId}, token);
}

Task<> NetworkClientLiver::RequestLiverFanUnsetAsync(String userId, CancelToken token) {
  return Run(LiverApi::LiverFanUnset, {.UserId = userId}, token);
}

// Spelled Fun here but Fan in the operation, which matters when searching for either.
Task<> NetworkClientLiver::RequestLiverFunNotificationOnAsync(String userId, CancelToken token) {
  return Run(LiverApi::LiverFanNotificationOnPost, {.UserId = userId}, token);
}

Task<> NetworkClientLiver::RequestLiverFunNotificationOffAsync(String userId, CancelToken token) {
  return Run(LiverApi::LiverFanNotificationOffPost, {.UserId = userId}, token);
}

// Limit comes before offset, the reverse of RequestLiverCustomRoomGetList. Both are plain
// integers, so swapped arguments compile without complaint.
Task<List<LiverMuteListResponseMuteUsers>> NetworkClientLiver::RequestMuteUserListAsync(
    std::int32_t limit, std::int32_t offset, CancelToken token) {
  return Call<&LiverMuteListResponse::MuteUsers>(LiverApi::LiverMuteListPost,
                                                 {.Limit = limit, .Offset = offset}, token);
}

Task<bool> NetworkClientLiver::RequestMuteSetAsync(String userId, CancelToken token) {
  // Awaited here because the code has to be turned into a bool: SUCCESS gives true, and any other
  // code that comes back gives false.
  const auto code = co_await Call<&LiverMuteSetResponse::ResponseCode>(
      LiverApi::LiverMuteSetPost, {.UserId = userId}, token,
      {.OnError = CodePolicy::ShowAndReturn});
  co_return code == LiverMuteSetResponseCode::SUCCESS;
}

Task<bool> NetworkClientLiver::RequestMuteUnsetAsync(String userId, CancelToken token) {
  const auto code = co_await Call<&LiverMuteUnsetResponse::ResponseCode>(
      LiverApi::LiverMuteUnsetPost, {.UserId = userId}, token,
      {.OnError = CodePolicy::ShowAndReturn});
  co_return code == LiverMuteUnsetResponseCode::SUCCESS;
}

Task<LiverListenersResponse> NetworkClientLiver::RequestListenersAsync(
    EnumUserInteractionSortByType sortType, EnumOrderType orderType, CancelToken token) {
  // Asks for up to 1000 listeners at once; the method has no offset, so callers can't page
  // further.
  return Call(LiverApi::LiverListenersPost, {.Limit = 1000, .SortBy = sortType, .Order = orderType},
              token);
}

Task<List<LiverHistory>> NetworkClientLiver::RequestListenersDetailAsync(String characterId,
                                                                         CancelToken token) {
  return Call<&LiverListenerDetailResponse::Histories>(
      LiverApi::LiverListenerDetailPost, {.CharacterId = characterId, .Limit = 20}, token);
}

Task<List<LiverListenerSummary>> NetworkClientLiver::RequestLiverListenerSummariesAsync(
    std::vector<String> characterIds, CancelToken token) {
  return Call<&LiverListenerSummariesResponse::Visitors>(LiverApi::LiverListenerSummariesPost,
                                                         {.CharacterIds = characterIds}, token,
                                                         {.Level = RequestLevel::Silent});
}

Task<Box<LiverCustomRoom>> NetworkClientLiver::RequestLiverCustomRoomCreate(
    String roomName, std::int32_t masterLiverRoomCustomizeSettingId,
    std::vector<LiverCustomRoomObject> objects, std::vector<LiverCustomRoomStreamItem> streamItems,
    Box<LiverCustomRoomStyle> style, CancelToken token) {
  return Call<&LiverCustomRoomCreateResponse::LiverCustomRoom>(
      LiverApi::LiverCustomRoomCreatePost,
      {.Name = roomName,
       .MasterLiverRoomCustomizeSettingId = masterLiverRoomCustomizeSettingId,
       .Objects = objects,
       .StreamItems = streamItems,
       .Style = style},
      token);
}

// The dialog shows even where the caller asked for silence about transport errors.
Task<Box<LiverCustomRoom>> NetworkClientLiver::RequestLiverCustomRoomGet(String roomId,
                                                                         RequestLevel level,
                                                                         bool suppressErrorHandle,
                                                                         CancelToken token) {
  // OnError is left at its default, whereas RequestLiverList ties it to the level.
  return Call<&LiverCustomRoomGetResponse::LiverCustomRoom>(
      LiverApi::LiverCustomRoomGetPost, {.LiverCustomRoomId = roomId}, token,
      {.Level = level, .SuppressErrors = suppressErrorHandle});
}

// The setting id is optional here but required on creation; an empty one is passed on as empty and
// not replaced by a number.
Task<Box<LiverCustomRoom>> NetworkClientLiver::RequestLiverCustomRoomUpdate(
    String roomId, String roomName, std::optional<std::int32_t> masterLiverRoomCustomizeSettingId,
    std::vector<LiverCustomRoomObject> objects, std::vector<LiverCustomRoomStreamItem> streamItems,
    Box<LiverCustomRoomStyle> style, CancelToken token) {
  return Call<&LiverCustomRoomUpdateResponse::LiverCustomRoom>(
      LiverApi::LiverCustomRoomUpdatePost,
      {.LiverCustomRoomId = roomId,
       .Name = roomName,
       .MasterLiverRoomCustomizeSettingId = masterLiverRoomCustomizeSettingId,
       .Objects = objects,
       .StreamItems = streamItems,
       .Style = style},
      token);
}

Task<List<LiverCustomRoomGetListResponseLiverCustomRooms>>
NetworkClientLiver::RequestLiverCustomRoomGetList(std::int32_t offset, std::int32_t limit,
                                                  CancelToken token) {
  return Call<&LiverCustomRoomGetListResponse::LiverCustomRooms>(
      LiverApi::LiverCustomRoomGetListPost, {.Offset = offset, .Limit = limit}, token);
}

}  // namespace Zorvan
