/*
 * Declares the requests a player makes about custom rooms: creating and deleting them, listing
 * them and their contents, changing objects, style and light, and dealing with guests.
 * RequestGetNewCustomRoomId yields the id string that the later object, style, light and delete
 * calls take to say which room they mean. Results come back through a Task, so a caller gets them
 * by awaiting it.
 */
#pragma once

#include "app/api/facade/NetworkClientCore.h"

namespace Zorvan {

// Giving the underlying type lets these enums be passed by value here without pulling in their
// enumerators. It has to match the definition, or the build fails.
enum class EnumMyroomVisibility : std::int32_t;
enum class LightIntensityLevel : std::int32_t;
enum class RoomAttribute : std::int32_t;
// A declaration may name an incomplete type even by value, so these suffice here. A file that
// calls a function needs the full definitions of what it passes and awaits.
struct MyroomGetListResponseRooms;
struct MyroomGetObjectListResponseRoomObjects;
struct MyroomGetStyleResponse;
struct MyroomJoinableRoom;
struct MyroomObject;
struct MyroomSetVisibilityResponse;
struct MyroomStyle;

// The user's own rooms.
class NetworkClientMyroom : protected NetworkClientCore {
 public:
  static NetworkClientMyroom& Current();

  // The new room's id.
  Task<String> RequestGetNewCustomRoomId(RoomAttribute attribute, String roomName,
                                         std::vector<MyroomObject> objects, MyroomStyle style,
                                         CancelToken token = {});
  // Offset and limit have no defaults, so the caller does its own paging; the joinable list below
  // starts at 0 with a limit of 1000 unless told otherwise.
  Task<List<MyroomGetListResponseRooms>> RequestGetList(std::int64_t offset, std::int64_t limit,
                                                        CancelToken token = {});
  Task<List<MyroomGetObjectListResponseRoomObjects>> RequestGetObjectList(String customRoomId,
                                                                          std::int64_t offset,
                                                                          std::int64_t limit,
                                                                          CancelToken token = {});
  Task<MyroomGetStyleResponse> RequestGetStyle(String customRoomId, CancelToken token = {});
  Task<> RequestUpdateObject(String customRoomId, std::vector<MyroomObject> objects,
                             RequestLevel requestLevel = RequestLevel::Block,
                             CancelToken token = {});
  Task<> RequestSetStyle(String customRoomId, std::int32_t roomDataId, std::int32_t floorStyleId,
                         std::int32_t wallStyleId, LightIntensityLevel lightIntensity,
                         RequestLevel requestLevel = RequestLevel::Block, CancelToken token = {});
  // Leaves the rest of the style as it is.
  Task<> RequestSetLight(String customRoomId, LightIntensityLevel lightIntensity,
                         RequestLevel requestLevel, CancelToken token = {});
  Task<> RequestDeleteCustomRoomId(String customRoomId, CancelToken token = {});

  // Opens the room to guests or closes it.
  Task<MyroomSetVisibilityResponse> RequestMyRoomPublicSetVisibility(
      String roomId, EnumMyroomVisibility visibility, String password,
      RequestLevel level = RequestLevel::Block, bool isSuppressErrorHandle = false,
      CancelToken token = {});
  Task<List<MyroomJoinableRoom>> RequestMyRoomPublicGetJoinableList(
      std::int64_t offset = 0, std::int64_t limit = 1000, CancelToken token = {},
      RequestLevel level = RequestLevel::Block);
  Task<> RequestMyRoomPublicInviteGuests(String roomId, std::vector<String> characterIds,
                                         CancelToken token = {});
  // The defaults are the reverse of those for setting the visibility: silent instead of blocking,
  // and with error handling suppressed, so that a repeated call need not disturb the player.
  Task<> RequestMyRoomPublicHostHeartBeat(String roomId, RequestLevel level = RequestLevel::Silent,
                                          bool suppressErrorHandle = true, CancelToken token = {});
};

}  // namespace Zorvan
