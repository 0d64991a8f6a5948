/*
 * Defines the bodies exchanged when a performer's stream starts, ends or is ended by force, and
 * those for a month's stream history. Each response carries a code enum of its own, so a number
 * has to be read with the enum of its operation. The history nests streams inside days and days
 * inside the month, with a total in seconds on both outer levels.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(LiverStreamStartResponseCode, 0x78849BD4, (SUCCESS, 0), (INVALID_LIVER, 15201),
              (IN_STREAMING, 15202), (NOT_REGISTERED_LIVE_ROOM, 15204));

struct LiverStreamStartResponse {
  RECORD(LiverStreamStartResponse,
         (LiverStreamStartResponseCode, ResponseCode, Required),
         (int32_t, TodayStreamSeconds));
};

RESPONSE_CODE(LiverStreamEndResponseCode, 0xC23E2F6C, (SUCCESS, 0), (INVALID_LIVER, 15201),
              (NOT_STREAMING, 15203));

struct LiverStreamEndResponse {
  RECORD(LiverStreamEndResponse, (LiverStreamEndResponseCode, ResponseCode, Required));
};

// Same names and numbers as for the normal end, yet a separate type, so the two can't be compared
// directly.
RESPONSE_CODE(LiverStreamForceEndResponseCode, 0x4BD73F32, (SUCCESS, 0), (INVALID_LIVER, 15201),
              (NOT_STREAMING, 15203));

struct LiverStreamForceEndResponse {
  RECORD(LiverStreamForceEndResponse, (LiverStreamForceEndResponseCode, ResponseCode, Required));
};

// One stream of a day.
struct LiverStreamHistoryData {
  RECORD(LiverStreamHistoryData,
         (String, PortalText),
         (DateTime, StreamStartAt),
         (DateTime, StreamEndAt),
         (int32_t, StreamSeconds));
};

// One day; Date carries the DateOnly mark, unlike the start and end times of its streams.
struct LiverStreamHistorySummaryData {
  RECORD(LiverStreamHistorySummaryData,
         (DateTime, Date, DateOnly),
         (int32_t, TotalStreamSeconds),
         (List<LiverStreamHistoryData>, Histories));
};

struct LiverStreamHistoriesRequest {
  RECORD(LiverStreamHistoriesRequest, (int32_t, Year, Required), (int32_t, Month, Required));
};

// INVALID_LIVER is 15001 here but 15201 for start and end.
RESPONSE_CODE(LiverStreamHistoriesResponseCode, 0x2E554A43, (SUCCESS, 0), (INVALID_LIVER, 15001));

struct LiverStreamHistoriesResponse {
  RECORD(LiverStreamHistoriesResponse,
         (LiverStreamHistoriesResponseCode, ResponseCode, Required),
         (int32_t, Year),
         (int32_t, Month),
         (int32_t, TotalStreamSeconds),
         (List<LiverStreamHistorySummaryData>, Summaries));  // one for each day with streams
};

}  // namespace Zorvan
