#pragma once

#include "app/api/ops/BuiltWith.h"
#include "engine/record/Record.h"

namespace Zorvan {

// A saved phrase.
struct Text2EmoteDetail {
  RECORD(Text2EmoteDetail,
         (Decimal, Id, Required),
         (String, Value, Required),
         (String, CreatedAt, Required));
};

struct Text2EmoteListRequest {
  RECORD(Text2EmoteListRequest, (BuiltWith<10>, Limit), (int32_t, Offset));
};

struct Text2EmoteSaveRequest {
  RECORD(Text2EmoteSaveRequest,
         (String, Value, Required),
         (std::optional<Decimal>, Id));  // the phrase to replace; 0 for a new one
};

struct Text2EmoteDeleteRequest {
  RECORD(Text2EmoteDeleteRequest, (Decimal, Id, Required));
};

RESPONSE_CODE(Text2EmoteResponseCode, 0x47A4DEB4, (_0, 0), (_900301, 900301), (_900302, 900302),
              (_900303, 900303), (_900304, 900304), (_900305, 900305));
struct Text2EmoteListResponse {
  RECORD(Text2EmoteListResponse,
         (Text2EmoteResponseCode, ResponseCode, Required),
         (List<Text2EmoteDetail>, Details, Required));
};

struct Text2EmoteTranscribeRequest {
  RECORD(Text2EmoteTranscribeRequest, (FileData, Audio, Required));
};

struct Text2EmoteTranscribeResponse {
  RECORD(Text2EmoteTranscribeResponse,
         (Text2EmoteResponseCode, ResponseCode, Required),
         (String, Text));
};

}  // namespace Zorvan
