/*
 * Ties a route, an access flag, a request and a response record together for the operations on
 * performers: streaming, lists, the registered live room, portal text, poster, signboard, fans,
 * mutes, listeners, income and custom rooms. The records come from the included headers, so a
 * changed route is edited here and a changed field there. Each entry is a Secured POST, also those
 * that just read. Entries with NoRequest have no parameters, so a caller cannot name another
 * performer in them.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/liver/LiverBoardRecords.h"
#include "app/api/ops/liver/LiverCustomRoomRecords.h"
#include "app/api/ops/liver/LiverFanRecords.h"
#include "app/api/ops/liver/LiverIncomeRecords.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/api/ops/liver/LiverLiveRoomRecords.h"
#include "app/api/ops/liver/LiverStreamRecords.h"
#include "app/api/ops/liver/LiverVisitorRecords.h"

namespace Zorvan {

struct LiverApi {
  API_GROUP(LiverApi);
  OPERATION(LiverStreamStartPost, Post, "/liver/stream/start", Secured, NoRequest,
            LiverStreamStartResponse);
  OPERATION(LiverStreamEndPost, Post, "/liver/stream/end", Secured, NoRequest,
            LiverStreamEndResponse);
  // Has a response record of its own, so its codes can differ from those of the normal end.
  OPERATION(LiverStreamForceEndPost, Post, "/liver/stream/forceEnd", Secured, NoRequest,
            LiverStreamForceEndResponse);
  OPERATION(LiverStreamHistoriesPost, Post, "/liver/stream/histories", Secured,
            LiverStreamHistoriesRequest, LiverStreamHistoriesResponse);
  OPERATION(LiverListPost, Post, "/liver/list", Secured, LiverListRequest, LiverListResponse);
  // Answers for one UserId with a LiverDetail, which holds the Followers count that the rows of
  // /liver/list lack.
  OPERATION(LiverGetPost, Post, "/liver/get", Secured, LiverGetRequest, LiverGetResponse);
  OPERATION(LiverRecommendListPost, Post, "/liver/recommendList", Secured, NoRequest,
            LiverRecommendListResponse);
  // The operation says Tag where the route and the response record say Hashtag; search for both
  // when renaming.
  OPERATION(LiverRecommendTagPost, Post, "/liver/recommendHashtag", Secured, NoRequest,
            LiverRecommendHashtagResponse);
  // Get in the name is the action, not the HTTP method, which is Post here as well.
  OPERATION(LiverLiveRoomGet, Post, "/liver/liveRoom/get", Secured, NoRequest,
            LiverLiveRoomGetResponse);
  // The answer tells the area, the building area, the custom room id and the end time, the same
  // place fields as /liver/liveRoom/get, so no second call is needed to learn them.
  OPERATION(LiverLiveRoomSet, Post, "/liver/liveRoom/set", Secured, LiverLiveRoomSetRequest,
            LiverLiveRoomSetResponse);
  // Carries no target, since it gives up the registration that the performer holds. It has a code
  // for IN_STREAMING, so end the stream before calling it.
  OPERATION(LiverLiveRoomUnset, Post, "/liver/liveRoom/unset", Secured, NoRequest,
            LiverLiveRoomUnsetResponse);
  OPERATION(LiverPortalGet, Post, "/liver/portal/get", Secured, NoRequest, LiverPortalGetResponse);
  OPERATION(LiverPortalSet, Post, "/liver/portal/set", Secured, LiverPortalSetRequest,
            LiverPortalSetResponse);
  OPERATION(LiverPosterGetPost, Post, "/liver/poster/get", Secured, NoRequest,
            LiverPosterGetResponse);
  // Form goes with the FileData field of the request, as the picture is sent as a file. Getting
  // and switching the poster send no file and leave the flag out.
  OPERATION(LiverPosterSetPost, Post, "/liver/poster/set", Secured | Form, LiverPosterSetRequest,
            LiverPosterSetResponse);
  // Sends the flag without a picture, so a poster can be turned off and on again without another
  // upload.
  OPERATION(LiverPosterSwitchPost, Post, "/liver/poster/switch", Secured, LiverPosterSwitchRequest,
            LiverPosterSwitchResponse);
  OPERATION(LiverSignboardGet, Post, "/liver/signboard/get", Secured, NoRequest,
            LiverSignboardGetResponse);
  // Needs Form for the same reason as the poster: LiverSignboardSetRequest carries FileData.
  OPERATION(LiverSignboardSet, Post, "/liver/signboard/set", Secured | Form,
            LiverSignboardSetRequest, LiverSignboardSetResponse);
  OPERATION(LiverSignboardSwitchPost, Post, "/liver/signboard/switch", Secured,
            LiverSignboardSwitchRequest, LiverSignboardSwitchResponse);
  OPERATION(LiverFanSet, Post, "/liver/fan/set", Secured, LiverFanSetRequest, LiverFanSetResponse);
  OPERATION(LiverFanUnset, Post, "/liver/fan/unset", Secured, LiverFanUnsetRequest,
            LiverFanUnsetResponse);
  // Works on an existing fan entry: its codes include NOT_EXIST_FAN, so /liver/fan/set comes
  // first.
  OPERATION(LiverFanNotificationOnPost, Post, "/liver/fan/notification/on", Secured,
            LiverFanNotificationOnRequest, LiverFanNotificationOnResponse);
  OPERATION(LiverFanNotificationOffPost, Post, "/liver/fan/notification/off", Secured,
            LiverFanNotificationOffRequest, LiverFanNotificationOffResponse);
  OPERATION(LiverMuteListPost, Post, "/liver/mute/list", Secured, LiverMuteListRequest,
            LiverMuteListResponse);
  OPERATION(LiverMuteSetPost, Post, "/liver/mute/set", Secured, LiverMuteSetRequest,
            LiverMuteSetResponse);
  OPERATION(LiverMuteUnsetPost, Post, "/liver/mute/unset", Secured, LiverMuteUnsetRequest,
            LiverMuteUnsetResponse);
  OPERATION(LiverListenersPost, Post, "/liver/listeners", Secured, LiverListenersRequest,
            LiverListenersResponse);
  OPERATION(LiverListenerDetailPost, Post, "/liver/listenerDetail", Secured,
            LiverListenerDetailRequest, LiverListenerDetailResponse);
  OPERATION(LiverListenerSummariesPost, Post, "/liver/listenerSummaries", Secured,
            LiverListenerSummariesRequest, LiverListenerSummariesResponse);
  OPERATION(LiverIncomeListPost, Post, "/liver/income/list", Secured, LiverIncomeListRequest,
            LiverIncomeListResponse);
  OPERATION(LiverCustomRoomCreatePost, Post, "/liver/customRoom/create", Secured,
            LiverCustomRoomCreateRequest, LiverCustomRoomCreateResponse);
  OPERATION(LiverCustomRoomGetPost, Post, "/liver/customRoom/get", Secured,
            LiverCustomRoomGetRequest, LiverCustomRoomGetResponse);
  // Returns short rows with id, name and times; pass an Id from there to /liver/customRoom/get for
  // the objects, fixtures and style.
  OPERATION(LiverCustomRoomGetListPost, Post, "/liver/customRoom/getList", Secured,
            LiverCustomRoomGetListRequest, LiverCustomRoomGetListResponse);
  OPERATION(LiverCustomRoomUpdatePost, Post, "/liver/customRoom/update", Secured,
            LiverCustomRoomUpdateRequest, LiverCustomRoomUpdateResponse);
};

}  // namespace Zorvan
