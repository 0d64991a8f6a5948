#pragma once

#include <optional>

#include "engine/core/Task.h"

namespace Zorvan {

struct LiverLiveRoomGetResponse;
struct LiverLiveRoomSetRequest;

// Takes a place to stream from, and gives it up. A refusal has been told, and cancels.
struct LiveRoomRegisterFlow {
  // The free live room of the lowest number that the performer's rank allows, else a room in a
  // building. None when there is neither.
  static Task<std::optional<LiverLiveRoomSetRequest>> GetAutoSelectRegisterRequest(
      CancelToken token);
  static Task<> AutoSelectRegister(CancelToken token);
  // Asks first, and offers the way there afterwards.
  static Task<> Register(LiverLiveRoomSetRequest request, CancelToken token);
  // False when the performer keeps it.
  static Task<bool> Unregister(LiverLiveRoomGetResponse currentLiveRoom);
};

}  // namespace Zorvan
