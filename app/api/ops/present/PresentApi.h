/*
 * Lists the present calls: fetch the list, read one or all, refresh, send, and two for
 * notifications. All are secured POSTs. The notification request, read all and refresh have
 * nothing to say beyond the call itself and send an EmptyRequest; the others have a request record
 * of their own.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/present/PresentRecords.h"

namespace Zorvan {

struct PresentApi {
  API_GROUP(PresentApi);
  OPERATION(PresentGetListPost, Post, "/present/getList", Secured, PresentGetListRequest,
            PresentGetListResponse);
  OPERATION(PresentNotificationReceivedPost, Post, "/present/notification/received", Secured,
            PresentNotificationReceivedRequest, PresentNotificationReceivedResponse);
  OPERATION(PresentNotificationRequestPost, Post, "/present/notification/request", Secured,
            EmptyRequest, PresentNotificationRequestResponse);
  OPERATION(PresentReadAllPost, Post, "/present/readAll", Secured, EmptyRequest,
            PresentReadAllResponse);
  OPERATION(PresentReadPost, Post, "/present/read", Secured, PresentReadRequest,
            PresentReadResponse);
  OPERATION(PresentRefreshPost, Post, "/present/refresh", Secured, EmptyRequest,
            PresentRefreshResponse);
  OPERATION(PresentSendPost, Post, "/present/send", Secured, PresentSendRequest,
            PresentSendResponse);
};

}  // namespace Zorvan
