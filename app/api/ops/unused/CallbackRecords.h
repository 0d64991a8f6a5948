#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// The node that hosts a realtime room.
struct CallbackRoomCreatedRequestNode {
  RECORD(CallbackRoomCreatedRequestNode,
         (String, Uid),
         (String, Host),
         (int32_t, Port),
         (String, Protocol),
         (int32_t, Type),
         (TextMap, Properties),
         (TextMap, InternalProperties));
};

struct CallbackRoomCreatedRequestRoom {
  RECORD(CallbackRoomCreatedRequestRoom,
         (int64_t, PrimaryKey),
         (String, OwnerUid),
         (String, Name),
         (int32_t, Capacity),
         (int32_t, MemberCount),
         (String, Password),
         (int32_t, State),
         (bool, IsJoinable),
         (double, Key1),
         (double, Key2),
         (double, Key3),
         (double, Key4),
         (double, Key5),
         (double, Key6),
         (double, Key7),
         (double, Key8),
         (String, StringKey),
         (TextMap, Properties));
};

struct CallbackRoomStateChangedRequestRoom {
  RECORD(CallbackRoomStateChangedRequestRoom,
         (int64_t, PrimaryKey),
         (String, OwnerUid),
         (String, Name),
         (int32_t, Capacity),
         (int32_t, MemberCount),
         (String, Password),
         (int32_t, State),
         (bool, IsJoinable),
         (double, Key1),
         (double, Key2),
         (double, Key3),
         (double, Key4),
         (double, Key5),
         (double, Key6),
         (double, Key7),
         (double, Key8),
         (String, StringKey),
         (TextMap, Properties));
};

struct CallbackRoomUpdatedRequestUpdatedProperties {
  RECORD(CallbackRoomUpdatedRequestUpdatedProperties,
         (int64_t, PrimaryKey),
         (String, OwnerUid),
         (String, Name),
         (int32_t, Capacity),
         (int32_t, MemberCount),
         (String, Password),
         (int32_t, State),
         (bool, IsJoinable),
         (double, Key1),
         (double, Key2),
         (double, Key3),
         (double, Key4),
         (double, Key5),
         (double, Key6),
         (double, Key7),
         (double, Key8),
         (String, StringKey),
         (TextMap, Properties));
};

struct CallbackRoomMemberJoinedRequestMember {
  RECORD(CallbackRoomMemberJoinedRequestMember,
         (String, Uid),
         (int64_t, PrimaryKey),
         (int64_t, RoomId),
         (String, Name),
         (TextMap, Properties));
};

struct CallbackRoomStateChangedRequestRoomMembers {
  RECORD(CallbackRoomStateChangedRequestRoomMembers,
         (String, Uid),
         (int64_t, PrimaryKey),
         (int64_t, RoomId),
         (String, Name),
         (TextMap, Properties));
};

struct CallbackRoomStateChangedRequestReplicas {
  RECORD(CallbackRoomStateChangedRequestReplicas,
         (int64_t, PrimaryKey),
         (int32_t, ObjectType),
         (int64_t, RoomId),
         (String, OwnerUid),
         (TextMap, Properties));
};

struct CallbackRoomCreatedRequest {
  RECORD(CallbackRoomCreatedRequest,
         (int64_t, RoomId),
         (Box<CallbackRoomCreatedRequestNode>, Node),
         (Box<CallbackRoomCreatedRequestRoom>, Room));
};

RESPONSE_CODE(CallbackRoomCreatedResponseCode, 0xE76F9CDB, (_0, 0));

struct CallbackRoomCreatedResponse {
  RECORD(CallbackRoomCreatedResponse, (CallbackRoomCreatedResponseCode, ResponseCode, Required));
};

struct CallbackRoomDeletedRequest {
  RECORD(CallbackRoomDeletedRequest,
         (int64_t, RoomId),
         (Box<CallbackRoomCreatedRequestNode>, Node));
};

RESPONSE_CODE(CallbackRoomDeletedResponseCode, 0xD75B89B6, (_0, 0));

struct CallbackRoomDeletedResponse {
  RECORD(CallbackRoomDeletedResponse, (CallbackRoomDeletedResponseCode, ResponseCode, Required));
};

struct CallbackRoomMemberJoinedRequest {
  RECORD(CallbackRoomMemberJoinedRequest,
         (int64_t, RoomId),
         (Box<CallbackRoomCreatedRequestNode>, Node),
         (Box<CallbackRoomMemberJoinedRequestMember>, Member),
         (int32_t, RoomMemberCount));
};

RESPONSE_CODE(CallbackRoomMemberJoinedResponseCode, 0x5FCDF54D, (_0, 0));

struct CallbackRoomMemberJoinedResponse {
  RECORD(CallbackRoomMemberJoinedResponse,
         (CallbackRoomMemberJoinedResponseCode, ResponseCode, Required));
};

struct CallbackRoomMemberLeftRequest {
  RECORD(CallbackRoomMemberLeftRequest,
         (int64_t, RoomId),
         (Box<CallbackRoomCreatedRequestNode>, Node),
         (Box<CallbackRoomMemberJoinedRequestMember>, Member),
         (int32_t, RoomMemberCount));
};

RESPONSE_CODE(CallbackRoomMemberLeftResponseCode, 0x1CCFA750, (_0, 0));

struct CallbackRoomMemberLeftResponse {
  RECORD(CallbackRoomMemberLeftResponse,
         (CallbackRoomMemberLeftResponseCode, ResponseCode, Required));
};

struct CallbackRoomStateChangedRequest {
  RECORD(CallbackRoomStateChangedRequest,
         (int64_t, RoomId),
         (Box<CallbackRoomCreatedRequestNode>, Node),
         (Box<CallbackRoomStateChangedRequestRoom>, Room),
         (List<CallbackRoomStateChangedRequestRoomMembers>, RoomMembers),
         (List<CallbackRoomStateChangedRequestReplicas>, Replicas));
};

RESPONSE_CODE(CallbackRoomStateChangedResponseCode, 0xF0B52355, (_0, 0));

struct CallbackRoomStateChangedResponse {
  RECORD(CallbackRoomStateChangedResponse,
         (CallbackRoomStateChangedResponseCode, ResponseCode, Required));
};

struct CallbackRoomUpdatedRequest {
  RECORD(CallbackRoomUpdatedRequest,
         (int64_t, RoomId),
         (Box<CallbackRoomCreatedRequestNode>, Node),
         (Box<CallbackRoomUpdatedRequestUpdatedProperties>, UpdatedProperties));
};

RESPONSE_CODE(CallbackRoomUpdatedResponseCode, 0xEB830C02, (_0, 0));

struct CallbackRoomUpdatedResponse {
  RECORD(CallbackRoomUpdatedResponse, (CallbackRoomUpdatedResponseCode, ResponseCode, Required));
};

struct CallbackClientAuthRequest {
  RECORD(CallbackClientAuthRequest, (String, AuthToken, Required));
};

struct CallbackClientAuthResponse {
  RECORD(CallbackClientAuthResponse, (String, Id), (TextMap, Header));
};

struct CallbackTopicSubscribeRequest {
  RECORD(CallbackTopicSubscribeRequest, (String, ClientId), (String, Topic), (TextMap, Headers));
};

struct CallbackTopicSubscribeDirectRequest {
  RECORD(CallbackTopicSubscribeDirectRequest,
         (List<String>, ClientIDs),
         (String, RequestClientId),
         (String, Topic),
         (TextMap, Headers));
};

struct CallbackAttributionTrackerRequest {
  RECORD(CallbackAttributionTrackerRequest,
         (String, UserId),
         (String, Adid),
         (String, Tracker),
         (String, TrackerName));
};

struct CallbackGoogleOAuth2Request {
  RECORD(CallbackGoogleOAuth2Request, (String, Code, Required));
};

}  // namespace Zorvan
