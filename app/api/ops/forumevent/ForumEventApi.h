#pragma once

#include "app/api/client/Operation.h"
#include "app/api/ops/forumevent/ForumEventRecords.h"

namespace Zorvan {

struct ForumEventApi {
  API_GROUP(ForumEventApi);
  OPERATION(ForumEventCreate, Post, "/forumEvent/create", Secured, ForumEventCreateRequest,
            ForumEventCreateResponse);
  OPERATION(ForumEventUpdate, Post, "/forumEvent/update", Secured, ForumEventUpdateRequest,
            ForumEventUpdateResponse);
  OPERATION(ForumEventDelete, Post, "/forumEvent/delete", Secured, ForumEventDeleteRequest,
            ForumEventDeleteResponse);
  OPERATION(ForumEventGetDetail, Post, "/forumEvent/getDetail", Secured, ForumEventGetDetailRequest,
            ForumEventGetDetailResponse);
  OPERATION(ForumEventGetListByMonth, Post, "/forumEvent/getListByMonth", Secured,
            ForumEventGetListByMonthRequest, ForumEventGetListByMonthResponse);
  OPERATION(ForumEventGetListByDate, Post, "/forumEvent/getListByDate", Secured,
            ForumEventGetListByDateRequest, ForumEventGetListByDateResponse);
  OPERATION(ForumEventGetSchedule, Post, "/forumEvent/getSchedule", Secured,
            ForumEventGetScheduleRequest, ForumEventGetScheduleResponse);
  OPERATION(ForumEventBan, Post, "/forumEvent/ban", Secured, ForumEventBanRequest,
            ForumEventBanResponse);
};

}  // namespace Zorvan
