#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(OptionGetResponseCode, 0xD36AFD23, (_0, 0), (_8001, 8001));

struct OptionGetResponse {
  RECORD(OptionGetResponse, (OptionGetResponseCode, ResponseCode, Required), (String, Option));
};

struct OptionUpdateRequest {
  RECORD(OptionUpdateRequest, (String, Option, Required));
};

RESPONSE_CODE(OptionUpdateResponseCode, 0xA428E6BE, (_0, 0), (_8002, 8002), (_8003, 8003));

struct OptionUpdateResponse {
  RECORD(OptionUpdateResponse,
         (OptionUpdateResponseCode, ResponseCode, Required),
         (String, Option));
};

// Deprecated.
struct OptionApi {
  API_GROUP(OptionApi);
  OPERATION(OptionGetPost, Post, "/option/get", Secured, NoRequest, OptionGetResponse);
  OPERATION(OptionUpdatePost, Post, "/option/update", Secured, OptionUpdateRequest,
            OptionUpdateResponse);
};

}  // namespace Zorvan
