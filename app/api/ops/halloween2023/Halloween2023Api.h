#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/halloween2023/Halloween2023Records.h"

namespace Zorvan {

struct Halloween2023Api {
  API_GROUP(Halloween2023Api);
  OPERATION(Halloween2023GameEndPost, Post, "/halloween2023/game/end", Secured,
            Halloween2023GameEndRequest, Halloween2023GameEndResponse);
  OPERATION(Halloween2023GameNotifySnsSharedPost, Post, "/halloween2023/game/notifySnsShared",
            Secured, Halloween2023GameNotifySnsSharedRequest,
            Halloween2023GameNotifySnsSharedResponse);
  OPERATION(Halloween2023GameStartPost, Post, "/halloween2023/game/start", Secured, NoRequest,
            Halloween2023GameStartResponse);
  OPERATION(Halloween2023GameUseItemPost, Post, "/halloween2023/game/useItem", Secured,
            Halloween2023GameUseItemRequest, Halloween2023GameUseItemResponse);
  OPERATION(Halloween2023GetUserInfoPost, Post, "/halloween2023/getUserInfo", Secured,
            Halloween2023GetUserInfoRequest, Halloween2023GetUserInfoResponse);
};

}  // namespace Zorvan
