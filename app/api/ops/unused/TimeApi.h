#pragma once

#include "app/api/client/Operation.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(TimeDebugGetServerTimeOffsetResponseCode, 0xD5B99C2A, (_0, 0));

struct TimeDebugGetServerTimeOffsetResponse {
  RECORD(TimeDebugGetServerTimeOffsetResponse,
         (TimeDebugGetServerTimeOffsetResponseCode, ResponseCode, Required),
         (int32_t, OffsetSeconds));
};

RESPONSE_CODE(TimeDebugResetServerTimeOffsetResponseCode, 0xE454E777, (_0, 0));

struct TimeDebugResetServerTimeOffsetResponse {
  RECORD(TimeDebugResetServerTimeOffsetResponse,
         (TimeDebugResetServerTimeOffsetResponseCode, ResponseCode, Required),
         (int32_t, OffsetSeconds));
};

struct TimeDebugSetServerTimeOffsetRequest {
  RECORD(TimeDebugSetServerTimeOffsetRequest, (int32_t, OffsetSeconds, Required));
};

RESPONSE_CODE(TimeDebugSetServerTimeOffsetResponseCode, 0x0058B27E, (_0, 0));

struct TimeDebugSetServerTimeOffsetResponse {
  RECORD(TimeDebugSetServerTimeOffsetResponse,
         (TimeDebugSetServerTimeOffsetResponseCode, ResponseCode, Required),
         (int32_t, OffsetSeconds));
};

struct TimeApi {
  API_GROUP(TimeApi);
  OPERATION(DebugGetServerTimeOffsetPost, Post, "/time/debug/getServerTimeOffset", Open, NoRequest,
            TimeDebugGetServerTimeOffsetResponse);
  OPERATION(DebugResetServerTimeOffsetPost, Post, "/time/debug/resetServerTimeOffset", Open,
            NoRequest, TimeDebugResetServerTimeOffsetResponse);
  OPERATION(DebugSetServerTimeOffsetPost, Post, "/time/debug/setServerTimeOffset", Open,
            TimeDebugSetServerTimeOffsetRequest, TimeDebugSetServerTimeOffsetResponse);
};

}  // namespace Zorvan
