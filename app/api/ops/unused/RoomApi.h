#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/unused/RoomRecords.h"

namespace Zorvan {

struct RoomApi {
  API_GROUP(RoomApi);
  // Deprecated: everything about custom rooms, and joining an area.
  OPERATION(RoomGetListPost, Post, "/room/getList", Secured, RoomGetListRequest,
            RoomGetListResponse);
  OPERATION(RoomGetObjectListPost, Post, "/room/getObjectList", Secured, RoomGetObjectListRequest,
            RoomGetObjectListResponse);
  OPERATION(RoomInstallObjectPost, Post, "/room/installObject", Secured, RoomInstallObjectRequest,
            RoomInstallObjectResponse);
  OPERATION(RoomRemoveObjectPost, Post, "/room/removeObject", Secured, RoomRemoveObjectRequest,
            RoomRemoveObjectResponse);
  OPERATION(RoomJoinPost, Post, "/room/join", Secured, RoomJoinRequest, RoomJoinResponse);
  // The steps around a realtime room.
  OPERATION(RoomPreJoinPost, Post, "/room/preJoin", Secured, RoomPreJoinRequest,
            RoomPreJoinResponse);
  OPERATION(RoomPostJoinPost, Post, "/room/postJoin", Secured, RoomPostJoinRequest,
            RoomPostJoinResponse);
  OPERATION(RoomPreLeavePost, Post, "/room/preLeave", Secured, NoRequest, RoomPreLeaveResponse);
};

}  // namespace Zorvan
