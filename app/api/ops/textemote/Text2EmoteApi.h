#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/textemote/Text2EmoteRecords.h"

namespace Zorvan {

struct Text2EmoteApi {
  API_GROUP(Text2EmoteApi);
  OPERATION(Text2EmoteListPost, Post, "/text2Emote/list", Secured, Text2EmoteListRequest,
            Text2EmoteListResponse);
  OPERATION(Text2EmoteSavePost, Post, "/text2Emote/save", Secured, Text2EmoteSaveRequest,
            Text2EmoteListResponse);
  OPERATION(Text2EmoteDeletePost, Post, "/text2Emote/delete", Secured, Text2EmoteDeleteRequest,
            Text2EmoteListResponse);
  OPERATION(Text2EmoteTranscribePost, Post, "/text2Emote/transcribe", Secured | Form,
            Text2EmoteTranscribeRequest, Text2EmoteTranscribeResponse);
};

}  // namespace Zorvan
