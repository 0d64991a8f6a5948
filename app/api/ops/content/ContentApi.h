/*
 * Binds the two steps of sending a picture to their records: upload the file, then describe it.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/content/ContentRecords.h"

namespace Zorvan {

struct ContentApi {
  API_GROUP(ContentApi);
  // Form is added because this request carries file data.
  OPERATION(ContentUploadPost, Post, "/content/upload", Secured | Form, ContentUploadRequest,
            ContentUploadResponse);
  OPERATION(ContentDescribePost, Post, "/content/describe", Secured, ContentDescribeRequest,
            ContentDescribeResponse);
};

}  // namespace Zorvan
