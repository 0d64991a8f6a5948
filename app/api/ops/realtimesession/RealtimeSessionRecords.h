/*
 * Holds the records of the /photon calls that aren't hooks: alive monitoring, CCU recording,
 * session id pattern and session id report. All their responses draw on one response code enum.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(RealtimeSessionResponseCode, 0x974C0206, (NUMBER_0, 0), (NUMBER_1, 1));

struct RealtimeSessionAliveMonitoringResponse {
  RECORD(RealtimeSessionAliveMonitoringResponse,
         (RealtimeSessionResponseCode, ResponseCode, Required));
};

struct RealtimeSessionRecordCcuResponse {
  RECORD(RealtimeSessionRecordCcuResponse, (RealtimeSessionResponseCode, ResponseCode, Required));
};

struct RealtimeSessionIdPatternRequest {
  RECORD(RealtimeSessionIdPatternRequest, (String, SessionName));
};

struct RealtimeSessionIdPatternResponse {
  // The code is optional here, unlike in the two responses above. A missing code is not the same
  // as NUMBER_0, so test for its presence first.
  RECORD(RealtimeSessionIdPatternResponse,
         (std::optional<RealtimeSessionResponseCode>, ResponseCode),
         (String, Pattern));
};

struct RealtimeSessionIdReportRequest {
  RECORD(RealtimeSessionIdReportRequest, (String, Id));
};

struct RealtimeSessionIdReportResponse {
  RECORD(RealtimeSessionIdReportResponse,
         (std::optional<RealtimeSessionResponseCode>, ResponseCode));
};

}  // namespace Zorvan
