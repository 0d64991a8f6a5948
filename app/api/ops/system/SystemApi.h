/*
 * Lists the system calls. Registering an endpoint and the flag calls are secured, as they concern
 * one user. Notices, short links, masterdata, the update text and the time are open, so they can
 * be called without a login.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/system/SystemRecords.h"
#include "app/masterdata/SystemMasterdataGetResponse.h"

namespace Zorvan {

struct SystemApi {
  API_GROUP(SystemApi);
  // The body is a JsonBody instead of a request record, so no fields are declared for it and the
  // caller has to build the JSON itself.
  OPERATION(SystemEndpointRegisterPost, Post, "/system/endpoint/register", Secured, JsonBody,
            SystemEndpointRegisterResponse);
  OPERATION(SystemFlagGetPost, Post, "/system/flag/get", Secured, SystemFlagGetRequest,
            SystemFlagGetResponse);
  OPERATION(SystemFlagListPost, Post, "/system/flag/list", Secured, SystemFlagListRequest,
            SystemFlagListResponse);
  OPERATION(SystemFlagSetPost, Post, "/system/flag/set", Secured, SystemFlagSetRequest,
            SystemFlagSetResponse);
  OPERATION(SystemInformationGetPost, Post, "/system/information/get", Open,
            SystemInformationGetRequest, SystemInformationGetResponse);
  OPERATION(SystemInformationListPost, Post, "/system/information/list", Open,
            SystemInformationListRequest, SystemInformationListResponse);
  OPERATION(SystemLinkShortPublishPost, Post, "/system/link/short/publish", Open,
            SystemLinkShortPublishRequest, SystemLinkShortPublishResponse);
  // Goes out as a GET, unlike the other calls of this group, whatever its name ends in. Its
  // response type comes from the masterdata headers, not from SystemRecords.h.
  OPERATION(SystemMasterdataGetPost, Get, "/system/masterdata/get", Open, NoRequest,
            SystemMasterdataGetResponse);
  OPERATION(SystemMasterdataGetVersionUpdateTextPost, Post,
            "/system/masterdata/getVersionUpdateText", Open, NoRequest,
            SystemMasterdataGetVersionUpdateTextResponse);
  OPERATION(SystemTimeGetPost, Post, "/system/time/get", Open, NoRequest, SystemTimeGetResponse);
};

}  // namespace Zorvan
