/*
 * Describes the records of a two-step upload. The file goes first and yields a TemporaryContentId;
 * the describe request sends that number back with a name and a type, and its answer holds the
 * ContentId and Path.
 */
#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

struct ContentUploadRequest {
  RECORD(ContentUploadRequest, (FileData, Data, Required));
};

RESPONSE_CODE(ContentUploadResponseCode, 0xEFED5C9A, (_0, 0), (_14101, 14101), (_14102, 14102),
              (_14103, 14103), (_14104, 14104));
struct ContentUploadResponse {
  RECORD(ContentUploadResponse,
         (ContentUploadResponseCode, ResponseCode, Required),
         (int32_t, TemporaryContentId));
};

struct ContentDescribeRequest {
  // ContentType takes the number of a UserContentType, for example 2 for a profile header.
  RECORD(ContentDescribeRequest,
         (int32_t, TemporaryContentId, Required),
         (String, ContentName, Required),
         (int32_t, ContentType, Required));
};

RESPONSE_CODE(ContentDescribeResponseCode, 0xBB77C957, (_0, 0), (_14201, 14201), (_14202, 14202),
              (_14203, 14203), (_14204, 14204), (_14205, 14205));
struct ContentDescribeResponse {
  RECORD(ContentDescribeResponse,
         (ContentDescribeResponseCode, ResponseCode, Required),
         (String, ContentId),
         (String, Path));
};

}  // namespace Zorvan
