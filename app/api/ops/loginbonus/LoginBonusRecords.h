/*
 * Holds the answers to listing the receivable login bonuses and to receiving them, each with a
 * code enum that names only success.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(LoginBonusReceivableListResponseCode, 0x56EA74BF, (SUCCESS, 0));

// Gives ids alone; the counted days come only with the receive answer.
struct LoginBonusReceivableListResponse {
  RECORD(LoginBonusReceivableListResponse,
         (LoginBonusReceivableListResponseCode, ResponseCode, Required),
         (List<int32_t>, MasterLoginBonusIds));
};

struct LoginBonus {
  RECORD(LoginBonus,
         (int32_t, MasterLoginBonusId, Required),
         (int32_t, Count, Required),  // days counted so far, this one included
         (DateTime, LastCountedAt, Required));
};

RESPONSE_CODE(LoginBonusReceiveResponseCode, 0xF6A616CC, (SUCCESS, 0));

// A list, since one receive call can report several bonuses.
struct LoginBonusReceiveResponse {
  RECORD(LoginBonusReceiveResponse,
         (LoginBonusReceiveResponseCode, ResponseCode, Required),
         (List<LoginBonus>, LoginBonuses));
};

}  // namespace Zorvan
