/*
 * Holds the text to check and the verdict on it.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct NgWordCheckRequest {
  RECORD(NgWordCheckRequest, (String, Text, Required));
};

RESPONSE_CODE(NgWordCheckResponseCode, 0x109B3BBB, (SUCCESS, 0));
// SUCCESS doesn't mean the text passed; that is told by IsInvalid.
struct NgWordCheckResponse {
  RECORD(NgWordCheckResponse,
         (NgWordCheckResponseCode, ResponseCode, Required),
         (bool, IsInvalid));
};

}  // namespace Zorvan
