#pragma once

#include "app/api/ops/item/ItemDetails.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(Halloween2023GameStartResponseCode, 0x090BE0C2, (SUCCESS, 0),
              (NOT_IN_EVENT_TERM, 400001));

struct Halloween2023GameStartResponse {
  RECORD(Halloween2023GameStartResponse,
         (Halloween2023GameStartResponseCode, ResponseCode, Required),
         (String, GameSessionId));
};

struct Halloween2023GameUseItemRequest {
  RECORD(Halloween2023GameUseItemRequest, (String, ItemId));
};

RESPONSE_CODE(Halloween2023GameUseItemResponseCode, 0x46797893, (SUCCESS, 0),
              (NOT_IN_EVENT_TERM, 400001), (NOT_EVENT_ITEM, 400301), (NOT_EXIST_ITEM, 400302),
              (NOT_IN_GAME, 400303));

struct Halloween2023GameUseItemResponse {
  RECORD(Halloween2023GameUseItemResponse,
         (Halloween2023GameUseItemResponseCode, ResponseCode, Required));
};

struct Halloween2023GameEndRequest {
  RECORD(Halloween2023GameEndRequest,
         (String, GameSessionId, Required),
         (int32_t, EventPoint, Required));
};

RESPONSE_CODE(Halloween2023GameEndResponseCode, 0x52D6B08B, (SUCCESS, 0),
              (NOT_IN_EVENT_TERM, 400001), (INVALID_GAME_SESSION_ID, 400201));

struct Halloween2023GameEndResponse {
  RECORD(Halloween2023GameEndResponse,
         (Halloween2023GameEndResponseCode, ResponseCode, Required),
         (int32_t, MyEventPoint),
         (int32_t, TotalRewardCount),
         (List<ItemDetails>, Items));
};

struct Halloween2023GameNotifySnsSharedRequest {
  RECORD(Halloween2023GameNotifySnsSharedRequest, (String, GameSessionId, Required));
};

RESPONSE_CODE(Halloween2023GameNotifySnsSharedResponseCode, 0x71F5BB04, (SUCCESS, 0),
              (NOT_IN_EVENT_TERM, 400001), (NOT_EXIST_GAME_SESSION_ID, 400501),
              (HAS_SHARED_GAME_SESSION_ID, 400502), (NOT_ENDED_GAME_SESSION_ID, 400503));

struct Halloween2023GameNotifySnsSharedResponse {
  RECORD(Halloween2023GameNotifySnsSharedResponse,
         (Halloween2023GameNotifySnsSharedResponseCode, ResponseCode, Required),
         (int32_t, MyEventPoint),
         (int32_t, TotalRewardCount),
         (List<ItemDetails>, Items));
};

struct Halloween2023GetUserInfoRequest {
  RECORD(Halloween2023GetUserInfoRequest, (List<String>, UserIds, Required));
};

struct Halloween2023GetUserInfoResponseUsers {
  RECORD(Halloween2023GetUserInfoResponseUsers,
         (String, UserId),
         (int32_t, EventPoint),
         (int64_t, PrevAllUserEventPoint));
};

RESPONSE_CODE(Halloween2023GetUserInfoResponseCode, 0x823A82DC, (SUCCESS, 0),
              (NOT_IN_EVENT_TERM, 400001), (NOT_EXIST_USER, 400301));

struct Halloween2023GetUserInfoResponse {
  RECORD(Halloween2023GetUserInfoResponse,
         (Halloween2023GetUserInfoResponseCode, ResponseCode, Required),
         (List<Halloween2023GetUserInfoResponseUsers>, Users));
};

}  // namespace Zorvan
