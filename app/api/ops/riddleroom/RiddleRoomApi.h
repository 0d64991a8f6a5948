/*
 * Lists the riddle room calls: ask, enter, list and whisper. All are secured POSTs that exchange
 * records.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"

namespace Zorvan {

struct RiddleRoomApi {
  API_GROUP(RiddleRoomApi);
  OPERATION(RiddleRoomAskPost, Post, "/riddleRoom/ask", Secured, RiddleRoomAskRequest,
            RiddleRoomAskResponse);
  OPERATION(RiddleRoomEnterPost, Post, "/riddleRoom/enter", Secured, RiddleRoomEnterRequest,
            InlineResponse200);
  OPERATION(RiddleRoomListPost, Post, "/riddleRoom/list", Secured, RiddleRoomListRequest,
            RiddleRoomListResponse);
  // Whisper alone adds Form to its flags. Its request is also the only one here with a FileData
  // field, the recorded audio.
  OPERATION(RiddleRoomWhisperPost, Post, "/riddleRoom/whisper", Secured | Form,
            RiddleRoomWhisperRequest, RiddleRoomWhisperResponse);
};

}  // namespace Zorvan
