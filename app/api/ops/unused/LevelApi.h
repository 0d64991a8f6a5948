#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

struct LevelData {
  RECORD(LevelData,
         (int64_t, AreaId, Required),
         (int64_t, Level, Required),
         (int64_t, Value, Required),
         (DateTime, CreatedAt, Required),
         (DateTime, UpdatedAt, Required));
};

struct LevelGetRequest {
  RECORD(LevelGetRequest, (List<int64_t>, AreaIds, Required));
};

RESPONSE_CODE(LevelGetResponseCode, 0xA5B31E27, (_0, 0));

struct LevelGetResponse {
  RECORD(LevelGetResponse,
         (LevelGetResponseCode, ResponseCode, Required),
         (List<LevelData>, LevelList));
};

struct LevelListRequest {
  RECORD(LevelListRequest, (int32_t, Limit, Required), (int32_t, Offset, Required));
};

RESPONSE_CODE(LevelListResponseCode, 0x33B62FAA, (_0, 0));

struct LevelListResponse {
  RECORD(LevelListResponse,
         (LevelListResponseCode, ResponseCode, Required),
         (List<LevelData>, LevelList));
};

RESPONSE_CODE(LevelUpdateResponseCode, 0x297D844B, (_0, 0));

struct LevelUpdateResponse {
  RECORD(LevelUpdateResponse, (LevelUpdateResponseCode, ResponseCode, Required));
};

struct LevelApi {
  API_GROUP(LevelApi);
  OPERATION(LevelGetPost, Post, "/level/get", Secured, LevelGetRequest, LevelGetResponse);
  OPERATION(LevelListPost, Post, "/level/list", Secured, LevelListRequest, LevelListResponse);
  // Deprecated.
  OPERATION(LevelUpdatePost, Post, "/level/update", Secured, JsonBody, LevelUpdateResponse);
};

}  // namespace Zorvan
