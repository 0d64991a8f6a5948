/*
 * Sends the requests about a user's own rooms: creating and deleting them, reading and changing
 * their objects and style, and opening them to guests. Each method hands one MyroomApi operation
 * to Call, for the answer or one field of it, or to Run where there is nothing to return.
 * RequestMyRoomPublicSetVisibility does more than that: after the answer it publishes through the
 * shared AnsweredState whether the room is open. The remaining methods keep no state here, so room
 * ids and paging offsets are the caller's to hold.
 */
#include "app/api/facade/NetworkClientMyroom.h"

#include "app/api/facade/AnsweredState.h"
#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/myroom/MyroomApi.h"
#include "app/api/ops/myroom/RoomEnums.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"

namespace Zorvan {

// Goes through the same Client() as NetworkClientLiver::Current().
NetworkClientMyroom& NetworkClientMyroom::Current() { return Client(); }

Task<String> NetworkClientMyroom::RequestGetNewCustomRoomId(RoomAttribute attribute,
                                                            String roomName,
                                                            std::vector<MyroomObject> objects,
                                                            MyroomStyle style, CancelToken token) {
  // Name, objects and style travel together in this one request, and the id comes back alone. The
  // enum is cast because the request carries the attribute as a plain 32-bit integer.
  return Call<&MyroomGetNewCustomRoomIdResponse::CustomRoomId>(
      MyroomApi::MyroomGetNewCustomRoomIdPost,
      {.Attribute = static_cast<std::int32_t>(attribute),
       .Name = roomName,
       .Objects = objects,
       .Style = style},
      token);
}

Task<List<MyroomGetListResponseRooms>> NetworkClientMyroom::RequestGetList(std::int64_t offset,
                                                                           std::int64_t limit,
                                                                           CancelToken token) {
  return Call<&MyroomGetListResponse::Rooms>(MyroomApi::MyroomGetListPost,
                                             {.Offset = offset, .Limit = limit}, token);
}

// Objects are read in pages, apart from the style, so showing a whole room also takes
// RequestGetStyle and possibly several calls with a growing offset.
Task<List<MyroomGetObjectListResponseRoomObjects>> NetworkClientMyroom::RequestGetObjectList(
    String customRoomId, std::int64_t offset, std::int64_t limit, CancelToken token) {
  return Call<&MyroomGetObjectListResponse::RoomObjects>(
      MyroomApi::MyroomGetObjectListPost,
      {.CustomRoomId = customRoomId, .Offset = offset, .Limit = limit}, token);
}

Task<MyroomGetStyleResponse> NetworkClientMyroom::RequestGetStyle(String customRoomId,
                                                                  CancelToken token) {
  return Call(MyroomApi::MyroomGetStylePost, {.CustomRoomId = customRoomId}, token);
}

Task<> NetworkClientMyroom::RequestUpdateObject(String customRoomId,
                                                std::vector<MyroomObject> objects,
                                                RequestLevel requestLevel, CancelToken token) {
  return Run(MyroomApi::MyroomUpdateObjectPost, {.CustomRoomId = customRoomId, .Objects = objects},
             token, {.Level = requestLevel});
}

// The three ids are plain integers side by side, so a wrong order compiles unnoticed; the named
// fields below show which is which.
Task<> NetworkClientMyroom::RequestSetStyle(String customRoomId, std::int32_t roomDataId,
                                            std::int32_t floorStyleId, std::int32_t wallStyleId,
                                            LightIntensityLevel lightIntensity,
                                            RequestLevel requestLevel, CancelToken token) {
  return Run(MyroomApi::MyroomSetStylePost,
             {.CustomRoomId = customRoomId,
              .RoomDataId = roomDataId,
              .FloorStyleId = floorStyleId,
              .WallStyleId = wallStyleId,
              .LightIntensity = static_cast<std::int32_t>(lightIntensity)},
             token, {.Level = requestLevel});
}

Task<> NetworkClientMyroom::RequestSetLight(String customRoomId, LightIntensityLevel lightIntensity,
                                            RequestLevel requestLevel, CancelToken token) {
  // Uses the same operation as RequestSetStyle but fills in just the room id and the light. The
  // room, floor and wall ids keep the defaults of the request type, so a change to those defaults
  // also changes what this sends.
  return Run(
      MyroomApi::MyroomSetStylePost,
      {.CustomRoomId = customRoomId, .LightIntensity = static_cast<std::int32_t>(lightIntensity)},
      token, {.Level = requestLevel});
}

Task<> NetworkClientMyroom::RequestDeleteCustomRoomId(String customRoomId, CancelToken token) {
  return Run(MyroomApi::MyroomdeleteCustomRoomIdPost, {.CustomRoomId = customRoomId}, token);
}

Task<MyroomSetVisibilityResponse> NetworkClientMyroom::RequestMyRoomPublicSetVisibility(
    String roomId, EnumMyroomVisibility visibility, String password, RequestLevel level,
    bool isSuppressErrorHandle, CancelToken token) {
  // Needed just to build the request, before the wait for the answer begins.
  const MasterBasicController& basic = *MasterDataManager::Current().Basic;
  const MyroomSetVisibilityResponse response =
      co_await Call(MyroomApi::MyroomSetVisibilityPost,
                    {.RoomId = roomId,
                     .Visibility = visibility,
                     .Password = password,
                     .RoomName = "roomname",
                     .Capacity = basic.GetValueInt("MY_ROOM_MAX_INVITE_FRIEND", 5)},
                    token,
                    {.Level = level,
                     .OnError = CodePolicy::ShowUnlessSilent,
                     .SuppressErrors = isSuppressErrorHandle});
  // Runs after the answer and before the caller goes on, so listeners learn of the change first.
  // The value is derived from the requested visibility and not from the response: CLOSED publishes
  // false, any other visibility true.
  AnsweredState::Current().IsMyRoomOpen.Publish(visibility != EnumMyroomVisibility::CLOSED);
  co_return response;
}

// The level comes last here, after the token, unlike in RequestMyRoomPublicSetVisibility.
Task<List<MyroomJoinableRoom>> NetworkClientMyroom::RequestMyRoomPublicGetJoinableList(
    std::int64_t offset, std::int64_t limit, CancelToken token, RequestLevel level) {
  // There is no separate switch for errors: Silent also suppresses them, while any other level
  // leaves them on. A caller who wants silence therefore has to pass just the level.
  return Call<&MyroomGetJoinableListResponse::Rooms>(
      MyroomApi::MyroomGetJoinableListPost, {.Offset = offset, .Limit = limit}, token,
      {.Level = level,
       .OnError = CodePolicy::ShowUnlessSilent,
       .SuppressErrors = level == RequestLevel::Silent});
}

Task<> NetworkClientMyroom::RequestMyRoomPublicInviteGuests(String roomId,
                                                            std::vector<String> characterIds,
                                                            CancelToken token) {
  // All guests go out in a single request, so there is one outcome for the whole list and none per
  // guest.
  return Run(MyroomApi::MyroomInviteGuestsPost, {.RoomId = roomId, .CharacterIds = characterIds},
             token);
}

// A missed beat must not disturb a host who is unaware of them; the next one follows soon.
Task<> NetworkClientMyroom::RequestMyRoomPublicHostHeartBeat(String roomId, RequestLevel level,
                                                             bool suppressErrorHandle,
                                                             CancelToken token) {
  // The level picks the policy for error codes: Silent gives Return, and any other level, such as
  // Block, gives Show. Suppression is a separate choice of the caller and does not follow from the
  // level, unlike in RequestMyRoomPublicGetJoinableList.
  return Run(MyroomApi::MyroomHostHeartbeatPost, {.RoomId = roomId}, token,
             {.Level = level,
              .OnError = level == RequestLevel::Silent ? CodePolicy::Return : CodePolicy::Show,
              .SuppressErrors = suppressErrorHandle});
}

}  // namespace Zorvan
