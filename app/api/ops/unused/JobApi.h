#pragma once

#include "app/api/client/Operation.h"

namespace Zorvan {

struct JobApi {
  API_GROUP(JobApi);
  OPERATION(JobExecutePost, Post, "/job/execute", Secured | NoClientVersion, NoRequest, JsonBody);
};

}  // namespace Zorvan
