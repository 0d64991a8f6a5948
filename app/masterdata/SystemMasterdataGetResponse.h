#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct AllMasterdata;

RESPONSE_CODE(SystemMasterdataGetResponseCode, 0x60294059, (_0, 0), (_1, 1));

// Its fields are described in the source file, so that the web API need not know 175 tables.
struct SystemMasterdataGetResponse {
  SystemMasterdataGetResponseCode ResponseCode{};
  int32_t MasterdataVersion = 0;
  // Grows when dates that come back are those of their next time.
  int64_t TermsVersion = 0;
  Box<AllMasterdata> Data;

  static const RecordInfo& Info();
  friend bool operator==(const SystemMasterdataGetResponse& a,
                         const SystemMasterdataGetResponse& b) {
    return Info().Equal(&a, &b);
  }
};

}  // namespace Zorvan
