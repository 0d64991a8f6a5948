/*
 * Declares the calls for saved rooms and for opening them to guests, each tying a path to its
 * request and response types. Saving, furnishing and styling use the types of MyroomRecords.h,
 * which name a room by CustomRoomId. Visibility, heartbeat and invitations use those of
 * MyroomVisitRecords.h, which name it by RoomId.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/myroom/MyroomRecords.h"
#include "app/api/ops/myroom/MyroomVisitRecords.h"

namespace Zorvan {

struct MyroomApi {
  API_GROUP(MyroomApi);
  // Takes the same paging request as getList, but answers with rooms of a different type.
  OPERATION(MyroomGetJoinableListPost, Post, "/myroom/getJoinableList", Secured,
            MyroomGetListRequest, MyroomGetJoinableListResponse);
  OPERATION(MyroomGetListPost, Post, "/myroom/getList", Secured, MyroomGetListRequest,
            MyroomGetListResponse);
  // More than an id request: its body can carry the name, objects and style of the new room.
  OPERATION(MyroomGetNewCustomRoomIdPost, Post, "/myroom/getNewCustomRoomId", Secured,
            MyroomGetNewCustomRoomIdRequest, MyroomGetNewCustomRoomIdResponse);
  OPERATION(MyroomGetObjectListPost, Post, "/myroom/getObjectList", Secured,
            MyroomGetObjectListRequest, MyroomGetObjectListResponse);
  OPERATION(MyroomGetStylePost, Post, "/myroom/getStyle", Secured, MyroomGetStyleRequest,
            MyroomGetStyleResponse);
  OPERATION(MyroomHostHeartbeatPost, Post, "/myroom/hostHeartbeat", Secured,
            MyroomHostHeartbeatRequest, MyroomHostHeartbeatResponse);
  // Objects sent here have a direction but no rotation; updateObject takes both.
  OPERATION(MyroomInstallObjectPost, Post, "/myroom/installObject", Secured,
            MyroomInstallObjectRequest, MyroomInstallObjectResponse);
  OPERATION(MyroomInviteGuestsPost, Post, "/myroom/inviteGuests", Secured,
            MyroomInviteGuestsRequest, MyroomInviteGuestsResponse);
  OPERATION(MyroomRemoveObjectPost, Post, "/myroom/removeObject", Secured,
            MyroomRemoveObjectRequest, MyroomRemoveObjectResponse);
  OPERATION(MyroomSetStylePost, Post, "/myroom/setStyle", Secured, MyroomSetStyleRequest,
            MyroomSetStyleResponse);
  OPERATION(MyroomSetVisibilityPost, Post, "/myroom/setVisibility", Secured,
            MyroomSetVisibilityRequest, MyroomSetVisibilityResponse);
  OPERATION(MyroomUpdateObjectPost, Post, "/myroom/updateObject", Secured,
            MyroomUpdateObjectRequest, MyroomUpdateObjectResponse);
  // The lower-case d is part of the operation's name, so callers must spell it this way.
  OPERATION(MyroomdeleteCustomRoomIdPost, Post, "/myroom/deleteCustomRoomId", Secured,
            MyroomDeleteCustomRoomIdRequest, MyroomDeleteCustomRoomIdResponse);
};

}  // namespace Zorvan
