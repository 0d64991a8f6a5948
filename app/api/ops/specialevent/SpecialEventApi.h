/*
 * Lists the special event calls, all secured POSTs. Lives and meegrees take the same request
 * record and differ in their responses; the GM's joinable list has a request of its own.
 */
#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/specialevent/SpecialEventRecords.h"

namespace Zorvan {

struct SpecialEventApi {
  API_GROUP(SpecialEventApi);
  OPERATION(SpecialEventLivesPost, Post, "/specialEvent/lives", Secured, SpecialEventRequest,
            SpecialEventLivesResponse);
  OPERATION(SpecialEventMeegreesPost, Post, "/specialEvent/meegrees", Secured, SpecialEventRequest,
            SpecialEventMeegreesResponse);
  OPERATION(GmGetJoinableListPost, Post, "/specialEvent/gmGetJoinableList", Secured,
            SpecialEventGmGetJoinableListRequest, SpecialEventGmGetJoinableListResponse);
};

}  // namespace Zorvan
