#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct LiverIncomeListRequest {
  RECORD(LiverIncomeListRequest, (int32_t, Offset, Required), (int32_t, Limit, Required));
};

// One gift that the performer was given, and what it was worth. Some carry a message.
struct LiverIncome {
  RECORD(LiverIncome,
         (String, FromCharacterId),
         (String, FromCharacterName),
         (String, IconPath),
         (int32_t, MasterItemId),
         (int32_t, EL),
         (String, Message),
         (DateTime, ReceivedAt));
};

RESPONSE_CODE(LiverIncomeListResponseCode, 0x5B5287D7, (SUCCESS, 0), (INVALID_LIVER, 15001));

struct LiverIncomeListResponse {
  RECORD(LiverIncomeListResponse,
         (LiverIncomeListResponseCode, ResponseCode, Required),
         (List<LiverIncome>, Incomes));  // the latest first
};

}  // namespace Zorvan
