#pragma once

#include <optional>

#include "app/api/facade/NetworkClientCore.h"
#include "engine/core/Stream.h"

namespace Zorvan {

enum class EnumOrderType : std::int32_t;
enum class EnumUserInteractionSortByType : std::int32_t;
struct LiverCustomRoom;
struct LiverCustomRoomGetListResponseLiverCustomRooms;
struct LiverCustomRoomObject;
struct LiverCustomRoomStreamItem;
struct LiverCustomRoomStyle;
struct LiverDetail;
struct LiverHistory;
struct LiverListRequest;
struct LiverListResponse;
struct LiverListRow;
struct LiverListenerSummary;
struct LiverListenersResponse;
struct LiverLiveRoomGetResponse;
struct LiverLiveRoomSetRequest;
struct LiverLiveRoomSetResponse;
struct LiverMuteListResponseMuteUsers;
struct LiverPosterGetResponse;
struct LiverRecommendListResponse;
struct LiverSignboardGetResponse;
struct LiverStreamHistoriesRequest;
struct LiverStreamHistoriesResponse;
struct LiverStreamStartResponse;
struct RequestLiverListForLiverListDialogHandler;
struct RequestLiverListForSignageResult;

// Performers and their streams, rooms, boards and fans.
class NetworkClientLiver : protected NetworkClientCore {
 public:
  static NetworkClientLiver& Current();

  static constexpr std::int32_t DefaultLimit = 100;

  NetworkClientLiver();
  ~NetworkClientLiver();

  // The performer's own stream.
  Task<LiverStreamStartResponse> RequestLiveStreamStartAsync(CancelToken token = {});
  Task<> RequestLiveStreamEndAsync(CancelToken token = {});
  Task<> RequestLiverStreamForceEndAsync(RequestLevel level = RequestLevel::Silent,
                                         CancelToken token = {});
  Task<LiverStreamHistoriesResponse> RequestLiverStreamHisotiesAsync(
      LiverStreamHistoriesRequest request, CancelToken token = {},
      RequestLevel level = RequestLevel::Block);

  // Lists of performers. Without a request: the 50 latest streams.
  Task<LiverListResponse> RequestLiverList(RequestLevel level = RequestLevel::Silent,
                                           CancelToken token = {});
  Task<LiverListResponse> RequestLiverList(LiverListRequest request,
                                           RequestLevel level = RequestLevel::Silent,
                                           CancelToken token = {});
  // None when the user is no performer.
  Task<Box<LiverDetail>> RequestLiverGetWithIdAsync(String userId, CancelToken token = {},
                                                    bool isSuppressErrorHandle = false);
  Task<LiverRecommendListResponse> RequestLiverRecommendList(
      RequestLevel level = RequestLevel::Silent, CancelToken token = {});
  Task<List<String>> RequestLiverRecommendTag(RequestLevel level = RequestLevel::Silent,
                                              CancelToken token = {});
  // Everybody who streams now; listeners of StreamingLiversObservable hear of them before the
  // caller.
  Task<LiverListResponse> RequestLiverListWhereIsStreamingAll(CancelToken token = {});
  Stream<List<LiverListRow>>& StreamingLiversObservable() { return _streamingLivers; }
  // Moves the request on, so give the same one again for the next page.
  Task<RequestLiverListForSignageResult> RequestLiverListForSignage(
      std::shared_ptr<LiverListRequest> request = nullptr,
      RequestLevel level = RequestLevel::Silent, CancelToken token = {});
  Task<std::shared_ptr<RequestLiverListForLiverListDialogHandler>>
  RequestLiverListForLiverListDialog(
      std::shared_ptr<RequestLiverListForLiverListDialogHandler> handler, CancelToken token = {});

  // The area or building room that the performer registered to stream from.
  Task<LiverLiveRoomGetResponse> RequestLiverRoomGetAsync(CancelToken token = {});
  Task<LiverLiveRoomSetResponse> RequestLiverLiveRoomSetAsync(LiverLiveRoomSetRequest request,
                                                              CancelToken token = {});
  Task<> RequestLiverLiveRoomUnSetAsync(CancelToken token = {});

  // The text at the entrance, the poster in the building and the board in front of the room.
  // Uploads take a PNG and return its address; switches return the state that the server chose.
  Task<String> RequestLiverPortalGetAsync(CancelToken token = {});
  Task<> RequestLiverPortalSetAsync(String portalText, CancelToken token = {});
  Task<LiverPosterGetResponse> RequestLiverPosterImageGetAsync(CancelToken token = {});
  Task<String> RequestLiverPosterImageSetAsync(std::string png, CancelToken token = {});
  Task<bool> RequestLiverPosterSwitchAsync(bool isEnable, CancelToken token = {});
  Task<LiverSignboardGetResponse> RequestSignboardImageGetAsync(CancelToken token = {});
  Task<String> RequestSignboardImageSetAsync(std::string png, CancelToken token = {});
  Task<bool> RequestSignboardSwitchAsync(bool isEnable, CancelToken token = {});

  Task<> RequestLiverFanSetAsync(String userId, CancelToken token = {});
  Task<> RequestLiverFanUnsetAsync(String userId, CancelToken token = {});
  Task<> RequestLiverFunNotificationOnAsync(String userId, CancelToken token = {});
  Task<> RequestLiverFunNotificationOffAsync(String userId, CancelToken token = {});

  // Users whom the performer muted. False when the server refused; the dialog has told why.
  Task<List<LiverMuteListResponseMuteUsers>> RequestMuteUserListAsync(std::int32_t limit,
                                                                      std::int32_t offset,
                                                                      CancelToken token = {});
  Task<bool> RequestMuteSetAsync(String userId, CancelToken token = {});
  Task<bool> RequestMuteUnsetAsync(String userId, CancelToken token = {});

  // Who came to the performer, and what one of them did.
  Task<LiverListenersResponse> RequestListenersAsync(EnumUserInteractionSortByType sortType,
                                                     EnumOrderType orderType,
                                                     CancelToken token = {});
  Task<List<LiverHistory>> RequestListenersDetailAsync(String characterId, CancelToken token = {});
  Task<List<LiverListenerSummary>> RequestLiverListenerSummariesAsync(
      std::vector<String> characterIds, CancelToken token = {});

  // Rooms that the performer furnished.
  Task<Box<LiverCustomRoom>> RequestLiverCustomRoomCreate(
      String roomName, std::int32_t masterLiverRoomCustomizeSettingId,
      std::vector<LiverCustomRoomObject> objects,
      std::vector<LiverCustomRoomStreamItem> streamItems, Box<LiverCustomRoomStyle> style,
      CancelToken token = {});
  Task<Box<LiverCustomRoom>> RequestLiverCustomRoomGet(String roomId,
                                                       RequestLevel level = RequestLevel::Block,
                                                       bool suppressErrorHandle = false,
                                                       CancelToken token = {});
  Task<Box<LiverCustomRoom>> RequestLiverCustomRoomUpdate(
      String roomId, String roomName, std::optional<std::int32_t> masterLiverRoomCustomizeSettingId,
      std::vector<LiverCustomRoomObject> objects,
      std::vector<LiverCustomRoomStreamItem> streamItems, Box<LiverCustomRoomStyle> style,
      CancelToken token = {});
  Task<List<LiverCustomRoomGetListResponseLiverCustomRooms>> RequestLiverCustomRoomGetList(
      std::int32_t offset = 0, std::int32_t limit = 10, CancelToken token = {});

 private:
  Task<LiverListResponse> RequestLiverListWhereInStreaming(std::int32_t limit, CancelToken token);

  Subject<List<LiverListRow>> _streamingLivers;
};

}  // namespace Zorvan
