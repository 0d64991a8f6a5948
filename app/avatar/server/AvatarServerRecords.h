#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct RequestApiUserCheckassetBody {
  RECORD(RequestApiUserCheckassetBody, (String, AssetVersion, WireKey("asset_version")));
};
struct ResponsApiUserCheckassetResult {
  RECORD(ResponsApiUserCheckassetResult, (String, AccessVersion, WireKey("access_version")),
         (String, Url));
};
struct ResponsApiUserCheckasset {
  RECORD(ResponsApiUserCheckasset, (int32_t, Status), (String, Message),
         (Box<ResponsApiUserCheckassetResult>, Result));
};

struct RequestApiUserCheckverBody {
  RECORD(RequestApiUserCheckverBody, (String, Version));
};
struct ResponsApiUserCheckverResult {
  RECORD(ResponsApiUserCheckverResult, (String, Version));
};
struct ResponsApiUserCheckver {
  RECORD(ResponsApiUserCheckver, (int32_t, Status), (String, Message),
         (Box<ResponsApiUserCheckverResult>, Result));
};

}  // namespace Zorvan
