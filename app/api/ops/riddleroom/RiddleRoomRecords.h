/*
 * Holds the records for finding, entering and questioning riddle rooms. The list gives each room's
 * id, which the other calls take to name the room. A question goes in as text through ask, or as
 * audio through whisper, which gives back a text. All four responses share one response code enum
 * and require it.
 */
#pragma once

#include "app/api/ops/BuiltWith.h"
#include "engine/record/Record.h"

namespace Zorvan {

RESPONSE_CODE(RiddleRoomResponseCode, 0x8D37DE03, (_0, 0), (_900201, 900201), (_900202, 900202),
              (_900203, 900203), (_900204, 900204), (_900205, 900205), (_900206, 900206),
              (_900207, 900207));

struct RiddleRoomListRequest {
  RECORD(RiddleRoomListRequest, (BuiltWith<10>, Limit), (int32_t, Offset));
};

// A riddle room, and what the player may still do in it.
struct RiddleRoomDetail {
  RECORD(RiddleRoomDetail,
         (Decimal, Id, Required),
         (String, Name),
         (String, Description),
         (int32_t, RemainingChallenges),
         (int32_t, RemainingQuestions, Required),
         (DateTime, LastClearedAt),
         (bool, CanEnter, Required));
};

struct RiddleRoomListResponse {
  RECORD(RiddleRoomListResponse,
         (RiddleRoomResponseCode, ResponseCode, Required),
         (List<RiddleRoomDetail>, Details, Required));
};

struct RiddleRoomEnterRequest {
  // This id is a 32-bit integer, while the list, ask and whisper use Decimal. An id from the list
  // must be converted first, and one with a fraction or above 2147483647 would not fit.
  RECORD(RiddleRoomEnterRequest, (int32_t, Id, Required));
};

// The answer to entering a room.
struct InlineResponse200 {
  RECORD(InlineResponse200,
         (RiddleRoomResponseCode, ResponseCode, Required),
         (int32_t, Remaining),
         (String, Reason));
};

struct RiddleRoomAskRequest {
  RECORD(RiddleRoomAskRequest, (Decimal, Id, Required), (String, Question, Required));
};

struct RiddleRoomAskResponse {
  // Success stands apart from ResponseCode, so a response can report on the call and on the
  // question separately. Only the code is required.
  RECORD(RiddleRoomAskResponse,
         (RiddleRoomResponseCode, ResponseCode, Required),
         (String, Question),
         (String, Answer),
         (String, AudioUrl),  // an Ogg Vorbis file in Base64, no address
         (int32_t, Remaining),
         (bool, Success));
};

struct RiddleRoomWhisperRequest {
  RECORD(RiddleRoomWhisperRequest, (Decimal, Id, Required), (FileData, Audio, Required));
};

struct RiddleRoomWhisperResponse {
  RECORD(RiddleRoomWhisperResponse,
         (RiddleRoomResponseCode, ResponseCode, Required),
         (String, Text));
};

}  // namespace Zorvan
