#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/system/SystemInformation.h"

namespace Zorvan {

RESPONSE_CODE(InformationGetResponseCode, 0x2D7C5E1A, (_0, 0), (_1, 1));

struct InformationGetRequest {
  RECORD(InformationGetRequest, (int64_t, Id, Required));
};

struct InformationGetResponse {
  RECORD(InformationGetResponse,
         (InformationGetResponseCode, ResponseCode, Required),
         (Box<SystemInformationDetail>, Information));
};

RESPONSE_CODE(InformationListResponseCode, 0x6B56ACFB, (_0, 0), (_1, 1));

struct InformationListRequest {
  RECORD(InformationListRequest, (int32_t, Limit, Required), (int32_t, Offset, Required));
};

struct InformationListResponse {
  RECORD(InformationListResponse,
         (InformationListResponseCode, ResponseCode, Required),
         (List<SystemInformations>, Informations));
};

// The notices of a signed-in user.
struct InformationApi {
  API_GROUP(InformationApi);
  OPERATION(InformationGetPost, Post, "/information/get", Secured, InformationGetRequest,
            InformationGetResponse);
  OPERATION(InformationListPost, Post, "/information/list", Secured, InformationListRequest,
            InformationListResponse);
};

}  // namespace Zorvan
