#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/unused/CallbackRecords.h"

namespace Zorvan {

// The doors at which outside services report to the server. They ask for no user and no version.
struct CallbackApi {
  API_GROUP(CallbackApi);
  OPERATION(CallbackAttributionTracker, Get, "/callback/adjustTracker", NoClientVersion,
            CallbackAttributionTrackerRequest, JsonBody);
  OPERATION(CallbackClientAuth, Post, "/callback/clientAuth", NoClientVersion,
            CallbackClientAuthRequest, CallbackClientAuthResponse);
  OPERATION(CallbackGoogleOAuth2, Get, "/callback/googleOAuth2", NoClientVersion,
            CallbackGoogleOAuth2Request, JsonBody);
  OPERATION(CallbackRoomCreatedPost, Post, "/callback/roomCreated", NoClientVersion,
            CallbackRoomCreatedRequest, CallbackRoomCreatedResponse);
  OPERATION(CallbackRoomDeletedPost, Post, "/callback/roomDeleted", NoClientVersion,
            CallbackRoomDeletedRequest, CallbackRoomDeletedResponse);
  OPERATION(CallbackRoomMemberJoinedPost, Post, "/callback/roomMemberJoined", NoClientVersion,
            CallbackRoomMemberJoinedRequest, CallbackRoomMemberJoinedResponse);
  OPERATION(CallbackRoomMemberLeftPost, Post, "/callback/roomMemberLeft", NoClientVersion,
            CallbackRoomMemberLeftRequest, CallbackRoomMemberLeftResponse);
  OPERATION(CallbackRoomStateChangedPost, Post, "/callback/roomStateChanged", NoClientVersion,
            CallbackRoomStateChangedRequest, CallbackRoomStateChangedResponse);
  OPERATION(CallbackRoomUpdatedPost, Post, "/callback/roomUpdated", NoClientVersion,
            CallbackRoomUpdatedRequest, CallbackRoomUpdatedResponse);
  OPERATION(CallbackTopicSubscribe, Post, "/callback/topicSubscribe", NoClientVersion,
            CallbackTopicSubscribeRequest, JsonBody);
  OPERATION(CallbackTopicSubscribeDirect, Post, "/callback/topicSubscribeDirect", NoClientVersion,
            CallbackTopicSubscribeDirectRequest, JsonBody);
};

}  // namespace Zorvan
